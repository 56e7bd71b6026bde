/*
 * Checks that scripts are confined: what they can reach, how their mistakes are reported, how
 * arguments are converted, and how time and memory are limited. Many tests pass rows to walk, each
 * with Lua statements, a list of expressions and the text their values should give. Others run a
 * script and look for a message in its result. Lua's globals live on from one script to the next,
 * until a script runs out of memory.
 */
#include "core/current_play.h"
#include "script/allowance.h"
#include "script/commands/command.h"
#include "script/switches.h"
#include "tests/script/scripts.h"
#include "tests/support/project.h"

#include <fstream>
#include <set>

using testing::IsSubstring;

namespace {

// Gives scripts only a tenth of a second while this object exists. For scripts that would run for ever, or
// nearly so.
struct ShortAllowance {
    // Stores the usual limit while setting the short one. The destructor puts it back, because the
    // limit is shared by all tests.
    ShortAllowance() : whole(std::exchange(Allowance::mostSeconds, 0.1)) {}
    ~ShortAllowance() { Allowance::mostSeconds = whole; }
    double whole;
};

// A million letters and a table of 100,000 empty texts, so that a single library call on them has
// a great deal to do.
const std::string LONG = "local long, many = ('a'):rep(1e6), {} for i = 1, 1e5 do many[i] = '' end ";

// Makes a list with 30 entries, at 1, 2, 4 and so on up to 2^29. Lua can look for the end of a
// list by doubling the index as long as it finds a value, so this one can pass for a list of 2^29
// entries, and shifting them all would take very long.
const std::string GAPS = "local list = 'return {' for i = 0, 29 do list = list .. '[2^' .. i .. ']=1,' end "
                         "list = loadstring(list .. '}')() ";

std::string repeated(const std::string& words, int times) {
    std::string all;
    while (times-- > 0) all += words;
    return all;
}

} // namespace

TEST(Sandbox, ScriptsCannotReachFilesOrOtherPrograms) {
    walk({
        {"", "io, package, require, debug, dofile, loadfile, load, newproxy, coroutine, Effects",
         "nil nil nil nil nil nil nil nil nil nil"},
        {"local n = 0 for _ in pairs(os) do n = n + 1 end", "n, os.difftime(5, 2), os.execute", "4 3 nil"},
        {"", "loadstring('return 6 * 7')()", "42"},
        {"", "loadstring(string.dump(function() end))",
         "nil [string \"\x1BLuaQ\"]:1: unexpected symbol near 'char(27)'"},
        {"", "xpcall(function() return 1, 2 end, print)", "true 1 2"},
        {"", "xpcall(function() error('no', 0) end, function(e) return e .. '!' end)", "false no!"},
        {"", "unpack({5, 6, 7}, 2)", "6 7"},
        {"", "('a b'):gsub('%s', '-')", "a-b 1"},
        {"", "(''):rep(2^31 - 1), ('ab'):rep(2), ('ab'):rep(-1)", "abab "},
        {"", "('  a[b-c]  d '):match('^%s*(.-)%s*$')", "a[b-c]  d"},
        {"local t = {3, 1, 2} table.sort(t) table.insert(t, 2, 9) table.insert(t, 0)",
         "table.remove(t, 1), table.remove(t), unpack(t)", "1 0 9 2 3"},
        {"local t = {3, 1, 2} table.sort(t, function(a, b) return a > b end)", "unpack(t)", "3 2 1"},
        {"", "collectgarbage(), collectgarbage('setpause', 0), collectgarbage('count') > 10", "0 0 true"},
        {"kept = 3", "", ""},
        {"", "kept", "3"},
    });
    // The escape \033 is octal for the byte 27 with which compiled Lua code begins.
    EXPECT_PRED_FORMAT2(IsSubstring, "unexpected symbol", run("\033Lua")) << "compiled code is never run";
}

TEST(Sandbox, AMistakeEndsOnlyItsScriptAndIsExplained) {
    const std::pair<std::string, const char*> cases[] = {
        {"\n\nerror('here')", "case_script:3: here"},
        {"error({})", "the error has no text"},
        {"Effects.noSuchCommand()", "noSuchCommand"},
        {"x=Effects.rollRandomDice(1, 6)", "'Effects'"},
        {"unpack({}, 0, 2^31-1)", "too many results"},
        {"unpack({}, -2^31, 2^31-1)", "too many results"},
        {"string.find(('a'):rep(3e5), ('a?'):rep(3e5))", "too long"},
        {"('a'):gmatch(('a?'):rep(501))", "too long"},
        {"local function f() return 1 + f() end f()", "stack overflow"},
        {"table.insert({}, -2^27, 0)", "out of bounds"},
        {GAPS + "table.insert(list, 1, 0)", "the list has gaps"},
        {GAPS + "table.remove(list, 1)", "the list has gaps"},
        {"os.date(('%c'):rep(501))", "too long"},
        {"('a'):rep(200):find(('a*'):rep(9) .. 'b')", "too much"},
        {"('^'):rep(200):gmatch('^.-.-.-.-x')", "too much"},
        {"('b[' .. ('a'):rep(300)):find('[]%b]%[' .. ('.-'):rep(20) .. 'x')", "too much"},
        {"('a'):rep(300):find('[^]%]]' .. ('.-'):rep(20) .. 'x')", "too much"},
        {"('a'):rep(1e4):gsub('(b?)', ('%1'):rep(1e6))", "too long for so long a text"},
        {"Effects.setOverrideDay(('x'):rep(65537))",
         "setOverrideDay: argument 1 must be a name or a text of at most 64 KB"},
        {"Effects.setFlag(1)", "case_script:1: setFlag: argument 2 is missing"},
        {"Effects.setFlag(1, 'many')", "setFlag: argument 2 must be a number"},
        {"Effects.setFlag(1, '')", "setFlag: argument 2 must be a number"},
        {"Effects.getFlag({})", "getFlag: argument 1 must be"},
        {"Effects.setContinueAfterScript('yes')", "must be true or false"},
        {"Effects.setOverrideDay()", "setOverrideDay: argument 1 is missing"},
        // There is no sleuth, so this command throws an exception, which ends the script.
        {"Effects.isCurrentLocation(4)", "case_script:1: isCurrentLocation: "},
    };
    for (const auto& [script, error] : cases) EXPECT_PRED_FORMAT2(IsSubstring, error, run(script)) << script;
    // A script can catch a command's mistake with pcall and go on. The extra parentheses keep only
    // the first result, so the message isn't listed.
    walk({{"", "(pcall( Effects.setFlag, 1)), 'goes on'", "false goes on"}});
}

TEST(Sandbox, ArgumentsOfCommandsAreConverted) {
    Global::PrevLocationID = "42";
    walk({
        {"",
         "Effects.isPreviousLocation(42), Effects.isPreviousLocation('42'), Effects.isPreviousLocation(42.5)",
         "1 1 0"},
        {"", "Effects.isNextLocation(0), Effects.isNextLocation(), Effects.isNextLocation(nil)", "1 0 0"},
        {"", "select('#', Effects.runStateMachine({}))", "0"},
    });
    Global::ResetMoveIDs();
    for (auto [given, read] : {std::pair{"0", false}, {"-2", true}, {"false", false}, {"'1'", true}}) {
        run(Text("Effects.setContinueAfterScript(") + given + ")");
        EXPECT_EQ(Switches::action.continueAfterScript, read) << given;
    }
    // Fractions are cut off towards zero, and larger numbers keep their lowest 32 bits: 4294967301
    // is 2^32 + 5 and gives 5, while 2^31 becomes the smallest int. NaN and infinity give 0.
    const std::pair<double, int> wholes[] = {
        {-2.9, -2}, {4294967301.0, 5}, {2147483648.0, INT32_MIN}, {NAN, 0}, {INFINITY, 0}};
    for (auto [number, whole] : wholes) EXPECT_EQ(wholeNumber(number), whole) << number;
}

TEST(Sandbox, AnEndlessScriptIsStoppedAndReportedOnce) {
    const ShortAllowance shortAllowance;
    // If it ran, the first break would leave the loop at once, so the time goes into compiling a
    // million of them.
    const std::string breaks = "while true do " + repeated("do break end ", 1'000'000) + "end";
    for (const std::string& script : std::initializer_list<std::string>{
             "while true do end",
             "while true do pcall(function() while true do end end) end",
             "while true do xpcall(error, function() while true do end end) end",
             "while true do pcall( Effects.runStateMachine) end",
             "local t = {} for i = 1, 1e6 do t[i] = i end table.sort(t)",
             "local digits = ('1'):rep(1e7) while true do local n = digits + 1 end",
             "local long = ('a'):rep(1e7) while true do print(long) end",
             breaks,
             "loadstring('" + breaks + "') return 1",
             // In these scripts, functions of Lua's library call each other.
             LONG + "long:gsub('.', pcall)",
             LONG + "long:gsub('.', setmetatable(many, {__index = table.concat}))",
             LONG + "long:gsub('.', ('b'):rep(1e4):gmatch('.-a'))",
             LONG + "local t = {} for i = 1, 90 do t = setmetatable({}, {__index = t}) end long:gsub('.', t)",
             LONG + "table.foreach(many, function(i) many[i] = long end) table.sort(many)",
             LONG + "local t = setmetatable(many, {__tostring = table.concat}) local all = {} "
                    "for i = 1, 7000 do all[i] = t end print(unpack(all))",
         }) {
        testing::internal::CaptureStderr();
        EXPECT_PRED_FORMAT2(IsSubstring, "case_script:1: the script was stopped", run(script))
            << script.substr(0, 200);
        const std::string log = testing::internal::GetCapturedStderr();
        // The report must stay short even for the script with a million breaks, which is itself 13
        // million characters long.
        EXPECT_LT(log.size(), 1000u);
        EXPECT_NE(log.find("were stopped"), log.npos) << script.substr(0, 200);
        // The first and the last place of the words are the same, so they're reported once.
        EXPECT_EQ(log.find("were stopped"), log.rfind("were stopped")) << script.substr(0, 200);
        EXPECT_EQ(run("local n = 0 for i = 1, 1e5 do n = n + 1 end return n"), "100000")
            << "the next script has a new allowance";
    }
}

TEST(Sandbox, OnlyMemoryThatIsStillUsedCounts) {
    // Make a long text by doubling it: with the sanitizers, string.rep would take much of the script's time.
    const std::string mega = "local mega = 'x' for i = 1, 20 do mega = mega .. mega end ";
    // The hundred texts take about 100 MB together, but each can be freed when the next is made.
    // The script below keeps them all and fails.
    EXPECT_EQ(run(mega + "kept = 1 for i = 1, 100 do local text = mega .. i end return kept"), "1");
    EXPECT_PRED_FORMAT2(IsSubstring, "not enough memory",
                        run(mega + "hoard = {} for i = 1, 100 do hoard[i] = mega .. i end"));
    // Running out of memory also loses the globals: kept was 1 before and is now nil. Commands
    // still work afterwards.
    EXPECT_EQ(run("return hoard, kept, Effects.getFlag(1)"), "nil nil 0");
}

TEST(Commands, AreAllInTheManual) {
    std::ifstream file(inProject("/docs/commands.md"));
    const std::string manual(std::istreambuf_iterator<char>(file), {});
    std::set<Text> names;
    for (const Command& command : Command::all()) {
        EXPECT_TRUE(names.insert(command.name).second) << "two commands are called " << command.name;
        // The backtick and the parenthesis make sure that the whole name is found and not a part
        // of a longer one.
        EXPECT_NE(manual.find("`" + command.name.str() + "("), manual.npos) << command.name;
    }
    // This number has to be changed whenever a command is added or removed.
    EXPECT_EQ(names.size(), 275u);
}

// A play for tests of chapters and quizzes. It has functions that click through them, from the briefing to
// the end of the story, and functions that check what the screens say:
//
//     Reader play(withPlot(ONE_QUESTION));
//     play.solve();
//     play.press("solveButton");
//     play.answer("Yes");
//     play.press("finalAnswerButton");
//     EXPECT_TRUE(play.reads("All is well."));
#pragma once

#include "case/state/chapter_instance.h"
#include "case/state/script_flag.h"
#include "core/current_play.h"
#include "play/main_screen_dynamic.h"
#include "play/menus/main_overlay_dynamic.h"
#include "script/chapter_transition.h"
#include "script/lua_script_utility.h"
#include "script/switches.h"
#include "tests/support/play.h"
#include "tests/support/words_on.h"

#include <gtest/gtest.h>

class Reader : public Play {
public:
    using Play::Play;

    // Clicks a display, and waits for the server's answers.
    void press(const Text& name) {
        click(name);
        pass(0);
    }
    // Clicks the topmost text that consists of exactly these words.
    void pressWords(const std::string& words) {
        const auto texts = all<PrintedText>(stage);
        auto text = std::find_if(texts.rbegin(), texts.rend(),
                                 [&](auto& one) { return one->words() == Text(words); });
        ASSERT_NE(text, texts.rend()) << words << " is not in " << read();
        click((*text)->toStage({5, 8}));
        pass(0);
    }
    void pressInMenu(const Text& name) {
        click("main_sleuth");
        pass(300);
        press(name);
        pass(300);
    }
    void solve() { pressInMenu("sub_solve"); }
    void close() {
        pass(600); // time in which a player reads the text
        press("closeButton");
    }
    void answer(const std::string& words) {
        pressWords(words);
        press("nextButton");
    }
    void run(const std::string& script) {
        LuaScriptUtility::runFromStringScript(script, TextEntity::STORY, "0");
        pass(0);
    }

    // Returns the texts of the screens in the slot. Texts of the same screen have "|" between them.
    std::string read() const {
        std::string words;
        for (const auto& screen : Global::mainScreenDynamic->subDisplays()) words += wordsOn(screen);
        return words;
    }
    testing::AssertionResult reads(const std::string& words) const {
        const auto onOneLine = [](std::string text) {
            std::ranges::replace(text, '|', ' ');
            return text;
        };
        return testing::AssertionResult(onOneLine(read()).find(onOneLine(words)) != std::string::npos)
               << "the screens say: " << read();
    }
    bool hasMenus() const { return bool(find("main_sleuth")); }
    bool isIn(const char* chapter) const {
        return ChapterInstance::getCurrentChapterInstance()->chapterID == id(chapter, "chapter");
    }
    int flag(const char* name) const {
        return ScriptFlagInstance::getFlagInstanceByID(id(name, "flag"))->currentvalue;
    }
};

// Returns the test story with `hooks` in its story.lua, and with the chapters and questions that `plot`
// defines. Without hooks, the story's quiz leads to the ending "Fine". The story's scripts can count in the
// flags "Runs" and "Entered", which the tests read.
inline PlayOptions withPlot(const std::string& plot, const std::string& hooks = "") {
    return {
        .files = {{"story.lua",
                   R"lua(return {
                title = "The Missing Bell", authors = { "Dellbrine" }, timePeriod = "The 1920s", city = "Lindhaven",
                description = "A bell is gone.", rating = "kids", cover = "cover.svg", start = "Chapel", quiz = "First",
                score = true, clock = { start = "1926-05-04 09:00" }, )lua" +
                       (hooks.empty() ? "onSolve = 'Effects.setCaseResult(Solution.Fine)'" : hooks) + "}"},
                  {"scripts/verdict.lua", ""},
                  {"talk.lua", ""},
                  {"words/german.txt", ""},
                  {"plot.lua", R"lua(flag "Runs" flag "Entered" introduction "Default" { text = "It begins." }
                ending "Fine" { text = "All is well." } ending "Poor" { text = "Not quite." } )lua" +
                                   plot}}};
}

constexpr auto ONE_QUESTION = R"lua(question "First" { text = "Well?", oneOf = { "Yes", "No" } } )lua";

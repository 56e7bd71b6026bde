// Runs scripts in tests, and checks their results.
#pragma once

#include "core/text_utility.h"
#include "script/lua_script_utility.h"
#include "tests/support/words_on.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

// Returns a script with "Effects." in place of each "?", which keeps long scripts short in the tests.
inline Text spelled(const char* script) { return TextUtility::doFullReplace(script, "?", " Effects."); }

// Runs a script, and returns its results with blanks between them. If the script fails, returns its error.
inline std::string run(const Text& script) {
    const ScriptAnswer answer = LuaScriptUtility::executeScript(script);
    std::string result = answer.error.str();
    for (const ScriptValue& value : answer.values) {
        const Text yesOrNo = value.amount ? "true" : "false";
        const Text byKind[] = {"nil", textOf(value.amount), yesOrNo, value.words, "other"};
        result += (result.empty() ? "" : " ") + byKind[value.kind].str();
    }
    return result;
}

// Lua statements, and the results that the expressions must have after them.
struct Step {
    const char* statements;
    const char* expressions;
    std::string expected;
};

// Runs and checks the steps one after the other, each as a script of its own.
inline void walk(std::initializer_list<Step> steps) {
    for (const auto& [statements, expressions, expected] : steps)
        EXPECT_EQ(run(Text(" ") + statements + " return " + expressions), expected)
            << statements << " " << expressions;
}

// Closes all message boxes, and returns their titles.
inline std::vector<std::string> closeBoxes(Game& game) {
    std::vector<std::string> titles;
    for (auto boxes = all<MessageBox>(game.stage); !boxes.empty(); boxes = all<MessageBox>(game.stage)) {
        const auto lines = all<PrintedText>(boxes[0]);
        auto topmost = std::ranges::min(lines, {}, [](const auto& line) { return line->toStage({}).y; });
        titles.push_back(topmost->words().str());
        ManageMessageBox::removeMessageBoxFromStage();
    }
    return titles;
}

// Testing from the text of scripts.
#pragma once

#include "core/text_utility.h"
#include "script/lua_script_utility.h"
#include "tests/support/words_on.h"
#include "ui/services/message_box.h"

#include <gtest/gtest.h>

// Some tests ask so much that "Effects." is left to be understood: "?" stands for it.
inline Text spelled(const char* script) { return TextUtility::doFullReplace(script, "?", " Effects."); }

// What a script returns, with blanks between the values; its error when it fails.
inline std::string run(const Text& script) {
    const ScriptAnswer answer = LuaScriptUtility::executeScript(script);
    std::string told = answer.error.str();
    for (const ScriptValue& value : answer.values) {
        const Text truth = value.amount ? "true" : "false";
        const Text byKind[] = {"nil", textOf(value.amount), truth, value.words, "other"};
        told += (told.empty() ? "" : " ") + byKind[value.kind].str();
    }
    return told;
}

// Lua expressions, and what they give after the statements.
struct Step {
    const char* statements;
    const char* expressions;
    std::string expected;
};

// One after the other, each as a script of its own.
inline void walk(std::initializer_list<Step> steps) {
    for (const auto& [statements, expressions, expected] : steps)
        EXPECT_EQ(run(Text(" ") + statements + " return " + expressions), expected)
            << statements << " " << expressions;
}

// Closes all message boxes, and gives their titles.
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

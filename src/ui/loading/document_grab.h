// A call whose answer is one compressed JSON document of many sections: the catalogue, or a whole story. The
// sections are read one by one, with a pause before each in which the loading screen can say what comes next.
// One that fails is reported, and the next is read. The call calls back once, without an answer, at the end.
#pragma once

#include "core/base_server.h"
#include "text/text_ids.h"

#include <span>

constexpr TextID SAME_TEXT{0}; // the text before stays

struct DocumentSection {
    const char* key;
    TextID loadingText; // what the player reads meanwhile
    void (*read)(const Json& value);
    double pause = 2; // milliseconds before it; the first is read at once
};

class DocumentGrab : public Repeatable<> {
protected:
    DocumentGrab(const char* phpFile, const Text& systemCall, const char* className)
        : Repeatable(phpFile, systemCall.c_str()),
          className(className) {
        waitsForSaves = true; // both bring the saved play
    }

    // In the order in which they are read: later ones look up the records of earlier ones.
    virtual std::span<const DocumentSection> sections() const = 0;
    virtual void allRead() { std::exchange(ReturnCall, {})(); }

private:
    void readAnswer(const std::string& bytes, Answer& answer) override;
    void serverResponse(Answer&) override { readSection(0); }
    void readSection(size_t number);

    const char* className; // for reports
    Json document;
};

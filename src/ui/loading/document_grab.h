// DocumentGrab is the base class of calls that download a large JSON document, such as the catalogue or a
// whole story. The document is compressed, and consists of many sections.
//
// The sections are read one by one. Before each of them is a short pause, in which the loading screen can
// show what comes next. If a section can't be read, the error is reported, and the next section is read. At
// the end, the callback of the call runs once, without an answer.
#pragma once

#include "core/base_server.h"
#include "text/text_ids.h"

#include <span>

constexpr TextID SAME_TEXT{0}; // for a section that keeps the loading text of the one before

struct DocumentSection {
    const char* key;
    TextID loadingText; // what the loading screen says while the section is read
    void (*read)(const Json& value);
    double pause = 2; // milliseconds before the section is read; the first one has no pause
};

class DocumentGrab : public Repeatable<> {
protected:
    DocumentGrab(const char* phpFile, const Text& systemCall, const char* className)
        : Repeatable(phpFile, systemCall.c_str()),
          className(className) {
        // Wait until all saves are answered, because the document contains the user's saved plays.
        waitsForSaves = true;
    }

    // Returns the sections in the order in which they are read. Later ones use the records of earlier ones.
    virtual std::span<const DocumentSection> sections() const = 0;
    virtual void allRead() { std::exchange(ReturnCall, {})(); }

private:
    void readAnswer(const std::string& bytes, Answer& answer) override;
    void serverResponse(Answer&) override { readSection(0); }
    void readSection(size_t number);

    const char* className; // for error reports
    Json document;
};

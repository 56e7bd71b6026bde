// The base class of calls that download a large JSON document, such as the catalogue of stories or a whole
// story.
//
// The document consists of many sections, which are read one by one. In the short pauses between them, the
// game can paint the loading screen. If a section can't be read, the error is reported, and the next section
// is read. After the last section, `allRead` runs the callback of the call.
#pragma once

#include "core/base_server.h"
#include "text/text_ids.h"

#include <span>

constexpr TextID SAME_TEXT{0}; // the loading screen keeps the text of the previous section

struct DocumentSection {
    const char* key;
    // A text for the loading screen. It is set before the section is read, but can't appear until afterwards,
    // because the screen isn't painted while a section is being read.
    TextID loadingText;
    void (*read)(const Json& value);
    double pause = 2; // milliseconds to wait before the section is read; ignored for the first section
};

class DocumentGrab : public Repeatable<> {
protected:
    DocumentGrab(const char* phpFile, const Text& systemCall, const char* className)
        : Repeatable(phpFile, systemCall.c_str()),
          className(className) {
        // Send the call only after all saves have been answered. The document contains the user's saved
        // plays, and must include these saves.
        waitsForSaves = true;
    }

    // Returns the sections in the order in which they are read. The order matters, because some sections need
    // records that an earlier section has read.
    virtual std::span<const DocumentSection> sections() const = 0;
    // Runs the callback that was passed to `runServerCall`, after the last section has been read. Other calls
    // pass an Answer to this callback, but this function passes nothing. A subclass can override this
    // function to load something else before the callback runs.
    virtual void allRead() { std::exchange(ReturnCall, {})(); }

private:
    void readAnswer(const std::string& bytes, Answer& answer) override;
    void serverResponse(Answer&) override { readSection(0); }
    void readSection(size_t number);

    const char* className; // for error reports
    Json document;
};

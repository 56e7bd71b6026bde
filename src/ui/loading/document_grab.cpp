#include "ui/loading/document_grab.h"

#include "core/global.h"
#include "core/report.h"
#include "platform/codecs.h"
#include "ui/theme/upper_layers.h"

void DocumentGrab::readAnswer(const std::string& bytes, Answer& answer) {
    try {
        document = Json::parse(inflateRaw(bytes));
        if (!document.isObject()) throw Error("The answer is no document.");
    } catch (const std::exception&) {
        // The answer isn't a document. If the server has refused the call, store the reason, which is in the
        // answer's variable "message". Then throw the exception again, so that the call counts as failed.
        BaseServer::readAnswer(bytes, answer);
        Message = answer["message"];
        throw;
    }
}

void DocumentGrab::readSection(size_t number) {
    // Stop if the player has logged in or out since the call was sent, because the document was made for the
    // previous user.
    if (!isStillWanted()) return;
    const DocumentSection& section = sections()[number];
    if (section.loadingText.production) Global::loadingTextDisplay(TextIDs::getText(section.loadingText));
    guarded(className, section.key, [&] { section.read(document[section.key]); });
    if (++number < sections().size()) {
        after(sections()[number].pause, {hold(this), &DocumentGrab::readSection, number});
    } else {
        document = {};
        allRead();
    }
}

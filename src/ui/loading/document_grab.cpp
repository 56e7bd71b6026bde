#include "ui/loading/document_grab.h"

#include "core/global.h"
#include "core/report.h"
#include "core/upstairs.h"
#include "platform/codecs.h"

void DocumentGrab::readAnswer(const std::string& bytes, Answer&) {
    document = Json::parse(inflateRaw(bytes));
    if (!document.isObject()) throw Error("The answer is no document.");
}

void DocumentGrab::readSection(size_t number) {
    const DocumentSection& section = sections()[number];
    const auto& [id, words] = section.loadingText;
    if (words || id.production) Global::loadingTextDisplay(words ? words : TextIDs::getText(id));
    guarded(className, section.key, [&] { section.read(document[section.key]); });
    if (++number < sections().size()) {
        after(sections()[number].pause, {hold(this), &DocumentGrab::readSection, number});
    } else {
        document = {};
        allRead();
    }
}

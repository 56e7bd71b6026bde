// A stage of the story, with a text at its beginning and one at its end.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Chapter : public Object {
public:
    Text chapterID;
    Text nameID;
    Text introID, outroID; // the texts at its beginning and end
    LinkedText intro, outro;
    Text graphicFilePath;      // of the card that shows it
    bool startChapter = false; // a new play begins with it
    bool endChapter = false;   // the story ends with it
    Text nextchapterID;        // "0": none
    Text startingQuestionID;   // of the quiz that closes it

    // A link belongs to the text with this id; those of neither text count as links of the end.
    void addTextEntity(const TextEntity& span, const Text& textID) {
        (textID == introID ? intro : outro).addTextEntity(span);
    }
    void setupTextEntityDescription() {
        intro.setupTextEntityDescription(introID);
        outro.setupTextEntityDescription(outroID);
    }
    const Text& textEntityIntroDescription(bool ofIntro = true) const {
        return (ofIntro ? intro : outro).textEntityDescription;
    }

    static inline OfPlay<Registry<Chapter>> chapterDict;
    // Scripts know a chapter by its name in the language of the load, and also by those of earlier loads:
    // they were written in one language, and the player can change it.
    static void setChapterDict(const Ref<Chapter>& chapter);
    static void clearChapter() { chapterDict.clearKeepingNames(); }

    static Ref<Chapter> getChapterByID(const Text& id) { return chapterDict.find(id); }
    static Ref<Chapter> getChapterByName(const Text& name); // of two with one name, the later
    static Ref<Chapter> getChapterByScriptName(const Text& name) { return chapterDict.named(name); }
};

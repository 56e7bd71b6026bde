// A chapter of the story, with a text at its beginning (intro) and one at its end (outro).
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class Chapter : public Object {
public:
    Text chapterID;
    Text nameID;
    Text introID, outroID;
    LinkedText intro, outro;
    Text graphicFilePath;      // path of the picture that is shown when the chapter begins
    bool startChapter = false; // a new play begins with this chapter, unless a script chooses another
    bool endChapter = false;   // the story ends with this chapter
    Text nextchapterID;        // "0" if the story names no next chapter; scripts can choose one
    Text startingQuestionID;   // first question of the quiz that ends the chapter

    // Adds a link to one of the chapter's two texts. The server sends the links of both texts in one list, so
    // `textID` says which text contains the link.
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
    // Registers a chapter by its id, and by its title in the player's language, which scripts can use as its
    // name. Titles in other languages stay registered when the player changes the language, because scripts
    // may contain them.
    static void setChapterDict(const Ref<Chapter>& chapter);
    static void clearChapter() { chapterDict.clearKeepingNames(); }

    static Ref<Chapter> getChapterByID(const Text& id) { return chapterDict.find(id); }
    // Returns the chapter with this title. If there are several, returns the last of them in `chapterDict`.
    static Ref<Chapter> getChapterByName(const Text& name);
    static Ref<Chapter> getChapterByScriptName(const Text& name) { return chapterDict.named(name); }
};

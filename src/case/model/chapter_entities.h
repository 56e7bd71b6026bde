// A change that comes with a chapter: what happens to a person, an item, a place or another thing of the
// story when the player enters the chapter. play/chapters/chapter_changes.cpp makes the changes.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class ChapterEntities : public Object {
public:
    Text chapterEntityID;
    Text chapterID;
    int entityType = 0;
    Text entityID;
    // The new state, which depends on the kind. For people and items: the status, plus 1000 if they also
    // become known. For maps and locations: 1 hides them. For flags: the value. For topics, events and clues:
    // 0 makes them unknown, anything else known.
    int worldState = 0;
    Text locationID; // where the person, the item or the played sleuth goes
    Text lookID;     // "0" or unset: the look stays the same

    static inline OfPlay<Registry<ChapterEntities, Repeated::listedTwice>> chapterEntityList;
    static Ref<ChapterEntities> getChapterEntityByID(const Text& id) { return chapterEntityList.find(id); }
};

// A change that a chapter makes to a person, an item, a place or another thing of the story. The change
// happens when the play goes on to this chapter (play/chapters/chapter_changes.cpp), but not when a
// play begins with it.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class ChapterEntities : public Object {
public:
    Text chapterEntityID;
    Text chapterID;
    int entityType = 0;
    Text entityID;
    // What changes, as a number whose meaning depends on `entityType`:
    // - person or item: the new status, plus 1000 if the player also gets to know the person or item
    // - map or location: 1 hides it, any other number shows it
    // - script flag: the new value
    // - topic, event or clue: 0 makes it unknown to the player, any other number makes it known
    int worldState = 0;
    Text locationID; // where the person, the item or the played sleuth goes
    Text lookID;     // "0" or unset: the look stays the same

    static inline OfPlay<Registry<ChapterEntities, Repeated::listedTwice>> chapterEntityList;
    static Ref<ChapterEntities> getChapterEntityByID(const Text& id) { return chapterEntityList.find(id); }
};

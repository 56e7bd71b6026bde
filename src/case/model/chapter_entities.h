// What becomes of an entity when play enters a chapter.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class ChapterEntities : public Object {
public:
    Text chapterEntityID;
    Text chapterID;
    int entityType = 0;
    Text entityID;
    // The status of a person or an item, the hidden state of a map or location, the value of a flag; for a
    // topic, event or clue whether it is known. With 1000 added, a person or item also becomes known.
    int worldState = 0;
    Text locationID; // where the person, the item or the played sleuth goes
    Text lookID;     // unset or "0": it keeps its look

    static inline OfPlay<Registry<ChapterEntities, Repeated::listedTwice>> chapterEntityList;
    static Ref<ChapterEntities> getChapterEntityByID(const Text& id) { return chapterEntityList.find(id); }
};

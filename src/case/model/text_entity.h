// The kinds of entities, and the spans of a text that name one: scripts, lists, links and the journal tell
// kinds apart by these numbers.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

#include <vector>

class EntityWithLooks;

// A link span: which characters of a text, in UTF-16 units, name which entity.
class TextEntity {
public:
    static constexpr int NONE = 0, PERSON = 1, LOCATION = 2, ITEM = 3, TOPIC = 4, EVENT = 5, CLUE = 6,
                         PERSONRELATION = 7, ROOMDOOR = 8, ROOMHOVER = 9, QUESTION = 10, NEIGHBOURHOOD = 11,
                         CHAPTER = 12, STORY = 13, CHASE = 14, NOTE = 15, INTRODUCTION = 16, HELP = 17,
                         MAP = 19, RESULT = 20, NOTES = 21, LOCATIONTYPE = 22, AVATAR = 23, ENTITYLOOK = 24,
                         SMALLTALKRESPONSE = 26, TOPICTALKRESPONSE = 27, FLAG = 28, MEDIA = 29,
                         PEOPLEINLOCATION = 9999;

    Text id;
    unsigned type = NONE;
    unsigned start = 0, end = 0;

    // The markup of one link: "<12,1>John</>".
    static Text returnFormattedEntityName(const Text& id, unsigned kind, const Text& label);
    // A text with the markup of its spans, which it leaves ordered by their start.
    static Text linked(const Text& text, std::vector<TextEntity>& spans);

    // "Person" for scripts, and what the player reads. Kinds without a name are "Unknown".
    static Text getEntityTypeName_NOTLOCALIZED(unsigned kind);
    static Text getEntityTypeName_LOCALIZED(unsigned kind);

    // The entity of a kind that looks can change; empty when there is none.
    static Ref<EntityWithLooks> getEntity(unsigned kind, const Text& id);
    // What an entity is called, whatever it looks like; a person by the name they show now. "" for none.
    static Text getEntityName(unsigned kind, const Text& id);
};

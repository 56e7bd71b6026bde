// The numbers for the kinds of things in a story, such as PERSON or CLUE, and the links to these things in
// texts. Scripts, lists, links and the journal all use these numbers.
#pragma once

#include "platform/object.h"
#include "platform/text.h"

#include <vector>

class EntityWithLooks;

// A link in a text: the characters from `start` up to `end`, counted in UTF-16 units, lead to the thing with
// this `type` and `id`.
class TextEntity {
public:
    static constexpr int NONE = 0, PERSON = 1, LOCATION = 2, ITEM = 3, TOPIC = 4, EVENT = 5, CLUE = 6,
                         PERSONRELATION = 7, ROOMDOOR = 8, ROOMHOVER = 9, QUESTION = 10, NEIGHBOURHOOD = 11,
                         CHAPTER = 12, STORY = 13, CHASE = 14, PLAYERNOTE = 15, INTRODUCTION = 16, HELP = 17,
                         MAP = 19, RESULT = 20, NOTES = 21, LOCATIONTYPE = 22, AVATAR = 23, ENTITYLOOK = 24,
                         SMALLTALKRESPONSE = 26, TOPICTALKRESPONSE = 27, FLAG = 28, MEDIA = 29,
                         PEOPLEINLOCATION = 9999;

    Text id;
    unsigned type = NONE;
    unsigned start = 0, end = 0;

    // Returns the markup of a link, such as "<12,1>John</>" for the person with the id 12.
    static Text returnFormattedEntityName(const Text& id, unsigned kind, const Text& label);
    // Returns the text with the markup of all links in `spans`. Also sorts `spans` by their start.
    static Text linked(const Text& text, std::vector<TextEntity>& spans);

    // Return the name of a kind: the first function for scripts, such as "Person", the second in the player's
    // language. Kinds without a name are called "Unknown".
    static Text getEntityTypeName_NOTLOCALIZED(unsigned kind);
    static Text getEntityTypeName_LOCALIZED(unsigned kind);

    // Returns the entity with this kind and id. Empty if there is none, or if entities of this kind can't
    // have looks (other appearances). The kinds ITEM and TOPIC both find items as well as topics.
    static Ref<EntityWithLooks> getEntity(unsigned kind, const Text& id);
    // Returns the name of a person or thing:
    // - for a person, the name that the player sees at the moment
    // - for everything else, the original name, even if the player sees another one at the moment
    // - "" for unknown ids, and for some kinds, such as CHAPTER
    //
    // Scripts call a person's looks (other appearances) by names such as "Person#Ann_Lee#angry". The game
    // makes these names when it loads a story, and gets the part "Ann_Lee" from this function. So don't
    // change what the function returns, or some scripts won't find their looks any more.
    static Text getEntityName(unsigned kind, const Text& id);
};

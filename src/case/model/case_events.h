// An event on the story's timeline. Each event has the exact time at which it happened, and the time that the
// player sees first, which can be vaguer. For each play, `EventInstances` stores what the player knows.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseEvents : public EntityWithLooks {
public:
    Text eventId;
    Text nameID, descriptionID;
    Text eventInternalName;
    Text graphicName; // path of the picture

    // Times as 14 digits, such as "20180825140309", so that comparing the texts compares the times.
    Text eventTime, endTime;
    Text vagueEventTime, vagueEndTime;
    bool isCertain() const { return eventTime == vagueEventTime && endTime == vagueEndTime; }
    bool redHerring = false; // a false lead; `EventInstances` stores whether the player has exposed it

    static inline OfPlay<Registry<CaseEvents, Repeated::earlierListed>> TheCurrentEventsDict;
    static void setCurrentEvents(const Ref<CaseEvents>& event);

    // If the story has no such event, these functions return an empty reference or an unset text.
    static Ref<CaseEvents> getEventById(const Text& id) { return TheCurrentEventsDict.find(id); }
    static Ref<CaseEvents> getEventByScriptName(const Text& scriptName) {
        return TheCurrentEventsDict.named(scriptName);
    }
    static Ref<CaseEvents> getEventByName(const Text& nameID) {
        return TheCurrentEventsDict.first(&CaseEvents::nameID, nameID);
    }
    static Text getEventNameByID(const Text& id);
    static Text getEventDescriptionByID(const Text& id);

private:
    const Text& baseName() const override { return nameID; }
    const Text& baseDescription() const override { return descriptionID; }
    const Text& baseGraphic() const override { return graphicName; }
};

// An event of the story's timeline: what happened, exactly when, and the vaguer time that the player starts
// from. What the player has found out since belongs to the play.
#pragma once

#include "case/model/entity.h"
#include "core/lifetime.h"
#include "core/registry.h"

class CaseEvents : public EntityWithLooks {
public:
    Text eventId;
    Text nameID, descriptionID;
    Text eventInternalName;
    Text graphicName; // the path of its picture

    // 14 digits each, as `asStoryTime` reads them: as texts they compare in the order of time.
    Text eventTime, endTime;
    Text vagueEventTime, vagueEndTime;
    bool isCertain() const { return eventTime == vagueEventTime && endTime == vagueEndTime; }
    bool redHerring = false; // a false lead

    static inline OfPlay<Registry<CaseEvents, Repeated::earlierListed>> TheCurrentEventsDict;
    static void setCurrentEvents(const Ref<CaseEvents>& event);

    // Empty or unset when there is none.
    static Ref<CaseEvents> getEventById(const Text& id) { return TheCurrentEventsDict.find(id); }
    static Ref<CaseEvents> getEventByScriptName(const Text& scriptName) {
        return TheCurrentEventsDict.named(scriptName);
    }
    // By the id of its name's text.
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

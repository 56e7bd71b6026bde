// A saved play as one of its sleuths sees it: where they stand, what their menus hide, and which of the
// story's scripts come next. The sleuths of one play have a row each, with the same `caseInstanceId`.
#pragma once

#include "case/model/hide_flags.h"
#include "core/lifetime.h"
#include "sleuths/model/case_hooks.h"
#include "sleuths/model/sleuth.h"

#include <array>

class CaseEntityLooks;

class SleuthInstance : public Object, public HideFlags {
public:
    Text sleuthInstanceId; // this row
    Text caseInstanceId;   // the play
    Text caseId;           // the story, as the revision's `ID`
    Text sleuthId;
    Text scriptName;         // what the story's scripts call the sleuth
    bool activeCase = false; // the play can be continued
    Text datestarted;        // times as the server writes them
    Text datelastlogin, lastLoginDate;
    Text currentCaseInstanceSleuth = "0"; // whom the play was left with
    Text caseResultId;                    // the ending that the play came to; unset or "0" before

    Text locationId;
    bool isUnlocked = false;   // the player may switch to this sleuth
    bool isHidden = false;     // the party's lists leave them out
    double maxCarryAdjust = 0; // added to what the story lets the sleuth carry
    Text introductionID;       // unset or "0" until one is chosen
    Text currentCaseThemeID = "0";
    Text conversationShowHideState = "4";        // how much of a conversation shows: "0" least, "4" all
    std::array<Text, CASE_STATE_MAX> hookStates; // the next script of each hook; "0" or unset: none

    // The next script of a hook; "0" for what is none.
    Text getCurrentStateIDFromType(int hook) const;

    // What the sleuth's own record says of them.
    bool activeSleuth = false; // can be played
    Text sleuthName, sleuthFirstName, sleuthLastName, sleuthTitleID;
    Text profileId; // the portrait
    Text genderId, genderName, professionId, professionName;
    Registry<AvailableAttribute> attributeDictionary; // by sleuth and attribute, as Sleuth has them
    int remainingPoints = 0;                          // to be spent on attributes
    void takeOver(const Sleuth& sleuth);

    static inline OfSession<Registry<SleuthInstance>> sleuthInstanceDictionary;
    // Those that the open story page offers.
    static inline OfPlay<Registry<SleuthInstance>> availableSleuthInPlayDictionary;
    // All sleuths of the current play.
    static inline OfPlay<Registry<SleuthInstance, Repeated::listedTwice>> party;

    // How many of the saved rows have come to an ending.
    static unsigned getCasesCompleted();
    // One of the party, by the name that scripts know.
    static Ref<SleuthInstance> getSleuthInstanceByScriptName(const Text& name) { return party.named(name); }
};

namespace Global {

// Whom the player plays; empty outside of play.
inline OfPlay<Ref<SleuthInstance>> sleuthToPlayAs;

inline const std::vector<Ref<SleuthInstance>>& getGameSleuths() { return SleuthInstance::party.all(); }
void addGameSleuth(const Ref<SleuthInstance>& row);
inline void clearGameSleuths() { SleuthInstance::party.clear(); }
// Goes on as another sleuth. Nothing happens when they don't belong to the party.
void swapGameSleuths(const SleuthInstance& row);

} // namespace Global

// A sleuth in a play: where they are, which controls are hidden, and which of the story's scripts run next.
// The server keeps such a record, also called a row, for each sleuth of each saved play. The rows of one play
// have the same `caseInstanceId`.
#pragma once

#include "case/model/hide_flags.h"
#include "core/lifetime.h"
#include "sleuths/model/case_hooks.h"
#include "sleuths/model/sleuth.h"

#include <array>

class CaseEntityLooks;

class SleuthInstance : public Object, public HideFlags {
public:
    Text sleuthInstanceId; // id of this record
    Text caseInstanceId;   // id of the play
    Text caseId;           // `ID` of the revision that is played
    Text sleuthId;
    Text scriptName;         // the sleuth's name in scripts
    bool activeCase = false; // the play can be continued
    // Times such as "2018-08-25 14:03:09": when the play was started and, in the other two, when it was last
    // played.
    Text datestarted;
    Text datelastlogin, lastLoginDate;
    Text currentCaseInstanceSleuth = "0"; // id of the sleuth whom the player played last
    Text caseResultId;                    // id of the play's ending; unset or "0" if it has none yet

    Text locationId;
    bool isUnlocked = false;   // the player may switch to this sleuth
    bool isHidden = false;     // lists of the party leave this sleuth out
    double maxCarryAdjust = 0; // added to the weight that the story lets the sleuth carry
    Text introductionID;       // id of the introduction for this sleuth; unset or "0" until it is chosen
    Text currentCaseThemeID = "0";
    // How much of a conversation is shown, from "0" (least) to "4" (all).
    Text conversationShowHideState = "4";
    // The id of each hook's next script; unset or "0" if there is none.
    std::array<Text, CASE_STATE_MAX> hookStates;

    // Returns the id of the script that this hook runs next. "0" if there is no hook with this number.
    Text getCurrentStateIDFromType(int hook) const;

    // Copied from the sleuth's own record, except for the points.
    bool activeSleuth = false; // the sleuth can be played
    Text sleuthName, sleuthFirstName, sleuthLastName, sleuthTitleID;
    // Id of the portrait. In a new play, a sleuth whom the story provides has the path of the picture here.
    Text profileId;
    Text genderId, genderName, professionId, professionName;
    Registry<AvailableAttribute> attributeDictionary; // records shared with Sleuth::sleuthAttributeDictionary
    int remainingPoints = 0;                          // points that the player can spend on attributes
    void copyFrom(const Sleuth& sleuth);

    static inline OfSession<Registry<SleuthInstance>> sleuthInstanceDictionary;
    // The sleuths in saved plays that the open story page offers to continue.
    static inline OfPlay<Registry<SleuthInstance>> availableSleuthInPlayDictionary;
    // All sleuths in the current play.
    static inline OfPlay<Registry<SleuthInstance, Repeated::listedTwice>> party;

    // Returns how many saved plays have an ending. A play with several sleuths counts several times.
    static unsigned getCasesCompleted();
    // Returns the member of the party with this name in scripts, or an empty reference.
    static Ref<SleuthInstance> getSleuthInstanceByScriptName(const Text& name) { return party.named(name); }
};

namespace Global {

// The sleuth whom the player plays. Empty outside a play.
inline OfPlay<Ref<SleuthInstance>> sleuthToPlayAs;

inline const std::vector<Ref<SleuthInstance>>& getGameSleuths() { return SleuthInstance::party.all(); }
void addGameSleuth(const Ref<SleuthInstance>& row);
inline void clearGameSleuths() { SleuthInstance::party.clear(); }
// Lets the player go on as another sleuth of the party. Does nothing if that sleuth isn't in the party.
void swapGameSleuths(const SleuthInstance& row);

} // namespace Global

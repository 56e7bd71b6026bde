// A sleuth in a play: where they are, which controls are hidden, and which of the story's scripts run next.
// The server sends one row for each sleuth of a play, so a SleuthInstance is also called a row. All rows of a
// play have the same `caseInstanceId`.
#pragma once

#include "case/model/hide_flags.h"
#include "core/lifetime.h"
#include "sleuths/model/case_hooks.h"
#include "sleuths/model/sleuth.h"

#include <array>

class CaseEntityLooks;

class SleuthInstance : public Object, public HideFlags {
public:
    Text sleuthInstanceId;
    Text caseInstanceId; // id of the play
    Text caseId;         // `ID` of the revision that is played
    Text sleuthId;
    Text scriptName;         // `scriptNameOf` turns this into the sleuth's name in scripts
    bool activeCase = false; // the play can be continued
    // When the play was started, such as "2018-08-25 14:03:09". The server doesn't send this for a new play.
    Text datestarted;
    // When the play was last played. The server sends this time under two names, and the game stores both.
    // Use `lastLoginDate`, because the server doesn't send `datelastlogin` for a new play.
    Text datelastlogin, lastLoginDate;
    Text currentCaseInstanceSleuth = "0"; // id of the sleuth whom the player played last
    Text caseResultId;                    // id of the play's ending; unset or "0" if it has none yet

    Text locationId;
    bool isUnlocked = false;   // the player may switch to this sleuth
    bool isHidden = false;     // not shown in the list where the player switches to another sleuth
    double maxCarryAdjust = 0; // added to the weight that the story lets the sleuth carry
    // Id of the introduction, the text at the start of the story. A script can choose the introduction. While
    // this is unset or "0", the game chooses the story's default one when the play opens.
    Text introductionID;
    Text currentCaseThemeID = "0";
    // Which parts of the conversation screen are visible, from "0" (fewest) to "4" (all). The constants
    // `SHOWHIDE_...` in play/conversation/conversation_dynamic.h name the steps.
    Text conversationShowHideState = "4";
    // The id of each hook's next script; unset or "0" if there is none.
    std::array<Text, CASE_STATE_MAX> hookStates;

    // Returns the id of the script that this hook runs next. "0" if there is no hook with this number.
    Text getCurrentStateIDFromType(int hook) const;

    // False if the player has deleted this sleuth. Use this only for the saved plays that a story's page
    // lists (`availableSleuthInPlayDictionary`). In other rows, the value can be wrong.
    bool activeSleuth = false;
    // `copyFrom` fills the fields from here to `attributeDictionary` with the data of a `Sleuth`.
    Text sleuthName, sleuthFirstName, sleuthLastName, sleuthTitleID;
    // Id of the portrait. In a new play, sleuths whom the story provides have the path of the picture here
    // instead, until the player leaves the play.
    Text profileId;
    Text genderId, genderName, professionId, professionName;
    // The same records as in `Sleuth::sleuthAttributeDictionary`, not copies.
    Registry<AvailableAttribute> attributeDictionary;
    int remainingPoints = 0; // points that the player can spend on attributes
    void copyFrom(const Sleuth& sleuth);

    static inline OfSession<Registry<SleuthInstance>> sleuthInstanceDictionary;
    // The sleuths of the saved plays that a story's page offers to continue. Filled just before the page
    // shows these plays.
    static inline OfPlay<Registry<SleuthInstance>> availableSleuthInPlayDictionary;
    // The sleuths who take part in the current play.
    static inline OfPlay<Registry<SleuthInstance, Repeated::listedTwice>> party;

    // Returns how many plays the player has finished, including deleted ones. A play with several sleuths can
    // count several times, because each of its sleuths has a row of its own.
    static unsigned getCasesCompleted();
    // Returns the sleuth of the play who has this name in scripts, or an empty reference.
    static Ref<SleuthInstance> getSleuthInstanceByScriptName(const Text& name) { return party.named(name); }
};

namespace Global {

// The sleuth whom the player plays. Empty outside a play.
inline OfPlay<Ref<SleuthInstance>> sleuthToPlayAs;

inline const std::vector<Ref<SleuthInstance>>& getGameSleuths() { return SleuthInstance::party.all(); }
void addGameSleuth(const Ref<SleuthInstance>& row);
inline void clearGameSleuths() { SleuthInstance::party.clear(); }
// Lets the player go on as another sleuth of the play. Does nothing if the other sleuth isn't in the play.
void swapGameSleuths(const SleuthInstance& row);

} // namespace Global

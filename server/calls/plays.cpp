// What a client asks for about a play as a whole.
#include "server/calls/plays.h"

#include <algorithm>

namespace server {

namespace {

// What a play keeps one value at a time: the name by which a client saves it, and the key by which it comes
// back with the saved play.
constexpr struct {
    std::string_view name, key;
} savedValues[] = {
    // The story's next script for each of its hooks, and the theme.
    {"currentintrostate", "currentIntroState"},
    {"currentmovestate", "currentMoveState"},
    {"currentsolutionstate", "currentSolutionState"},
    {"currentsolveconditionalstate", "currentSolveConditionalState"},
    {"currentbriefingstate", "currentBriefingState"},
    {"currentprebriefstate", "currentPreBriefingState"},
    {"currentpreinfostate", "currentPreInfoState"},
    {"currentpostinfostate", "currentPostInfoState"},
    {"currentpreofficestate", "currentPreOfficeState"},
    {"currentpostofficestate", "currentPostOfficeState"},
    {"currentprejournalstate", "currentPreJournalState"},
    {"currentpostjournalstate", "currentPostJournalState"},
    {"currentprecluesstate", "currentClueState"},
    {"currentprepeoplestate", "currentPeopleState"},
    {"currentpretimlinestate", "currentTimelineState"},
    {"currentpretopicsstate", "currentTopicsState"},
    {"currentprenotesstate", "currentNotesState"},
    {"currentpredirectorystate", "currentDirectoryState"},
    {"currentprecenterstate", "currentCenterState"},
    {"currentpreparentmapstate", "currentParentMapState"},
    {"currentpresearchstate", "currentPreSearchState"},
    {"currentpostsearchstate", "currentPostSearchState"},
    {"currentpretalkstate", "currentPreTalkState"},
    {"currentposttalkstate", "currentPostTalkState"},
    {"currentpredyntalkstate", "currentPreDynTalkState"},
    {"currentpreinventorystate", "currentPreInventoryState"},
    {"currentpostinventorystate", "currentPostInventoryState"},
    {"currentpretakestate", "currentPreTakeState"},
    {"currentposttakestate", "currentPostTakeState"},
    {"currentpredyntakestate", "currentPreDynTakeState"},
    {"currentprecraftstate", "currentPreCraftState"},
    {"currentpostcraftstate", "currentPostCraftState"},
    {"currentprefollowstate", "currentPreFollowState"},
    {"currentpostfollowstate", "currentPostFollowState"},
    {"currentsessionstate", "currentSessionState"},
    {"currentpredyngostate", "currentPreDynGoState"},
    {"currentzoominstate", "currentZoomInStateID"},
    {"currentzoomoutstate", "currentZoomOutStateID"},
    {"currenttalkmodestate", "currentTalkModeStateID"},
    {"currenttalkbacktochatstate", "currentBackToChatStateID"},
    {"currentclosetalkstate", "currentCloseTalkStateID"},
    {"currentclosesolvestate", "currentCloseSolveStateID"},
    {"currentclosecluestate", "currentCloseClueStateID"},
    {"currentclosepeoplestate", "currentClosePeopleStateID"},
    {"currentcloseeventsstate", "currentCloseEventsStateID"},
    {"currentclosetopicsstate", "currentCloseTopicsStateID"},
    {"currentclosenotesstate", "currentCloseNotesStateID"},
    {"currentcloselocationsstate", "currentCloseLocationStateID"},
    {"currentcloseitemstate", "currentCloseItemsStateID"},
    {"currentdatetimechangestate", "currentDateTimeChangeStateID"},
    {"currentgethintstate", "currentGetHintStateID"},
    {"currentprepeoplerelstate", "currentOpenPeopleRelationsStateID"},
    {"currentpostpeoplerelstate", "currentClosePeopleRelationsStateID"},
    {"currentcasetheme", "currentcasethemeid"},
    // What the screens hide, and how much of a conversation they show.
    {"main_sleuth", "hideMainSleuthButton"},
    {"main_notebook", "hideMainNoteButton"},
    {"main_map", "hideMainMapButton"},
    {"main_action", "hideMainActionButton"},
    {"sub_briefing", "hideSubSleuthBriefingButton"},
    {"sub_information", "hideSubSleuthInfoButton"},
    {"sub_office", "hideSubSleuthOfficeButton"},
    {"sub_journal", "hideSubSleuthJournalButton"},
    {"sub_solve", "hideSubSleuthSolveButton"},
    {"sub_clues", "hideSubNoteCluesButton"},
    {"sub_people", "hideSubNotePeopleButton"},
    {"sub_timeline", "hideSubNoteTimeButton"},
    {"sub_topic", "hideSubNoteTopicButton"},
    {"sub_notes", "hideSubNoteNotesButton"},
    {"sub_locationDirectory", "hideSubMapDirectoryButton"},
    {"sub_parentMap", "hideSubMapParentButton"},
    {"sub_centerOnSleuth", "hideSubMapCenterButton"},
    {"sub_searchmap", "hideSubMapSearchButton"},
    {"sub_talk", "hideSubActionTalkButton"},
    {"sub_inventory", "hideSubActionInventoryButton"},
    {"sub_take", "hideSubActionTakeButton"},
    {"sub_crafting", "hideSubActionCraftButton"},
    {"sub_follow", "hideSubActionFollowButton"},
    {"hideTalkLocation", "hideTalkLocation"},
    {"hideTalkRapport", "hideTalkRapport"},
    {"hideTalkTopicMenu", "hideTalkTopicMenu"},
    {"hideLocationStatusPanel", "hideLocationStatusPanel"},
    {"hidePersonRelationButton", "hidePersonRelationButton"},
    {"talk_state", "showHideTalkState"},
};

// How a play begins.
// later: play (a story hides what its author wants)
Record newPlay() {
    Record play;
    for (const auto& value : savedValues) play.emplace(value.key, "0");
    play["showHideTalkState"] = "4";
    play["introductionId"] = play["caseResultId"] = play["solveSleuthInstanceId"] = "0";
    play["dateEnded"] = "";
    return play;
}

FormVariables createCaseInstance(const Request& request) {
    const std::string number = request.store.newNumber("play");
    Record play = newPlay();
    play["caseInstanceID"] = number;
    play["caseID"] = request["caseID"];
    play["currentSleuth"] = request["sleuthID"];
    play["dateStarted"] = timeNow();
    savePlay(request, play);
    return {{"caseInstanceID", number}};
}

FormVariables updateIntroductionID(const Request& request) {
    Record play = playOf(request);
    play["introductionId"] = request["introductionID"];
    savePlay(request, play);
    return {};
}

FormVariables save(const Request& request, const std::string& name) {
    auto value = std::find_if(std::begin(savedValues), std::end(savedValues),
                              [&](const auto& known) { return known.name == name; });
    if (value == std::end(savedValues)) throw Refused("A play keeps nothing of that name.");
    Record play = playOf(request);
    play[std::string(value->key)] = request["newValue"];
    savePlay(request, play);
    return {};
}
FormVariables updateCaseGame(const Request& request) { return save(request, request["stateName"]); }
FormVariables updateCaseButtonHide(const Request& request) { return save(request, request["buttonName"]); }

// The play can still be gone on with.
FormVariables endCaseInstance(const Request& request) {
    Record play = playOf(request);
    play["caseResultId"] = request["caseResultID"];
    play["dateEnded"] = timeNow();
    for (const Record& row : savedPlaysOf(request))
        if (row.at("caseInstanceId") == play["caseInstanceID"] && row.at("sleuthId") == play["currentSleuth"])
            play["solveSleuthInstanceId"] = row.at("sleuthInstanceID");
    savePlay(request, play);
    return {};
}

constexpr Operation operations[] = {
    {"init/caseInstanceCreateInit.php", "createCaseInstance", Session::user, createCaseInstance},
    {"init/caseInstanceUpdateInit.php", "updateIntroductionID", Session::user, updateIntroductionID},
    {"init/sleuthCaseInstanceUpdate.php", "updateCaseGame", Session::user, updateCaseGame},
    {"init/sleuthCaseButtonHideUpdate.php", "updateCaseButtonHide", Session::user, updateCaseButtonHide},
    {"init/sleuthInstanceCaseEnd.php", "endCaseInstance", Session::user, endCaseInstance},
};

} // namespace

Record playOf(const Request& request) {
    auto play = request.store.find("play", request["userID"], request["caseInstanceID"]);
    if (!play) throw Refused("There is no such play.");
    return *play;
}

void savePlay(const Request& request, const Record& play) {
    request.store.save("play", request["userID"], play.at("caseInstanceID"), play);
}

constinit const std::span<const Operation> playOperations = operations;

} // namespace server

// What a lower room asks of a higher one. It is declared here and defined up there, each part where its title
// says. Nothing else reaches up, so this stays short: what can be told by a record or a display's event needs
// no line here.
#pragma once

#include "platform/display.h"

#include <optional>

class Case;
class CaseEntityLooks;
class EntityWithLooks;
class InGameScript;
struct LinkHandlers;

// --- the whole game, in app/: any room may end a session, or meet what the game can't go on without ---

namespace Global {

// Ends the session and forgets its user. A new guest follows.
void logoutUser();

// Raises or removes the maintenance banner, as an answer's `serverStatus` tells; unset without one.
void followServerStatus(const Text& serverStatus);

// After a burst of changes of the window's size, the screens are laid out anew once, `resizeInterval`
// milliseconds behind the last of them. While the packaged files load, everything on the stage is centred
// instead.
constexpr double resizeInterval = 50;
void resizeHandler();
void resizeTimerHandler();
void resizeScreen();
void setToRepositionOnResize(bool on);

// Says on the current splash what is being done. Nothing happens before there is one. In ui/loading/.
void loadingTextDisplay(const Text& text);

// The played sleuth has put on a look: their portrait follows. In sleuths/model/.
void updateSleuthLook(const CaseEntityLooks& look);

} // namespace Global

namespace Upstairs {

// The login chain anew, in another language or after a lost call; and from the session on, after a login has
// stored one.
void startAgain();
void goOnWithNewSession();

// The ways out of a play. The first asks nothing, and is safe at any moment. Behind a story's end the hub's
// texts are read again, and it opens the story's page. A story that can't begin leaves its theme in force.
void quitToStore();
void leaveFinishedStory();
void backToStoreInTheme();

// The server could keep nothing of what was sent, for a reason that the player can do something about: its
// text's id. In a play they are told, once.
void tellNothingIsKept(const Text& reasonID);

// --- words and records, which name things of higher rooms ---

// A text of the game's own that another server doesn't have; unset for any other text. In app/, where the
// game's own server is known, which has the words.
Text englishOf(const Text& textID);
// "FIRSTNAME", "LASTNAME" or "TITLE" in a text. In sleuths/model/.
Text nameOfPlayedSleuth(const Text& placeholder);
// A sleuth is an entity like those of the story. Empty when there is none. In sleuths/model/.
Ref<EntityWithLooks> sleuth(const Text& id);
// Whether the play hides a location from the player, or doesn't know it. In case/state/.
bool isLocationHidden(const Text& id);

// A link in a text: what it is printed on, its colour (none: it leaves a gap), and what a click opens. The
// first two are in ui/controls/, the others in play/.
Ref<Display> makeLink(int entityKind, const Text& id, const LinkHandlers* handlers);
std::optional<int> linkColour(int entityKind);
void openLink(int entityKind, const Text& id);
void showCardOnHover(const Ref<Display>& over, int entityKind, const Text& id);

// Runs a state's script through the queue, or a text at once, outside it. In script/.
void runInGameScript(const Ref<InGameScript>& script, const Call& whenDone);
void executeScript(const Text& script);

// --- the hub, for the shop's windows and the lists of stories; all do nothing without it ---

bool isHubShown();
void drawHubAnew();
void drawCasePageAnew();
// The page of a revision, unless `from` has left the stage before its sleuths are read.
void openCasePage(const Text& caseID, const Ref<Display>& from);
// In the tab on show, if it lists stories, or else in the store.
void showFoundStories(const std::vector<Ref<Case>>& stories, const Text& searchedText);

// --- the play, for scripts, records and the theme. Who calls has changed and saved its records before, so
// each of these does nothing when there is no case screen, or not the screen that it names ---

// Everything is laid out for the size of the window.
void layOutCaseScreen();
// The play opens again at the map, in the theme that a script has chosen. The calendar's scripts run as in
// every start; a theme that they choose meanwhile is to be ignored, or this would never end.
void startAgainForTheme();
bool isStartingForTheme();
// The settings, over all that is open.
void openSettings();

// --- the case screen ---

// The navigation bar draws its clock anew.
void refreshTime();
// The navigation bar shows an amount beside the score, and then the new score.
void updateScore(double amount);
// Hides the corner buttons and their menus, until they are next laid out.
void hideGUI();
// Builds the corner buttons anew from the played sleuth's hide flags; an open corner menu closes.
void layOutOverlay();
// Only the main buttons, for a new portrait.
void refreshButtons();
// How far from the left and the upper edge a picture is clear of the corner buttons; 0 outside of play.
// Whether a screen has switched them off.
double cornerButtonsWidth();
bool areCornerMenusOff();
// Something has become known: all of it within three seconds gives one alert.
void runNotificationCheck();
// The tutorial's arrow at a corner button or at one of its menu, by names such as "sub_people".
void addButtonArrow(const Text& buttonName);
void deleteButtonArrow(const Text& buttonName);
// Empties the slot but for what ends only by its own button, without the close steps of what stands in it,
// and shows the location panel again.
void removeSubDisplayOfOverlay();
// Opens a tutorial box on top of what is in the slot. The title is a text's id, the body a text with links;
// without a position it stands in the middle.
void showTutorial(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
                  const Text& position);

// --- the map ---

bool isMapShown();
// The two ways in which the map draws itself anew.
void refreshMap();
void clearAndDrawEverything();
// Builds the open hover card of a location, neighbourhood, door or hover spot anew, whichever it shows.
void refreshTooltip(int entityKind);
// The map that the played sleuth stands on, drawn anew with them in the middle.
void showSleuth();
// Moves them as a click on the location's marker does, but whatever the move's scripts say. This one does its
// work without a case screen too.
void movePlayer(const Text& locationID);
// Both glide. The point is in pixels of the map's picture.
void centerOnSleuth();
void centerMapOnPoint(int x, int y);
void showLocationModule();
// The tutorial's arrow at a location, turned by so many degrees. It shows when the markers are next drawn.
void addMapArrow(const Text& locationID, int angle);
void deleteMapArrow();

// --- entities ---

// Opens an entity's window in place of one that is open.
void addEntityDisplay(const Text& id, int entityKind);
// Builds the open window anew: Switches::arrows has changed.
void refreshEntityDisplay();
// Fills the open list anew if it lists this kind.
void resetEntityList(int entityKind);
// Lays the open list out anew: Switches::arrows has changed.
void layOutEntityList();
// Opens the context panel of an event or a note in place of any other, also a locked one: at full size,
// locked until it is closed, and marked as new.
void showNewEntityPanel(const Text& id, int entityKind);
// Closes the context panel as its own close button does.
void closeContextDynamicControl();

// --- conversations and the party ---

// Opens a conversation with Global::entitySelectedID in the slot, in place of all that stands there, with the
// corner menus off and its guard against double clicks cleared. With a topic talk (else unset) it opens on
// that. Switches::conversation is set already.
void openConversation(const Text& topicTalkID);
// Whether the first thing in the slot is a conversation.
bool isConversationOpen();
// Closes it as its own end button does, scripts included, and leaves the corner menus on.
void endConversation();
// Builds the open conversation anew.
void resetConversationScreen();
// The open conversation draws its background and the person's picture anew.
void conversationPersonLookChanged();
// Puts the choice of so many members of the party on the stage.
void chooseTeam(int members);

// --- the inventory ---

bool isInventoryScreenOpen();
// What is carried has changed.
void redrawInventory();
// The box that says that one item is too heavy to take. It also shows without an open inventory.
void showItemIsTooHeavyDialog();

// --- chapters, endings, pictures and chases ---

// Opens a new chapter transition in the slot. Switches::chapterTransition is set already.
void openChapterTransition();
// Empties the slot, opens a quiz in it that shows this ending at once, and puts the case screen into its
// result mode. The ending is saved, and Switches::quiz is set, already.
void showCaseResult(const Text& resultID);
// Put a pop-up with one picture, or with two in turn, in the middle of the stage. The sound may be "0". The
// pop-up counts the showing.
void showMedia(const Text& mediaID);
void showTriggerMedia(const Text& firstID, const Text& secondID, const Text& soundID, double delaySeconds);
// Opens the chase with this id, which the story has, in the slot.
void startActionSequence(const Text& actionID);

} // namespace Upstairs

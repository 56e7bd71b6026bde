// All that commands ask of the screens of play, where it is defined. A command has changed and saved its
// records before it asks, so each of these does nothing when there is no case screen, or not the screen that
// it names.
#pragma once

#include "platform/text.h"

namespace ScriptScreens {

// --- the case screen ---

// The navigation bar draws its clock anew.
void refreshTime();
// The navigation bar shows an amount beside the score, and then the new score.
void updateScore(double amount);
// Hides the corner buttons and their menus, until they are next laid out.
void hideGUI();
// Builds the corner buttons anew from the played sleuth's hide flags; an open corner menu closes.
void layOutOverlay();
// The tutorial's arrow at a corner button or at one of its menu, by names such as "sub_people".
void addButtonArrow(const Text& buttonName);
void deleteButtonArrow(const Text& buttonName);
// Empties the slot, without the close steps of what stands in it, and shows the location panel again.
void removeSubDisplayOfOverlay();
// Opens a tutorial box on top of what is in the slot. The title is a text's id, the body a text with links;
// without a position it stands in the middle. The restore markers are set already.
void showTutorial(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
                  const Text& position);
bool isTutorialShown();

// --- the map ---

bool isMapShown();
// The three ways in which the map draws itself anew.
void refreshMap();
void clearAndDrawLocMarkers();
void clearAndDrawEverything();
// Builds the open hover card of a location, neighbourhood, door or hover spot anew, whichever it shows.
void refreshTooltip(int entityKind);
// Shows this map in place of the one that is shown. False when it is that one.
bool switchToMap(const Text& mapID);
// Moves the sleuth as a click on the location's marker does, with the move's scripts.
void gameMovement(const Text& locationID);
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
// Whether an item lies in the inventory's crafting bin, where it weighs nothing.
bool isInCraftingBin(const Text& itemID);
// The inventory and the people panel stop being the current ones. The slot is emptied right after.
void forgetInventoryAndPeople();
// The box that says that one item is too heavy to take. It also shows without an open inventory.
void showItemIsTooHeavyDialog();

// --- chapters, endings, pictures and chases ---

// Opens a new chapter transition in the slot. Switches::chapterTransition is set already.
void openChapterTransition();
// A command's chapter call was answered, refused or lost: a transition that waits for it goes on.
void chapterCallEnded();
// Empties the slot, opens a quiz in it that shows this ending at once, and puts the case screen into its
// result mode. The ending is saved, and Switches::quiz is set, already.
void showCaseResult(const Text& resultID);
// Put a pop-up with one picture, or with two in turn, in the middle of the stage. The sound may be "0". The
// restore markers are set already; the pop-up counts the showing.
void showMedia(const Text& mediaID);
void showTriggerMedia(const Text& firstID, const Text& secondID, const Text& soundID, double delaySeconds);
// Opens the chase with this id, which the story has, in the slot.
void startActionSequence(const Text& actionID);

} // namespace ScriptScreens

// Functions with which script commands open, close and redraw the screens of a play. Most functions do
// nothing if the screen that they need isn't open. play/for_lower_layers.cpp defines most of them.
#pragma once

#include "platform/text.h"

namespace UpperLayers {

// --- the main screen of a play ---

// Hides the buttons in the corners of the screen and their menus, until the buttons are redrawn, for example
// by `layOutOverlay`.
void hideGUI();
// Redraws the buttons in the corners of the screen, and closes their open menu. A button stays hidden if the
// played sleuth's record says so.
void layOutOverlay();
// Show or remove a tutorial arrow at a button in a corner of the screen, or at a button in its menu, such as
// "sub_people".
void addButtonArrow(const Text& buttonName);
void deleteButtonArrow(const Text& buttonName);
// Closes the screens in the slot, except those that only their own button can close. The story's hooks for
// closing a screen don't run.
void removeSubDisplayOfOverlay();
// Shows the clue `clueID` in a tutorial box, in front of the screens in the slot. When the player closes the
// box, the script of this clue runs.
// - `titleID` is the id of a text.
// - `body` is the text itself, and can have links.
// - `size` is "small", "medium" or "large". An empty text means "small".
// - `position` is "center" or a side or corner, such as "top" or "topleft". An empty text means "center".
void showTutorial(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
                  const Text& position);

// --- the map ---

bool isMapShown();
// Redraws the whole map with its picture. `refreshMap` in sleuths/model/upper_layers.h redraws only what is
// on the picture.
void clearAndDrawEverything();
// Redraws the open hover card on the map if the card is about an entity of this kind: a location, a
// neighbourhood, a door or a hover spot.
void refreshTooltip(int entityKind);
// Moves the sleuth to a location, like a click on the location's marker, except that the command
// `stopSleuthMovement` can't stop this move. Also works while the screen of the play isn't shown. Usually,
// the location's own script runs after the move.
void movePlayer(const Text& locationID);
// Move a free map smoothly, until the sleuth or the given point is roughly in the middle. The point is in
// pixels of the map's picture. On a map with a fixed view, these functions do nothing. If the sleuth is on a
// smaller map inside this one, `centerOnSleuth` centres on the place that leads there.
void centerOnSleuth();
void centerMapOnPoint(int x, int y);
// Puts the tutorial's arrow beside a location, turned by `angle` degrees. There is only one such arrow, so an
// earlier one disappears. The new arrow appears when the map's markers are next drawn.
void addMapArrow(const Text& locationID, int angle);
void deleteMapArrow();

// --- entities ---

// Opens the window of an entity. If another entity's window is open, replaces it.
void addEntityDisplay(const Text& id, int entityKind);
// Redraws the open window of an entity. Call this after a change of the tutorial arrows in Switches::arrows.
void refreshEntityDisplay();
// Redraws the open list of entities. Call this after a change of the tutorial arrows in Switches::arrows.
void layOutEntityList();
// Opens a panel about an event or a note at the lower edge of the screen, at full size and marked as new.
// Replaces the panel that is open there.
void showNewEntityPanel(const Text& id, int entityKind);
// Closes the panel about an entity at the lower edge of the screen, just as its close button does.
void closeContextDynamicControl();

// --- conversations and the party ---

// Opens a conversation with a person, usually in place of the other screens in the slot.
// - To begin with a line about a topic, pass its id as `topicTalkID`.
// - To choose the first line of small talk, first set `scriptSetSmallTalk` in Switches::conversation.
void openConversation(const Text& personID, const Text& topicTalkID = {});
bool isConversationOpen();
// Ends the open conversation as its own button does: the scripts for its end run, too.
void endConversation();
// Redraws the open conversation, except its background and the person's picture.
void resetConversationScreen();
// Redraws the open conversation with its background and the person's picture.
void conversationPersonLookChanged();
// Opens the window in which the player chooses `members` sleuths of the party. Only these sleuths go on with
// the story.
void chooseTeam(int members);

// --- the inventory ---

bool isInventoryScreenOpen();
// Shows a message box that says that an item is too heavy to take. The inventory needn't be open.
void showItemIsTooHeavyDialog();

// --- chapters, endings, pictures and chases ---

// Opens the screen that leads from this chapter to the next. Set Switches::chapterTransition before you call
// this.
void openChapterTransition();
// Shows an ending in place of all screens in the slot. The player can leave the ending only by its own
// button. Save the ending and set Switches::quiz before you call this.
void showCaseResult(const Text& resultID);
// Show one picture, or two pictures one after the other, in a pop-up. The play's records count how often the
// player has seen each picture. With the second picture, a sound plays, unless `soundID` is "0". The player
// can close the second picture only after `delaySeconds`.
void showMedia(const Text& mediaID);
void showTriggerMedia(const Text& firstID, const Text& secondID, const Text& soundID, double delaySeconds);
// Opens a chase in the slot. The story must have a chase with this id.
void startActionSequence(const Text& actionID);

} // namespace UpperLayers

// What script commands need of the screens of a play. play/for_lower_layers.cpp defines most of these
// functions. Before a command calls them, it has changed and saved its records, so they do nothing if the
// screen that they need isn't open.
#pragma once

#include "platform/text.h"

namespace UpperLayers {

// --- the main screen of a play ---

// Hides the corner buttons and their menus, until they are next laid out.
void hideGUI();
// Rebuilds the corner buttons. The played sleuth's record says which are hidden. An open corner menu closes.
void layOutOverlay();
// Show or remove the tutorial's arrow at a corner button or at a button of its menu, such as "sub_people".
void addButtonArrow(const Text& buttonName);
void deleteButtonArrow(const Text& buttonName);
// Closes the screens in the slot, except those that end only by their own button, and shows the location
// panel again. The hooks that run when the player closes a screen don't run.
void removeSubDisplayOfOverlay();
// Opens a clue's tutorial box over the screens in the slot. `titleID` is the id of a text, and `body` a text
// with links. Without a position, the box is in the middle.
void showTutorial(const Text& clueID, const Text& titleID, const Text& body, const Text& size,
                  const Text& position);

// --- the map ---

bool isMapShown();
// Redraws the whole map with its picture. `refreshMap` keeps the picture, and redraws only what is on it.
void clearAndDrawEverything();
// Redraws the open hover card on the map if it is for this kind of entity: a location, a neighbourhood, a
// door or a hover spot.
void refreshTooltip(int entityKind);
// Moves the sleuth as a click on the location's marker does, but no script can stop the move. This works even
// while the screen of the play isn't shown.
void movePlayer(const Text& locationID);
// Move the map smoothly, until the sleuth or the given point is in the middle. The point is in pixels of the
// map's picture.
void centerOnSleuth();
void centerMapOnPoint(int x, int y);
// Adds the tutorial's arrow at a location, turned by `angle` degrees. The player sees it when the markers are
// next drawn.
void addMapArrow(const Text& locationID, int angle);
void deleteMapArrow();

// --- entities ---

// Opens the window of an entity, in place of one that is open.
void addEntityDisplay(const Text& id, int entityKind);
// Redraws the open window of an entity after a change in Switches::arrows.
void refreshEntityDisplay();
// Redraws the open list of entities after a change in Switches::arrows.
void layOutEntityList();
// Opens the context panel for an event or a note, at full size and marked as new. It replaces any other
// panel, even a locked one, and is itself locked until it is closed.
void showNewEntityPanel(const Text& id, int entityKind);
// Closes the context panel, just as its close button does.
void closeContextDynamicControl();

// --- conversations and the party ---

// Opens a conversation with the person in Global::entitySelectedID, in place of the other screens in the
// slot. If `topicTalkID` is set, the conversation begins with that topic. Set Switches::conversation before.
void openConversation(const Text& topicTalkID);
// Returns whether a conversation is open in the slot.
bool isConversationOpen();
// Ends the open conversation as its own button does: the scripts for its end run, too.
void endConversation();
// Redraws the open conversation, but not its background and the person.
void resetConversationScreen();
// Redraws the open conversation with its background and the person's picture.
void conversationPersonLookChanged();
// Lets the player choose this many members of the party.
void chooseTeam(int members);

// --- the inventory ---

bool isInventoryScreenOpen();
// Tells the player in a box that an item is too heavy to take. The inventory needn't be open.
void showItemIsTooHeavyDialog();

// --- chapters, endings, pictures and chases ---

// Opens the screen that leads from this chapter to the next. Set Switches::chapterTransition before.
void openChapterTransition();
// Shows an ending in place of the screens in the slot. Only its own button leads on from there. Save the
// ending and set Switches::quiz before.
void showCaseResult(const Text& resultID);
// Show one picture, or two in turn, in a pop-up in the middle of the stage. `soundID` can be "0". The pop-up
// also counts how often the player has seen the picture.
void showMedia(const Text& mediaID);
void showTriggerMedia(const Text& firstID, const Text& secondID, const Text& soundID, double delaySeconds);
// Opens a chase in the slot. The story must have a chase with this id.
void startActionSequence(const Text& actionID);

} // namespace UpperLayers

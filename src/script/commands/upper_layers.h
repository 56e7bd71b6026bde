// What the commands ask of the screens of play. They have changed and saved their records before, so each of
// these does nothing when there is no case screen, or not the screen that it names.
#pragma once

#include "platform/text.h"

namespace UpperLayers {

// --- the case screen ---

// Hides the corner buttons and their menus, until they are next laid out.
void hideGUI();
// Builds the corner buttons anew from the played sleuth's hide flags; an open corner menu closes.
void layOutOverlay();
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
// From its picture on, where `refreshMap` keeps what is there.
void clearAndDrawEverything();
// Builds the open hover card of a location, neighbourhood, door or hover spot anew, whichever it shows.
void refreshTooltip(int entityKind);
// Moves the sleuth as a click on the location's marker does, but whatever the move's scripts say. This one
// does its work without a case screen too.
void movePlayer(const Text& locationID);
// Both glide. The point is in pixels of the map's picture.
void centerOnSleuth();
void centerMapOnPoint(int x, int y);
// The tutorial's arrow at a location, turned by so many degrees. It shows when the markers are next drawn.
void addMapArrow(const Text& locationID, int angle);
void deleteMapArrow();

// --- entities ---

// Opens an entity's window in place of one that is open.
void addEntityDisplay(const Text& id, int entityKind);
// Builds the open window anew: Switches::arrows has changed.
void refreshEntityDisplay();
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

} // namespace UpperLayers

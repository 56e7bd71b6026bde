// The interface texts for the lists and windows of entities, and for notes. text/text_ids.h explains how to
// add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// The numbers have gaps: 26413 is followed by 26415, and 300909 by 300911. Don't work out an id by
// counting on from its neighbour.
inline constexpr TextID PeopleRelation{26413, 300909};
inline constexpr TextID HelpTopics{26415, 300911};
// PersonNotes and PeopleNotes further down are different ids, 26416 and 32170. The same goes for
// the other singular and plural pairs, so check which one a screen uses before changing it.
inline constexpr TextID PersonNotes{26416, 300912};
inline constexpr TextID LocationNotes{26417, 300913};
inline constexpr TextID ItemNotes{26418, 300914};
inline constexpr TextID TopicNotes{26419, 300915};
inline constexpr TextID EventNotes{26420, 300916};
inline constexpr TextID ClueNotes{26421, 300917};
inline constexpr TextID PersonRelationNotes{26422, 300918};
inline constexpr TextID CaseNotes{26423, 300919};
inline constexpr TextID ChooseLocationType{26425, 300921};
// This text and the next three have a single number, unlike the rows around them. They are also
// separate from PersonIsDead, ItemIsDestroyed and the other new texts below, so a change to one
// doesn't reach the other.
inline constexpr TextID Dead{58673};
inline constexpr TextID Destroyed{58674};
inline constexpr TextID InInventory{58676};
inline constexpr TextID Missing{58678};
// The distance between the two numbers of a row isn't fixed. It is 274496 for ChooseLocationType
// and 274495 here, so one number can't be derived from the other.
inline constexpr TextID AllLocation{26428, 300923};
inline constexpr TextID MostRecent{26429, 300924};
inline constexpr TextID Alphabetical{26430, 300925};

inline constexpr TextID Goto{26504, 301000};

inline constexpr TextID HaveConversation{26733, 301106};
inline constexpr TextID GoToLocation{26735, 301108};
inline constexpr TextID FilterBy{26737, 301110};
inline constexpr TextID SortBy{26739, 301112};

inline constexpr TextID EditNote{30072, 372086};
inline constexpr TextID CreateNewNote{30073, 372087};
// The first number jumps from 30073 to 32158 while the second goes up by one. Keep the two numbers
// of a row together when moving or copying it.
inline constexpr TextID PersonRelations{32158, 372088};
inline constexpr TextID Backto{32159, 372089};
inline constexpr TextID Forwardto{32160, 372090};
inline constexpr TextID NewC{32161, 372091};
inline constexpr TextID TalkToPeople{32162, 372092};
inline constexpr TextID PickUpItem{32163, 372093};
inline constexpr TextID Noneatthistime{32165, 372095};
inline constexpr TextID Relationshipto{32167, 372097};
inline constexpr TextID Notepadfor{32168, 372098};
inline constexpr TextID AllNotes{32169, 372099};
inline constexpr TextID PeopleNotes{32170, 372100};
inline constexpr TextID PeopleRelationNotes{32171, 372101};
inline constexpr TextID AllEvents{32172, 372102};
inline constexpr TextID CaseJournal{32173, 372103};
inline constexpr TextID PeopleEvents{32174, 372104};
inline constexpr TextID ClueEvents{32175, 372105};
inline constexpr TextID ItemEvents{32176, 372106};
inline constexpr TextID TopicEvents{32177, 372107};
inline constexpr TextID EventEvents{32178, 372108};
inline constexpr TextID PeopleRelationEvents{32179, 372109};
inline constexpr TextID LocationEvents{32180, 372110};
inline constexpr TextID LearnedAboutTheRelationOf{32181, 372111};
inline constexpr TextID to{32182, 372112};
inline constexpr TextID LearndAbout{32183, 372113};
inline constexpr TextID Discovered{32184, 372114};
inline constexpr TextID MovedTo{32185, 372115};
inline constexpr TextID Got{32186, 372116};
inline constexpr TextID Used{32187, 372117};
inline constexpr TextID TalkedTo{32188, 372118};
inline constexpr TextID Searched{32189, 372119};
inline constexpr TextID StartedANotepadForTheRelationOf{32190, 372120};
inline constexpr TextID StartedANotepadFor{32191, 372121};
inline constexpr TextID Solved{32192, 372122};
inline constexpr TextID SEventJournal{32193, 372123};
inline constexpr TextID CombinedOtherItemsToGet{32194, 372124};
// Both numbers leave their series here: 32194 is followed by 60840, and 372124 by 372127.
inline constexpr TextID NeighbourhoodLocations{60840, 372127};
inline constexpr TextID LocationsOfSameType{60841, 372128};

// NoteTree joins the count of hints directly to this text and adds no space between them.
inline constexpr TextID SeeHints{420125};
inline constexpr TextID GetHint{420127};

// From here on, a text is made from a key instead of numbers. The key repeats the name of the
// constant, but the compiler doesn't compare them, so renaming one leaves the other as it was.
inline constexpr TextID NotesOfRelationship = newText("NotesOfRelationship");
inline constexpr TextID IsRelatedTo = newText("IsRelatedTo");
inline constexpr TextID PersonIsMissing = newText("PersonIsMissing");
inline constexpr TextID PersonIsDead = newText("PersonIsDead");
inline constexpr TextID ItemIsMissing = newText("ItemIsMissing");
inline constexpr TextID ItemIsDestroyed = newText("ItemIsDestroyed");
inline constexpr TextID Take = newText("Take");
inline constexpr TextID HintForNote = newText("HintForNote");
// The link to the parent note follows this text directly, without a space added by the code.
inline constexpr TextID ParentNote = newText("ParentNote");

} // namespace TextIDs

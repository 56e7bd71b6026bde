// Functions for showing an entity of a story, such as a person or a clue, on the screens of a play: its
// name, its description and its picture.
//
//     auto title = printed(EntityKinds::nameOf(TextEntity::CLUE, clueID), font(TextLibrary::LARGE, IVORY));
//
// `kind` is always a constant of TextEntity. For an entity that doesn't exist, names and descriptions are
// empty.
//
// The colours and icons of the kinds are in ui/theme/entity_colours.h. `isKnown` in
// case/state/entity_unlock.h says whether the player knows an entity. It is always false for kinds that can't
// become known, such as doors.
#pragma once

#include "case/model/entity.h"
#include "ui/theme/entity_colours.h"

namespace EntityKinds {

constexpr auto NO_PICTURE = "/assets/system/none.png";

// Returns the name that an entity shows now. A script can give an entity another look, which may have another
// name. The name of a relation is one of these:
//
//     "aunt and nephew"        for example: what the two people are to each other
//     "Unknown relationship"   until the player knows what the two people are to each other
//     "False lead"             if the relation has turned out to be false
Text nameOf(int kind, const Text& id);
// Returns the names of the two people in a relation, with the text `between` in the middle. If the player
// doesn't know yet who one of them is, `unknown` replaces the name. Unset if there is no such relation.
Text peopleOfRelation(const Text& relationID, const Text& between, const Text& unknown = "?????");
// Return the path of the picture that an entity shows now in lists and other small views. If there is no
// picture, `pictureOf` returns an unset text, and `pictureOrStandInOf` the path of the theme's icon for this
// kind. Topics keep their first picture here, even if a script has given them another look.
Text pictureOf(int kind, const Text& id);
Text pictureOrStandInOf(int kind, const Text& id);
// Returns `path`. If it is empty or means "no picture", returns the path of the theme's icon for this kind
// instead.
Text pathOrStandIn(int kind, const Text& path);
// Returns the path of the picture for large views, such as the entity's window. This is the same as
// `pictureOf`, except for topics: here, they show the picture of their present look.
Text largePictureOf(int kind, const Text& id);

// The description that an entity shows now. A script can change the description by giving the entity another
// look. Types of locations, such as "Bar", are an exception: `descriptionOf` ignores their looks, and returns
// the type's own description.
//
//     textID   id of the text, for finding its voice recording; "0" for relations
//     plain    the text without links
//     linked   the text with its links as markup
struct Description {
    Text textID = "0", plain = "", linked = "";
};
Description descriptionOf(int kind, const Text& id);

// Opens the window of an entity, like a click on a link to it. For a relation, opens a RelationWheel
// instead, with the first of the two people in the middle.
void open(int kind, const Text& id);

} // namespace EntityKinds

// How the screens of play show an entity of any kind (a constant of TextEntity). What has no such entity or
// no such kind gives an empty text. Its colour and its icon are the theme's. Whether one is known, `isKnown`
// of case/state/entity_unlock.h tells.
#pragma once

#include "case/model/entity.h"
#include "ui/theme/entity_colours.h"

namespace EntityKinds {

constexpr auto NO_PICTURE = "/assets/system/none.png";

// As it shows itself now, in its look. A relation is called by its two labels, as far as the player knows
// what it is.
Text nameOf(int kind, const Text& id);
// The own names of its two people, with these words between them, and others for whom the player doesn't know
// yet; unset when there is no such relation.
Text peopleOfRelation(const Text& relationID, const Text& between, const Text& unknown = "?????");
// The path of its picture now; unset when it has none. A topic keeps its own picture in every look.
Text pictureOf(int kind, const Text& id);
Text pictureOrStandInOf(int kind, const Text& id);
// For a path that may be that of no picture.
Text pathOrStandIn(int kind, const Text& path);
// Where one entity is shown large, a topic follows its look, as an item does.
Text largePictureOf(int kind, const Text& id);

// Its look's description, or else its own, with and without links. The id of the text finds its voice.
struct Description {
    Text textID = "0", plain = "", linked = "";
};
Description descriptionOf(int kind, const Text& id);

// Whom its picture is owed to, and the link to there.
std::pair<Text, Text> attributionOf(int kind, const Text& id);

// What a click on it does: its window opens, or for a relation the wheel.
void open(int kind, const Text& id);

} // namespace EntityKinds

// Interface texts that several layers (folders of src/) use. text/text_ids.h explains how to add one.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// Most of these ids have two numbers, a few only one. The second can't be worked out from the
// first, because the distance between them varies: it is 274467 for Location, but 274500 for
// Close. So always change both together. The names share the namespace TextIDs with those in
// social/texts.h, and a name defined in both headers doesn't compile where both are included.
inline constexpr TextID Pleasetryagain{26168, 300635};
inline constexpr TextID Location{26294, 300761};
inline constexpr TextID AuthorTip{420020};
// Okay and OK have different ids, so one can't simply replace the other.
inline constexpr TextID Okay{26326, 300793};
inline constexpr TextID Story{26357, 300824};
inline constexpr TextID Close{26376, 300876};
inline constexpr TextID People{26407, 300903};
inline constexpr TextID Event{26411, 300907};
inline constexpr TextID Clue{26412, 300908};
inline constexpr TextID Note{25165};
inline constexpr TextID Unknown{58675};
inline constexpr TextID Topic{26438, 300933};
inline constexpr TextID Item{26439, 300934};
inline constexpr TextID Chapter{26480, 300976};
inline constexpr TextID Search{26566, 301062};
inline constexpr TextID Loading{30036, 372049};
inline constexpr TextID OK{30055, 372069};
inline constexpr TextID BaseStory{420087};
inline constexpr TextID Relation{32166, 372096};
inline constexpr TextID LocationType_Colon{60838, 372125};
inline constexpr TextID Neighbourhood{60839, 372126};
inline constexpr TextID ThemesLoading{32250, 372184};
inline constexpr TextID Avatar{32289, 372223};
inline constexpr TextID Change{32291, 372225};
// Done and Close have neighbouring first numbers, 26375 and 26376, but their second numbers are 34
// apart.
inline constexpr TextID Done{26375, 300842};
inline constexpr TextID All{26218, 300685};
inline constexpr TextID Profession{26300, 300767};
inline constexpr TextID Confirm{26351, 300818};
inline constexpr TextID Return{26369, 300836};
inline constexpr TextID Inventory{26373, 300840};
inline constexpr TextID Profile{32294, 372228};
inline constexpr TextID NoInformation{26426, 300922};
inline constexpr TextID Name{26449, 300945};
inline constexpr TextID Sorry{26521, 301017};
inline constexpr TextID Start{26744, 301117};
inline constexpr TextID KnownClues{32164, 372094};

} // namespace TextIDs

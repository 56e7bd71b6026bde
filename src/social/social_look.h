// What the screens of friends and profiles share.
#pragma once

#include "core/user.h"
#include "ui/controls/button.h"

namespace SocialLook {

constexpr double PADDING = 8;

// The alias, or the user name without one.
const Text& shownName(const User& user);

// A row's or the search's button, named after its label.
Ref<Button> actionButton(const Text& label, double width, double height, const Call& onClick);
// Small, square and named "close".
Ref<Button> closeSquare(const Call& onClick, const Text& toolTip = {});

// A black plate with the player's own portrait, if there is one.
Ref<Display> ownPicture(double width, double height);

} // namespace SocialLook

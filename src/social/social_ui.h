// What the screens of friends and profiles share.
#pragma once

#include "core/user.h"
#include "ui/controls/button.h"

namespace SocialUI {

// The alias, or the user name without one.
const Text& shownName(const User& user);

// A row's or the search's button, named after its label.
Ref<Button> actionButton(const Text& label, double width, double height, const Callback& onClick);

// The hub's desk over the whole of a tab. It keeps the pointer from what lies below.
Ref<Display> deskCover(double width, double height);

// The silhouette on a plate, and the player's own portrait in its place if there is one.
Ref<Display> silhouette(double side);
Ref<Display> ownPicture(double side);

} // namespace SocialUI

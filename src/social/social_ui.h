// Names, buttons and pictures for the screens of friends and profiles.
#pragma once

#include "core/user.h"
#include "ui/controls/button.h"

namespace SocialUI {

// Returns the user's alias, or the user name if there is none.
const Text& shownName(const User& user);

// Makes a button of the Friends tab. The button's name is its label.
Ref<Button> actionButton(const Text& label, double width, double height, const Callback& onClick);

// Makes the background of a screen that covers a whole tab of the hub: a picture of a desk. It catches all
// clicks.
Ref<Display> deskCover(double width, double height);

// Make a square picture for a profile: the first function a silhouette, the second the player's own portrait,
// or the silhouette if there is no portrait.
Ref<Display> silhouette(double side);
Ref<Display> ownPicture(double side);

} // namespace SocialUI

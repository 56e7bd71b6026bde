// Names, buttons and pictures for the screens of friends and profiles.
#pragma once

#include "core/user.h"
#include "ui/controls/button.h"

namespace SocialUI {

// Returns the user's alias, or the user name if there is none.
const Text& shownName(const User& user);

// Makes a button for the Friends tab. The label is also the button's `name`.
Ref<Button> actionButton(const Text& label, double width, double height, const Callback& onClick);

// Makes the background of a screen that covers a whole tab of the hub: a picture of dark leather. The
// background catches all clicks, so that they don't reach the tab.
Ref<Display> deskCover(double width, double height);

// Makes a square picture of a silhouette. The profiles of other users always show the silhouette.
Ref<Display> silhouette(double side);
// Makes a square picture of the player's portrait, or of the silhouette if the player has no portrait.
Ref<Display> ownPicture(double side);

} // namespace SocialUI

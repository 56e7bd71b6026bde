/*
 * Builds small parts for the screens of friends and profiles: the name to show, two kinds of
 * buttons, and the player's picture. Both button functions fill in the data from
 * `StoreLook::button`, adjust it, and then make the button.
 */
#include "social/social_look.h"

#include "core/user_profile.h"
#include "hub/picture_tile.h"
#include "hub/store_look.h"
#include "sleuths/model/sleuth_profile.h"

const Text& SocialLook::shownName(const User& user) {
    return user.Alias.empty() ? user.Username : user.Alias;
}

Ref<Button> SocialLook::actionButton(const Text& label, double width, double height, const Call& onClick) {
    auto data = StoreLook::button(label, width, height, "storesearch_inactive.png", "storesearch_active.png",
                                  onClick);
    data.ButtonHighlightAndDefaultColor = 0xD7D7D7;
    auto button = make<Button>(data);
    button->name = label;
    return button;
}

// The label is empty, so the button gets a fixed name instead of its label as in `actionButton`.
Ref<Button> SocialLook::closeSquare(const Call& onClick, const Text& toolTip) {
    auto data = StoreLook::button("", 25, 25, "Updated_CloseButton_Inactive.jpg",
                                  "Updated_CloseButton_Active.jpg", onClick);
    data.toolTipData.ToolTipText = toolTip;
    data.toolTipData.ToolTipPosition = ToolTipData::TOP;
    auto button = make<Button>(data);
    button->name = "close";
    return button;
}

// Looks up the portrait by the id in the player's profile. If it isn't found, the plain plate has
// the same size, so the layout around it stays the same.
Ref<Display> SocialLook::ownPicture(double width, double height) {
    if (auto portrait =
            SleuthProfile::sleuthProfileDictionary.find(Global::currentUserProfile->ProfilePicture))
        return make<PictureTile>(portrait->Graphic, PictureTile::Look{.width = width, .height = height});
    auto plate = make<Display>();
    plate->drawRect({0, 0, width, height}, {.fill = 0});
    return plate;
}

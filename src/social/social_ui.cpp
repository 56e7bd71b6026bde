/*
 * Builds the shared parts of the screens for friends and profiles: the shown name, a button, the
 * leather background and the square pictures. The two picture functions take the same `side`, so a
 * screen can use either in the same place.
 */
#include "social/social_ui.h"

#include "core/user_profile.h"
#include "platform/picture.h"
#include "sleuths/model/sleuth_profile.h"
#include "ui/controls/store_ui.h"
#include "ui/store/picture_tile.h"

using namespace StoreUI;

const Text& SocialUI::shownName(const User& user) { return user.Alias.empty() ? user.Username : user.Alias; }

Ref<Button> SocialUI::actionButton(const Text& label, double width, double height, const Callback& onClick) {
    auto data =
        buttonData(label, width, height, "storesearch_inactive.png", "storesearch_active.png", onClick);
    data.ButtonHighlightAndDefaultColor = 0xD7D7D7;
    auto button = make<Button>(data);
    button->name = label;
    return button;
}

Ref<Display> SocialUI::deskCover(double width, double height) {
    auto cover = dimLayer(width, height, 1);
    cover->addChild(packaged("CasePage03.jpg", width, height));
    return cover;
}

Ref<Display> SocialUI::silhouette(double side) {
    auto plate = make<Display>();
    plate->drawRect({0, 0, side, side}, {.fill = HeaderButton::barButtonColor});
    // The negative growth leaves a border of one MARGIN on each side, where the plate shows.
    plate->addChild(packagedIn("noneDotMan.png", Rect{0, 0, side, side}.grown(-MARGIN)));
    return plate;
}

Ref<Display> SocialUI::ownPicture(double side) {
    auto portrait = SleuthProfile::sleuthProfileDictionary.find(Global::currentUserProfile->ProfilePicture);
    // `ProfilePicture` may have no match among the loaded sleuth profiles, and `portrait` must not
    // be used then.
    if (!portrait) return silhouette(side);
    return make<PictureTile>(portrait->Graphic, PictureTile::Options{.width = side, .height = side});
}

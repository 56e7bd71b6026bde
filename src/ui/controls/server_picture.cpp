/*
 * Loads a picture by path, shows it in a fixed box and can lay buttons with its credit over it.
 * `build` and `show` each start a load, and both loads end in `arrived`, which compares the path
 * it was bound to with `path` to decide whether the result still counts. Only then does it swap
 * the picture and run `whenShown`.
 */
#include "ui/controls/server_picture.h"

#include "case/model/help_topic.h"
#include "case/model/text_entity.h"
#include "core/async_asset_loader.h"
#include "core/text_utility.h"
#include "core/utility_functions.h"
#include "ui/controls/image_hover.h"

namespace {

// Returns the credit for an entity's own picture, and the link to its source. Both are "" if there are none.
std::pair<Text, Text> attributionOf(int kind, const Text& id) {
    auto of = [](const auto& owner) {
        return std::pair(TextUtility::trim(owner.attribution), TextUtility::trim(owner.attributionURL));
    };
    // An entity that is found settles the result, even if its credit is blank. Help topics are
    // tried only after that lookup fails.
    if (auto entity = TextEntity::getEntity(kind, id)) return of(*entity);
    if (auto help = HelpTopic::getHelpById(id); help && kind == TextEntity::HELP) return of(*help);
    return {"", ""};
}

} // namespace

void ServerPicture::build(const Text& firstPath, double width, double height, Meanwhile meanwhile) {
    box = {0, 0, width, height};
    drawRect(box, {.fill = 0, .opacity = 0});
    path = firstPath;
    auto waiting =
        AsyncAssetLoader::fastLoadAsset(path, width, height, {this, &ServerPicture::arrived, path});
    if (meanwhile == Meanwhile::nothing) return;
    // Without this, the spinner would catch the pointer instead of the box.
    waiting->mouseEnabled = waiting->mouseChildren = false;
    waiting->setClip(box); // or the spinner's outline would make this display larger than its box
    addChild(spinner = waiting);
}

void ServerPicture::show(const Text& newPath) {
    if (newPath == path) return;
    path = newPath;
    AsyncAssetLoader::fastLoadAsset(path, box.width, box.height, {this, &ServerPicture::arrived, path});
}

void ServerPicture::arrived(const Text& arrivedPath, const Ref<LoadedPicture>& loaded) {
    // If `show("b")` follows `build("a")`, `path` is already "b" when "a" arrives, so "a" is
    // dropped and the spinner stays.
    if (arrivedPath != path) return;
    if (spinner) removeChild(std::exchange(spinner, {}));
    if (picture) removeChild(picture);
    picture = UtilityFunctions::placeImage(loaded, box);
    // Index 0 keeps the new picture beneath children added earlier, such as the buttons.
    addChildAt(picture, 0);
    whenShown();
}

void ServerPicture::addButtons(int kind, const Text& id) {
    addChild(buttonsOverPicture(kind, id, path, {box.width, box.height}));
}

Ref<Display> buttonsOverPicture(int kind, const Text& id, const Text& path, Point size) {
    const auto [text, link] = attributionOf(kind, id);
    auto buttons = make<ImageHover>();
    buttons->createImageHover(path, text, link, 0, 0, true);
    buttons->createImageHoverForAttribution(path, text, link, size.x - ImageHover::hoverButtonWidth,
                                            size.y - ImageHover::hoverButtonHeight, true);
    buttons->openAtClickOn({0, 0, size.x, size.y});
    return buttons;
}

#include "ui/theme/init_load_main_game_graphics.h"

#include "case/model/map/map_data.h"
#include "core/async_asset_loader.h"
#include "core/global.h"
#include "platform/await_pixels.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/common_texts.h"
#include "ui/theme/texts.h"
#include "ui/theme/ui_theme_controller.h"
#include "ui/theme/upper_layers.h"

namespace {

std::vector<Text> pathsIn(const UIThemeController::Media& rows) {
    std::vector<Text> paths;
    for (const auto& [element, media] : rows) paths.push_back(media->mediaPath);
    return paths;
}

void doNothing() {}

// Returns the picture of the map where the played sleuth is. The play's screen shows this map first. Empty
// outside a play.
Ref<Bitmap> firstMap() {
    const auto& sleuth = Global::sleuthToPlayAs;
    const auto map = sleuth ? MapData::ofLocation(sleuth->locationId) : nullptr;
    return map ? map->theMapImage() : nullptr;
}

} // namespace

Ref<Bitmap> InitLoadMainGameGraphics::getMainGameGraphicDictionary(const Text& path) {
    auto known = MapData::pictures.find(path);
    return known == MapData::pictures.end() ? Ref<Bitmap>() : known->second;
}

void InitLoadMainGameGraphics::addFileToLoad(const Text& path) {
    Text extension = Global::getFileExtension(path);
    if (extension == "jpg" || extension == "jpeg" || extension == "png") loadFileList.push_back(path);
}

// Loads the pictures, but doesn't use them yet: the callbacks do nothing. `startLoadingThemes` asks for the
// same pictures later, and can then use those that are already loaded.
void InitLoadMainGameGraphics::prefetchDefaultTheme() {
    const auto theme = make<UIThemeController>();
    theme->getDefaultData();
    AsyncAssetLoader::multiAssetLoad(pathsIn(theme->defaultMedia), {&doNothing}, {&doNothing});
}

// Loads the maps. If this play has loaded its maps before, for example in another language, first removes
// them to free their memory.
void InitLoadMainGameGraphics::startLoading(const Callback& onDone) {
    MapData::pictures.clear();
    finishHandler = onDone;
    themeGraphicsCount = loadFileList.size();
    themeFilesLoaded = 0;
    AsyncAssetLoader::multiAssetLoad(loadFileList, {hold(this), &InitLoadMainGameGraphics::mapsLoaded});
}

void InitLoadMainGameGraphics::mapsLoaded(LoadedPictures& pictures) {
    MapData::pictures = pictures.byPath;
    startLoadingThemes();
}

void InitLoadMainGameGraphics::startLoadingThemes(bool isThemeSwap, bool loadsDefaults,
                                                  const Callback& onDone) {
    isSwap = isThemeSwap;
    loadDefaults = loadsDefaults;
    if (onDone) finishHandler = onDone;
    Global::loadingTextDisplay(statusText());

    auto& theme = *Global::UIController;
    if (loadDefaults) {
        theme.getDefaultData();
        theme.currentThemeID = UIThemes::defaultThemeID;
    }
    const auto paths = pathsIn(loadDefaults ? theme.defaultMedia : theme.currentMedia);
    themeGraphicsCount = paths.size();
    themeFilesLoaded = 0;
    AsyncAssetLoader::multiAssetLoad(paths, {hold(this), &InitLoadMainGameGraphics::themeLoaded},
                                     {hold(this), &InitLoadMainGameGraphics::themeFileLoaded});
}

Text InitLoadMainGameGraphics::statusText() const {
    return TextIDs::getText(loadDefaults ? TextIDs::DefaultThemesLoading : TextIDs::ThemesLoading);
}

void InitLoadMainGameGraphics::themeFileLoaded() {
    double percentage = 100.0 * double(++themeFilesLoaded) / double(themeGraphicsCount);
    Text text = statusText();
    if (percentage >= 1) text += " " + textOf(std::floor(percentage + 0.5)) + "%";
    Global::loadingTextDisplay(text);
}

void InitLoadMainGameGraphics::themeLoaded(LoadedPictures& pictures) {
    drawWithTheme(Ref<LoadedPictures>(&pictures), ThisPlay());
}

// Waits until another thread has decoded the large pictures of the theme and of the first map, and then
// changes to the new theme. Otherwise the game would freeze when it first draws these pictures.
void InitLoadMainGameGraphics::drawWithTheme(const Ref<LoadedPictures>& pictures, ThisPlay play) {
    if (play.isOver() || (isSwap && !Global::sleuthToPlayAs)) return; // the player has left the play
    const auto mustWaitFor = [&](const Ref<Bitmap>& picture) {
        return picture && isHuge(*picture) &&
               awaitPixels(*picture, {hold(this), &InitLoadMainGameGraphics::drawWithTheme, pictures, play});
    };
    if (mustWaitFor(firstMap())) return;
    for (const auto& [path, picture] : pictures->byPath)
        if (mustWaitFor(picture)) return;

    const Ref<UIThemeController> theme = Global::UIController;
    for (const auto& [element, media] : loadDefaults ? theme->defaultMedia : theme->currentMedia)
        if (auto picture = pictures->byPath[media->mediaPath]) media->mediaGraphic = picture;
    theme->setCustomThemeData();
    if (isSwap) {
        theme->isReopeningPlay = true;
        UpperLayers::startAgainForTheme();
        theme->isReopeningPlay = false;
        return Global::stage->removeChildNamed("LoadingControl");
    }
    Global::clearStage();
    finishHandler();
}

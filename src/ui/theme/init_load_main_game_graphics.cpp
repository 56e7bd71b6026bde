#include "ui/theme/init_load_main_game_graphics.h"

#include "core/async_asset_loader.h"
#include "core/global.h"
#include "play/init_main_screen_dynamic.h"
#include "play/main_screen_dynamic.h"
#include "sleuths/model/sleuth_instance.h"
#include "text/text_ids.h"
#include "ui/theme/ui_theme_controller.h"

Ref<Bitmap> InitLoadMainGameGraphics::getMainGameGraphicDictionary(const Text& path) {
    auto known = mainGameGraphicDictionary.find(path);
    return known == mainGameGraphicDictionary.end() ? Ref<Bitmap>() : known->second;
}

void InitLoadMainGameGraphics::addFileToLoad(const Text& path) {
    Text extension = Global::getFileExtension(path);
    if (extension == "jpg" || extension == "jpeg" || extension == "png") loadFileList.push_back(path);
}

// The last story's maps go first: on a phone both would not find room.
void InitLoadMainGameGraphics::startLoading(const Call& onDone) {
    mainGameGraphicDictionary.clear();
    finishHandler = onDone;
    themeGraphicsCount = loadFileList.size();
    themeFilesLoaded = 0;
    AsyncAssetLoader::multiAssetLoad(loadFileList, {hold(this), &InitLoadMainGameGraphics::mapsLoaded});
}

void InitLoadMainGameGraphics::mapsLoaded(LoadedPictures& pictures) {
    mainGameGraphicDictionary = pictures.byPath;
    startLoadingThemes();
}

void InitLoadMainGameGraphics::startLoadingThemes(bool isThemeSwap, bool loadsDefaults, const Call& onDone) {
    isSwap = isThemeSwap;
    loadDefaults = loadsDefaults;
    if (onDone) finishHandler = onDone;
    Global::loadingTextDisplay(statusText());

    auto& theme = *Global::UIController;
    if (loadDefaults) {
        theme.getDefaultData();
        theme.currentThemeID = UIThemes::defaultThemeID;
    }
    std::vector<Text> paths;
    for (const auto& [element, media] : loadDefaults ? theme.defaultMedia : theme.currentMedia)
        paths.push_back(media->mediaPath);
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
    if (isSwap && !Global::sleuthToPlayAs) return; // the player has quit meanwhile
    auto& theme = *Global::UIController;
    for (const auto& [element, media] : loadDefaults ? theme.defaultMedia : theme.currentMedia)
        if (auto picture = pictures.byPath[media->mediaPath]) media->mediaGraphic = picture;
    theme.setCustomThemeData();
    if (isSwap) {
        if (MainScreenDynamic::shown()) InitMainScreenDynamic::startAgainForTheme();
        return Global::stage->removeChildNamed("LoadingControl");
    }
    Global::clearStage();
    finishHandler();
}

// Provides the server's built-in theme with its pictures, as the game uses it in the hub.
#pragma once

#include "server/assets.h"
#include "server/tables/tables.h"
#include "ui/theme/ui_theme_controller.h"

// Returns a new theme at each call. The server's data and the pictures are read only the first time.
inline Ref<UIThemeController> builtInTheme() {
    static const auto read = [] {
        server::Database database(""); // a temporary database, which exists only in this function
        server::Assets assets(".", ".");
        Global::UIController = nullptr;
        UIThemes::loadDefaultThemes(
            Json::parse(server::jsonOf(server::Tables({}, database).sections))["DefaultThemeData"]);
        auto theme = make<UIThemeController>();
        theme->getDefaultData();
        for (const auto& [element, media] : theme->defaultMedia)
            media->mediaGraphic = Bitmap::decode(assets.find(media->mediaPath.str().substr(1))->bytes);
        theme->setCustomThemeData();
        return theme;
    }();
    auto theme = make<UIThemeController>();
    *theme = *read;
    return theme;
}

// The theme that the server gives out, with its pictures, as the hub has it in force.
#pragma once

#include "server/assets.h"
#include "server/tables/tables.h"
#include "ui/theme/ui_theme_controller.h"

// Read once; everybody gets one of his own.
inline Ref<UIThemeController> builtInTheme() {
    static const auto read = [] {
        server::Database database(""); // gone with this function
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

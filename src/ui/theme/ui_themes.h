// The look of the client as the server sends it: themes, the elements that they colour or draw, and a picture
// row or a colour row for each. The built-in theme comes with the catalogue, a story's own themes with the
// story.
#pragma once

#include "core/json.h"
#include "core/lifetime.h"
#include "core/registry.h"
#include "platform/bitmap.h"

#include <cmath>

class UIThemes : public Object {
public:
    Text themeID;
    bool defaultTheme = false; // the built-in one
    Text internalName;         // what scripts call it

    static inline OfSession<Text> defaultThemeID = ""; // of the built-in theme
    static inline OfSession<Registry<UIThemes>> UIThemesDictionary;
    static Ref<UIThemes> getThemeByInternalName(const Text& scriptName) {
        return UIThemesDictionary.named(scriptName);
    }

    // The catalogue's theme data. Nothing is read while a theme is in force.
    static void loadDefaultThemes(const Json& data);
    // Those of the story in play, in place of the story's before. The one that it starts with is then in
    // force.
    static void LoadUIThemes(const Json& data);
};

// A thing that themes colour or draw, such as "closeButton".
class UIElement : public Object {
public:
    Text elementID;
    Text internalName;

    static inline OfSession<Registry<UIElement>> UIElementsDictionary;
};

// One row for each element of a theme.
class UIElementMedia : public Object {
public:
    Text elementID, themeID;
    Text mediaPath;
    Ref<Bitmap> mediaGraphic; // once it is loaded

    // "none.png" stands for no picture.
    bool hasPicture() const;

    static inline OfSession<Registry<UIElementMedia>> elementMediaDictionary;
};

class UIElementProperties : public Object {
public:
    Text elementID, themeID;
    Text colour;          // a number as text; unset: none
    double opacity = NAN; // or a size in pixels, for an element that is one

    static inline OfSession<Registry<UIElementProperties>> elementPropertiesDictionary;
};

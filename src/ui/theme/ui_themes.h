// The themes, as the server sends them. A theme gives pictures, colours and sizes to elements of the screen,
// such as "closeButton".
//
//     UIElement             an element of the screen
//     UIElementMedia        the picture that a theme gives to an element
//     UIElementProperties   the colour or the size that a theme gives to an element
//
// The server sends the built-in theme with the catalogue of stories, and the themes of a story with that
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
    bool defaultTheme = false; // whether this is the built-in theme
    Text internalName;         // such as "Old paper"; scripts write Theme.Old_paper

    static inline OfSession<Text> defaultThemeID = "";
    static inline OfSession<Registry<UIThemes>> UIThemesDictionary;
    static Ref<UIThemes> getThemeByInternalName(const Text& scriptName) {
        return UIThemesDictionary.named(scriptName);
    }

    // Reads the built-in theme from the catalogue. Does nothing if Global::UIController exists, because the
    // screens are then still using the theme that was read before.
    static void loadDefaultThemes(const Json& data);
    // Reads the themes of the story in play, and removes the themes of the previous story. The current theme
    // is then the one that is saved with this play, or else the one with which the story starts.
    static void LoadUIThemes(const Json& data);
};

// A part of the screen to which themes give a picture, a colour or a size, such as "closeButton".
class UIElement : public Object {
public:
    Text elementID;
    Text internalName;

    static inline OfSession<Registry<UIElement>> UIElementsDictionary;
};

// The picture of one element in one theme.
class UIElementMedia : public Object {
public:
    Text elementID, themeID;
    Text mediaPath;
    Ref<Bitmap> mediaGraphic; // empty until it is loaded

    // Returns whether the element has a picture in this theme. It has none if the path is empty, or if the
    // file is called "none.png".
    bool hasPicture() const;

    static inline OfSession<Registry<UIElementMedia>> elementMediaDictionary;
};

// The colour, the size or the offset of one element in one theme.
class UIElementProperties : public Object {
public:
    Text elementID, themeID;
    Text colour; // a number as text, such as "0x3A8F41"; "0" if the element is a size or an offset
    // The opacity of the colour, from 0 to 1. If the element is a size or an offset, the server sends its
    // length in this field, in units of the stage.
    double opacity = NAN;

    static inline OfSession<Registry<UIElementProperties>> elementPropertiesDictionary;
};

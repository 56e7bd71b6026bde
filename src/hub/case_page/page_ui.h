// Functions and displays for drawing a story's page, which looks like an open book: ink, lines, photos under
// a paper clip, and buttons.
#pragma once

#include "core/async_asset_loader.h"
#include "text/text_ids.h"
#include "ui/controls/store_ui.h"

namespace PageUI {

constexpr const char* CLASS = "UI.CaseInfo"; // the name under which errors are reported
constexpr int INK = 0x2B1C16, PALE_INK = 0x6B4A2A, LINK_INK = 0x8A2A1A;
constexpr double GAP = 10, MIN_BUTTON_WIDTH = 125;

using namespace Layout;
inline Ref<TextFont> ink(unsigned size, int colour = INK) { return font(size, colour); }
// Draws a thin horizontal line with a diamond in its middle.
void drawRule(const Ref<Display>& display, double left, double width, double y);

// A story's page looks like an open book. A PageHalf is the space for contents on its left or right half,
// inside the margins. The point (0, 0) is the upper left corner of this space.
class PageHalf : public Display {
public:
    void build(const Rect& place);
    void empty();

    bool isSmall() const { return box.height < 600; }
    double buttonHeight() const { return isSmall() ? 40 : 48; }
    double bottomRow() const { return box.height - buttonHeight(); }

    // Returns a button with the width that all buttons in a column have. The caller adds it to the page.
    Ref<Button> button(const Text& buttonName, const Text& label, const Callback& onClick) const;
    // Adds displays below each other, as a column in the middle of the space above the bottom row.
    void addColumn(const std::vector<Ref<Display>>& things);
    // Add the buttons of the bottom row: Back, and to the right of it the button that leads on, such as Play.
    void addBackButton(const Callback& onClick);
    Ref<Button> addPlayButton(const Text& buttonName, const TextID& label, const Callback& onClick);

    Rect box;
};

// Shows a picture from the server like a photo under a paper clip, as large as the box allows. Sends
// "arrived" when the photo is shown. If the picture can't be loaded, the photo usually shows the server's
// "not found" picture.
class ClippedPicture : public Display {
public:
    void build(const Text& path, const Rect& box, double clockwise);

    // The photo and its paper clip. Empty until the picture has been loaded. If you add a display to the
    // sheet, it is turned like the photo. The sheet's point (0, 0) is the upper left corner of the picture.
    Ref<Display> sheet;
    Point size; // the picture's width and height, without the white edge

private:
    void pictureLoaded(const Ref<LoadedPicture>& picture);

    Rect room;
    double turn = 0;
};

} // namespace PageUI

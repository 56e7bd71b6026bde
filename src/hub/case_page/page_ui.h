// What the pages of the open book are drawn with: ink on paper, a picture under a paper clip, the buttons.
#pragma once

#include "core/async_asset_loader.h"
#include "text/text_ids.h"
#include "ui/controls/store_ui.h"

namespace PageUI {

constexpr const char* CLASS = "UI.CaseInfo"; // for reports
constexpr int INK = 0x2B1C16, PALE_INK = 0x6B4A2A, LINK_INK = 0x8A2A1A;
constexpr double GAP = 10, MIN_BUTTON_WIDTH = 125;

using namespace Layout;
inline Ref<TextFont> ink(unsigned size, int colour = INK) { return font(size, colour); }
// A thin line across, with a diamond in its middle.
void drawRule(const Ref<Display>& display, double left, double width, double y);

// One half of the book, with its own corner as the origin.
class PageHalf : public Display {
public:
    void build(const Rect& place);
    void empty();

    bool isSmall() const { return box.height < 600; }
    double buttonHeight() const { return isSmall() ? 40 : 48; }
    double bottomRow() const { return box.height - buttonHeight(); }

    // As wide as those of a column, and not yet on the page.
    Ref<Button> button(const Text& buttonName, const Text& label, const Callback& onClick) const;
    // One below the other, in the middle of the half's width and of the room above the bottom row.
    void addColumn(const std::vector<Ref<Display>>& things);
    // Back, and to the right of it the way on.
    void addBackButton(const Callback& onClick);
    Ref<Button> addPlayButton(const Text& buttonName, const TextID& label, const Callback& onClick);

    Rect box;
};

// A picture from the server, as large as a box lets it be, a little turned and held by a paper clip. It sends
// "arrived" when the picture lies there.
class ClippedPicture : public Display {
public:
    void build(const Text& path, const Rect& box, double clockwise);

    Ref<Display> sheet; // turned with the picture, whose corner is its origin
    Point size;         // of the picture

private:
    void pictureLoaded(const Ref<LoadedPicture>& picture);

    Rect room;
    double turn = 0;
};

} // namespace PageUI

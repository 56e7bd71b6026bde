/*
 * Lists answers below each other. Each is a row that holds two pictures and shows one of them.
 * `build` adds the rows from top to bottom and links clicks to `choose`, which moves the mark from
 * the old row to the new one. `chosen` records the choice, and `DataOfCurrentButton` reads it from
 * there.
 */
#include "ui/controls/radio_button.h"

#include "platform/picture.h"
#include "text/reading_size.h"
#include "ui/controls/cursor_control.h"
#include "ui/controls/layout.h"
#include "ui/controls/texts.h"
#include "ui/theme/ui_theme_controller.h"

namespace {

constexpr const char* UNKNOWN = "????";
constexpr double BETWEEN = 20;

// Returns the theme's picture of a radio button, `bitmap`. If the theme has no picture, returns a drawn ring,
// with a dot in it if `isChosen` is true.
Ref<Display> radioPicture(const Ref<Bitmap>& bitmap, double size, bool isChosen) {
    if (bitmap) {
        auto picture = make<Picture>(bitmap);
        picture->setSize(size, size);
        return picture;
    }
    auto ring = make<Display>();
    const Point middle{size / 2, size / 2};
    ring->drawCircle(middle, size * 0.4, {.fill = 0xF7ECD2, .line = 0x12181F, .lineWidth = 2});
    if (isChosen) ring->drawCircle(middle, size * 0.2, {.fill = 0x12181F});
    return ring;
}

} // namespace

class RadioButton::Answer : public Display {
public:
    void build(const Text& text, const Text& ownData, double width, double pictureSize) {
        const auto& theme = *Global::UIController;
        data = ownData;
        const auto font = TextLibrary::request(TextLibrary::MAINFONT, readingSize(TextLibrary::NORMAL));
        font->printWithTextEntities(Ref<Display>(this), text, 55, 0, width);
        // Measured before the pictures are added, so that they don't change the distance between
        // the answers.
        textHeight = height();
        drawRect({0, 0, 55 + width, textHeight}, Layout::UNSEEN); // so that the whole line takes clicks
        for (const auto& picture : {resting = radioPicture(theme.inActiveRadio, pictureSize, false),
                                   chosen = radioPicture(theme.activeRadio, pictureSize, true)}) {
            // Centres the picture on the first line of the text. A picture of 30 beside a line of
            // 24 starts at -3.
            picture->moveTo(10, (font->lineHeight() - pictureSize) / 2);
            addChild(picture);
        }
        setChosen(false);
    }
    void setChosen(bool isChosen) {
        resting->setVisible(!isChosen);
        chosen->setVisible(isChosen);
    }

    Text data;
    double textHeight = 0;

private:
    Ref<Display> resting, chosen;
};

void RadioButton::build(const std::vector<Text>& texts, const std::vector<Text>& data, int buttonToActivate,
                        double width) {
    double y = 0;
    auto add = [&](const Text& text, int number, const Text& itsData, double pictureSize) {
        auto answer = make<Answer>(text, itsData.isSet() ? itsData : textOf(number), width, pictureSize);
        answer->setY(y);
        addChild(answer);
        y += answer->textHeight + BETWEEN;
        if (number == buttonToActivate) choose(answer);
        // Returns before the cursor and the click are set up, so this answer stays faint and
        // doesn't react to clicks.
        if (text == UNKNOWN) return answer->setOpacity(0.3);
        showButtonCursor(answer);
        answer->on("click", {this, &RadioButton::choose, answer});
    };
    // `data` may be shorter than `texts`. The answers beyond its end get their number as data.
    for (size_t i = 0; i < texts.size(); ++i)
        add(texts[i], int(i + 1), i < data.size() ? data[i] : Text(), 30);
    // `all_of` is also true for an empty list, which then gets this answer as number 1. After
    // three unknown answers, it is number 4.
    if (std::all_of(texts.begin(), texts.end(), [](const Text& text) { return text == UNKNOWN; }))
        add(TextIDs::getText(TextIDs::DontKnow), int(texts.size() + 1), {}, 35);
}

void RadioButton::choose(const Ref<Answer>& answer) {
    // Unmark the old answer first. If the same answer is chosen again, it then ends up marked.
    if (chosen) chosen->setChosen(false);
    chosen = answer;
    answer->setChosen(true);
}

Text RadioButton::DataOfCurrentButton() const { return chosen ? chosen->data : Text(); }

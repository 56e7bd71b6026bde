#include "ui/controls/check_box.h"

#include "tests/support/theme.h"
#include "ui/controls/arrow.h"
#include "ui/controls/horizontal_slider.h"
#include "ui/controls/radio_button.h"
#include "ui/controls/url.h"

namespace {

using Texts = std::vector<Text>;

class Owner : public Display {
public:
    void boxClicked(const Ref<CheckBox>& box) { heard += box->checked() ? "+" : "-"; }
    std::string heard;
};

} // namespace

TEST(CheckBox, AClickChecksOrClearsTheBox) {
    Themed game;
    auto owner = make<Owner>();
    auto box = make<CheckBox>("Known", 100.0, 100.0, 25.0, 25.0, CheckBox::CROSSED, "7");
    box->on("click", {owner, &Owner::boxClicked, box});
    game.stage->addChild(box);
    for (double x : {110.0, 110.0, 150.0}) game.click({x, 115});
    EXPECT_EQ(owner->heard, "+-+") << "the listener runs after the change; a click on the text counts too";
    box->enabled = false;
    game.click({110, 110});
    EXPECT_EQ(owner->heard, "+-++");
    box->toggle();
    EXPECT_EQ(box->returnState(), CheckBox::EMPTY);

    auto list = make<CheckBoxList>(Texts{"a", "b", "c"}, Texts{"1", "2", "3"}, std::vector{1, 2, 1}, 300.0);
    EXPECT_EQ(list->DataOfCurrentButton(), "1_3");
    game.stage->addChild(list);
    for (int i : {0, 2}) game.click({300, 40.0 * i + 10}); // beside the words, which counts too
    EXPECT_FALSE(list->DataOfCurrentButton().isSet());
}

TEST(RadioButton, ReturnsTheChosenAnswerAndIgnoresUnknownOnes) {
    const struct {
        Texts texts, data;
        int atFirst;
        std::vector<int> clicks; // the answers that are clicked, counted from 0
        Text answer;
    } cases[] = {
        {{"a", "b"}, {"x", "y"}, -1, {}, {}},
        {{"a", "b"}, {"x", "y"}, 2, {}, "y"},
        {{"a", "b"}, {"x"}, 2, {}, "2"},
        {{"a", "b"}, {"x", "y"}, 2, {0, 0}, "x"},
        {{"a", "????"}, {"x", "y"}, -1, {0, 1}, "x"},
        {{"????", "????"}, {"x", "y"}, -1, {2, 0}, "3"},
        {{}, {}, 1, {}, "1"},
    };
    Themed game;
    for (const auto& c : cases) {
        game.stage->removeChildren();
        auto group = make<RadioButton>(c.texts, c.data, c.atFirst);
        game.stage->addChild(group);
        for (int row : c.clicks) game.click({540, 40.0 * row + 10}); // beside the words, which counts too
        EXPECT_EQ(group->DataOfCurrentButton(), c.answer) << c.texts.size() << " answers";
    }
}

TEST(HorizontalSlider, TheKnobShowsTheValueAsAPartOfTheTotal) {
    Themed game;
    auto page = make<Display>();
    auto slider = make<HorizontalSlider>();
    auto knob = slider->children().back();
    slider->setupSlider(page, 50, 20, 200);
    const double room = 200 - knob->width();
    const struct {
        double value, total, place;
    } cases[] = {{1500, 0, 0}, {1500, 3000, room / 2}, {4000, 3000, room}, {-1, 3000, 0}};
    for (const auto& c : cases) {
        slider->setTotal(c.total);
        slider->setValue(c.value);
        EXPECT_EQ(knob->x(), c.place) << c.value << " of " << c.total;
    }
    slider->hideSlider();
    slider->setValue(5);
    EXPECT_TRUE(page->children().empty());
}

// Shows the controls with the built-in theme on the left, and with an empty theme on the right.
TEST(Gallery, Choices) {
    Themed game;
    for (bool isBare : {false, true}) {
        if (isBare) Global::UIController = make<UIThemeController>();
        auto page = make<Display>();
        page->moveTo(20 + isBare * 640, 20);
        page->drawRect({0, 0, 600, 760}, {.fill = 0xF7ECD2});
        game.stage->addChild(page);
        auto show = [&](const Ref<Display>& display, double x, double y) {
            display->moveTo(x, y);
            page->addChild(display);
        };
        const Text longText = "An answer that is long enough for a second line";
        show(make<CheckBoxList>(Texts{"Empty", longText, "Crossed"}, Texts(3), std::vector{0, 1, 2}, 220.0),
             20, 20);
        show(make<RadioButton>(Texts{"Ada Lovelace", "????", longText, "Nobody"}, Texts(), 3, 200.0), 320,
             20);
        show(make<RadioButton>(Texts{"????", "????"}, Texts(), 3, 200.0), 320, 250);
        show(make<URL>("View the terms", Callback()), 20, 250);
        show(make<URL>("Map data", Callback(), URL::COLOUR, 1.0, true), 20, 300);
        show(make<Arrow>(0, 0, 0), 20, 400);
        show(make<Arrow>(0, 0, -45), 150, 430);
        // If `isBare` is true, the theme is empty. The slider then has no pictures and is invisible, and
        // `checkPicture` would fail if it were on `page`. So put it on another page, which isn't shown: the
        // test then only checks that the slider can be created.
        make<HorizontalSlider>()->setupSlider(isBare ? make<Display>() : page, 20, 550, 200, 1500, 3000);
        game.checkPicture("choices", page);
    }
}

/*
 * Shows a text in which some spans stand for people or items, clicks on it and checks which events
 * come back. Listener writes down the type of each event and the id of its word, so a whole series
 * is compared as one string. A panel prints nothing until setFonts has given it fonts, so the text
 * has to be set after that.
 */
#include "ui/controls/text_highlighter.h"

#include "core/control_event.h"
#include "tests/support/theme.h"
#include "text/text_library.h"

namespace {

class Listener : public Display {
public:
    void hear(ControlEvent& event) {
        heard += event.type + " " + as<HighlightedWord>(event.entity)->entity.id.str() + " ";
    }
    std::string heard;
};

Ref<Entity> entityWith(const std::vector<TextEntity>& spans) {
    auto entity = make<Entity>();
    entity->entities = spans;
    return entity;
}

const Text STORY = "Zoë Ash gave the key to Bo";
// The two numbers are the first letter and the end, which isn't included. They count letters, not
// bytes: "Zoë Ash" is 0 to 7, although ë takes two bytes in UTF-8.
const std::vector<TextEntity> SPANS{
    {"7", TextEntity::PERSON, 0, 7}, {"3", TextEntity::ITEM, 17, 20}, {"8", TextEntity::PERSON, 24, 26}};

void setFonts(TextHighlighter& panel) {
    auto font = [](int colour) {
        return TextLibrary::requestTextColour(TextLibrary::MAINFONT, TextLibrary::NORMAL, colour);
    };
    panel.setTextColour(0, font(0x000000));
    panel.setTextColour(TextEntity::PERSON, font(0xA62B1F));
    panel.setTextColour(TextEntity::ITEM, font(0x184954));
}

} // namespace

TEST(TextHighlighter, ReportsTheWordUnderThePointer) {
    Themed game;
    auto panel = make<TextHighlighter>(TextHighlighter::SINGLE, 100.0, 100.0, 300.0, 40.0);
    auto listener = make<Listener>();
    for (auto type : {ControlEvent::ENTITY_HOVER, ControlEvent::ENTITY_CLICK})
        panel->on(type, {listener, &Listener::hear});
    game.stage->addChild(panel);
    panel->setText(STORY, entityWith(SPANS));
    EXPECT_TRUE(panel->children().front()->children().empty()) << "no font yet";
    setFonts(*panel);
    panel->setText(STORY, entityWith(SPANS));

    // 102 is the panel's x of 100 plus a margin of 2. The clicks land on the blank inside "Zoë
    // Ash", in the plain word "the", which sends nothing, and in "Bo".
    auto endOf = [](const Text& words) { return 102 + TextLibrary::font()->getTextBoundaries(words).width; };
    game.click({endOf("Zoë") + 1, 112});
    game.click({endOf("Zoë Ash gave t"), 112});
    game.click({endOf(STORY) - 3, 112});
    EXPECT_EQ(listener->heard,
              "ControlEntityHover 7 ControlEntityClick 7 ControlEntityHover 8 ControlEntityClick 8 ");
}

TEST(Gallery, HighlightedTexts) {
    Themed game;
    for (unsigned mode : {TextHighlighter::SINGLE, TextHighlighter::MULTIPLE}) {
        // The number of the mode also places the panel, so the panels lie apart only if the modes
        // have different numbers.
        auto panel = make<TextHighlighter>(mode, 40 + 340.0 * mode, 40.0, 300.0, mode ? 130.0 : 30.0);
        setFonts(*panel);
        for (auto title : {"Monday", "Tuesday"}) panel->addEntity(STORY, title, entityWith(SPANS));
        game.stage->addChild(panel);
    }
    game.checkPicture("highlightedtexts");
}

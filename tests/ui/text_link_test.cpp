/*
 * Checks how a TextFont wraps, prints and crops texts that contain links, written as
 * <id,type>words</>. The tests use evenFont, whose round widths let each expected break be worked
 * out by hand. Printing makes TextLink displays on a page, which the tests then collect with
 * all<TextLink> to compare their ids, types, places and handlers.
 */
#include "ui/controls/text_link.h"

#include "tests/support/theme.h"
#include "text/text_library.h"

namespace {

// Returns a font in which every letter is 10 units wide, and a blank 5. A line is 12 units high.
Ref<TextFont> evenFont() {
    auto pages = make<FontPages>();
    pages->lineHeight = 12;
    pages->pages.push_back(make<Bitmap>(16, 16, 0xFFFFFFFF));
    for (int c = 33; c < 127; ++c) pages->add({c, 0, 0, 10, 8, 0, 2, 10, 0});
    pages->add({' ', 0, 0, 1, 1, 0, 0, 5, 0});
    return make<TextFont>(pages);
}

class Page : public Display {
public:
    void hear(const Text& what) { heard += what.str() + " "; }
    std::string heard;
};

} // namespace

TEST(TextLink, TheCodesOfALinkDoNotCountForTheLineWidth) {
    auto font = evenFont();
    // "See John" is 30 + 5 + 40 = 75 wide, so it fits in 75 but not in 74. The blank before a
    // break doesn't count. In the case with the long word, "See John " leaves 110 - 80 = 30 units,
    // just enough for "Fea".
    struct {
        const char* text;
        double width;
        const char* wrapped;
    } cases[] = {
        {"See <12,1>John</> now", 75, "See <12,1>John</> \nnow"},
        {"See <12,1>John</> now", 74, "See \n<12,1>John</> \nnow"},
        {"<12,1>John Smith</> now", 130, "<12,1>John Smith</> now"},
        // Codes that belong to no link are printed.
        {"John</> <12,1>is</> < 9", 124, "John</> <12,1>is</> < \n9"},
        // A word that is too long is broken. It keeps the code of a link that begins or ends in another word,
        // but loses a link that is completely inside the word.
        {"See <12,1>John Featherstone</> at the inn", 110, "See <12,1>John Fea\ntherstone</> \nat the inn"},
        {"<1,1>abcdef</>", 30, "abc\ndef"},
        {"a<bcdef", 30, "a<b\ncde\nf"},
        {"ab</>c", 30, "ab<\n/>c"},
    };
    for (auto& c : cases) EXPECT_EQ(font->wrapTextWithIgnoreTags(c.text, c.width), c.wrapped) << c.text;
}

// This would take an hour if the word were searched again for each link.
TEST(TextLink, AWordMayHaveVeryManyOpenLinks) {
    std::string word;
    for (int i = 0; i < 500'000; ++i) word += "<1,2>x";
    // The letters are 5,000,000 wide together, so the width is one letter too small and only the
    // last x moves to a new line. No link is closed inside the word, so all the codes stay.
    const Text wrapped = evenFont()->wrapTextWithIgnoreTags(word, 4'999'990);
    // EXPECT_TRUE keeps a failure from printing two texts of three million bytes.
    EXPECT_TRUE(wrapped == word.insert(word.size() - 1, "\n"));
}

TEST(TextLink, ALinkOverSeveralLinesIsClosedAndOpenedOnEachLine) {
    std::vector<Text> lines{"see <5,1>John", "and Smith</> now", "a < b"};
    TextFont::fixMultiLineTextEntities(lines);
    EXPECT_EQ(lines, (std::vector<Text>{"see <5,1>John</>", "<5,1>and Smith</> now", "a < b"}));
}

TEST(TextLink, LinksAreFoundInATextAndPlacedBetweenItsWords) {
    Themed game;
    auto font = evenFont();
    // An id is text, so "012" keeps its zero. A type that is too large for an unsigned becomes 0.
    // In the last case a second link begins before the first has ended, and both are found.
    struct {
        const char* text;
        std::vector<std::pair<const char*, unsigned>> links;
    } cases[] = {
        {"See <012,1>John</> now", {{"012", 1}}},
        {"<1,2,3>John</> < 1,2>John</>", {}},
        {"<12,1></>", {{"12", 1}}},
        {"<,>x</>", {{"", 0}}},
        {"<12,1>never ends", {}},
        {"<12,1>a<b</>", {{"12", 1}}},
        {"<12,1>a<éé<13,99999999999>b</>", {{"12", 1}, {"13", 0}}},
    };
    for (auto& c : cases) {
        auto page = make<Display>();
        font->printWithTextEntities(page, c.text, 0, 0);
        std::vector<std::pair<const char*, unsigned>> found;
        auto links = all<TextLink>(page);
        ASSERT_EQ(links.size(), c.links.size()) << c.text;
        for (size_t i = 0; i < links.size(); ++i) {
            EXPECT_EQ(links[i]->entity.id, c.links[i].first);
            EXPECT_EQ(links[i]->entity.type, c.links[i].second);
        }
    }
    auto page = make<Display>();
    // "See John" is 75 wide and fits in 80, so "Smith" begins the second line. The places of the
    // children leave out the 10 and 5 where the text is printed: "John" is at 30 + 5 = 35.
    font->printWithTextEntities(page, "See <12,1>John Smith</> now", 10, 5, 80.0);
    auto link = all<TextLink>(page)[0];
    EXPECT_EQ(link->name, "link_person");
    ASSERT_EQ(link->children().size(), 2u);
    EXPECT_EQ(link->children()[0]->x(), 35);
    EXPECT_EQ(link->children()[1]->x(), 0) << "the second line of the link begins at the margin";
    EXPECT_EQ(link->children()[1]->y(), 12);
}

TEST(TextLink, ACropKeepsOnlyTheLinesAndLettersInside) {
    // Lines are 12 high, so the heights 30 to 40 touch the third line (24 to 36) and the fourth
    // (36 to 48). The third letter reaches from 20 to 30 and is kept, though only half of it is
    // inside. The resulting y is the top of the first line kept, but the height is that of all
    // five lines.
    auto kept = evenFont()->getCropTextFromRectWithIgnoreTags("one\ntwo\n<1,1>a</>bcdef\nfour\nfive",
                                                              Rect{0, 30, 25, 10});
    EXPECT_EQ(kept.text, "<1,1>a</>bc\nfou\n");
    EXPECT_EQ(kept.y, 24);
    EXPECT_EQ(kept.height, 60);
}

TEST(TextLink, OwnLinkHandlersAreUsedOnlyIfAllFourAreGiven) {
    Themed game;
    for (bool isComplete : {true, false}) {
        auto page = make<Page>();
        game.stage->addChild(page);
        auto hear = [&](const char* what) { return Callback{page, &Page::hear, what}; };
        const LinkHandlers handlers{hear("hover"), hear("leave"), isComplete ? hear("click") : Callback(),
                                    hear("twice")};
        evenFont()->printWithTextEntities(page, "<1,22>Harbour</>", 0, 0, {}, {}, &handlers);
        for (const char* type : {"enter", "doubleClick", "leave"}) all<TextLink>(page).at(0)->send(type);
        EXPECT_EQ(page->heard, isComplete ? "hover twice leave " : "");
    }
}

// Checks the files that come with the game, in the form in which the game reads them.
#include "platform/text.h"

#include <cairo.h>
#include <gtest/gtest.h>
#include <pugixml.hpp>

#include <filesystem>
#include <map>
#include <set>
#include <vector>

namespace {

// The link leads to the running test program, so the files are found next to it, whatever the
// current folder is.
const std::filesystem::path assets = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "Assets";

// The name is the stem of all files of the font: robotoLarge with 2 pages stands for
// robotoLarge.xml, robotoLarge_0.png and robotoLarge_1.png.
struct FontFile {
    const char* name;
    int pages;
};
// The order counts: files.xml must name the fonts in this order, as the last test checks.
const FontFile fontFiles[] = {
    {"robotoLarge", 2},     {"robotoNormal", 1},     {"robotoSmall", 1},     {"robotoExtraLarge", 3},
    {"courierNewLarge", 2}, {"courierNewNormal", 1}, {"courierNewSmall", 1}, {"courierNewExtraLarge", 3},
};

using Picture = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

// Loads one font anew for each test, so a test may change the pixels of its pictures.
class PackagedFont : public testing::TestWithParam<FontFile> {
protected:
    // The place of a letter in the picture of its page, and how it is set in a line: `top` is its
    // distance from the top of the line. SetUp fills the fields by position, so their order must
    // match the list there.
    struct Letter {
        int x, y, width, height, top, advance, page;
    };

    void SetUp() override {
        pugi::xml_document document;
        std::string file = std::string(GetParam().name) + ".xml";
        // If an ASSERT fails in SetUp, the body of the test doesn't run.
        ASSERT_TRUE(document.load_file((assets / "xml" / file).c_str()));
        pugi::xml_node font = document.child("font");
        lineHeight = font.child("common").attribute("lineHeight").as_int();
        EXPECT_TRUE(std::filesystem::is_regular_file(
            assets / "ttf" / font.child("outlines").attribute("file").as_string("none")));
        for (pugi::xml_node page : font.child("pages")) {
            // Letters refer to their page by number, and that number is used as an index into
            // `pages`. So the ids must be 0, 1, 2 and so on, in this order.
            ASSERT_EQ(page.attribute("id").as_int(-1), int(pages.size()));
            std::string picture = assets / "png" / page.attribute("file").value();
            pages.emplace_back(cairo_image_surface_create_from_png(picture.c_str()), cairo_surface_destroy);
            // Cairo returns a surface in an error state, not null, if it can't read the file. So
            // the status has to be checked.
            ASSERT_EQ(cairo_surface_status(pages.back().get()), CAIRO_STATUS_SUCCESS) << picture;
        }
        for (pugi::xml_node letter : font.child("chars")) {
            // A missing attribute becomes -1, which the tests below reject for the position, the
            // size and the page.
            auto number = [&](const char* name) { return letter.attribute(name).as_int(-1); };
            letters[number("id")] = {number("x"),       number("y"),        number("width"), number("height"),
                                     number("yoffset"), number("xadvance"), number("page")};
        }
    }

    // The stride is in bytes, and a pixel has 4. With a stride of 1024, the pixel at x = 3, y = 2
    // has the index 2 * 256 + 3 = 515. Only the page is checked here; the caller must keep x and y
    // inside the picture. The result is a reference, so a test can also write to the pixel.
    uint32_t& pixel(int page, int x, int y) {
        cairo_surface_t* picture = pages.at(page).get();
        return reinterpret_cast<uint32_t*>(
            cairo_image_surface_get_data(picture))[y * cairo_image_surface_get_stride(picture) / 4 + x];
    }
    // Returns the strongest ink in one column of a letter, from 0 to 255.
    int inkIn(const Letter& letter, int column) {
        // The top byte of a pixel is its alpha, which serves as the amount of ink.
        uint32_t most = 0;
        for (int y = letter.y; y < letter.y + letter.height; ++y)
            most = std::max(most, pixel(letter.page, letter.x + column, y) >> 24);
        return most;
    }

    int lineHeight = 0;
    std::vector<Picture> pages;
    // The key is the character code. Reading a missing letter with [] adds one filled with zeros,
    // so use count() to ask whether a letter exists.
    std::map<int, Letter> letters;
};

TEST_P(PackagedFont, LettersFitIntoTheLineAndAreAsWideAsTheirAdvance) {
    ASSERT_EQ(int(pages.size()), GetParam().pages);
    for (auto& [character, letter] : letters) {
        SCOPED_TRACE(character);
        EXPECT_GT(letter.width, 0);
        // Neighbouring letters therefore touch without gap or overlap, and the space between them
        // must be part of their pictures.
        EXPECT_EQ(letter.width, letter.advance);
        EXPECT_GE(letter.top, 0);
        EXPECT_LE(letter.top + letter.height, lineHeight);
    }
    EXPECT_EQ(letters.count(0), 0u); // or a text input would print keys that have no character
    EXPECT_EQ(letters[0xA0].width, letters[' '].width);
}

TEST_P(PackagedFont, AllInkIsWhiteAndBelongsToExactlyOneLetter) {
    for (auto& [character, letter] : letters) {
        SCOPED_TRACE(character);
        // pixel() doesn't check x and y, so the letter must lie inside its page before the loop
        // reads it.
        ASSERT_TRUE(letter.x >= 0 && letter.y >= 0 && letter.page >= 0 && letter.page < int(pages.size()));
        cairo_surface_t* page = pages[letter.page].get();
        ASSERT_LE(letter.x + letter.width, cairo_image_surface_get_width(page));
        ASSERT_LE(letter.y + letter.height, cairo_image_surface_get_height(page));
        // Two letters must not overlap in the font's pictures. So mark each pixel of a letter after checking
        // it. If another letter has the same pixel, ASSERT_EQ finds the mark there and fails.
        constexpr uint32_t taken = 0x00FFFFFF;
        // Goes through the letter row by row: with a width of 5, i = 7 is column 2 of row 1.
        for (int i = 0; i < letter.width * letter.height; ++i) {
            uint32_t& colour = pixel(letter.page, letter.x + i % letter.width, letter.y + i / letter.width);
            // Colours are stored multiplied by their alpha, so white has the same value in all
            // four bytes: half-transparent white is 0x80808080. The mark has alpha 0 but colour
            // bytes of 255, so it can't pass this check.
            ASSERT_EQ(colour, (colour >> 24) * 0x01010101u);
            colour = taken;
        }
    }
    // The marks have alpha 0 and count as empty here. So any ink that is still found belongs to no
    // letter.
    for (size_t page = 0; page < pages.size(); ++page)
        for (int y = 0; y < cairo_image_surface_get_height(pages[page].get()); ++y)
            for (int x = 0; x < cairo_image_surface_get_width(pages[page].get()); ++x)
                ASSERT_EQ(pixel(page, x, y) >> 24, 0u) << "ink outside of all letters at " << x << ", " << y;
}

TEST_P(PackagedFont, StemsOfNeighbouringLettersStayApart) {
    // The left letters have a stem at their right edge, such as d and q, and the right letters
    // have one at their left edge, such as b and p. The last column of one meets the first column
    // of the other. Strengths of 120 and 130 pass with 250; 130 and 130 would merge into a solid
    // line.
    for (char left : std::string("HINMdhilmnqu"))
        for (char right : std::string("HINMbhilmnpru"))
            EXPECT_LT(inkIn(letters[left], letters[left].width - 1) + inkIn(letters[right], 0), 255)
                << left << right;
}

TEST_P(PackagedFont, HasAllLettersOfTheSampleTexts) {
    const std::pair<const char*, const char*> samples[] = {
        {"English", "“Who’s quizzing Jack?” – ‘Me!’ It cost £5…"},
        {"German", "„Größere Äxte übt man öfter“, sagte Ülkü für 3 €."},
        {"French", "«\u202FOù est l’œuvre\u00A0? » Ça naît déjà, Noël, île sûre, Ÿ !"},
        {"Spanish", "¿Quién lavó el pingüino? ¡Mañana, José!"},
        {"Portuguese", "A mãe pôs três lições à mesa, não há avó."},
        {"Italian", "Perché è così? Città, più giù, però."},
        {"Polish", "Żółw i źrebię śpią, ćma ląduje, koń nie."},
        {"Czech", "Řeka, kůň, ťuhýk, ďas, měsíc, šňůra, žába, čáp"},
        {"Hungarian", "Őszi tűz, hűvös éj, óra, út, ízű, Ű"},
        {"Romanian", "Știu că în mână ții o țigară."},
        {"Swedish and Danish", "Åsa såg älgen på ön; æbler på Ærø, Øst"},
        {"Icelandic", "Það er þoka, Ý og ð"},
        {"Croatian", "Đak čuva žabu, ćup i šešir"},
        {"Turkish", "İki ağaç, ışık, şişe, ĞŞ"},
        {"Vietnamese", "Nguyễn Thị Ước mời Đỗ Ỷ Vỹ phở, giá 5₫: ở đó sẵn trứng gỡ, lạp xưởng."},
        {"Greek", "Ποιος έκλεψε το ρολόι; Η Άννα, μαΐστρο!"},
        {"Russian", "Съешь ещё этих мягких булок — Ёж, объём"},
        {"Ukrainian", "Ґанок, їжак, Єва, щілина"},
        {"Serbian", "Ђак, љуљашка, њива, ћуран, џеп"},
    };
    // The samples are compared in units of UTF-16, as the letters are keyed by such codes. Spaces
    // are looked up too, including the two special ones in the French sample.
    for (auto [language, sample] : samples)
        for (char16_t unit : unitsOf(sample))
            EXPECT_TRUE(letters.count(unit)) << language << ": no letter " << int(unit);
}

// The font's name becomes part of the test's name, where only letters, digits and underscores are
// suitable.
INSTANTIATE_TEST_SUITE_P(Fonts, PackagedFont, testing::ValuesIn(fontFiles),
                         [](const auto& info) { return std::string(info.param.name); });

TEST(PackagedFiles, TheListNamesTheFontsFirstAndOnlyFilesThatExist) {
    pugi::xml_document document;
    ASSERT_TRUE(document.load_file((assets / "files.xml").c_str()));
    std::vector<std::string> listed;
    for (pugi::xml_node file : document.child("filelist").children("file"))
        listed.push_back(file.child_value());

    std::vector<std::string> fonts;
    for (const FontFile& font : fontFiles) {
        fonts.push_back(font.name + std::string(".xml"));
        for (int page = 0; page < font.pages; ++page)
            fonts.push_back(std::string(font.name) + "_" + std::to_string(page) + ".png");
    }
    // Without enough entries, the range in the next line would reach past the end of the list.
    ASSERT_GT(listed.size(), fonts.size());
    EXPECT_EQ(std::vector(listed.begin(), listed.begin() + fonts.size()), fonts);
    // A set keeps one of each name, so equal sizes mean that no file is listed twice.
    EXPECT_EQ(std::set(listed.begin(), listed.end()).size(), listed.size());

    for (const std::string& file : listed) {
        // The ending is also the name of the folder that holds the file. It starts after the first
        // dot, so a name with two dots or with none is rejected below.
        std::string kind = file.substr(file.find('.') + 1);
        EXPECT_TRUE(kind == "png" || kind == "jpg" || kind == "xml") << file;
        EXPECT_TRUE(std::filesystem::exists(assets / kind / file)) << file;
    }
}

} // namespace

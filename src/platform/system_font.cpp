#include "platform/system_font.h"

#include "platform/text.h"

#include <cairo-ft.h>
#include <fontconfig/fontconfig.h>

namespace {

// The font family that text fields use. If the machine doesn't have it, fontconfig chooses the closest one.
constexpr const char* FAMILY = "Roboto";
constexpr int BLANKS_IN_TAB = 4;

template <class T, class... Rest> using Owned = std::unique_ptr<T, void (*)(T*, Rest...)>;

} // namespace

#ifdef __SANITIZE_ADDRESS__
// Hide the leaks that the leak checker reports in fontconfig. These are no real leaks: fontconfig refers to
// the parts of its patterns by offsets, which the checker can't follow.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
#endif

SystemFont::SystemFont(const TextStyle& style) : style(style), faces{open(0)} {
    cairo_font_extents_t extents;
    cairo_scaled_font_extents(faces[0].get(), &extents);
    ascent = extents.ascent;
    descent = extents.descent;
}

// Opens the font that is closest to FAMILY. If `needed` is not 0, chooses only among the fonts that have this
// character, if there are any.
SystemFont::Face SystemFont::open(char32_t needed) const {
    Owned<FcPattern> wanted(FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, FAMILY, FC_WEIGHT, FcTypeInteger,
                                           FC_WEIGHT_REGULAR, FC_SLANT, FcTypeInteger, FC_SLANT_ROMAN,
                                           FC_OUTLINE, FcTypeBool, FcTrue, nullptr),
                            FcPatternDestroy);
    if (needed) {
        Owned<FcCharSet> characters(FcCharSetCreate(), FcCharSetDestroy);
        FcCharSetAddChar(characters.get(), needed);
        FcPatternAddCharSet(wanted.get(), FC_CHARSET, characters.get());
    }
    Owned<cairo_font_options_t> options(cairo_font_options_create(), cairo_font_options_destroy);
    cairo_font_options_set_hint_style(options.get(), CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options.get(), CAIRO_HINT_METRICS_OFF);
    Owned<cairo_font_face_t> face(cairo_ft_font_face_create_for_pattern(wanted.get()),
                                  cairo_font_face_destroy);
    cairo_matrix_t size{style.size, 0, 0, style.size, 0, 0}, plain{1, 0, 0, 1, 0, 0};
    return {cairo_scaled_font_create(face.get(), &size, &plain, options.get()), cairo_scaled_font_destroy};
}

SystemFont::Letter SystemFont::findIn(size_t face, char32_t character) const {
    std::string utf8;
    appendCharacter(utf8, character);
    cairo_glyph_t* glyphs = nullptr;
    int count = 0;
    cairo_scaled_font_text_to_glyphs(faces[face].get(), 0, 0, utf8.data(), int(utf8.size()), &glyphs, &count,
                                     nullptr, nullptr, nullptr);
    Owned<cairo_glyph_t> found(glyphs, cairo_glyph_free);
    if (count == 0) return {face};
    cairo_text_extents_t extents;
    cairo_scaled_font_glyph_extents(faces[face].get(), glyphs, 1, &extents);
    return {face, glyphs[0].index, extents.x_advance};
}

SystemFont::Letter SystemFont::find(char32_t character) {
    for (size_t face = 0; face < faces.size(); ++face)
        if (Letter found = findIn(face, character); found.glyph) return found;
    faces.push_back(open(character));
    if (Letter found = findIn(faces.size() - 1, character); found.glyph) return found;
    faces.pop_back();
    return findIn(0, character);
}

const SystemFont::Letter& SystemFont::letter(char32_t character) {
    if (auto known = letters.find(character); known != letters.end()) return known->second;
    Letter found = find(character == '\t' || character == '\n' ? ' ' : character);
    if (character == '\t') found.width *= BLANKS_IN_TAB;
    if (character == '\n') found.width = 0;
    return letters[character] = found;
}

void SystemFont::draw(cairo_t* cairo, std::u32string_view characters, Point baseline) {
    // Draw the letters as filled outlines. Cairo's own function for text would move each letter to a whole
    // pixel, so small letters would be spaced unevenly.
    std::vector<cairo_glyph_t> glyphs;
    size_t face = 0;
    auto fill = [&] {
        cairo_set_scaled_font(cairo, faces[face].get());
        cairo_glyph_path(cairo, glyphs.data(), int(glyphs.size()));
        cairo_fill(cairo);
        glyphs.clear();
    };
    for (char32_t character : characters) {
        const Letter& next = letter(character);
        if (next.face != face) fill();
        face = next.face;
        glyphs.push_back({next.glyph, baseline.x, baseline.y});
        baseline.x += next.width;
    }
    fill();
}

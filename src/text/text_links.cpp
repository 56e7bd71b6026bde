#include "text/text_links.h"

#include "text/printed_text.h"
#include "text/text_library.h"
#include "text/upper_layers.h"

#include <climits>

namespace {

struct FoundLink {
    LinkTarget target;
    std::string_view label;
    size_t end; // position after the link; npos if the link is never closed
};

// Returns the position after the "</>" that closes a link. `at` is the position of its "<".
//
// Any "<" in the words of a link ends the link, whatever characters follow it. So this function skips the
// next two characters without checking that they are "/>".
size_t behindClosing(std::string_view text, size_t at) {
    for (size_t i = 0; i < CLOSING.size() && at < text.size(); ++i) nextCharacter(text, at);
    return at;
}

// Returns the link that begins at the position `at`. Empty if no link begins there.
std::optional<FoundLink> linkAt(std::string_view text, size_t at) {
    const size_t behindCode = text[at] == '<' ? endOfOpeningCode(text, at) : 0;
    if (!behindCode) return {};
    const size_t comma = text.find(',', at), end = text.find('<', behindCode);
    const double number = leadingInteger(Text(text.substr(comma + 1, behindCode - comma - 1)));
    return FoundLink{{number <= INT_MAX ? int(number) : 0, text.substr(at + 1, comma - at - 1)},
                     text.substr(behindCode, end - behindCode),
                     behindClosing(text, end)};
}

// Prints a text with links. Each link is a display of its own, so that the player can click it. The rest of
// the text is printed with gaps for the links.
class LinkPrinter {
public:
    LinkPrinter(const Ref<TextFont>& font, std::string_view text, const LinkHandlers* handlers)
        : font(font),
          text(text),
          handlers(handlers) {}

    Ref<Display> print() {
        for (size_t at = 0; at < text.size();) {
            if (const auto link = linkAt(text, at)) {
                at = link->end;
                if (at != text.npos) addLink(*link); // a link that is never closed isn't printed
                continue;
            }
            char32_t c = nextCharacter(text, at);
            if (c != '\n' && font->haveCharInfo(c)) letters.push_back({c, x, y});
            advance(c);
        }
        const double height = font->getTextBoundaries(Text(text)).height;
        group->addChild(make<PrintedText>(font, widest, int(height), std::move(letters)));
        return group;
    }

private:
    void advance(char32_t c) {
        if (c != '\n') {
            x += font->charWidth(c);
            widest = std::max(widest, x);
            return;
        }
        x = 0;
        y += font->lineHeight();
    }

    // Adds a link at the current position. If its words run over several lines, each further line begins at
    // the left edge of the text.
    void addLink(const FoundLink& found) {
        const auto& [kind, id] = found.target;
        const auto ink = UpperLayers::linkColour(kind);
        auto link = UpperLayers::makeLink(kind, id, handlers);
        bool isFirst = true;
        for (const Text& line : split(Text(found.label), '\n')) {
            if (!std::exchange(isFirst, false)) advance('\n');
            if (ink)
                TextLibrary::requestTextColour(TextLibrary::MAINFONT, font->size, *ink)
                    ->print(link, line, x, y);
            for (size_t at = 0; at < line.str().size();) advance(nextCharacter(line, at));
        }
        group->addChild(link);
    }

    Ref<TextFont> font;
    std::string_view text;
    const LinkHandlers* handlers;
    Ref<Display> group = make<Display>();
    std::vector<PlacedLetter> letters;
    int x = 0, y = 0, widest = 0; // the current position, and the width of the longest line
};

} // namespace

std::vector<LinkTarget> linksIn(std::string_view text) {
    std::vector<LinkTarget> targets;
    for (size_t at = 0; (at = text.find('<', at)) < text.size();) {
        const auto link = linkAt(text, at);
        at = link ? link->end : at + 1;
        if (link && at != text.npos) targets.push_back(link->target);
    }
    return targets;
}

size_t endOfOpeningCode(std::string_view text, size_t from) {
    size_t end = text.find_first_not_of("0123456789,", from + 1);
    if (end == text.npos || text[end] != '>') return 0;
    return std::count(text.begin() + from, text.begin() + end, ',') == 1 ? end + 1 : 0;
}

size_t endOfLinkCode(std::string_view text, size_t from, bool& isInLink) {
    if (text[from] != '<') return 0;
    const size_t end = isInLink ? behindClosing(text, from) : endOfOpeningCode(text, from);
    isInLink = end && !isInLink;
    return end;
}

void TextFont::fixMultiLineTextEntities(std::vector<Text>& lines) {
    std::string open; // opening code of a link that the previous line hasn't closed
    for (Text& text : lines) {
        std::string line = open + text.str();
        for (size_t at = 0; (at = line.find('<', at)) != line.npos; ++at) {
            size_t behindCode = endOfOpeningCode(line, at);
            if (!behindCode) continue;
            open = line.substr(at, behindCode - at);
            at = line.find(CLOSING, behindCode);
            if (at == line.npos) break;
            open.clear();
        }
        text = open.empty() ? line : line + std::string(CLOSING);
    }
}

double TextLibrary::returnHeightOfWrappedText(const Ref<TextFont>& font, double width, const Text& text) {
    auto container = make<Display>();
    font->printWithTextEntities(container, text, 0, 0, width);
    return container->height();
}

TextFont::Cropped TextFont::getCropTextFromRectWithIgnoreTags(const Text& text,
                                                              const std::optional<Rect>& crop) const {
    if (text.empty()) return {};
    if (!crop) return {text};
    Cropped cropped;
    const auto lines = split(text, '\n');
    cropped.height = double(lines.size()) * lineHeight();
    bool isFirst = true, isInLink = false;
    for (size_t i = 0; i < lines.size() && (i == 0 || double(i) * lineHeight() <= crop->y + crop->height);
         ++i) {
        const double y = double(i) * lineHeight();
        if (y < crop->y - lineHeight()) continue;
        const std::string_view line = lines[i];
        size_t at = 0;
        // Keep the line from its start to the right edge of the rectangle `crop`. This works only if `crop`
        // begins at the left edge of the text. If it begins further right, the line becomes empty.
        for (double x = 0; at < line.size() && x >= crop->x && x <= crop->x + crop->width;) {
            if (std::exchange(isFirst, false)) cropped.y = y;
            if (const size_t end = endOfLinkCode(line, at, isInLink))
                at = end;
            else
                x += charWidth(nextCharacter(line, at));
        }
        cropped.text += std::string(line.substr(0, at)) + "\n";
    }
    return cropped;
}

double TextFont::printWithTextEntities(const Ref<Display>& container, const Text& text, double x, double y,
                                       std::optional<double> wrapWidth, const std::optional<Rect>& crop,
                                       const LinkHandlers* handlers) {
    const Cropped kept =
        getCropTextFromRectWithIgnoreTags(wrapWidth ? wrapTextWithIgnoreTags(text, *wrapWidth) : text, crop);
    auto printed = LinkPrinter(Ref<TextFont>(this), kept.text, handlers).print();
    printed->moveTo(x + kept.x, y + kept.y);
    container->addChild(printed);
    return kept.height;
}

// Breaks texts into lines: between the words, and inside a word only if it is longer than a line.
#include "text/text_links.h"

namespace {

class Wrapper {
public:
    Wrapper(const TextFont& font, double width, bool hasLinks)
        : font(font),
          width(width),
          hasLinks(hasLinks) {}

    Text wrap(std::string_view text) {
        wrapped.reserve(text.size() + text.size() / 32);
        while (!text.empty()) {
            const std::string_view word = text.substr(0, text.find_first_of(" \n"));
            addWord(word);
            text.remove_prefix(word.size());
            if (text.empty()) break;
            wrapped += text.front();
            lineWidth = text.front() == '\n' ? 0 : lineWidth + font.charWidth(' ');
            text.remove_prefix(1);
        }
        return std::move(wrapped);
    }

private:
    void addWord(std::string_view word) {
        const bool beginsInLink = isInLink;
        const double wordWidth = widthOf(word);
        if (wordWidth > width) return addBroken(word, beginsInLink);
        if (lineWidth + wordWidth > width) breakLine();
        wrapped += word;
        lineWidth += wordWidth;
    }

    double widthOf(std::string_view word) {
        double sum = 0;
        for (size_t at = 0; at < word.size();) {
            if (const size_t end = hasLinks ? endOfLinkCode(word, at, isInLink) : 0)
                at = end;
            else
                sum += font.charWidth(nextCharacter(word, at));
        }
        return sum;
    }

    void breakLine() {
        wrapped += '\n';
        lineWidth = 0;
    }

    // Adds a word that is longer than a line, and breaks it between its letters.
    void addBroken(std::string_view word, bool isLinkOpen) {
        // If a link begins and ends in this word, its codes are left out. So it becomes plain text, which the
        // player can't click. A link that begins or ends in another word stays a link.
        //
        // `isPlain` is true while `at` is inside a link that becomes plain text.
        bool isPlain = false;
        const size_t lastClosing = word.rfind(CLOSING);
        for (size_t at = 0; at < word.size();) {
            const bool mayBeCode = hasLinks && word[at] == '<';
            const size_t behindCode = mayBeCode ? endOfOpeningCode(word, at) : 0;
            if (mayBeCode && word.substr(at).starts_with(CLOSING) && (isPlain || isLinkOpen)) {
                if (!std::exchange(isPlain, false)) {
                    wrapped += CLOSING;
                    isLinkOpen = false;
                }
                at += CLOSING.size();
            } else if (behindCode) {
                isPlain = lastClosing != word.npos && lastClosing >= behindCode;
                if (!isPlain) {
                    wrapped += word.substr(at, behindCode - at);
                    isLinkOpen = true;
                }
                at = behindCode;
            } else {
                const size_t from = at;
                const int letterWidth = font.charWidth(nextCharacter(word, at));
                if (lineWidth + letterWidth > width) breakLine();
                wrapped += word.substr(from, at - from);
                lineWidth += letterWidth;
            }
        }
    }

    const TextFont& font;
    const double width;
    const bool hasLinks;   // whether the text can contain link codes, which aren't printed or measured
    bool isInLink = false; // whether the text so far ends inside a link
    double lineWidth = 0;  // width of the last line so far
    std::string wrapped;
};

} // namespace

Text TextFont::wrapText(const Text& text, double width) const {
    return Wrapper(*this, width, false).wrap(text);
}

Text TextFont::wrapTextWithIgnoreTags(const Text& text, double width) const {
    return Wrapper(*this, width, true).wrap(text);
}

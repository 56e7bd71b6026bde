// A story's texts: from what the author wrote to what players read, in each of its languages.
#include "platform/text.h"
#include "server/stories/manuscript.h"
#include "server/tables/texts.h"

#include <algorithm>

namespace server {

namespace {

constexpr const char* LINKED =
    "person location item topic event clue relation door spot neighbourhood note locationType";

// The game puts the played sleuth's names in their place.
const Record SLEUTHS_NAMES = {
    {"FIRSTNAME", "|lt;FIRSTNAME|gt;"}, {"LASTNAME", "|lt;LASTNAME|gt;"}, {"TITLE", "|lt;TITLE|gt;"}};

struct Paragraph {
    std::string words;
    const char* before; // what parts it from the one above
};

// Nobody misses a letter for a line's end, the soft hyphen or the blank without a width.
bool isMissingLetter(char32_t letter) {
    return letter != '\n' && letter != 0xAD && letter != 0x200B && !canBePrinted(letter);
}

// Authors break and indent their lines as they like. An empty line begins a paragraph, and a backslash at a
// line's end keeps the break.
std::vector<Paragraph> paragraphsOf(const std::string& text) {
    std::vector<Paragraph> paragraphs;
    const char* gap = "";
    for (std::string& line : piecesOf(text, '\n')) {
        const bool breaks = line.ends_with('\\');
        if (breaks) line = trimmed(line.substr(0, line.size() - 1));
        if (line.empty()) {
            if (!paragraphs.empty()) gap = "\n\n";
            continue;
        }
        if (gap)
            paragraphs.push_back({line, gap});
        else
            paragraphs.back().words += " " + line;
        gap = breaks ? "\n" : nullptr;
    }
    return paragraphs;
}

const Translation::Words* translationOf(const std::string& original, Translation& language) {
    auto found = language.words.find(original);
    if (found == language.words.end()) return nullptr;
    found->second.isUsed = true;
    return &found->second;
}

std::string inLanguage(const std::string& original, Translation& language) {
    const Translation::Words* words = translationOf(original, language);
    return words ? words->text : original;
}

// One text in one language.
struct Wording {
    const Manuscript& story;
    Translation& language;
    bool takesLinks;
    std::string text;
    Rows spans;
    std::vector<std::pair<const Thing*, size_t>> linked; // each with the number of its paragraph
    size_t paragraph = 0;

    void write(const Entry& where, const std::string& words) {
        static const LuaValue nothing;
        for (const auto& [original, before] : paragraphsOf(words)) {
            text += before;
            if (const Translation::Words* other = translationOf(original, language))
                append(Entry(*language.source, nothing, "", other->line), other->text);
            else
                append(where, original);
            ++paragraph;
        }
    }

    void append(const Entry& where, std::string_view words) {
        refuseMissingLetters(where, words);
        for (size_t open; (open = words.find('{')) != words.npos;) {
            text += words.substr(0, open);
            words.remove_prefix(open + 1);
            const size_t close = words.starts_with('{') ? 0 : words.find('}');
            if (close == words.npos)
                where.near("{" + std::string(words.substr(0, 12))).fail("a link has no }");
            if (words.starts_with('{'))
                text += '{';
            else
                link(where, words.substr(0, close));
            words.remove_prefix(close + 1);
        }
        text += words;
    }

    // {Ada Quill}, or {the verger|Ada Quill}
    void link(const Entry& where, std::string_view inside) {
        if (auto name = SLEUTHS_NAMES.find(inside); name != SLEUTHS_NAMES.end()) {
            text += name->second;
            return;
        }
        const Entry here = where.near("{" + std::string(inside));
        if (!takesLinks) here.fail("this text can't have links: {" + std::string(inside) + "}");
        const size_t bar = inside.find('|');
        const Thing& thing = story.named(here, LINKED, trimmed(inside.substr(bar + 1)));
        const size_t start = unitLength(text); // clients count in UTF-16 units
        text +=
            bar == inside.npos ? inLanguage(thing.shownName(), language) : std::string(inside.substr(0, bar));
        spans.push_back({{"entityID", thing.id},
                         {"entityType", digitsOf(thing.type->kind)},
                         {"textStart", std::to_string(start)},
                         {"textEnd", std::to_string(unitLength(text))}});
        linked.emplace_back(&thing, paragraph);
    }
};

// What such a link makes known stays unknown in that language. It may stand in another paragraph.
void remarkOnMissingLinks(Manuscript& story, const std::string& words, const Wording& original,
                          const Wording& translated) {
    static const LuaValue nothing;
    const std::vector<Paragraph> paragraphs = paragraphsOf(words);
    for (const auto& [thing, paragraph] : original.linked) {
        ReadTimeLimit::check();
        if (!std::ranges::count(translated.linked, thing, [](const auto& link) { return link.first; }))
            story.remark(Entry(*translated.language.source, nothing, "",
                               translationOf(paragraphs[paragraph].words, translated.language)->line),
                         "the original's link to " + inQuotes(thing->name) + " is missing");
    }
}

// A paragraph of the story, and under it "= " and its translation. Each may take several lines; an empty line
// or the next remark ends the pair.
void readWords(Translation& language) {
    std::string original, translated;
    int number = 0, first = 0, second = 0;
    auto endPair = [&] {
        if (original.empty() && !second) return;
        if (original.empty() || translated.empty())
            language.source->fail(first, "write the original text, and below it \"= \" and its translation");
        if (!language.words.emplace(original, Translation::Words{translated, second}).second)
            language.source->fail(first, "this text is translated twice");
        original = translated = "";
        first = second = 0;
    };
    for (std::string& line : piecesOf(language.source->text + "\n", '\n')) {
        ++number;
        if (line.empty() || line.starts_with("--")) {
            endPair();
            continue;
        }
        if (!first) first = number;
        if (line.starts_with('=')) {
            if (second) language.source->fail(number, "put an empty line before the next text");
            second = number;
            line = trimmed(line.substr(1));
        }
        std::string& text = second ? translated : original;
        join(text, " ", line);
    }
}

} // namespace

std::string noSuchLanguage() {
    std::string all;
    for (const Language& language : languages()) join(all, ", ", inQuotes(language.fileName));
    return "the game has no such language. You can use: " + all;
}

std::string withoutLineBreaks(const std::string& text) {
    std::string flowing;
    for (const Paragraph& paragraph : paragraphsOf(text)) flowing += paragraph.before + paragraph.words;
    return flowing;
}

void refuseMissingLetters(const Entry& where, std::string_view words) {
    for (size_t at = 0, next = 0; next < words.size(); at = next) {
        const char32_t letter = nextCharacter(words, next);
        if (!isMissingLetter(letter)) continue;
        const std::string_view written = words.substr(at, next - at);
        char number[16];
        snprintf(number, sizeof number, "U+%04X", unsigned(letter));
        where.near(written).fail("the game can't print " + (letter < ' ' ? "" : inQuotes(written) + ", ") +
                                 number);
    }
}

void Manuscript::readTranslations() {
    languages.emplace_back();
    for (const std::string& file : files) {
        if (!file.starts_with("words/") || !file.ends_with(".txt")) continue;
        Translation& translation = languages.emplace_back(Translation{"", &source(file)});
        for (const Language& language : server::languages())
            if (file == "words/" + language.fileName + ".txt") translation.languageID = language.id;
        if (translation.languageID.empty()) translation.source->fail(1, noSuchLanguage());
        readWords(translation);
        story.otherLanguageIDs.push_back(translation.languageID);
    }
}

// Mostly the original was changed, and players of that language get it untranslated.
void Manuscript::remarkOnUnusedTranslations() {
    for (const Translation& language : languages)
        for (const auto& [original, words] : language.words)
            if (!words.isUsed)
                remark(language.source->shownName + ":" + std::to_string(words.line),
                       "the story has no text " + inQuotes(original));
}

std::string Manuscript::plainTextOf(const Entry& where, const std::string& words, Translation& language) {
    Wording wording{*this, language, false};
    wording.write(where, words);
    return wording.text;
}

std::string Manuscript::textOf(const Entry& where, const std::string& words, const Links* links,
                               const std::string& voice, std::string id) {
    if (id.empty()) id = newID();
    std::optional<Wording> original;
    for (Translation& language : languages) {
        Wording wording{*this, language, links != nullptr};
        wording.write(where, words);
        if (original && decodesFiles) remarkOnMissingLinks(*this, words, *original, wording);
        Sections& sections = story.content.worded[language.languageID];
        const std::string voiceID =
            voice.empty() ? "0" : named(where, "media", inLanguage(voice, language)).id;
        sections["LanguageTranslatedText"].push_back(
            {{"textID", id}, {"translatedText", wording.text}, {"voiceoverID", voiceID}});
        for (Record& span : wording.spans) {
            span.insert(links->owner.begin(), links->owner.end());
            sections[std::string(links->section)].push_back(std::move(span));
        }
        if (!original) original.emplace(std::move(wording));
    }
    return id;
}

std::string Manuscript::descriptionOf(const Entry& thing, const Links& links, std::string id) {
    if (thing["voice"]) named(thing["voice"], "media");
    return textOf(thing["text"], thing["text"].text(""), links.section.empty() ? nullptr : &links,
                  thing["voice"].text(""), id);
}

std::string Manuscript::nameOf(const Thing& thing, std::string id) {
    return textOf(thing["name"], thing.shownName(), nullptr, "", id);
}

} // namespace server

// Prepares a story's texts for players, in each of the story's languages: looks up the translations, and
// turns names in braces, such as {Ada Quill}, into links.
#include "platform/text.h"
#include "server/stories/manuscript.h"
#include "server/tables/texts.h"

#include <algorithm>

namespace server {

namespace {

constexpr const char* LINKED =
    "person location item topic event clue relation door spot neighbourhood note locationType";

// The placeholders for the names of the played sleuth. Authors write {LASTNAME}, for example. The game gets
// |lt;LASTNAME|gt; and replaces it with the name.
const Record SLEUTHS_NAMES = {
    {"FIRSTNAME", "|lt;FIRSTNAME|gt;"}, {"LASTNAME", "|lt;LASTNAME|gt;"}, {"TITLE", "|lt;TITLE|gt;"}};

struct Paragraph {
    std::string words;
    const char* before; // the line breaks between this paragraph and the one above
};

// Returns whether a text can't contain this character, because the game can't print it. Line breaks, soft
// hyphens and the blank without width (U+200B) are allowed, because nothing has to be printed for them.
bool isUnprintable(char32_t letter) {
    return letter != '\n' && letter != 0xAD && letter != 0x200B && !canBePrinted(letter);
}

// Splits a text into paragraphs. A new paragraph begins after an empty line, and after a line that ends with
// a backslash. All other line breaks become blanks, so that authors can keep their lines short.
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

// Puts together a text in one language, and collects the links in it.
struct Wording {
    const Manuscript& story;
    Translation& language;
    bool takesLinks;
    std::string text;
    Rows spans;
    // The linked things, each with the index of the paragraph that contains the link.
    std::vector<std::pair<const Thing*, size_t>> linked;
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
        refuseUnprintable(where, words);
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

    // Returns the thing to which a link such as {the verger|Ada Quill} leads. Here, `words` is "the verger".
    // It is empty if there is only a name in the braces.
    const Thing& thingNamed(const Entry& where, std::string_view words, std::string_view name) const try {
        return story.named(where, LINKED, name);
    } catch (const Mistake&) {
        auto isName = [&](std::string_view some) {
            return std::ranges::any_of(piecesOf(LINKED, ' '),
                                       [&](const std::string& type) { return story.find(type, some); });
        };
        if (isName(name) || name.find(':') != name.npos) throw; // the message says which type was expected
        if (isName(words))
            where.fail("in a link, the name comes last: {" + std::string(name) + "|" + std::string(words) +
                       "}");
        for (const auto& [original, translated] : language.words)
            if (translated.text == name && isName(original))
                where.fail("a link keeps the declared name: {" + std::string(name) + "|" + original + "}");
        where.fail("there is nothing called " + inQuotes(name) + " that a link can lead to");
    }

    // Adds a link to a thing. `inside` is the text between the braces: the thing's name, or other words and
    // the name, as in {the verger|Ada Quill}. For names of the sleuth, such as {LASTNAME}, adds a placeholder
    // instead.
    void link(const Entry& where, std::string_view inside) {
        if (auto name = SLEUTHS_NAMES.find(inside); name != SLEUTHS_NAMES.end()) {
            text += name->second;
            return;
        }
        const Entry here = where.near("{" + std::string(inside));
        if (!takesLinks) here.fail("this text can't have links: {" + std::string(inside) + "}");
        const size_t bar = inside.find('|');
        const Thing& thing = thingNamed(here, bar == inside.npos ? "" : trimmed(inside.substr(0, bar)),
                                        trimmed(inside.substr(bar + 1)));
        const size_t start = unitLength(text); // the game counts in UTF-16 units
        text +=
            bar == inside.npos ? inLanguage(thing.shownName(), language) : std::string(inside.substr(0, bar));
        spans.push_back({{"entityID", thing.id},
                         {"entityType", digitsOf(thing.type->kind)},
                         {"textStart", std::to_string(start)},
                         {"textEnd", std::to_string(unitLength(text))}});
        linked.emplace_back(&thing, paragraph);
    }
};

// Makes a remark if the original links to a thing, but its translation doesn't: players of that language
// might never learn of the thing. The translation can have the link in any of its paragraphs.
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

// Reads a file with translations. A paragraph of the story is followed by "= " and its translation. Both can
// take several lines, and an empty line or a comment ends the pair.
void readWords(Translation& language) {
    std::string original, translated;
    int lineNumber = 0, originalLine = 0, translationLine = 0;
    auto endPair = [&] {
        if (original.empty() && !translationLine) return;
        if (original.empty() || translated.empty())
            language.source->fail(originalLine,
                                  "write the original text, and below it \"= \" and its translation");
        if (!language.words.emplace(original, Translation::Words{translated, translationLine}).second)
            language.source->fail(originalLine, "this text is translated twice");
        original = translated = "";
        originalLine = translationLine = 0;
    };
    for (std::string& line : piecesOf(language.source->text + "\n", '\n')) {
        ++lineNumber;
        if (line.empty() || line.starts_with("--")) {
            endPair();
            continue;
        }
        if (!originalLine) originalLine = lineNumber;
        if (line.starts_with('=')) {
            if (translationLine == lineNumber - 1)
                language.source->fail(lineNumber, "only the first line of a translation begins with =");
            // The line above is the next text, or the last line of that text.
            if (translationLine)
                language.source->fail(lineNumber - 1, "put an empty line before the next text");
            translationLine = lineNumber;
            line = trimmed(line.substr(1));
        }
        std::string& text = translationLine ? translated : original;
        join(text, " ", line);
    }
}

} // namespace

std::string noSuchLanguage() {
    std::string all;
    for (const Language& language : languages()) join(all, ", ", inQuotes(language.fileName));
    return "the game has no such language. You can use: " + all;
}

void refuseUnprintable(const Entry& where, std::string_view words) {
    for (size_t at = 0, next = 0; next < words.size(); at = next) {
        const char32_t letter = nextCharacter(words, next);
        if (!isUnprintable(letter)) continue;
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

void Manuscript::compareNames() {
    for (const char* type : {"person", "location", "clue", "note"})
        for (const Thing* thing : all(type))
            for (Translation& language : languages)
                if (auto other = find(type, inLanguage(thing->shownName(), language));
                    other && other != thing)
                    hiddenByNames.insert(other);
}

// Makes remarks on translations that aren't used. Usually the author has changed the original, so that
// players of that language now read it untranslated.
void Manuscript::remarkOnUnusedTranslations() {
    auto isInFront = [&](const std::string& words) {
        return std::ranges::any_of(luaFiles.front().table.fields,
                                   [&](const auto& field) { return field.second.words == words; });
    };
    for (const Translation& language : languages)
        for (const auto& [original, words] : language.words)
            if (!words.isUsed)
                remark(language.source->shownName + ":" + std::to_string(words.line),
                       isInFront(original)
                           ? "the game doesn't use this translation: in story.lua, only the title and the "
                             "description can be translated"
                           : "the story has no text " + inQuotes(original));
}

std::string Manuscript::plainTextOf(const Entry& where, const std::string& words, Translation& language) {
    Wording wording{*this, language, false};
    wording.write(where, words);
    return wording.text;
}

std::string Manuscript::storeTextOf(const Entry& text, Translation& language) {
    static const LuaValue nothing;
    std::string shown;
    for (const auto& [original, before] : paragraphsOf(text.text())) {
        const Translation::Words* other = translationOf(original, language);
        if (other) refuseUnprintable(Entry(*language.source, nothing, "", other->line), other->text);
        shown += before + (other ? other->text : original);
    }
    return shown;
}

std::string Manuscript::textOf(const Entry& where, const std::string& words, const Links* links,
                               const std::string& voice, std::string id) {
    if (id.empty()) id = newID();
    std::optional<Wording> original;
    for (Translation& language : languages) {
        Wording wording{*this, language, links != nullptr};
        wording.write(where, words);
        if (original && isCheck) remarkOnMissingLinks(*this, words, *original, wording);
        Sections& sections = story.content.textsByLanguage[language.languageID];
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

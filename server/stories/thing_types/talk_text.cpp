#include "server/stories/thing_types/talk_text.h"

#include <algorithm>

namespace server {

namespace {

constexpr size_t NOWHERE = std::string_view::npos, MOST_DEPTH = 100;

bool isSpeaker(std::string_view label) {
    auto isOtherThanCapitals = [](unsigned char sign) {
        return std::islower(sign) || sign == '{' || sign == ',';
    };
    return label.size() > 1 && (std::isupper(uint8_t(label[0])) || uint8_t(label[0]) > 127) &&
           std::none_of(label.begin(), label.end(), isOtherThanCapitals);
}

// Returns whether a line contains a command such as "Effects.addScore(5)". A sentence such as "It has strange
// Effects." doesn't count.
bool isScript(std::string_view line) {
    constexpr std::string_view COMMAND = "Effects.";
    const size_t command = line.find(COMMAND);
    return command != NOWHERE && command + COMMAND.size() < line.size() &&
           std::islower(static_cast<unsigned char>(line[command + COMMAND.size()]));
}

void addDirections(Speech& speech, std::string_view directions) {
    for (std::string& direction : piecesOf(directions, ';'))
        if (!direction.empty()) speech.directions.push_back(std::move(direction));
}

// Returns the speech that begins in this line, such as "ADA (worried; rapport +1): Our bell is gone." Returns
// nothing if the line doesn't begin with a speaker.
std::optional<Speech> speechIn(std::string_view line, const Entry& where) {
    const size_t end = line.find_first_of("([:");
    const std::string_view label = trimmed(line.substr(0, end));
    if (end != NOWHERE && (label == "You" || label == "you") &&
        (line[end] == ':' || line.find("):", end) != NOWHERE))
        where.fail("write YOU in capitals");
    if (end == NOWHERE || !isSpeaker(label)) return std::nullopt;
    if (line[end] == '[') {
        if (line.find("]:", end) == NOWHERE) return std::nullopt;
        where.fail("put a speaker's directions in round brackets: " + std::string(label) + " (once): ...");
    }
    Speech speech{where};
    speech.isResponse = label == "YOU";
    size_t colon = end;
    if (line[end] == '(') {
        if ((colon = line.find("):", end)) == NOWHERE) where.fail("end a speaker's directions with \"):\"");
        addDirections(speech, line.substr(end + 1, colon++ - end - 1));
    }
    speech.words = line.substr(colon + 1);
    return speech;
}

class Reader {
public:
    explicit Reader(const Entry& talk) : talk(talk) {}

    void read(std::string_view indented) {
        const std::string_view line = trimmed(indented);
        if (line.starts_with("--")) return;
        if (line.empty()) {
            if (!path.empty()) path.back()->words += "\n";
            return;
        }
        // Remember where this line is, for messages to the author. To find the line's number, `Entry`
        // searches the file for the text of the line. The search begins where the scene begins, because an
        // earlier scene can contain the same text.
        const Entry where = (scenes.empty() ? talk : scenes.back().where).near(line);
        if (line.starts_with('#')) return beginScene(line, where);
        if (auto speech = speechIn(line, where)) {
            if (isScript(speech->words)) where.fail("put a script on a line of its own that starts with !");
            for (char blank : indented.substr(0, indented.find_first_not_of(" \t")))
                speech->indent += blank == '\t' ? 4 : 1;
            return add(std::move(*speech));
        }

        if (path.empty()) where.fail("start with a speaker in capitals: \"ADA: Good evening.\"");
        Speech& speech = *path.back();
        if (line.starts_with('!'))
            speech.script.append(trimmed(line.substr(1))).append("\n");
        else if (line.starts_with('(') && line.ends_with(')'))
            addDirections(speech, line.substr(1, line.size() - 2));
        else if (isScript(line))
            where.fail("start each line of a script with ! here");
        else
            speech.words.append("\n").append(line);
    }

    std::vector<Scene> scenes;

private:
    void beginScene(std::string_view heading, const Entry& where) {
        Scene scene{where};
        scene.opens = !heading.starts_with("##");
        scene.name = trimmed(heading.substr(scene.opens ? 1 : 2));
        if (scene.name.empty()) where.fail("a scene needs a name");
        if (scene.opens && scene.name.starts_with("About "))
            where.fail("write \"about\" with a small letter: # about" + scene.name.substr(5));
        if (scene.opens && scene.name.starts_with("about ")) scene.about = trimmed(scene.name.substr(6));
        if (!scene.opens && !scenes.empty()) scene.about = scenes.back().about;
        scenes.push_back(std::move(scene));
        path.clear();
    }

    // Adds a speech to the scene. An answer is added to the replies of the speech that it answers:
    //
    //     ADA: Our bell is gone.
    //         YOU: Who has a key?
    //         ADA: Only I.
    //         YOU: Who rang the bell last?
    //
    // An answer of the sleuth (YOU) must be indented further than the person's speech. The last line isn't
    // indented further than "Only I.", so it answers ADA's first speech. A person's answer can also be
    // indented just as far as the sleuth's speech.
    void add(Speech speech) {
        if (scenes.empty()) scenes.push_back({talk, "Greeting"});
        auto isAbove = [&](const Speech& other) {
            return other.isResponse != speech.isResponse && other.indent + speech.isResponse <= speech.indent;
        };
        while (!path.empty() && !isAbove(*path.back())) path.pop_back();
        if (path.empty() && speech.isResponse) speech.where.fail("indent YOU under the line that it answers");
        if (path.empty() && !scenes.back().lines.empty())
            speech.where.fail("this line doesn't answer anything: put a YOU or a heading above it");
        if (path.size() > MOST_DEPTH)
            speech.where.fail("this is nested more than 100 deep: continue in a scene of its own");
        path.push_back(
            &(path.empty() ? scenes.back().lines : path.back()->replies).emplace_back(std::move(speech)));
    }

    Entry talk;
    std::vector<Speech*> path; // the scene's first line, a reply to it, and so on, up to the latest speech
};

} // namespace

std::vector<Scene> scenesOf(const Entry& talk) {
    Reader reader(talk);
    const std::string text = talk.text();
    for (size_t start = 0, end; start < text.size(); start = end + 1) {
        end = std::min(text.find('\n', start), text.size());
        reader.read(std::string_view(text).substr(start, end - start));
    }
    for (const Scene& scene : reader.scenes)
        if (scene.lines.empty()) scene.where.fail("nobody speaks in this scene");
    return std::move(reader.scenes);
}

} // namespace server

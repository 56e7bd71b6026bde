// Turns a story's flags, pictures, sounds and themes into rows for the game. A flag is a number that scripts
// can change.
#include "server/stories/thing_types/thing_types.h"
#include "server/tables/theme.h"

#include <algorithm>

namespace server {

namespace {

// Writes a flag twice: as a definition with its range and texts, and as a row of the starting
// state, which holds the same value and the onChange script.
void readFlag(Manuscript& story, const Thing& flag) {
    const int least = flag["min"].whole(0), most = flag["max"].whole(999'999);
    // A flag that has an entry in clockAtStart takes its value from there, and the author's
    // "value" isn't read. Otherwise a missing "value" becomes 0, moved into the range: min 5 and
    // max 10 give 5, while min -10 and max -2 give -2.
    const auto ofClock = story.clockAtStart.find(flag.id);
    const int value = ofClock == story.clockAtStart.end()
                          ? flag["value"].whole(std::min(std::max(0, least), most))
                          : ofClock->second;
    // This also catches a "min" above the "max", because no number can pass both comparisons then.
    // With min 5 and max 3, the default becomes 3, which is less than 5.
    if (value < least || value > most)
        flag["value"].mustBe("a number from " + digitsOf(least) + " to " + digitsOf(most));
    story.add("ScriptFlags", {{"scriptFlagID", flag.id},
                              {"descriptionID", story.descriptionOf(flag.entry)},
                              {"nameID", story.nameOf(flag)},
                              {"internalName", flag.name},
                              {"startingValue", digitsOf(value)},
                              {"maxvalue", digitsOf(most)},
                              {"minvalue", digitsOf(least)},
                              {"scriptCode", ""},
                              {"tags", ""}});
    story.addStart("ScriptFlagInstances", {{"scriptFlagID", flag.id},
                                           {"value", digitsOf(value)},
                                           {"currentstate", story.hook(flag, "onChange")}});
}

// Finds the file of a picture or sound, tells from its path which of the two it is, and checks
// "kind" against that. The result goes into the story's list of media and into the starting state.
void readMedia(Manuscript& story, const Thing& media) {
    const std::string pictures = "(.svg, .png, .jpg)", sounds = "(.mp3, .ogg, .wav, .mp3.txt)";
    const std::string file = story.fileOfMedia(media);
    if (media["file"]) story.fileOf(media["file"]);
    if (file.empty()) {
        const std::string name = fileNameOf(media.name);
        media.entry.fail("there is no picture pictures/" + name + " " + pictures + " and no sound sounds/" +
                         name + " " + sounds);
    }
    const std::string path = story.story.pathOf(file);
    // The server:: is necessary: the new variable already hides the function of the same name
    // within its own initializer.
    const bool isSound = server::isSound(path);
    if (!isSound && !isPicture(path)) media["file"].mustBe("a picture " + pictures + " or a sound " + sounds);
    if (!isSound) story.pictureOf(media["file"], media.name);
    const auto [width, height] = story.sizeOf(file);
    // The file decides which kinds are possible, so a picture with kind = "music" is refused. A
    // missing "kind" passes here and becomes "effect" or "picture" below.
    if (isSound)
        media["kind"].among({"effect", "music", "voice"});
    else
        media["kind"].among({"picture"});

    story.story.media.push_back(
        {media.id, scriptNameOf(media.name), media["kind"].text(isSound ? "effect" : "picture"), path});
    story.addStart("MediaInstances", {{"serverGraphicFileID", media.id},
                                      {"seenCount", "0"},
                                      {"currentstate", story.hook(media, "onEnd")},
                                      {"attributionText", creditIn(media["credit"])},
                                      {"attributionURL", addressIn(media["creditLink"])},
                                      {"width", digitsOf(width)},
                                      {"height", digitsOf(height)}});
}

// Completes a row that the caller has begun with the values for its part of the theme. `where` is
// the place in the author's text that a mistake points to.
void addElement(Manuscript& story, const Thing& theme, ThemePart part, const std::string& name,
                const Entry& where, Record row) {
    row["themeID"] = theme.id;
    row["elementID"] = themeElementID(story.database, part, name);
    // An empty id means that the lookup found no element of this name for this part, so stop
    // before the row is added.
    if (row["elementID"].empty()) where.fail("themes have no element " + inQuotes(name));
    // Colours and sizes share one list, so the rows of both need the keys "colour" and "opacity".
    story.add(part == ThemePart::picture ? "UIThemes.mediaArray" : "UIThemes.elementPropertiesArray",
              std::move(row));
}

// Adds the row of the theme itself, then one row for each picture, size and colour that the author
// sets.
void readTheme(Manuscript& story, const Thing& theme) {
    story.add("UIThemes.themeArray", {{"themeID", theme.id},
                                      {"timePeriodID", "0"},
                                      {"caseID", ""},
                                      {"caseCityID", "0"},
                                      {"adminID", "0"},
                                      {"defaultTheme", "0"},
                                      {"nameID", story.nameOf(theme)},
                                      {"internalName", theme.name},
                                      {"descriptionID", "0"}});
    for (const auto& [name, file] : theme["pictures"].fields()) {
        const std::string picture = story.pictureOf(file, "");
        story.themesAndIcons.insert(picture);
        addElement(story, theme, ThemePart::picture, name, file,
                   {{"mediaID", "0"}, {"attribution", ""}, {"attributionurl", ""}, {"mediaPath", picture}});
    }
    // A size travels in the "opacity" field, with "0" as its colour: a size of 12 is written as
    // opacity 12.
    for (const auto& [name, size] : theme["sizes"].fields())
        addElement(story, theme, ThemePart::size, name, size,
                   {{"colour", "0"}, {"opacity", digitsOf(size.number())}});
    for (const auto& [name, colour] : theme["colours"].fields()) {
        const std::vector<Entry> parts = colour.items();
        // A colour without an opacity arrives as a single part. This check must come before
        // parts[0] is read below, since the list can be empty.
        if (parts.empty() || parts.size() > 2)
            colour.mustBe("a colour, or a colour and its opacity: { \"#C29D0F\", 0.8 }");
        // For { "#C29D0F", 0.8 } the opacity is 0.8; for a colour alone it is 1, fully opaque.
        addElement(story, theme, ThemePart::colour, name, colour,
                   {{"colour", "0x" + parts[0].colour("")},
                    {"opacity", digitsOf(parts.size() > 1 ? parts[1].number() : 1)}});
    }
}

// A key that a reader looks up belongs in the list of its type here; the scripts that it passes to
// hook() stand apart, after the reader.
constexpr ThingType types[] = {
    {"flag", Kind::FLAG, "Flag", "name text value min max", readFlag, "onChange"},
    {"media", Kind::MEDIA, "Media", "file kind credit creditLink", readMedia, "onEnd"},
    {"theme", 0, "Theme", "name pictures colours sizes", readTheme},
};

} // namespace

// The span only points to the table above, which lasts as long as the program. Because of
// constinit it is set before any code runs, so the initializers of other files can already use it.
constinit const std::span<const ThingType> stagingTypes = types;

} // namespace server

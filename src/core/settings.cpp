/*
 * Keeps the settings that were given in one map, and takes the rest from the table `all`. `load`
 * fills the map from the arguments first and from the file second, and the file can't replace what
 * is already there. `text` and `isOn` look into the map at each call, so before `load` they return
 * the defaults. Names are checked against the table on their way into the map, and an unknown one
 * ends in an Error.
 */
#include "core/settings.h"

#include "platform/codecs.h"
#include "platform/files.h"
#include "platform/object.h"

#include <filesystem>
#include <map>
#include <sstream>

// The name is the key for arguments, file lines and `text`. `help` prints the entries in this
// order, without their defaults.
const std::vector<Settings::Setting> Settings::all = {
    {"phone", "off", "shows the game as on a phone, with the mouse as your finger"},
    {"size", "", "the window's size, such as 1280x800"},
    {"data", "", "the folder for settings and saved games (only on the command line)"},
    {"stories", "", "the folder of the stories that the built-in server offers"},

    {"server", "", "the address of another story server, ending with \"/\""},
    {"cipherKey", "", "that server's cipher key, 112 hexadecimal digits"},
    {"shiftTable", "", "that server's four shift numbers, such as \"1 2 3 4\""},
    {"catalogueCall", "Rk7WmPx3bNe9", "that server's name for the download of the catalogue"},
    {"storyCall", "Hd4sLq2ZcY", "that server's name for the download of a story"},

    {"requestLog", "", "a file that lists the requests to the built-in server"},
    {"offscreen", "off", "draws into memory instead of a window"},
    {"until-last-screen", "off", "ends the game as soon as the store has appeared"},
    {"picture", "", "with until-last-screen: saves what the player would see as this PNG file"},

    // Each control and sentence that needs one of these addresses is shown only if the address is set. But
    // the logo always shows: without `homePage`, it is only a picture.
    {"bugReportEmail", "", "the e-mail address for bug reports"},
    {"supportForum", "", "the forum where authors find help"},
    {"homePage", "", "what the logo at the top of a story opens"},
    {"publicSite", "", "the game's site, without \"/\" at the end; for links that share a story"},
    {"updatePageAndroid", "", "where Android devices get a new version"},
    {"updatePageIPad", "", "the same for the iPad"},
    {"updatePageWindows", "", "the same for Windows and Linux"},
    {"updatePage", "", "the same for everything else"},

    {"openStreetMapPage", "https://www.openstreetmap.org/copyright",
     "what the OpenStreetMap notice on a map opens"},
    {"googleMapsTermsPage", "https://www.google.com/help/terms_maps/",
     "what the Google notice on a map opens"},
    {"goodreadsSite", "https://www.goodreads.com/", "the address of Goodreads, ending with \"/\""},
    {"amazonSite", "https://www.amazon.com/", "the same for Amazon"},
    {"facebookSite", "https://www.facebook.com/", "the same for Facebook"},
    {"twitterSite", "https://twitter.com/", "the same for Twitter"},
    {"pinterestSite", "https://www.pinterest.com/", "the same for Pinterest"},
    {"instagramSite", "https://www.instagram.com/", "the same for Instagram"},
    {"youtubeSite", "https://www.youtube.com/", "the same for YouTube"},
    {"linkedinSite", "https://www.linkedin.com/", "the same for LinkedIn"},
    {"tumblrDomain", "tumblr.com", "what follows a blog's name in its address on Tumblr"},
    {"facebookAppID", "", "the game's application id at Facebook"},
    {"facebookClientToken", "", "the game's client token there; a login needs both"},
    {"facebookGraph", "https://graph.facebook.com/", "where programs ask Facebook, ending with \"/\""},
    {"tweetButtonPage", "https://publish.twitter.com/",
     "the page that Twitter is told a shared story comes from"},
};

namespace {

// Holds only what was given. A setting that was given an empty value is in the map too, so its
// default no longer counts.
std::map<std::string, std::string>& values() {
    static std::map<std::string, std::string> given;
    return given;
}

// Returns the setting with this name. If there is none, throws an Error that says where the name was found.
// Never put the name into the Error: a mistyped line may contain the secret cipher key.
const Settings::Setting& settingNamed(const std::string& name, const std::string& place) {
    for (const auto& setting : Settings::all)
        if (name == setting.name) return setting;
    throw Error(place + " names no setting. With --help the game lists them all.");
}

// Splits at the first "=", so a value may contain more of them: "--size=1280x800" has it at 6, and
// the 4 characters from 2 on are the name. Without "=", the name reaches to the end and the value
// is "on". An argument without "--" gets an empty name, which `settingNamed` refuses. If a setting
// is given twice, the last one counts.
void readArguments(int count, const char* const* arguments) {
    for (int i = 1; i < count; ++i) {
        std::string argument = arguments[i];
        size_t equals = argument.find('=');
        std::string name = argument.starts_with("--") ? argument.substr(2, equals - 2) : "";
        values()[settingNamed(name, "Argument " + std::to_string(i)).name] =
            equals == argument.npos ? "on" : argument.substr(equals + 1);
    }
}

// A missing file is no error, because the settings in it are optional.
void readFile(const std::string& file) {
    if (!std::filesystem::exists(file)) return;
    std::string text = Files::read(file);
    if (text.starts_with("\uFEFF")) text.erase(0, 3); // some editors begin a file with this mark
    std::istringstream lines(text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        // Empty lines and comments count too, so that the number in an Error matches the line in
        // an editor.
        ++number;
        // A "#" starts a comment anywhere in the line, so a value in the file can't contain one.
        line = trimmed(line.substr(0, line.find('#')));
        if (line.empty()) continue;
        // Without "=", this is the line's length: the whole line is then the name, and the value
        // is "on".
        size_t equals = std::min(line.find('='), line.size());
        const std::string name(trimmed(line.substr(0, equals)));
        const std::string value(equals < line.size() ? trimmed(line.substr(equals + 1)) : "on");
        // `try_emplace` keeps an entry that exists. So the command line wins over the file, and of
        // two lines for the same setting, the first counts.
        values().try_emplace(settingNamed(name, "Line " + std::to_string(number) + " of " + file).name,
                             value);
    }
}

} // namespace

void Settings::load(int argumentCount, const char* const* arguments) {
    values().clear();
    readArguments(argumentCount, arguments);
    // This must happen between the two reads, because the file lies in the data folder. That is
    // why `data` works only as an argument.
    if (!text("data").empty()) Files::useDataFolder(text("data"));
    readFile(Files::dataFolder() + "settings");
}

// Names in the map were checked when they were read. Any other name is looked up in the table,
// which throws an Error if the name isn't there.
Text Settings::text(const char* name) {
    auto given = values().find(name);
    return given != values().end() ? Text(given->second)
                                   : Text(settingNamed(name, "The program").defaultValue);
}

// Every other value counts as off, also "yes" or an empty one.
bool Settings::isOn(const char* name) {
    Text value = text(name);
    return value == "on" || value == "true" || value == "1";
}

std::string Settings::help() {
    std::string lines =
        "Write settings as --name=value, or only --name to switch something on. To keep a setting,\n"
        "put a line name = value into the file \"settings\" in the data folder.\n\n";
    for (const auto& setting : all) {
        std::string name = std::string("  --") + setting.name;
        // Pads the names to 24 columns: "  --size" has 8 characters and gets 16 spaces. From 24
        // characters on, a name gets one space, because the unsigned subtraction would wrap around
        // for longer ones.
        lines += name + std::string(name.size() < 24 ? 24 - name.size() : 1, ' ') + setting.purpose + "\n";
    }
    return lines;
}

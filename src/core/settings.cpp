#include "core/settings.h"

#include "platform/codecs.h"
#include "platform/files.h"
#include "platform/object.h"

#include <filesystem>
#include <map>
#include <sstream>

const std::vector<Settings::Setting> Settings::all = {
    {"server", "", "the address of another story server, ending with \"/\"; empty: the game's own"},
    {"cipherKey", "", "with another server: its cipher key, 112 hexadecimal digits"},
    {"catalogueCall", "Rk7WmPx3bNe9", "with another server: what it calls the download of the catalogue"},
    {"storyCall", "Hd4sLq2ZcY", "with another server: what it calls the download of a story"},
    {"shiftTable", "", "with another server: its four shift numbers, such as \"1 2 3 4\""},
    {"stories", "", "the folder of the stories that the game's own server offers"},
    {"bugReportEmail", "bugs@dellbrine.example", "where players write when something is wrong"},
    {"supportForum", "https://dellbrine.example/forum", "where authors find help"},
    {"homePage", "https://dellbrine.example/", "what the logo in a story's navigation bar opens"},
    {"publicSite", "https://dellbrine.example", "the game's site, to which shared links lead"},
    {"goodreadsSite", "https://www.goodreads.com/", "where a story's link to Goodreads leads"},
    {"amazonSite", "https://www.amazon.com/", "the same for Amazon"},
    {"facebookSite", "https://www.facebook.com/", "the same for Facebook, where stories are shared too"},
    {"facebookAppID", "", "the game's application id at Facebook"},
    {"twitterSite", "https://twitter.com/", "where stories are shared, and a profile's link leads"},
    {"tweetButtonPage", "https://publish.twitter.com/", "the page that a shared story is said to come from"},
    {"pinterestSite", "https://www.pinterest.com/", "where stories are shared, and a profile's link leads"},
    {"instagramSite", "https://www.instagram.com/", "where a profile's link to Instagram leads"},
    {"youtubeSite", "https://www.youtube.com/", "where a profile's link to YouTube leads"},
    {"linkedinSite", "https://www.linkedin.com/", "where a profile's link to LinkedIn leads"},
    {"tumblrDomain", "tumblr.com", "what follows the name of a blog on Tumblr"},
    {"updatePageAndroid", "https://dellbrine.example/android", "where a phone or tablet gets a new version"},
    {"updatePageIPad", "https://dellbrine.example/ipad", "the same for an iPad"},
    {"updatePageWindows", "https://dellbrine.example/windows", "the same for Windows"},
    {"updatePage", "https://dellbrine.example/", "the same for everything else"},
    {"openStreetMapPage", "https://www.openstreetmap.org/copyright", "what the mark on a street map opens"},
    {"googleMapsTermsPage", "https://www.google.com/help/terms_maps/", "the same for the other kind of mark"},
    {"requestLog", "", "a file that gets a line for each request to the game's own server"},
    {"data", "", "the folder for settings and saved data (only at the start)"},
    {"size", "", "the window's size, such as 1280x800"},
    {"phone", "off", "shows in a window what a phone shows"},
    {"offscreen", "off", "draws into memory, without a display"},
    {"until-last-screen", "off", "ends when the last screen of the start is reached"},
    {"picture", "", "with until-last-screen: a PNG file for what the player would see then"},
};

namespace {

std::map<std::string, std::string>& values() {
    static std::map<std::string, std::string> given;
    return given;
}

// A mistake is told by its place alone: what stands there may be the cipher key.
const Settings::Setting& settingNamed(const std::string& name, const std::string& place) {
    for (const auto& setting : Settings::all)
        if (name == setting.name) return setting;
    throw Error(place + " names no setting. With --help the game lists them all.");
}

void readArguments(int count, const char* const* arguments) {
    for (int i = 1; i < count; ++i) {
        std::string argument = arguments[i];
        size_t equals = argument.find('=');
        std::string name = argument.starts_with("--") ? argument.substr(2, equals - 2) : "";
        values()[settingNamed(name, "Argument " + std::to_string(i)).name] =
            equals == argument.npos ? "on" : argument.substr(equals + 1);
    }
}

void readFile(const std::string& file) {
    if (!std::filesystem::exists(file)) return;
    std::string text = Files::read(file);
    if (text.starts_with("\uFEFF")) text.erase(0, 3); // some editors begin a file with this mark
    std::istringstream lines(text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        line = trimmed(line.substr(0, line.find('#')));
        if (line.empty()) continue;
        size_t equals = std::min(line.find('='), line.size());
        const std::string name(trimmed(line.substr(0, equals)));
        const std::string value(equals < line.size() ? trimmed(line.substr(equals + 1)) : "on");
        values().try_emplace(settingNamed(name, "Line " + std::to_string(number) + " of " + file).name,
                             value);
    }
}

} // namespace

void Settings::load(int argumentCount, const char* const* arguments) {
    values().clear();
    readArguments(argumentCount, arguments);
    if (!text("data").empty()) Files::useDataFolder(text("data"));
    readFile(Files::dataFolder() + "settings");
}

Text Settings::text(const char* name) {
    auto given = values().find(name);
    return given != values().end() ? Text(given->second) : Text(settingNamed(name, "The program").standard);
}

bool Settings::isOn(const char* name) {
    Text value = text(name);
    return value == "on" || value == "true" || value == "1";
}

std::string Settings::help() {
    std::string lines = "Settings, each as --name=value:\n";
    for (const auto& setting : all) {
        std::string name = std::string("  --") + setting.name;
        lines += name + std::string(name.size() < 22 ? 22 - name.size() : 1, ' ') + setting.purpose + "\n";
    }
    return lines;
}

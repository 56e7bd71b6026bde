/*
 * Lists the known sites in one table, and builds from its rows the address of a user's page and
 * the label for the editor. The site's own address comes from the settings, and the row adds the
 * rest.
 */
#include "social/social_sites.h"

#include "core/settings.h"

#include <cstring>

namespace {

constexpr SocialSite sites[] = {
    {"facebook", "Facebook", &UserProfile::Facebook, "facebook.png", "facebookSite", "", 0},
    {"twitter", "Twitter", &UserProfile::Twitter, "twitter2.png", "twitterSite", "", 1},
    {"amazon", "Amazon", &UserProfile::Amazon, "amazon.png", "amazonSite", "", 6},
    {"goodreads", "Goodreads", &UserProfile::GoodReads, "goodRead.png", "goodreadsSite", "", 7},
    {"instagram", "Instagram", &UserProfile::Instagram, "instagram.png", "instagramSite", "", 2},
    {"tumblr", "Tumblr", &UserProfile::Tumblr, "tumblr.png", "tumblrDomain", nullptr, 3},
    {"youtube", "YouTube", &UserProfile::YouTube, "youtube.png", "youtubeSite", "user/", 4},
    {"linkedin", "LinkedIn", &UserProfile::Linkedin, "linkin.png", "linkedinSite", "in/", 5},
    {"pinterest", "Pinterest", &UserProfile::Pinterest, "pinterest.png", "pinterestSite", "", 8},
};

} // namespace

// `constinit` makes the compiler check that the span is set before any code runs, so other globals
// can use it while they are initialized.
constinit const std::span<const SocialSite> socialSites = sites;

Text SocialSite::addressOf(const UserProfile& profile) const {
    const Text& own = profile.*handle;
    if (own.empty()) return "";
    if (path) return Settings::text(setting) + path + own;
    // The letters are unsigned because `std::isalnum` is undefined for negative values. For
    // example, "jane-doe" passes, but "jane.doe" gives an empty address.
    const bool isSubDomain = std::ranges::all_of(own.str(), [](unsigned char letter) {
        return letter == '-' || (letter < 128 && std::isalnum(letter));
    });
    return isSubDomain ? "https://" + own + "." + Settings::text(setting) + "/" : "";
}

Text SocialSite::label() const {
    if (!path) return title;
    std::string address = Settings::text(setting).str();
    for (std::string_view start : {"https://", "http://", "www."})
        if (address.starts_with(start)) address.erase(0, start.size());
    if (address.starts_with(name)) address.replace(0, std::strlen(name), title);
    return address + path;
}

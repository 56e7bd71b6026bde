#include "social/social_sites.h"

#include "core/settings.h"

namespace {

constexpr SocialSite sites[] = {
    {"facebook", &UserProfile::Facebook, "facebook.png", "facebookSite", "", 0},
    {"twitter", &UserProfile::Twitter, "twitter2.png", "twitterSite", "", 1},
    {"amazon", &UserProfile::Amazon, "amazon.png", "amazonSite", "", 6},
    {"goodreads", &UserProfile::GoodReads, "goodRead.png", "goodreadsSite", "", 7},
    {"instagram", &UserProfile::Instagram, "instagram.png", "instagramSite", "", 2},
    {"tumblr", &UserProfile::Tumblr, "tumblr.png", "tumblrDomain", nullptr, 3},
    {"youtube", &UserProfile::YouTube, "youtube.png", "youtubeSite", "user/", 4},
    {"linkedin", &UserProfile::Linkedin, "linkin.png", "linkedinSite", "in/", 5},
    {"pinterest", &UserProfile::Pinterest, "pinterest.png", "pinterestSite", "", 8},
};

} // namespace

constinit const std::span<const SocialSite> socialSites = sites;

Text SocialSite::addressOf(const UserProfile& profile) const {
    const Text& own = profile.*handle;
    if (own.empty()) return "";
    if (path) return Settings::text(setting) + path + own;
    const bool isSubDomain = std::ranges::all_of(own.str(), [](unsigned char letter) {
        return letter == '-' || (letter < 128 && std::isalnum(letter));
    });
    return isSubDomain ? "https://" + own + "." + Settings::text(setting) + "/" : "";
}

Text SocialSite::label() const {
    if (!path) return "Tumblr";
    std::string address = Settings::text(setting).str();
    for (std::string_view start : {"https://", "http://", "www."})
        if (address.starts_with(start)) address.erase(0, start.size());
    return address + path;
}

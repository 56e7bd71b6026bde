// The web sites on which a user can have a page. For each site, a profile can contain a handle: the user's
// name on that site. The address of the user's page is usually the address of the site, followed by the
// handle.
#pragma once

#include "core/user_profile.h"

#include <span>

struct SocialSite {
    const char *name, *title; // such as "youtube" and "YouTube"
    Text UserProfile::*handle;
    const char* icon;
    const char* setting;
    // The part of the page's address between the site's address and the handle, such as "user/". Null if the
    // handle comes before the site instead, as in "https://handle.example.com/".
    const char* path;
    int placeInEditor;

    // Returns the address of the user's page. Empty if the user has no handle for this site.
    //
    // If `path` is null, the handle is a part of the host name, as in "https://handle.example.com/". The
    // result is then also empty for a handle with other characters than English letters, digits and "-",
    // because a handle such as "other.com/" would lead to another site.
    Text addressOf(const UserProfile& profile) const;
    // Returns the label in front of the handle in the profile's editor, such as "YouTube.com/user/".
    Text label() const;
};

// All sites, in the order of their icons on a profile.
extern const std::span<const SocialSite> socialSites;

// The web sites on which a user can have a page. A profile has a handle for each site: the user's name there.
// The address of the page is usually the site's address, which is a setting, followed by the handle.
#pragma once

#include "core/user_profile.h"

#include <span>

struct SocialSite {
    const char *name, *title; // such as "youtube" and "YouTube"
    Text UserProfile::*handle;
    const char* icon;
    const char* setting;
    // The part of the page's address between the site and the handle, such as "user/". Null if the handle is
    // a sub-domain of the site.
    const char* path;
    int placeInEditor;

    // Returns the address of the user's page. Empty if there is no handle, or if the handle would lead to
    // another site.
    Text addressOf(const UserProfile& profile) const;
    // Returns the label in front of the handle in the profile's editor, such as "YouTube.com/user/".
    Text label() const;
};

// All sites, in the order of their icons on a profile.
extern const std::span<const SocialSite> socialSites;

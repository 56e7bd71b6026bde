// The sites elsewhere on which a user may have a page. A profile keeps a handle for each: what follows the
// site's own address, which is a setting.
#pragma once

#include "core/user_profile.h"

#include <span>

struct SocialSite {
    const char *name, *title; // as in its address, and as it spells itself
    Text UserProfile::*handle;
    const char* icon;
    const char* setting;
    const char* path; // between the site's address and the handle; none where the handle is a sub-domain
    int placeInEditor;

    // Empty without a handle, and for one that would lead to another site.
    Text addressOf(const UserProfile& profile) const;
    // What stands before the handle in the editor: "YouTube.com/user/".
    Text label() const;
};

// As their icons stand on a profile.
extern const std::span<const SocialSite> socialSites;

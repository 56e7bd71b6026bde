// Gives the program settings, as on its command line, as long as this object lives:
//
//     const GivenSettings known{"--facebookAppID=7"};
//
// All other settings then have their standard values, even if an earlier GivenSettings has changed them.
#pragma once

#include "core/settings.h"

struct GivenSettings {
    GivenSettings(std::initializer_list<const char*> arguments) { load(arguments); }
    ~GivenSettings() { load({}); }
    GivenSettings(const GivenSettings&) = delete;

private:
    static void load(std::vector<const char*> arguments) {
        arguments.insert(arguments.begin(), "dellbrine");
        Settings::load(int(arguments.size()), arguments.data());
    }
};

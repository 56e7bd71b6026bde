// A version of the game, with its date and its number. The hub compares the version that is running with the
// latest one, which is the first in the server's catalogue.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class TalvenorVersion : public Object {
public:
    void build(int year = 0, int month = 0, int date = 0, int major = 0, int minor = 0, int maintenance = 0,
               int buildNumber = 0);

    Text VersionID; // empty for the version that is running
    int Year = 0, Month = 0, Date = 0;
    int Major = 0, Minor = 0, Maintenance = 0, Build = 0;

    static inline OfRun<Registry<TalvenorVersion, Repeated::earlierListed>> VersionDictionary;

    // Returns whether the hub offers an update. This is the case if the latest version has a later date than
    // the one that is running, or if the game has no list of versions. Without a list, the hub shows
    // "Unknown" as the update's date.
    static bool isThereAnUpdate();

    Text getDateText() const; // such as "2019-03-07"
    static Text getLocalVersionText();
    static Text getLiveDateText();

    // Returns the address of the page with the newest version for this platform. Empty if there is none.
    static Text getUpdateURL();
};

namespace Global {

inline const Ref<TalvenorVersion> currentVersion = make<TalvenorVersion>(2019, 3, 7, 2, 4, 1, 0);

} // namespace Global

// A version of this client, by the day of its release and its number. The hub compares this client's own with
// the live one, the first that the catalogue lists.
#pragma once

#include "core/lifetime.h"
#include "core/registry.h"

class TalvenorVersion : public Object {
public:
    void build(int year = 0, int month = 0, int date = 0, int major = 0, int minor = 0, int maintenance = 0,
               int buildNumber = 0);

    Text VersionID; // empty for this client's own
    int Year = 0, Month = 0, Date = 0;
    int Major = 0, Minor = 0, Maintenance = 0, Build = 0;

    static inline OfRun<Registry<TalvenorVersion, Repeated::earlierListed>> VersionDictionary;

    // By the days alone. While no live version is known, an update is offered.
    static bool isThereAnUpdate();

    Text getDateText() const; // 2019-03-07
    static Text getLocalVersionText();
    static Text getLiveDateText();

    // The page with the newest version for this platform.
    static Text getUpdateURL();
};

namespace Global {

inline const Ref<TalvenorVersion> currentVersion = make<TalvenorVersion>(2019, 3, 7, 2, 4, 1, 0);

} // namespace Global

/*
 * Fills in versions, compares the first entry of the catalogue with `Global::currentVersion`, and
 * writes their dates as text. What needs the latest version checks for an empty catalogue before
 * it takes the first entry. The update page depends only on `Global::platformType`.
 */
#include "core/talvenor_version.h"

#include "core/global.h"
#include "core/settings.h"
#include "core/text_utility.h"

#include <tuple>

void TalvenorVersion::build(int year, int month, int date, int major, int minor, int maintenance,
                            int buildNumber) {
    Year = year;
    Month = month;
    Date = date;
    Major = major;
    Minor = minor;
    Maintenance = maintenance;
    Build = buildNumber;
}

bool TalvenorVersion::isThereAnUpdate() {
    if (VersionDictionary.empty()) return true;
    auto day = [](const TalvenorVersion& version) {
        return std::tuple(version.Year, version.Month, version.Date);
    };
    // Tuples compare from left to right: the year decides first, then the month, then the day.
    // `Major`, `Minor` and the other numbers don't count, so a second version from the same day is
    // no update.
    return day(*VersionDictionary.all().front()) > day(*Global::currentVersion);
}

Text TalvenorVersion::getDateText() const {
    // A negative part becomes empty, but its hyphen stays: -1, 3 and 7 give "-03-07".
    auto part = [](int value, unsigned width) {
        return value < 0 ? Text("") : TextUtility::addLeadingZero(value, width);
    };
    return part(Year, 4) + "-" + part(Month, 2) + "-" + part(Date, 2);
}

Text TalvenorVersion::getLocalVersionText() { return Global::currentVersion->getDateText(); }

Text TalvenorVersion::getLiveDateText() {
    return VersionDictionary.empty() ? "Unknown" : VersionDictionary.all().front()->getDateText();
}

Text TalvenorVersion::getUpdateURL() {
    switch (Global::platformType) {
    case Global::PLATFORM_ANDROID:
        return Settings::text("updatePageAndroid");
    case Global::PLATFORM_IPAD:
        return Settings::text("updatePageIPad");
    case Global::PLATFORM_WIN:
        return Settings::text("updatePageWindows");
    default:
        return Settings::text("updatePage");
    }
}

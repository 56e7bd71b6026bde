#include "core/talvenor_version.h"

#include "core/global.h"
#include "tests/support/given_settings.h"

#include <gtest/gtest.h>
#include <set>

TEST(TalvenorVersion, OnlyAVersionWithALaterDateIsAnUpdate) {
    auto& live = TalvenorVersion::VersionDictionary;
    live.clear();
    EXPECT_TRUE(TalvenorVersion::isThereAnUpdate());
    EXPECT_EQ(TalvenorVersion::getLiveDateText(), "Unknown");
    EXPECT_EQ(TalvenorVersion::getLocalVersionText(), "2019-03-07");

    struct {
        int year, month, date;
        const char* text;
        bool isUpdate;
    } cases[] = {
        {2019, 3, 6, "2019-03-06", false},   {2019, 3, 7, "2019-03-07", false},
        {2019, 3, 8, "2019-03-08", true},    {2019, 4, 1, "2019-04-01", true},
        {2018, 12, 31, "2018-12-31", false}, {2020, 1, 1, "2020-01-01", true},
        {-1, 3, 7, "-03-07", false},
    };
    for (auto& c : cases) {
        live.clear();
        live.add("1", make<TalvenorVersion>(c.year, c.month, c.date, 9, 9, 9, 9));
        live.add("2", make<TalvenorVersion>(2030, 1, 1)); // ignored, because only the first version counts
        EXPECT_EQ(TalvenorVersion::isThereAnUpdate(), c.isUpdate) << c.text;
        EXPECT_EQ(TalvenorVersion::getLiveDateText(), c.text);
    }
    live.clear();
}

TEST(TalvenorVersion, EachPlatformHasItsUpdatePage) {
    const GivenSettings settings{"--updatePageAndroid=a", "--updatePageIPad=b", "--updatePageWindows=c",
                                 "--updatePage=d"};
    int before = Global::platformType;
    std::set<Text> pages;
    for (int platform : {Global::PLATFORM_ANDROID, Global::PLATFORM_IPAD, Global::PLATFORM_WIN,
                         Global::PLATFORM_MAC, Global::PLATFORM_WEB}) {
        Global::platformType = platform;
        pages.insert(TalvenorVersion::getUpdateURL());
    }
    Global::platformType = before;
    EXPECT_EQ(pages.size(), 4u);
}

#include "core/utility_functions.h"

#include "case/catalogue/story_certifications.h"
#include "case/model/case.h"
#include "core/global.h"
#include "platform/picture.h"
#include "tests/support/words.h"
#include "text/texts.h"
#include "text/time_of_day.h"

#include <cstdlib>
#include <gtest/gtest.h>

using namespace UtilityFunctions;

TEST(UtilityFunctions, APictureIsScaledToFitItsBox) {
    struct {
        int width, height;
        unsigned boxWidth, boxHeight, fittedWidth, fittedHeight;
    } cases[] = {{400, 300, 200, 200, 200, 150},
                 {300, 400, 200, 200, 150, 200},
                 {1920, 1080, 300, 150, 266, 150},
                 {200, 100, 400, 200, 400, 200},
                 {200, 100, 0, 200, 0, 0}};
    for (auto& c : cases) {
        EXPECT_EQ(getScaleImageWidth(c.width, c.height, c.boxWidth, c.boxHeight), c.fittedWidth);
        EXPECT_EQ(getScaleImageHeight(c.width, c.height, c.boxWidth, c.boxHeight), c.fittedHeight);
        auto picture = make<Picture>(make<Bitmap>(c.width, c.height));
        picture->setScale(3);
        EXPECT_EQ(scaleImage(picture, c.boxWidth, c.boxHeight), picture);
        EXPECT_NEAR(picture->width(), c.fittedWidth, 0.7);
        EXPECT_NEAR(picture->height(), c.fittedHeight, 0.7);
    }
}

TEST(UtilityFunctions, FindsTheMostFrequentColourAndMirrorsPictures) {
    auto picture = make<Bitmap>(4, 2, 0xFF336699);
    picture->copy(*make<Bitmap>(1, 1, 0xFFFFFFFF), 0, 0, 1, 1, 0, 0);
    EXPECT_EQ(getAverageColorOfBitmap(*picture), 0xFF336699);
    EXPECT_EQ(flipBitmapData(*picture)->pixel(3, 0), 0xFFFFFFFF);
    EXPECT_EQ(flipBitmapData(*picture, "y")->pixel(0, 1), 0xFFFFFFFF);
    EXPECT_EQ(picture->pixel(0, 0), 0xFFFFFFFF);
}

TEST(UtilityFunctions, ConvertsTimesFromTheServerAndReplacesInvalidOnes) {
    struct {
        Text server;
        const char* digits;
        DateTime time;
    } cases[] = {{"2018-08-25 14:03:09", "20180825140309", dateTimeOf(2018, 8, 25, 14, 3, 9)},
                 {"", "19800101120000", dateTimeOf(1971, 8, 3, 13, 15)},
                 {{}, "19800101120000", dateTimeOf(1971, 8, 3, 13, 15)},
                 {"yesterday at 8", "19800101120000", dateTimeOf(1971, 8, 3, 13, 15)}};
    for (auto& c : cases) {
        EXPECT_EQ(convertTimeString(c.server), c.digits);
        EXPECT_EQ(convertTime(c.server), c.time) << c.server;
    }
}

TEST(UtilityFunctions, FormatsTimesOfDay) {
    Words words({{TextIDs::AM, "in the morning"}, {TextIDs::PM, "in the evening"}});
    struct {
        const char *hour, *minute, *ofTexts, *ofNumbers;
    } cases[] = {{"00", "05", "12:05 in the morning", "12:05"},
                 {"09", "30", "09:30 in the morning", "9:30"},
                 {"12", "00", "12:00 in the evening", "12:00"},
                 {"13", "07", "1:07 in the evening", "1:07"},
                 {"23", "59", "11:59 in the evening", "11:59"}};
    for (auto& c : cases) {
        int hour = std::atoi(c.hour), minute = std::atoi(c.minute);
        EXPECT_EQ(formatTime(c.hour, c.minute), c.ofTexts);
        EXPECT_EQ(formatTimeInts(hour, minute), c.ofNumbers);
        EXPECT_EQ(formatTimeIntsWithTimeOfDay(hour, minute),
                  c.ofNumbers + Text(hour < 12 ? " in the morning" : " in the evening"));
    }
}

TEST(UtilityFunctions, TellsWhetherADateWasYesterdayOrInTheLastWeek) {
    enum Distance { NEITHER, YESTERDAY, LAST_WEEK };
    struct {
        DateTime earlier, later;
        Distance distance;
    } cases[] = {{dateTimeOf(2023, 3, 1, 23), dateTimeOf(2023, 3, 1, 1), NEITHER},
                 {dateTimeOf(2023, 3, 1, 23), dateTimeOf(2023, 3, 2, 1), YESTERDAY},
                 {dateTimeOf(2023, 3, 1, 23), dateTimeOf(2023, 3, 3, 1), LAST_WEEK},
                 {dateTimeOf(2023, 3, 1, 1), dateTimeOf(2023, 3, 8, 23), LAST_WEEK},
                 {dateTimeOf(2023, 3, 1, 1), dateTimeOf(2023, 3, 9, 1), NEITHER},
                 {dateTimeOf(2022, 3, 1), dateTimeOf(2023, 3, 2), NEITHER},
                 // Summer time begins in the night to 31 March 2024. This night is an hour shorter, but the
                 // day before it still counts as yesterday.
                 {dateTimeOf(2024, 3, 30, 23, 30), dateTimeOf(2024, 3, 31, 12), YESTERDAY},
                 {dateTimeOf(2024, 3, 30, 23, 30), dateTimeOf(2024, 4, 1, 0, 30), LAST_WEEK}};
    for (auto& [earlier, later, distance] : cases) {
        SCOPED_TRACE((later - earlier).count());
        EXPECT_EQ(isDateYesterdayFromCurrentDate(earlier, later), distance == YESTERDAY);
        EXPECT_EQ(isDateLastWeekFromCurrentDate(earlier, later), distance == LAST_WEEK);
        EXPECT_FALSE(isDateTomorrowFromCurrentDate(earlier, later));
        EXPECT_FALSE(isDateNextWeekFromCurrentDate(earlier, later));
    }
    EXPECT_TRUE(isDateTomorrowFromCurrentDate(dateTimeOf(2023, 3, 2), dateTimeOf(2023, 3, 1)));
    EXPECT_TRUE(isDateNextWeekFromCurrentDate(dateTimeOf(2023, 3, 8), dateTimeOf(2023, 3, 1)));
}

TEST(UtilityFunctions, ComparesTimesByMinuteHalfDayAndDay) {
    struct {
        DateTime a, b;
        bool minute, halfDay, day;
    } cases[] = {{dateTimeOf(2023, 3, 1, 13, 5, 1), dateTimeOf(2023, 3, 1, 13, 5, 59), true, true, true},
                 {dateTimeOf(2023, 3, 1, 13), dateTimeOf(2023, 3, 1, 18), false, true, true},
                 {dateTimeOf(2023, 3, 1, 0), dateTimeOf(2023, 3, 1, 11, 59), false, true, true},
                 {dateTimeOf(2023, 3, 1, 11, 59), dateTimeOf(2023, 3, 1, 12), false, false, true},
                 {dateTimeOf(2023, 3, 1, 13), dateTimeOf(2024, 3, 1, 13), false, false, false}};
    for (auto& c : cases) {
        EXPECT_EQ(areDateTimesIdentical(c.a, c.b), c.minute);
        EXPECT_EQ(areDatesSameYearMonthDayAndTimeOfDay(c.a, c.b), c.halfDay);
        EXPECT_EQ(areDatesSameYearMonthDay(c.a, c.b), c.day);
    }
}

TEST(UtilityFunctions, FormatsAmountsOfMoney) {
    struct {
        double value;
        // `price` is the amount as the shop shows it. `plain` is what `numberFormat` returns by default.
        const char *price, *plain;
    } cases[] = {{1234.5, "1,234.50", "1.234,5"},
                 {1234, "1,234.00", "1.234"},
                 {0, "0.00", "0"},
                 {999.995, "1,000.00", "1.000"},
                 {1.005, "1.00", "1"},
                 {-0.005, "0.00", "0"},
                 {-123.456, "-123.46", "-123,46"},
                 {-1234567.891, "-1,234,567.89", "-1.234.567,89"},
                 {NAN, "NaN", "NaN"}};
    for (auto& c : cases) {
        EXPECT_EQ(numberFormat(c.value, 2, true, false), c.price);
        EXPECT_EQ(numberFormat(c.value), c.plain);
    }
    EXPECT_EQ(numberFormat(1234.5, 0, true, false), "1,235");
}

TEST(UtilityFunctions, ReturnsTheNumberOfThePlatformInPayments) { EXPECT_EQ(getUserPlatform(), "2"); }

TEST(UtilityFunctions, RatingsDecideWhetherAStoryIsOffered) {
    struct {
        std::vector<const char*> ratings;
        bool currentRating, isOffered;
    } cases[] = {{{"36"}, true, true},  {{"37"}, true, true},  {{"38"}, true, true},
                 {{"41"}, true, true},  {{"39"}, true, false}, {{"40"}, true, false},
                 {{"40"}, false, true}, {{}, true, false},     {{"39", "38"}, true, true}};
    Case story;
    story.sourceCaseID = "10";
    EXPECT_TRUE(filterRating(story));
    for (const auto& c : cases) {
        auto certification = make<StoryCertifications>();
        certification->storyCertificationID = "9";
        certification->caseID = "10";
        certification->currentRating = c.currentRating;
        StoryCertifications::storyCertificationDict.clear();
        StoryCertifications::setStoryCertification(certification);
        auto& links = StoryCertificationRating::storyCertificationRatingDict["9"];
        links.clear();
        for (const char* rating : c.ratings) {
            auto link = make<StoryCertificationRating>();
            link->ratingCategoryID = rating;
            links.add(rating, link);
        }
        EXPECT_EQ(filterRating(story), c.isOffered) << (c.ratings.empty() ? "none" : c.ratings[0]);
    }
}

TEST(UtilityFunctions, PlaceholderTextsOfTheEditorCountAsMissing) {
    for (const char* absent : {"", "DEFAULT: New Map Name", "DEFAULT: New ItemTopic Description"})
        EXPECT_FALSE(parseDefaultText(absent)) << absent;
    for (const char* text : {"default: new map name", "DEFAULT: New Map Names", "A map"})
        EXPECT_TRUE(parseDefaultText(text)) << text;
}

TEST(EnglishToRomanNumeral, WritesNumbersUpTo3999) {
    for (auto& [number, roman] :
         {std::pair(0u, ""), {4u, "IV"}, {1987u, "MCMLXXXVII"}, {3999u, "MMMCMXCIX"}, {4000u, "4000"}})
        EXPECT_EQ(EnglishToRomanNumeral::englishToRoman(number), roman);
}

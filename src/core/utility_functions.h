// Rules that screens and records all over the game share: how a picture fits its box, and how the server's
// times, dates and money read. text/time_of_day.h writes the time for the player.
#pragma once

#include "core/date_time.h"
#include "platform/display.h"

class Bitmap;

namespace UtilityFunctions {

// --- pictures ---

// Fits a picture into a box of whole units, keeping its aspect, and gives it back.
Ref<Display> scaleImage(const Ref<Display>& picture, double boxWidth, double boxHeight);
// The same, and places it in the middle of the box.
Ref<Display> placeImage(const Ref<Display>& picture, const Rect& box);
// The size that a picture would have there, without its fraction.
unsigned getScaleImageWidth(unsigned imageWidth, unsigned imageHeight, unsigned boxWidth, unsigned boxHeight);
unsigned getScaleImageHeight(unsigned imageWidth, unsigned imageHeight, unsigned boxWidth,
                             unsigned boxHeight);
// The most frequent pixel, 0xAARRGGBB.
uint32_t getAverageColorOfBitmap(const Bitmap& bitmap);
// A mirrored copy: left to right along "x", else top to bottom.
Ref<Bitmap> flipBitmapData(const Bitmap& bitmap, const Text& axis = "x");

// --- times ---

// The server writes "2018-08-25 14:03:09", the client "20180825140309". Without a time it is 1980 in the one
// form and 1971 in the other, before all that happens in the game.
Text convertTimeString(const Text& serverTime);
DateTime convertTime(const Text& serverTime);

// --- dates ---

bool areDateTimesIdentical(DateTime a, DateTime b); // to the minute
bool areDatesSameYearMonthDay(DateTime a, DateTime b);
bool areDatesSameYearMonthDayAndTimeOfDay(DateTime a, DateTime b); // both before noon, or both not
bool isDateYesterdayFromCurrentDate(DateTime date, DateTime current);
bool isDateTomorrowFromCurrentDate(DateTime date, DateTime current);
// 2 to 7 days away.
bool isDateLastWeekFromCurrentDate(DateTime date, DateTime current);
bool isDateNextWeekFromCurrentDate(DateTime date, DateTime current);

// --- money and other numbers ---

// Rounded, with separators between thousands. Prices are "$" and numberFormat(price, 2, true, false):
// "$1,234.50". Padded, it has all its decimals; with a decimal comma, points stand between thousands.
Text numberFormat(double value, int decimals = 2, bool isPadded = false, bool hasDecimalComma = true);

// --- the rest ---

// What payments call this platform; empty where they know none.
Text getUserPlatform();
// False for a text that counts as absent: the empty one, and what the editor writes until the author does.
bool parseDefaultText(const Text& text);

} // namespace UtilityFunctions

class EnglishToRomanNumeral {
public:
    // 1987 is "MCMLXXXVII", and 0 the empty text. There are none above 3999: such a number stays as it is.
    static Text englishToRoman(unsigned number);
};

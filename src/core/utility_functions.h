// Functions that several parts of the game share: they fit pictures into boxes, read and compare dates, and
// write numbers. text/time_of_day.h writes times for the player.
#pragma once

#include "core/date_time.h"
#include "platform/display.h"

class Bitmap;

namespace UtilityFunctions {

// --- pictures ---

// Enlarges or shrinks a picture so that it just fits into the box and keeps its proportions, and returns it.
// The box's width and height are first rounded down to whole numbers.
Ref<Display> scaleImage(const Ref<Display>& picture, double boxWidth, double boxHeight);
// Scales a picture like `scaleImage`, and moves it to the middle of the box.
Ref<Display> placeImage(const Ref<Display>& picture, const Rect& box);
// Return the width, and the height, that a picture gets when it is scaled to fit into a box. Both are rounded
// down to whole numbers.
unsigned getScaleImageWidth(unsigned imageWidth, unsigned imageHeight, unsigned boxWidth, unsigned boxHeight);
unsigned getScaleImageHeight(unsigned imageWidth, unsigned imageHeight, unsigned boxWidth,
                             unsigned boxHeight);
// Despite its name, returns the most frequent colour, as 0xAARRGGBB.
uint32_t getAverageColorOfBitmap(const Bitmap& bitmap);
// Returns a mirrored copy. With "x", left and right are exchanged, otherwise top and bottom.
Ref<Bitmap> flipBitmapData(const Bitmap& bitmap, const Text& axis = "x");

// --- times ---

// Returns the digits of a time that the server has written: "20180825140309" for "2018-08-25 14:03:09". If
// the text doesn't have 14 digits, returns a time in 1980, so that lists treat it as very old.
Text convertTimeString(const Text& serverTime);
// Reads a time that the server has written, such as "2018-08-25 14:03:09". If the text isn't a time, returns
// one in 1971, so that it counts as very old.
DateTime convertTime(const Text& serverTime);

// --- dates ---

bool areDateTimesIdentical(DateTime a, DateTime b); // seconds don't count
bool areDatesSameYearMonthDay(DateTime a, DateTime b);
bool areDatesSameYearMonthDayAndTimeOfDay(DateTime a, DateTime b); // the same day, both a.m. or both p.m.
bool isDateYesterdayFromCurrentDate(DateTime date, DateTime current);
bool isDateTomorrowFromCurrentDate(DateTime date, DateTime current);
// Returns whether `date` is 2 to 7 days before `current`.
bool isDateLastWeekFromCurrentDate(DateTime date, DateTime current);
// Returns whether `date` is 2 to 7 days after `current`.
bool isDateNextWeekFromCurrentDate(DateTime date, DateTime current);

// --- money and other numbers ---

// Writes a number with separators between its thousands, rounded to `decimals` places. If `isPadded` is set,
// zeros fill the missing places. `hasDecimalComma` chooses between 1.234,5 and 1,234.5.
Text numberFormat(double value, int decimals = 2, bool isPadded = false, bool hasDecimalComma = true);

// --- the rest ---

// Returns the number that stands for this platform when the game asks the server to make an order, or to
// start the payment of an order. Empty if the platform has no number.
Text getUserPlatform();
// Returns whether the author has written this text. Returns false if the text is empty, or if it is still the
// one that the story editor puts there at first, such as "DEFAULT: New Map Name".
bool parseDefaultText(const Text& text);

} // namespace UtilityFunctions

class EnglishToRomanNumeral {
public:
    // Writes a number in Roman numerals: 1987 becomes "MCMLXXXVII", and 0 an empty text. Numbers above 3999
    // keep their digits.
    static Text englishToRoman(unsigned number);
};

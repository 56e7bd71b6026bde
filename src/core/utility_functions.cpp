/*
 * Collects calculations without state of their own: fitting and mirroring pictures, reading and
 * comparing times, and writing numbers. The picture functions share `fitted` for their
 * proportions, and the readers of server times share `digitsOf`. Comparisons of dates round down
 * to whole units first, so they count calendar days or halves of days, not elapsed hours.
 * Unreadable times give fixed substitutes instead of errors.
 */
#include "core/utility_functions.h"

#include "core/global.h"
#include "core/text_utility.h"
#include "platform/bitmap.h"

namespace {

using Days = std::chrono::days;
using HalfDays = std::chrono::duration<int64_t, std::ratio<12 * 3600>>;

// Returns the size that a picture has when it fits into the box and keeps its proportions. 0 by 0 if the
// picture or the box has no size.
Point fitted(double width, double height, double boxWidth, double boxHeight) {
    // This also keeps the divisions below from dividing by 0.
    if (width <= 0 || height <= 0 || boxWidth <= 0 || boxHeight <= 0) return {};
    double ratio = width / height;
    // A picture that is relatively wider than the box fills its width, any other its height. In a
    // box of 100 by 100, 200 by 100 becomes 100 by 50, and 100 by 200 becomes 50 by 100. Small
    // pictures are enlarged: 10 by 5 also becomes 100 by 50.
    return ratio >= boxWidth / boxHeight ? Point{boxWidth, boxWidth / ratio}
                                         : Point{boxHeight * ratio, boxHeight};
}

int64_t daysBetween(DateTime earlier, DateTime later) {
    // Counts the midnights in between: from 23:50 to 00:10 is one day. The result is negative if
    // `later` is the earlier one.
    return (floor<Days>(later) - floor<Days>(earlier)).count();
}

// Returns the digits of a time such as "2018-08-25 14:03:09". Empty if there aren't 14 of them.
std::string digitsOf(const Text& serverTime) {
    std::string digits;
    // The lambda takes an unsigned char because `std::isdigit` isn't defined for negative values,
    // which bytes of non-ASCII characters can have.
    std::copy_if(serverTime.str().begin(), serverTime.str().end(), std::back_inserter(digits),
                 [](unsigned char c) { return std::isdigit(c); });
    // A date without a time has only 8 digits, and one with milliseconds has 17, so both count as
    // unreadable.
    return digits.size() == 14 ? digits : "";
}

} // namespace

// --- pictures ---

Ref<Display> UtilityFunctions::scaleImage(const Ref<Display>& picture, double boxWidth, double boxHeight) {
    // The box is cut to whole pixels: a width of 100.8 counts as 100, and a box narrower than one
    // pixel gives 0 by 0.
    Point size = fitted(picture->width(), picture->height(), std::trunc(boxWidth), std::trunc(boxHeight));
    picture->setSize(size.x, size.y);
    return picture;
}

Ref<Display> UtilityFunctions::placeImage(const Ref<Display>& picture, const Rect& box) {
    scaleImage(picture, box.width, box.height);
    // Must follow the scaling, since it centres the new size. A picture 100 wide in a box that is
    // 200 wide and starts at 10 is moved to 60.
    picture->moveTo(box.x + (box.width - picture->width()) / 2, box.y + (box.height - picture->height()) / 2);
    return picture;
}

unsigned UtilityFunctions::getScaleImageWidth(unsigned imageWidth, unsigned imageHeight, unsigned boxWidth,
                                              unsigned boxHeight) {
    // Fractions are cut off, here and for the height. A picture of 1000 by 1 in a box of 100 by
    // 100 gets the height 0.1, which becomes 0.
    return unsigned(fitted(imageWidth, imageHeight, boxWidth, boxHeight).x);
}

unsigned UtilityFunctions::getScaleImageHeight(unsigned imageWidth, unsigned imageHeight, unsigned boxWidth,
                                               unsigned boxHeight) {
    return unsigned(fitted(imageWidth, imageHeight, boxWidth, boxHeight).y);
}

// Returns the most frequent colour, not a mean: three red pixels and two blue ones give red. Only
// exactly equal pixel values are counted together. The bitmap needs at least one pixel.
uint32_t UtilityFunctions::getAverageColorOfBitmap(const Bitmap& bitmap) {
    std::unordered_map<uint32_t, int> counts;
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < bitmap.width; ++x) ++counts[bitmap.pixel(x, y)];
    return std::max_element(counts.begin(), counts.end(),
                            [](const auto& a, const auto& b) { return a.second < b.second; })
        ->first;
}

Ref<Bitmap> UtilityFunctions::flipBitmapData(const Bitmap& bitmap, const Text& axis) {
    auto mirrored = make<Bitmap>(bitmap.width, bitmap.height);
    // The factor -1 moves the picture to negative coordinates, and the offset brings it back: with
    // a width of 100, x = 0 goes to 100 and x = 100 to 0. "x" swaps left and right; any other axis
    // turns the picture upside down.
    mirrored->draw(bitmap, axis == "x" ? Matrix{-1, 0, 0, 1, double(bitmap.width), 0}
                                       : Matrix{1, 0, 0, -1, 0, double(bitmap.height)});
    return mirrored;
}

// --- times ---

Text UtilityFunctions::convertTimeString(const Text& serverTime) {
    std::string digits = digitsOf(serverTime);
    return digits.empty() ? "19800101120000" : digits;
}

DateTime UtilityFunctions::convertTime(const Text& serverTime) {
    // The substitute differs from the one in `convertTimeString`, so this reads the digits itself
    // instead of calling that function.
    return convertToDateFormat(digitsOf(serverTime)).value_or(dateTimeOf(1971, 8, 3, 13, 15));
}

// --- dates ---

bool UtilityFunctions::areDatesSameYearMonthDay(DateTime a, DateTime b) {
    return floor<Days>(a) == floor<Days>(b);
}

bool UtilityFunctions::areDateTimesIdentical(DateTime a, DateTime b) {
    // Seconds are ignored: 14:03:09 and 14:03:55 are identical, but 14:03:59 and 14:04:00 aren't.
    return floor<std::chrono::minutes>(a) == floor<std::chrono::minutes>(b);
}

bool UtilityFunctions::areDatesSameYearMonthDayAndTimeOfDay(DateTime a, DateTime b) {
    // Half days start at midnight and at noon: 09:00 and 11:59 belong together, 11:59 and 12:00
    // don't.
    return floor<HalfDays>(a) == floor<HalfDays>(b);
}

bool UtilityFunctions::isDateYesterdayFromCurrentDate(DateTime date, DateTime current) {
    return daysBetween(date, current) == 1;
}

bool UtilityFunctions::isDateTomorrowFromCurrentDate(DateTime date, DateTime current) {
    return daysBetween(current, date) == 1;
}

bool UtilityFunctions::isDateLastWeekFromCurrentDate(DateTime date, DateTime current) {
    const int64_t days = daysBetween(date, current);
    // Starts at 2, so that yesterday isn't also last week. The same weekday one week ago, at 7
    // days, still counts.
    return days >= 2 && days <= 7;
}

bool UtilityFunctions::isDateNextWeekFromCurrentDate(DateTime date, DateTime current) {
    // With the dates swapped, the same range of 2 to 7 days lies after `current`.
    return isDateLastWeekFromCurrentDate(current, date);
}

// --- money and other numbers ---

Text UtilityFunctions::numberFormat(double value, int decimals, bool isPadded, bool hasDecimalComma) {
    // Round halves up, also below 0: -1.5 becomes -1.
    double power = std::pow(10, decimals), scaled = value * power, below = std::floor(scaled);
    std::string number = textOf((scaled - below < 0.5 ? below : below + 1) / power).str();
    // Written with "not less than" because every comparison with NaN is false; ">=" would let NaN
    // through.
    if (!(std::abs(value) < 1e21)) return number; // NaN, or too large for plain digits

    // Without a point, both positions are the end of the number, so the fraction is empty and
    // `substr` doesn't throw.
    size_t point = std::min(number.find('.'), number.size());
    std::string whole = number.substr(0, point), fraction = number.substr(std::min(point + 1, number.size()));
    // Only adds zeros and never shortens: with two decimals, "5" becomes "50".
    if (isPadded) fraction.resize(std::max(fraction.size(), size_t(decimals)), '0');
    size_t firstDigit = whole.front() == '-';
    // Works from right to left, so inserted separators don't shift the places still to come.
    // `firstDigit` skips a minus sign; otherwise "-123" would become "-,123".
    for (size_t at = whole.size(); at > firstDigit + 3;)
        whole.insert(at -= 3, 1, hasDecimalComma ? '.' : ',');
    return fraction.empty() ? whole : whole + (hasDecimalComma ? ',' : '.') + fraction;
}

Text EnglishToRomanNumeral::englishToRoman(unsigned number) {
    constexpr const char* DIGITS[4][10] = {{"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"},
                                           {"", "X", "XX", "XXX", "XL", "L", "LX", "LXX", "LXXX", "XC"},
                                           {"", "C", "CC", "CCC", "CD", "D", "DC", "DCC", "DCCC", "CM"},
                                           {"", "M", "MM", "MMM"}};
    // The row for thousands ends at "MMM", so larger numbers are written in plain digits. 0 gives
    // an empty text.
    if (number > 3999) return textOf(number);
    std::string roman;
    // Takes digits from the right and puts each in front: 2019 gives "IX", then "XIX", unchanged
    // for the 0, then "MMXIX".
    for (int place = 0; number > 0; number /= 10) roman = DIGITS[place++][number % 10] + roman;
    return roman;
}

// --- the rest ---

Text UtilityFunctions::getUserPlatform() {
    switch (Global::platformType) {
    case Global::PLATFORM_WEB:
        // The web has two codes, depending on whether the game runs inside Facebook.
        return Global::isFacebookCanvas ? "4" : "1";
    case Global::PLATFORM_ANDROID:
        return "2";
    case Global::PLATFORM_IPAD:
        return "3";
    case Global::PLATFORM_WIN:
        return "5";
    case Global::PLATFORM_MAC:
        return "6";
    default:
        return "";
    }
}

bool UtilityFunctions::parseDefaultText(const Text& text) {
    constexpr const char* PLACEHOLDERS[] = {
        "Location Description",  "Person Description", "Door Description", "Hover Description",
        "Location Name",         "Neighbourhood Name", "Map Name",         "Location Type Name",
        "ItemTopic Description", "Event Description"};
    // Returns true for a text that somebody has written, and false for an empty one or an
    // untouched placeholder such as "DEFAULT: New Map Name". The whole text must match, so
    // "DEFAULT: New Map Name 2" counts as written.
    return !text.empty() &&
           std::none_of(std::begin(PLACEHOLDERS), std::end(PLACEHOLDERS),
                        [&](const char* what) { return text == "DEFAULT: New " + Text(what); });
}

// Ids of the interface texts for the story's clock and calendar, such as the names of the months.
// text/text_ids.h explains how to add a text.
#pragma once

#include "text/text_ids.h"

namespace TextIDs {

// Gives each text of the story's clock and calendar a constant id. The ids run without gaps from
// month to month, then through the weekdays from Sunday to Saturday, the relative days and the
// hours. Months and plain weekdays carry two numbers, and the second is 339934 above the first in
// each of them: 32305 and 372239 for January, 32323 and 372257 for Saturday. The later texts carry
// one number.
inline constexpr TextID January{32305, 372239};
inline constexpr TextID February{32306, 372240};
inline constexpr TextID March{32307, 372241};
inline constexpr TextID April{32308, 372242};
inline constexpr TextID May{32309, 372243};
inline constexpr TextID June{32310, 372244};
inline constexpr TextID July{32311, 372245};
inline constexpr TextID August{32312, 372246};
inline constexpr TextID September{32313, 372247};
inline constexpr TextID October{32314, 372248};
inline constexpr TextID November{32315, 372249};
inline constexpr TextID December{32316, 372250};
inline constexpr TextID Sunday{32317, 372251};
inline constexpr TextID Monday{32318, 372252};
inline constexpr TextID Tuesday{32319, 372253};
inline constexpr TextID Wednesday{32320, 372254};
inline constexpr TextID Thursday{32321, 372255};
inline constexpr TextID Friday{32322, 372256};
inline constexpr TextID Saturday{32323, 372257};
// From here on, the ids start a new range and have a single number.
inline constexpr TextID Yesterday{61101};
inline constexpr TextID Today{61102};
inline constexpr TextID Tomorrow{61103};
inline constexpr TextID LastSunday{61104};
inline constexpr TextID LastMonday{61105};
inline constexpr TextID LastTuesday{61106};
inline constexpr TextID LastWednesday{61107};
inline constexpr TextID LastThursday{61108};
inline constexpr TextID LastFriday{61109};
inline constexpr TextID LastSaturday{61110};
// Each "next" day is 7 above the "last" day of the same name: 61104 for `LastSunday`, 61111 for
// `NextSunday`.
inline constexpr TextID NextSunday{61111};
inline constexpr TextID NextMonday{61112};
inline constexpr TextID NextTuesday{61113};
inline constexpr TextID NextWednesday{61114};
inline constexpr TextID NextThursday{61115};
inline constexpr TextID NextFriday{61116};
inline constexpr TextID NextSaturday{61117};
// The hours start at midnight, so 12 comes before 1. The id is 61118 plus the hour on a 24-hour
// clock: 15 gives 61133, which is `PM3`.
inline constexpr TextID AM12{61118};
inline constexpr TextID AM1{61119};
inline constexpr TextID AM2{61120};
inline constexpr TextID AM3{61121};
inline constexpr TextID AM4{61122};
inline constexpr TextID AM5{61123};
inline constexpr TextID AM6{61124};
inline constexpr TextID AM7{61125};
inline constexpr TextID AM8{61126};
inline constexpr TextID AM9{61127};
inline constexpr TextID AM10{61128};
inline constexpr TextID AM11{61129};
inline constexpr TextID PM12{61130};
inline constexpr TextID PM1{61131};
inline constexpr TextID PM2{61132};
inline constexpr TextID PM3{61133};
inline constexpr TextID PM4{61134};
inline constexpr TextID PM5{61135};
inline constexpr TextID PM6{61136};
inline constexpr TextID PM7{61137};
inline constexpr TextID PM8{61138};
inline constexpr TextID PM9{61139};
inline constexpr TextID PM10{61140};
inline constexpr TextID PM11{61141};

} // namespace TextIDs

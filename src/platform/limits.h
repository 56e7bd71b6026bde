// How large pictures, sounds and drawings may be. Strangers make them, and a small file can ask for more
// memory and time than there is. docs/stories.md tells authors these numbers.
#pragma once

#include <cstddef>

namespace Limits {

// Whatever lies in a story's folder.
constexpr size_t FILE_BYTES = 256UL * 1024 * 1024;
// Pictures and drawings of those.
constexpr size_t PICTURE_BYTES = 64UL * 1024 * 1024;
// And what is read as text: Lua files, translations and the recipes of sounds.
constexpr size_t TEXT_BYTES = 4UL * 1024 * 1024;

// A server's answer to a call, also once it is unpacked.
constexpr size_t ANSWER_BYTES = 32UL * 1024 * 1024;

// For all that a start reads of a story, in seconds of a processor. An hour's story takes a hundredth of one.
#ifdef __SANITIZE_ADDRESS__
constexpr double STORY_SECONDS = 20;
#else
constexpr double STORY_SECONDS = 0.5;
#endif

// PNG and JPEG files.
constexpr long PICTURE_PIXELS = 25'000'000;     // room for a photo
constexpr int PICTURE_SIDE = 32'767;            // cairo has no longer pictures
constexpr size_t BYTES_OF_PIXEL = 8;            // as with 16 bits a channel
constexpr size_t BYTES_BESIDE_PIXELS = 4 << 20; // a small copy, colour profiles
constexpr int JPEG_SCANS = 20;                  // each passes over the whole picture
constexpr long EASY_PIXELS = 4 << 20;           // decoded as they are drawn; with less of them go more scans
constexpr size_t EASY_BYTES = 4 << 20;          // likewise

// Of a story's pictures together. The files of its maps and looks stay in memory during a play, those of its
// themes and icons are decoded before it, and what is drawn is kept on disk.
constexpr long BYTES_IN_PLAY = 256'000'000;
constexpr long PIXELS_AT_START = 100'000'000;
constexpr long PIXELS_DRAWN = 300'000'000;

// Sound files.
constexpr int SOUND_MINUTES = 15;
constexpr int LOWEST_RATE = 8'000, HIGHEST_RATE = 192'000; // samples a second
constexpr int SOUND_CHANNELS = 8;
constexpr size_t SOUND_SAMPLES = 15 * 60 * 48'000 * 2; // of all channels together: that long in stereo

// SVG files.
constexpr long DRAWING_PIXELS = 16'000'000;
#ifdef __SANITIZE_ADDRESS__ // large maps then take thirty times as long, and freed memory is not used again
constexpr int DRAWING_SECONDS = 60;
constexpr size_t DRAWING_MEGABYTES = 1024;
#else
constexpr int DRAWING_SECONDS = 10; // of a processor, in a check
constexpr size_t DRAWING_MEGABYTES = 512;
#endif

} // namespace Limits

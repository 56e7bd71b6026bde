// Limits for pictures, sounds and drawings, and for the time that a story may take to read. Strangers make
// these files, and even a small one can ask for more memory and time than the machine has. docs/stories.md
// names the limits that authors have to know.
#pragma once

#include <cstddef>

namespace Limits {

// The largest file in a story's folder.
constexpr size_t FILE_BYTES = 256UL * 1024 * 1024;
// The largest PNG, JPEG or SVG file.
constexpr size_t PICTURE_BYTES = 64UL * 1024 * 1024;
// The largest file that is read as text: a Lua file, a translation, or a recipe, which lists the tones of a
// sound.
constexpr size_t TEXT_BYTES = 4UL * 1024 * 1024;

// The longest answer of a server to a call, before and after it is unpacked.
constexpr size_t ANSWER_BYTES = 32UL * 1024 * 1024;

// How many seconds a processor may work on reading one story. Reading a story that is played for an hour
// takes a hundredth of a second.
#ifdef __SANITIZE_ADDRESS__
constexpr double STORY_SECONDS = 20;
#else
constexpr double STORY_SECONDS = 0.5;
#endif

// Limits for PNG and JPEG files.
constexpr long PICTURE_PIXELS = 25'000'000; // enough for a photo
constexpr int PICTURE_SIDE = 32'767;        // the longest side that cairo can draw
// A file may have this many bytes for each pixel (four channels of 16 bits), and some more for a preview and
// colour profiles.
constexpr size_t BYTES_OF_PIXEL = 8;
constexpr size_t BYTES_BESIDE_PIXELS = 4 << 20;
// The most scans in a JPEG, because the decoder passes over the whole picture for each of them. Pictures with
// fewer than EASY_PIXELS may have more.
constexpr int JPEG_SCANS = 20;
// The largest picture that the game decodes only when it draws the picture. A larger one would hold the game
// up, so another thread decodes it beforehand.
constexpr long EASY_PIXELS = 4 << 20;
constexpr size_t EASY_BYTES = 4 << 20; // of its file

// Limits for all pictures of a story together. BYTES_IN_PLAY is for the PNG and JPEG files of maps and looks
// (the pictures that a thing can change between), which stay in memory during a play. PIXELS_AT_START is for
// icons and the pictures of themes, which are decoded before a play begins. PIXELS_DRAWN is for SVG files,
// whose pictures are kept on the disk once they are drawn.
constexpr long BYTES_IN_PLAY = 256'000'000;
constexpr long PIXELS_AT_START = 100'000'000;
constexpr long PIXELS_DRAWN = 300'000'000;

// Limits for sound files.
constexpr int SOUND_MINUTES = 15;
constexpr int LOWEST_RATE = 8'000, HIGHEST_RATE = 192'000; // samples a second
constexpr int SOUND_CHANNELS = 8;
// Of all channels together: 15 minutes in stereo, with 48,000 samples a second for each channel.
constexpr size_t SOUND_SAMPLES = 15 * 60 * 48'000 * 2;

// Limits for SVG files.
constexpr long DRAWING_PIXELS = 16'000'000;
// How many seconds a processor may work on one drawing when a story is checked, and how much memory that may
// take. A play allows three times as many seconds. With the sanitizer, large maps take thirty times as long,
// and freed memory is not used again.
#ifdef __SANITIZE_ADDRESS__
constexpr int DRAWING_SECONDS = 60;
constexpr size_t DRAWING_MEGABYTES = 1024;
#else
constexpr int DRAWING_SECONDS = 10;
constexpr size_t DRAWING_MEGABYTES = 512;
#endif

} // namespace Limits

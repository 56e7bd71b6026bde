// Limits for pictures, sounds and drawings, and for the time that reading a story may take. Strangers make
// these files, and even a small file can need too much memory and time. docs/stories.md names the limits that
// authors have to know.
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

// The most processor time for reading one story, in seconds: when a game starts, and when the story is
// checked for its author. A check allows less, so that authors don't write stories that slower computers
// can't read. On a fast computer, a story with an hour of play takes a tenth of a second.
#ifdef __SANITIZE_ADDRESS__
constexpr double STORY_SECONDS = 20, CHECK_SECONDS = 20;
#else
constexpr double STORY_SECONDS = 3, CHECK_SECONDS = 0.5;
#endif

// Limits for PNG and JPEG files.
constexpr long PICTURE_PIXELS = 25'000'000; // enough for a photo
constexpr int PICTURE_SIDE = 32'767;        // the longest side that cairo can draw; also for SVG files
// A PNG or JPEG file may have this many bytes for each pixel (four channels of 16 bits), and some more for a
// preview and colour profiles.
constexpr size_t BYTES_OF_PIXEL = 8;
constexpr size_t BYTES_BESIDE_PIXELS = 4 << 20;
// The most scans in a JPEG. They are limited because the decoder goes over the whole picture again for each
// scan. Pictures with fewer than EASY_PIXELS may have more scans.
constexpr int JPEG_SCANS = 20;
// The most pixels, and the largest file, of a picture that is easy to decode. An easy picture is usually
// decoded when the game first draws it. Another thread decodes any other picture beforehand, so that the game
// doesn't freeze.
constexpr long EASY_PIXELS = 4 << 20;
constexpr size_t EASY_BYTES = 4 << 20;

// How many bytes the PNG and JPEG files of a story's maps and looks may have together. A look can give a
// thing another picture. The game keeps these pictures in memory during a play.
constexpr long BYTES_IN_PLAY = 256'000'000;
// The most pixels that the icons of a story's entrances and the pictures of its themes may have, all added
// up. An entrance leads to another map, and a theme decorates the screens. Decoding these pictures can delay
// the start of a play.
constexpr long PIXELS_AT_START = 100'000'000;
// How many pixels a story's SVG files may have together. They are limited because the pictures drawn from
// them are kept on the player's disk.
constexpr long PIXELS_DRAWN = 300'000'000;

constexpr int SOUND_MINUTES = 15;
constexpr int LOWEST_RATE = 8'000, HIGHEST_RATE = 192'000; // samples a second
constexpr int SOUND_CHANNELS = 8;
// The most samples in a sound, counted over all channels: 15 minutes in stereo, with 48,000 samples a second
// in each channel.
constexpr size_t SOUND_SAMPLES = 15 * 60 * 48'000 * 2;

// Limits for SVG files.
constexpr long DRAWING_PIXELS = 16'000'000;
// The most processor time and memory for drawing one SVG file when a story is checked. A play allows three
// times as many seconds.
#ifdef __SANITIZE_ADDRESS__
// With AddressSanitizer, drawing takes much longer, and more memory.
constexpr int DRAWING_SECONDS = 60;
constexpr size_t DRAWING_MEGABYTES = 1024;
#else
constexpr int DRAWING_SECONDS = 10;
constexpr size_t DRAWING_MEGABYTES = 512;
#endif

} // namespace Limits

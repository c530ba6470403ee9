#pragma once
#include <cstddef>
#include <cstdint>

// What players may send and leave here, so that nobody fills the disk or the memory for all: some six megabytes each.
// Sizes are in bytes. The longest name is in SocialAccount.
namespace larkmoor::server::Limits {

inline constexpr size_t PlainBody = 64 << 10;  // where a request's row allows no packing
inline constexpr size_t Save = 1 << 20;        // eight times what a player has after a long game
inline constexpr size_t Personas = 16 << 10;

inline constexpr int PhotoPixels = 36 << 20, PhotoWidth = 1440;  // as it comes, and as it is kept
inline constexpr size_t Photo = 512 << 10;                       // as it is kept
inline constexpr int Photos = 8;                                 // the oldest one makes room; so do letters
inline constexpr int64_t PhotosInDay = 64 << 20;                 // bytes from one sender

inline constexpr int LetterCharacters = 2000;  // as in the game
inline constexpr size_t LetterNote = 200;      // for all else that comes with it
inline constexpr int LettersInDay = 30, Letters = 100;

inline constexpr size_t Report = 16 << 10, ReportsInBatch = 1024;
inline constexpr int64_t ReportsInDay = 32 << 20;  // bytes from one sender

inline constexpr size_t Friends = 200, Events = 100;  // in a request

inline constexpr int NewPlayersInMinute = 300, NewPlayersInMinuteFromSender = 30;  // a game tries again in half of one
inline constexpr int NewPlayersInDayFromSender = 500;                              // a school has some 300

}  // namespace larkmoor::server::Limits

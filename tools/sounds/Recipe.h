#pragma once
#include <string>
#include <vector>

// What a .sound file says, brought down to notes; docs/content.md explains the files.

struct Sweep {
  float from = 0, to = 0, seconds = 0;  // 0 to 0: none
  float At(float time) const { return time < seconds ? from + (to - from) * time / seconds : to; }
};

struct Instrument {
  std::string name, model;
  float gain = 0;                                             // decibels
  float pan = 0;                                              // -1 left, 1 right
  float wide = 0;                                             // how far it spreads to both sides
  float attack = -1, decay = -1, sustain = -1, release = -1;  // below 0: as the model has it
  float pitch = 60;                                           // of an "x"
  float lowest = 48;                                          // where the notes of a chord start
  Sweep glide;                                                // semitones
  float vibratoRate = 0, vibratoDepth = 0;
  Sweep low, high, band;  // filters: what they let through, in hertz
  float echoTime = 0, echoLevel = 0;
  float reverb = 0;
};

struct Note {
  const Instrument* instrument;
  double start, length;  // seconds
  float pitch;           // MIDI number
  float strength;
};

struct Recipe {
  std::vector<Instrument> instruments;
  std::vector<Note> notes;
  double length = 0;  // until the last step ends; what rings on comes on top
  bool loop = false;
  float loudness = 0;  // decibels above or below the usual
  float room = 1.2f;   // how long the reverb lasts, in seconds

  // Fails with a std::runtime_error that names the line.
  static Recipe Read(const std::string& path);
};

#include "tools/sounds/Mixer.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "tools/sounds/Instruments.h"

namespace {

constexpr float UsualLoudness = -16;  // decibels of what the ear hears, at the loudest moment of an effect
constexpr float LoopLoudness = -30;   // on average: music stays behind the effects
constexpr float HighestPeak = 0.78f;  // packing adds a little to the peaks

using Channel = std::vector<float>;
using Stereo = std::array<Channel, 2>;

float FromDecibels(float decibels) { return std::pow(10.f, decibels / 20); }

void AddNote(Stereo& bus, const Note& note, uint32_t seed) {
  const Instrument& how = *note.instrument;
  auto add = [&](const Channel& samples, float pan, float gain) {
    const float angle = (pan + 1) * std::numbers::pi_v<float> / 4;
    const std::array<float, 2> sides = {gain * std::cos(angle), gain * std::sin(angle)};
    const auto start = static_cast<size_t>(std::max(0.0, note.start) * Rate);
    for (size_t side = 0; side < 2; ++side) {
      const size_t count = std::min(samples.size(), bus[side].size() - std::min(start, bus[side].size()));
      for (size_t i = 0; i < count; ++i) bus[side][start + i] += samples[i] * sides[side];
    }
  };
  const float gain = FromDecibels(how.gain);
  if (how.wide == 0) {
    add(PlayNote(note, seed), how.pan, gain);
  } else {
    add(PlayNote(note, seed), std::max(-1.f, how.pan - how.wide), gain * 0.7f);
    add(PlayNote(note, seed + 7777), std::min(1.f, how.pan + how.wide), gain * 0.7f);
  }
}

// Each repeat comes from the other side and a little duller.
void AddEcho(Stereo& bus, float seconds, float level) {
  const auto delay = static_cast<size_t>(seconds * Rate);
  if (delay == 0) return;
  std::array<float, 2> dull{};
  for (size_t i = delay; i < bus[0].size(); ++i) {
    const std::array<float, 2> before = {bus[0][i - delay], bus[1][i - delay]};
    for (size_t side = 0; side < 2; ++side) {
      dull[side] += 0.45f * (before[1 - side] - dull[side]);
      bus[side][i] += std::min(level, 0.9f) * dull[side];
    }
  }
}

// Eight delay lines that feed one another; sizes without common factors keep the tail from ringing.
void AddReverb(Stereo& out, const Stereo& in, float seconds) {
  static constexpr std::array<size_t, 8> Sizes = {1129, 1327, 1559, 1787, 2003, 2251, 2477, 2741};
  std::array<Channel, 8> lines;
  std::array<float, 8> loss, dull{}, tapped;
  for (size_t k = 0; k < 8; ++k) {
    lines[k].resize(Sizes[k]);
    loss[k] = std::pow(0.001f, static_cast<float>(Sizes[k]) / (seconds * Rate));
  }
  for (size_t i = 0; i < out[0].size(); ++i) {
    float sum = 0;
    for (size_t k = 0; k < 8; ++k) {
      dull[k] += 0.55f * (lines[k][i % Sizes[k]] - dull[k]);
      tapped[k] = dull[k] * loss[k];
      sum += tapped[k];
    }
    for (size_t k = 0; k < 8; ++k) lines[k][i % Sizes[k]] = tapped[k] - sum / 4 + in[k % 2][i];
    out[0][i] += 0.35f * (tapped[0] - tapped[2] + tapped[4] - tapped[6]);
    out[1][i] += 0.35f * (tapped[1] - tapped[3] + tapped[5] - tapped[7]);
  }
}

// How loud it seems: the ear cares little for lows and more for highs, and sums up about a fifth of a second.
float Loudness(const Mix& mix, bool average) {
  const auto channels = static_cast<size_t>(mix.channels);
  const size_t frames = mix.samples.size() / channels, window = Rate / 5;
  std::vector<double> energy(frames / window + 2);
  for (size_t channel = 0; channel < channels; ++channel) {
    Filter rumble, treble;
    rumble.Tune(90);
    treble.Tune(1700);
    for (size_t i = 0; i < frames; ++i) {
      rumble.Feed(mix.samples[i * channels + channel]);
      treble.Feed(rumble.High());
      const float heard = rumble.High() + 0.58f * treble.High();
      energy[i / window] += static_cast<double>(heard * heard);
    }
  }
  // Neighbours together, so that it doesn't matter where a short sound falls.
  double most = 0, all = 0;
  for (size_t i = 0; i + 1 < energy.size(); ++i) {
    most = std::max(most, energy[i] + energy[i + 1]);
    all += energy[i];
  }
  const double power = average ? all / static_cast<double>(frames) : most / static_cast<double>(window);
  return static_cast<float>(10 * std::log10(power / static_cast<double>(channels) + 1e-12));
}

void SetLevel(Mix& mix, const Recipe& recipe) {
  const float wanted = (recipe.loop ? LoopLoudness : UsualLoudness) + recipe.loudness;
  const float gain = FromDecibels(wanted - Loudness(mix, recipe.loop));
  // Peaks bend softly towards the highest one allowed.
  const float straight = HighestPeak * 0.6f, rest = HighestPeak - straight;
  for (float& sample : mix.samples) {
    const float size = std::abs(sample * gain);
    sample = std::copysign(size <= straight ? size : straight + rest * std::tanh((size - straight) / rest), sample);
  }
}

// What rings on after the end of a loop sounds into its next round.
void FoldTail(Channel& channel, size_t length) {
  for (size_t i = length; i < channel.size(); ++i) channel[i % length] += channel[i];
  channel.resize(length);
}

void TrimEnd(Channel& channel) {
  float peak = 0;
  for (float sample : channel) peak = std::max(peak, std::abs(sample));
  while (!channel.empty() && std::abs(channel.back()) < peak * 0.001f) channel.pop_back();
  const size_t fade = std::min(channel.size(), size_t(Rate / 50));
  for (size_t i = 0; i < fade; ++i) channel[channel.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
}

}  // namespace

Mix Perform(const Recipe& recipe) {
  const auto length = static_cast<size_t>(std::lround(recipe.length * Rate));
  const size_t whole = length + 10 * Rate;
  Stereo out = {Channel(whole), Channel(whole)}, room = out, bus = out;
  for (const Instrument& instrument : recipe.instruments) {
    for (Channel& channel : bus) std::ranges::fill(channel, 0.f);
    uint32_t seed = 0;
    for (const Note& note : recipe.notes) {
      if (note.instrument == &instrument) AddNote(bus, note, ++seed);
    }
    AddEcho(bus, instrument.echoTime, instrument.echoLevel);
    for (size_t side = 0; side < 2; ++side) {
      for (size_t i = 0; i < whole; ++i) {
        out[side][i] += bus[side][i];
        room[side][i] += bus[side][i] * instrument.reverb;
      }
    }
  }
  AddReverb(out, room, recipe.room);

  Mix mix;
  if (recipe.loop) {
    mix.channels = 2;
    for (Channel& channel : out) FoldTail(channel, length);
    mix.samples.reserve(2 * length);
    for (size_t i = 0; i < length; ++i) mix.samples.insert(mix.samples.end(), {out[0][i], out[1][i]});
  } else {
    for (size_t i = 0; i < whole; ++i) mix.samples.push_back((out[0][i] + out[1][i]) / 2);
    TrimEnd(mix.samples);
  }
  SetLevel(mix, recipe);
  return mix;
}

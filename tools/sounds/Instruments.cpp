#include "tools/sounds/Instruments.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
#include <random>
#include <stdexcept>

namespace {

constexpr float Step = 1.f / Rate;

float Sine(double cycles) {
  return std::sin(2 * std::numbers::pi_v<float> * static_cast<float>(cycles - std::floor(cycles)));
}

class Noise {
 public:
  explicit Noise(uint32_t seed) : random_(seed + 1) {}
  float operator()() { return static_cast<float>(random_()) * (2.f / 2147483646.f) - 1; }

 private:
  std::minstd_rand random_;
};

// How a model moves the air: it is asked for one sample after another.
struct Moment {
  double cycles;  // of the note's pitch, so far
  float hertz, time;
};
using Tone = std::function<float(const Moment&)>;

struct Partial {
  float ratio, gain, decay;  // decay: seconds at middle C until it has nearly gone
};

Tone Struck(std::vector<Partial> partials, float hertz) {
  std::erase_if(partials, [hertz](const Partial& partial) { return partial.ratio * hertz > 16000; });
  for (Partial& partial : partials) {
    // Short strings, bars and bells fade sooner than long ones.
    const float seconds = partial.decay * std::pow(261.6f / hertz, 0.45f);
    partial.decay = std::exp(-5 * Step / seconds);  // from here on for each sample
  }
  return [partials](const Moment& now) mutable {
    float sum = 0;
    for (Partial& partial : partials) {
      sum += partial.gain * Sine(now.cycles * partial.ratio);
      partial.gain *= partial.decay;
    }
    return sum;
  };
}

// Rounds the corner of a wave that jumps, so that it doesn't hiss.
float Corner(double phase, double step) {
  if (phase < step) {
    double t = phase / step;
    return static_cast<float>(t + t - t * t - 1);
  }
  if (phase > 1 - step) {
    double t = (phase - 1) / step;
    return static_cast<float>(t * t + t + t + 1);
  }
  return 0;
}

float Saw(double cycles, float hertz) {
  double phase = cycles - std::floor(cycles);
  return static_cast<float>(2 * phase - 1) - Corner(phase, hertz * Step);
}

Tone Strings(uint32_t seed) {
  struct Player {
    double detune, phase;
  };
  Noise noise(seed);
  std::vector<Player> players;
  for (double detune : {-0.0045, -0.0018, 0.0014, 0.0049})
    players.push_back({1 + detune * (1 + 0.3 * noise()), noise() + 1});
  return [players, smooth = Filter()](const Moment& now) mutable {
    float sum = 0;
    for (const Player& player : players) sum += Saw(now.cycles * player.detune + player.phase, now.hertz);
    smooth.Tune(std::min(3500.f, 500 + 2.2f * now.hertz));
    smooth.Feed(0.3f * sum);
    return smooth.Low();
  };
}

// A tine and its resonator: soft when struck softly.
Tone Keys(float strength) {
  return [strength](const Moment& now) {
    float bark = 1.3f * strength * std::exp(-now.time * 3.5f) + 0.15f;
    float ting = 0.12f * strength * std::exp(-now.time * 22);
    float body = Sine(now.cycles + bark * 0.159f * Sine(now.cycles));
    return std::exp(-now.time * 1.1f) * (body + ting * Sine(now.cycles * 7));
  };
}

Tone Flute(uint32_t seed) {
  return [noise = Noise(seed), breath = Filter()](const Moment& now) mutable {
    breath.Tune(now.hertz * 2);
    breath.Feed(noise());
    return Sine(now.cycles) + 0.22f * Sine(now.cycles * 2) + 0.07f * Sine(now.cycles * 3) + 0.05f * breath.Band();
  };
}

// A short burst runs round a delay line as long as the string.
Tone Plucked(float hertz, float strength, uint32_t seed) {
  const float period = Rate / hertz - 0.5f;  // the averaging below takes the half
  std::vector<float> string(static_cast<size_t>(period) + 1);
  Noise noise(seed);
  float soft = 0;
  for (float& sample : string) sample = soft += (0.25f + 0.45f * strength) * (noise() - soft);
  float mean = 0;
  for (float sample : string) mean += sample / static_cast<float>(string.size());
  for (float& sample : string) sample -= mean;

  const float part = period - std::floor(period), loss = std::pow(0.001f, 1 / (hertz * 2.2f));
  const size_t whole = static_cast<size_t>(period);
  return [=, at = size_t(0), last = 0.f](const Moment&) mutable {
    const size_t size = string.size();
    float older = string[at], newer = string[(at + size - whole) % size];
    float delayed = newer + (older - newer) * part;
    string[at] = loss * 0.5f * (delayed + last);
    last = delayed;
    at = (at + 1) % size;
    return 1.6f * delayed;
  };
}

struct Model {
  float attack, decay, sustain, release;
  Tone (*make)(const Note&, float hertz, uint32_t seed);
};

template <class... P>
Tone Bars(const Note& note, float hertz, P... partials) {
  std::vector<Partial> all = {partials...};
  for (size_t i = 1; i < all.size(); ++i) all[i].gain *= note.strength;  // a soft stroke wakes fewer overtones
  return Struck(all, hertz);
}

const Model& ModelOf(const std::string& name) {
  using P = Partial;
  static const std::map<std::string, Model> Models = {
      // Plain waves, for effects.
      {"sine",
       {0.003f, 0.1f, 1, 0.05f,
        [](const Note&, float, uint32_t) -> Tone { return [](const Moment& now) { return Sine(now.cycles); }; }}},
      {"triangle",
       {0.003f, 0.1f, 1, 0.05f,
        [](const Note&, float, uint32_t) -> Tone {
          return [](const Moment& now) {
            return 0.81f * (Sine(now.cycles) - Sine(now.cycles * 3) / 9 + Sine(now.cycles * 5) / 25);
          };
        }}},
      {"saw",
       {0.003f, 0.1f, 1, 0.05f,
        [](const Note&, float, uint32_t) -> Tone {
          return [](const Moment& now) { return 0.5f * Saw(now.cycles, now.hertz); };
        }}},
      {"noise",
       {0.003f, 0.1f, 1, 0.05f,
        [](const Note&, float, uint32_t seed) -> Tone {
          return [noise = Noise(seed)](const Moment&) mutable { return noise(); };
        }}},
      // Struck and plucked: they ring on by themselves.
      {"marimba",
       {0.002f, 1, 1, 9,
        [](const Note& note, float hertz, uint32_t) {
          return Bars(note, hertz, P{1, 1, 1.3f}, P{3.93f, 0.35f, 0.35f}, P{9.6f, 0.14f, 0.09f});
        }}},
      {"kalimba",
       {0.002f, 1, 1, 9,
        [](const Note& note, float hertz, uint32_t) {
          return Bars(note, hertz, P{1, 1, 2.2f}, P{2, 0.12f, 0.9f}, P{5.7f, 0.2f, 0.2f});
        }}},
      {"musicbox",
       {0.001f, 1, 1, 9,
        [](const Note& note, float hertz, uint32_t) {
          return Bars(note, hertz, P{1, 1, 4}, P{2.01f, 0.25f, 2}, P{4.1f, 0.2f, 1}, P{6.3f, 0.12f, 0.4f});
        }}},
      {"glass",
       {0.001f, 1, 1, 9,
        [](const Note& note, float hertz, uint32_t) {
          return Bars(note, hertz, P{1, 1, 4}, P{2.76f, 0.4f, 2}, P{5.4f, 0.2f, 1}, P{8.9f, 0.08f, 0.4f});
        }}},
      {"wood",
       {0.001f, 1, 1, 9,
        [](const Note& note, float hertz, uint32_t) {
          return Bars(note, hertz, P{1, 1, 0.28f}, P{2.57f, 0.5f, 0.14f}, P{4.95f, 0.3f, 0.07f});
        }}},
      {"bass",
       {0.004f, 1, 1, 0.12f,
        [](const Note& note, float hertz, uint32_t) {
          return Bars(note, hertz, P{1, 1, 2.4f}, P{2, 0.5f, 1.3f}, P{3, 0.22f, 0.7f}, P{4, 0.1f, 0.35f});
        }}},
      {"pluck",
       {0.001f, 1, 1, 9,
        [](const Note& note, float hertz, uint32_t seed) { return Plucked(hertz, note.strength, seed); }}},
      // Held as long as the note.
      {"keys", {0.003f, 1, 1, 0.25f, [](const Note& note, float, uint32_t) { return Keys(note.strength); }}},
      {"strings", {0.28f, 1, 1, 0.6f, [](const Note&, float, uint32_t seed) { return Strings(seed); }}},
      {"flute", {0.06f, 0.2f, 0.8f, 0.12f, [](const Note&, float, uint32_t seed) { return Flute(seed); }}},
  };
  auto model = Models.find(name);
  if (model == Models.end()) throw std::runtime_error("there is no model \"" + name + "\"");
  return model->second;
}

}  // namespace

void Filter::Tune(float hertz) {
  if (hertz == tuned_) return;
  tuned_ = hertz;
  g_ = std::tan(std::numbers::pi_v<float> * std::clamp(hertz, 10.f, 0.45f * Rate) * Step);
}

void Filter::Feed(float sample) {
  high_ = (sample - (damping_ + g_) * state1_ - state2_) / (1 + g_ * (g_ + damping_));
  band_ = g_ * high_ + state1_;
  state1_ = g_ * high_ + band_;
  low_ = g_ * band_ + state2_;
  state2_ = g_ * band_ + low_;
}

std::vector<float> PlayNote(const Note& note, uint32_t seed) {
  const Instrument& how = *note.instrument;
  const Model& model = ModelOf(how.model);
  auto value = [](float own, float usual) { return own < 0 ? usual : own; };
  const float attack = std::max(0.001f, value(how.attack, model.attack)), decay = value(how.decay, model.decay);
  const float sustain = value(how.sustain, model.sustain), release = value(how.release, model.release);
  const float base = 440 * std::exp2((note.pitch - 69) / 12), length = static_cast<float>(note.length);

  const Tone tone = model.make(note, base, seed);
  Filter low, high, band;
  std::vector<float> samples;
  double cycles = 0;
  float loudest = 0, recent = 0;  // recent: a slowly falling peak, to know when nothing is left
  for (float time = 0; time < length + release; time = static_cast<float>(samples.size()) * Step) {
    float bend = how.glide.At(time);
    if (how.vibratoDepth > 0) {
      bend += how.vibratoDepth * std::min(1.f, time * 3) * Sine(static_cast<double>(time * how.vibratoRate));
    }
    const float hertz = bend == 0 ? base : base * std::exp2(bend / 12);
    cycles += hertz * Step;
    float sample = tone({cycles, hertz, time});

    float level = time < attack ? 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * time / attack)
                                : sustain + (1 - sustain) * std::exp(-4 * (time - attack) / std::max(decay, 0.001f));
    if (time > length) {
      float left = 1 - (time - length) / release;
      level *= left * left;
    }
    sample *= level;

    if (how.low.to > 0) {
      low.Tune(how.low.At(time));
      low.Feed(sample);
      sample = low.Low();
    }
    if (how.high.to > 0) {
      high.Tune(how.high.At(time));
      high.Feed(sample);
      sample = high.High();
    }
    if (how.band.to > 0) {
      band.Tune(how.band.At(time));
      band.Feed(sample);
      sample = band.Band();
    }
    samples.push_back(sample * note.strength);
    recent = std::max(std::abs(sample), recent * 0.9998f);
    loudest = std::max(loudest, recent);
    if (time > attack + 0.05f && recent < loudest * 0.0003f) break;
  }
  return samples;
}

#include "engine/audio/SoundSource.h"

#include <doctest/doctest.h>

#include <cstdlib>

#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/core/Log.h"

using namespace engine;

namespace {

constexpr int Rate = 8000;

std::string Wav(float seconds, int channels = 1) {
  auto number = [](uint32_t value, size_t bytes) { return std::string(reinterpret_cast<char*>(&value), bytes); };
  const auto size = static_cast<uint32_t>(seconds * Rate) * 2 * channels;
  return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(channels, 2) +
         number(Rate, 4) + number(Rate * 2 * channels, 4) + number(2 * channels, 2) + number(16, 2) + "data" +
         number(size, 4) + std::string(size, '\1');
}

// The same must hold in silence and with a sound card: here one that plays into nowhere.
struct Card {
  explicit Card(bool open) {
    setenv("ALSOFT_DRIVERS", "null", 1);
    if (open) REQUIRE(Audio::Open());
  }
  ~Card() { Audio::Close(); }
};

void Pass(float seconds) {
  for (int frame = 0; frame < 10; ++frame) Audio::Update(seconds / 10);
}

}  // namespace

TEST_CASE("a source plays for its clip's length in game time") {
  struct {
    const char* name;
    float length, pitch;
    bool loop;
    float passed;
    bool playing;
    float time;
  } cases[] = {
      {"still playing", 0.5f, 1, false, 0.4f, true, 0.4f},
      {"ended", 0.5f, 1, false, 0.6f, false, 0},
      {"faster", 0.5f, 2, false, 0.3f, false, 0},
      {"looping", 0.5f, 1, true, 1.2f, true, 0.2f},
      {"streamed", 12, 1, false, 11, true, 11},
      {"streamed, ended", 12, 1, false, 13, false, 0},
      {"streamed, looping", 12, 1, true, 25, true, 1},
  };
  for (bool open : {false, true}) {
    Card card(open);
    for (const auto& c : cases) {
      CAPTURE(c.name);
      CAPTURE(open);
      SoundSource source(Sound::Decode(c.name, Wav(c.length)));
      CHECK(source.Length() == doctest::Approx(c.length));
      source.SetPitch(c.pitch);
      source.SetLoop(c.loop);
      Pass(1);
      CHECK_FALSE(source.IsPlaying());
      source.Play();
      Pass(c.passed);
      CHECK(source.IsPlaying() == c.playing);
      CHECK(source.Time() == doctest::Approx(c.time).epsilon(0.001));
    }
  }
}

TEST_CASE("time stands still while paused, by the source or by any reason for all") {
  for (bool open : {false, true}) {
    Card card(open);
    SoundSource source(Sound::Decode("clip", Wav(1)));
    source.Play();
    Pass(0.25f);
    source.Pause();
    Pass(5);
    CHECK_FALSE(source.IsPlaying());
    source.Unpause();
    CHECK(source.IsPlaying());

    Audio::Pause("advert");
    Audio::Pause("minimised");
    Audio::Pause("minimised");
    Audio::Resume("minimised");
    Audio::Resume("never given");
    Pass(5);
    CHECK(source.IsPlaying());
    CHECK(source.Time() == doctest::Approx(0.25f));
    Audio::Resume("advert");
    Pass(0.5f);
    CHECK(source.Time() == doctest::Approx(0.75f));
    Pass(0.5f);
    CHECK_FALSE(source.IsPlaying());
    source.Unpause();
    CHECK_FALSE(source.IsPlaying());
  }
}

TEST_CASE("the sound card may come and go while sources play") {
  SoundSource source(Sound::Decode("clip", Wav(1)));
  source.Play();
  Pass(0.5f);
  {
    Card card(true);
    source.Unpause();
    Pass(0.25f);
  }
  CHECK(source.Time() == doctest::Approx(0.75f));
  Pass(0.5f);
  CHECK_FALSE(source.IsPlaying());
}

TEST_CASE("a missing or damaged file gives none and one line, and playing none does nothing") {
  std::vector<std::string> lines;
  auto before = Log::SetSink([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
  const std::string good = Wav(1);
  const std::pair<const char*, std::string> files[] = {
      {"empty", ""},          {"no sound", std::string(1000, 'x')}, {"cut in the header", good.substr(0, 30)},
      {"no samples", Wav(0)}, {"three channels", Wav(1, 3)},        {"cut Vorbis", "OggS" + std::string(40, '\0')},
  };
  for (const auto& [name, file] : files) {
    CAPTURE(name);
    lines.clear();
    CHECK_FALSE(Sound::Decode(name, file));
    REQUIRE(lines.size() == 1);
    CHECK(lines[0].find(name) != std::string::npos);
  }
  lines.clear();
  SoundSource source(Sound::Load("/no/such/file.ogg"));
  CHECK(lines.size() == 1);
  Log::SetSink(before);

  source.Play();
  Audio::PlayOnce(nullptr);
  Pass(1);
  CHECK_FALSE(source.IsPlaying());
  CHECK(Sound::Decode("cut short", good.substr(0, good.size() / 2))->Length() == doctest::Approx(0.5f).epsilon(0.01));
}

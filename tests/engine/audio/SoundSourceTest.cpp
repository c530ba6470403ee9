/*
 * Checks that sources keep time by the seconds handed to Audio::Update, whether a sound card is
 * open or not. File makes sound bytes with libsndfile, Sound::Decode turns them into a clip, a
 * SoundSource plays it, and Pass moves the game time on. Card opens the audio output if asked and
 * closes it at the end of its scope.
 */
#include "engine/audio/SoundSource.h"

#include <doctest/doctest.h>

#include <sndfile.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "engine/audio/Audio.h"
#include "engine/audio/Sound.h"
#include "engine/core/Log.h"

using namespace engine;

namespace {

std::string File(int format, float seconds, int channels = 1) {
  // The process id in the name keeps test runs side by side from writing to the same file.
  const std::string path = (std::filesystem::temp_directory_path() / ("sound" + std::to_string(getpid()))).string();
  SF_INFO info{.samplerate = 8000, .channels = channels, .format = format};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  REQUIRE(file);
  const std::vector<float> second(static_cast<size_t>(8000 * channels), 0.1f);
  // Writes at most a second at a time: 2.5 s become 8000, 8000 and 4000 frames, and 0 s leave a
  // file without samples.
  for (; seconds > 0; --seconds) sf_writef_float(file, second.data(), std::lround(8000 * std::min(seconds, 1.f)));
  sf_close(file);
  std::ifstream in(path, std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(in), {}};
  std::filesystem::remove(path);
  return bytes;
}
std::string Wav(float seconds, int channels = 1) { return File(SF_FORMAT_WAV | SF_FORMAT_PCM_16, seconds, channels); }
std::string Vorbis(float seconds) { return File(SF_FORMAT_OGG | SF_FORMAT_VORBIS, seconds); }

// The same must hold in silence and with a sound card: here one that plays into nowhere.
struct Card {
  explicit Card(bool open) {
    // OpenAL Soft reads this variable when it starts, so it has to be set before Open.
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
  // The expected time is what passed, times the pitch, within one round: 1.2 s of a looping 0.5 s
  // clip leave 0.2, and 0.3 s at pitch 2 make 0.6, past the end. An ended source stands at 0.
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
      // Clips longer than 10 s are made as Vorbis, for the streamed cases.
      SoundSource source(Sound::Decode(c.name, c.length > 10 ? Vorbis(c.length) : Wav(c.length)));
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

    // Reasons form a set, not a count: minimised is given twice and one Resume takes it away. With
    // advert still there time stands, yet the source itself counts as playing.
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
    // Unpause wakes a paused source, not one that has ended.
    source.Unpause();
    CHECK_FALSE(source.IsPlaying());
  }
}

TEST_CASE("the sound card may come and go while sources play") {
  SoundSource source(Sound::Decode("clip", Wav(1)));
  source.Play();
  // Half a second without a card, a quarter with one and the rest without again: the position must
  // carry over both changes.
  Pass(0.5f);
  {
    Card card(true);
    Pass(0.25f);
  }
  CHECK(source.Time() == doctest::Approx(0.75f));
  Pass(0.5f);
  CHECK_FALSE(source.IsPlaying());
}

TEST_CASE("a missing or damaged file gives none and one line, and playing none does nothing") {
  std::vector<std::string> lines;
  auto before = Log::SetSink([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
  const std::string good = Wav(1), music = Vorbis(60);
  // Vorbis that has lost its end is refused, whereas the WAV cut in half at the bottom is accepted
  // with the length that is left.
  const std::pair<const char*, std::string> files[] = {
      {"empty", ""},
      {"no sound", std::string(1000, 'x')},
      {"cut in the header", good.substr(0, 30)},
      {"no samples", Wav(0)},
      {"three channels", Wav(1, 3)},
      {"music without its end", music.substr(0, music.size() / 2)},
  };
  for (const auto& [name, file] : files) {
    CAPTURE(name);
    lines.clear();
    CHECK_FALSE(Sound::Decode(name, file));
    REQUIRE(lines.size() == 1);
    CHECK(lines[0].find(name) != std::string::npos);
  }
  lines.clear();
  SoundSource source(Assets::Get<Sound>("no_such_sound"));
  CHECK(lines.size() == 1);
  Log::SetSink(before);

  source.Play();
  Audio::PlayOnce(std::shared_ptr<const Sound>());
  Pass(1);
  CHECK_FALSE(source.IsPlaying());
  CHECK(Sound::Decode("cut short", good.substr(0, good.size() / 2))->Length() == doctest::Approx(0.5f).epsilon(0.01));
}

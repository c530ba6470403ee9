// Turns a recipe into a sound file: sounds RECIPE.sound TARGET.ogg
#include <sndfile.h>

#include <cstdint>
#include <cstdio>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "tools/sounds/Instruments.h"
#include "tools/sounds/Mixer.h"

namespace {

void WriteVorbis(const Mix& mix, const std::string& path) {
  SF_INFO info{.samplerate = Rate, .channels = mix.channels, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  if (!file) throw std::runtime_error(path + ": " + sf_strerror(nullptr));
  double quality = mix.channels == 2 ? 0.2 : 0.5;  // music stays behind the effects, and lasts for minutes
  sf_command(file, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof(quality));
  // In small parts: the encoder keeps all it is given at once on the stack.
  const auto frames = static_cast<sf_count_t>(mix.samples.size()) / mix.channels;
  sf_count_t written = 0;
  for (sf_count_t part = 1; written < frames && part > 0; written += part) {
    part = sf_writef_float(file, mix.samples.data() + written * mix.channels,
                           std::min<sf_count_t>(4096, frames - written));
  }
  if (sf_close(file) != 0 || written != frames) throw std::runtime_error(path + " can't be written");
}

// Every Ogg stream gets a random number. The same recipe must give the same bytes, so it is set to 1 in each page, and
// the page's checksum with it.
void FixStreamNumber(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(in), {}};
  auto at = [&](size_t i) { return static_cast<uint8_t>(bytes.at(i)); };
  for (size_t page = 0; page < bytes.size();) {
    size_t size = 27 + at(page + 26);
    for (size_t i = 27, end = size; i < end; ++i) size += at(page + i);
    bytes.replace(page + 14, 4, std::string{1, 0, 0, 0});
    bytes.replace(page + 22, 4, std::string(4, '\0'));
    uint32_t sum = 0;
    for (size_t i = 0; i < size; ++i) {
      sum ^= static_cast<uint32_t>(at(page + i)) << 24;
      for (int bit = 0; bit < 8; ++bit) sum = sum << 1 ^ (sum >> 31 ? 0x04c11db7 : 0);
    }
    for (size_t i = 0; i < 4; ++i) bytes[page + 22 + i] = static_cast<char>(sum >> (8 * i));
    page += size;
  }
  std::ofstream(path, std::ios::binary) << bytes;
}

}  // namespace

int main(int count, char** words) {
  if (count != 3) {
    std::fputs("usage: sounds RECIPE.sound TARGET.ogg\n", stderr);
    return 2;
  }
  try {
    WriteVorbis(Perform(Recipe::Read(words[1])), words[2]);
    FixStreamNumber(words[2]);
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}

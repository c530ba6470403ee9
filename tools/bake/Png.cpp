/*
 * Builds the bytes of a PNG file in memory: the signature, the header, all rows in one packed
 * chunk, and the end mark. PNG stores colours that are not multiplied by alpha, so Png divides
 * them back while it gathers the rows.
 */
#include "tools/bake/Png.h"

#include <libdeflate.h>

#include <memory>

namespace bake {
namespace {

constexpr int effort = 9;  // of 12. More takes several times as long, for a few percent

// Highest byte first, as PNG wants: 1024 becomes 0, 0, 4, 0.
void AppendNumber(std::string& bytes, size_t number) {
  for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift);
}

void AppendChunk(std::string& file, const std::string& kind, const std::string& data) {
  // The checksum covers kind and data, the length only the data.
  const std::string chunk = kind + data;
  AppendNumber(file, data.size());
  file += chunk;
  AppendNumber(file, libdeflate_crc32(0, chunk.data(), chunk.size()));
}

std::string Deflated(const std::string& bytes) {
  const std::unique_ptr<libdeflate_compressor, void (*)(libdeflate_compressor*)> packer(
      libdeflate_alloc_compressor(effort), libdeflate_free_compressor);
  // Room for the most that packing can need, cut down afterwards to what it took.
  std::string packed(libdeflate_zlib_compress_bound(packer.get(), bytes.size()), 0);
  packed.resize(libdeflate_zlib_compress(packer.get(), bytes.data(), bytes.size(), packed.data(), packed.size()));
  return packed;
}

}  // namespace

std::string Png(const Image& image) {
  std::string header, rows;
  AppendNumber(header, image.width);
  AppendNumber(header, image.height);
  header += {8, 6, 0, 0, 0};  // bits of a channel; red, green, blue and alpha; nothing unusual
  for (int y = 0; y < image.height; y++) {
    rows += '\0';  // no filter
    for (int x = 0; x < image.width; x++) {
      const uint32_t pixel = image.At(x, y), alpha = pixel >> 24;
      // 64 at alpha 128 becomes (64 * 255 + 64) / 128 = 128. Alpha 0 must not divide.
      for (int shift : {16, 8, 0}) rows += char(alpha ? ((pixel >> shift & 255) * 255 + alpha / 2) / alpha : 0);
      rows += char(alpha);
    }
  }
  std::string file = "\x89PNG\r\n\x1a\n";
  AppendChunk(file, "IHDR", header);
  AppendChunk(file, "IDAT", Deflated(rows));
  AppendChunk(file, "IEND", "");
  return file;
}

}  // namespace bake

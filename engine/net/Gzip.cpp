#include "engine/net/Gzip.h"

#include <libdeflate.h>

#include <memory>
#include <new>

namespace engine {
namespace {

constexpr int Effort = 1;  // of 12. More takes three times as long, for a few percent
constexpr size_t SizeBytes = 4;

// What the last of the packed texts says of itself: mostly there is only one.
size_t SizeAtEnd(std::string_view packed) {
  uint32_t size = 0;
  if (packed.size() >= SizeBytes) std::memcpy(&size, packed.end() - SizeBytes, SizeBytes);
  return size;
}

}  // namespace

std::string Gzip::Pack(std::string_view bytes) {
  const std::unique_ptr<libdeflate_compressor, void (*)(libdeflate_compressor*)> packer(
      libdeflate_alloc_compressor(Effort), libdeflate_free_compressor);
  if (!packer) throw std::bad_alloc();
  std::string packed(libdeflate_gzip_compress_bound(packer.get(), bytes.size()), 0);
  packed.resize(libdeflate_gzip_compress(packer.get(), bytes.data(), bytes.size(), packed.data(), packed.size()));
  return packed;
}

std::optional<std::string> Gzip::Unpack(std::string_view bytes, size_t limit) {
  const std::unique_ptr<libdeflate_decompressor, void (*)(libdeflate_decompressor*)> reader(
      libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
  if (!reader) throw std::bad_alloc();
  std::string unpacked;
  do {  // several packed texts may follow each other
    const size_t before = unpacked.size(), most = limit - before;
    size_t taken = 0, made = 0;
    libdeflate_result result = LIBDEFLATE_INSUFFICIENT_SPACE;
    for (size_t room = std::max<size_t>(SizeAtEnd(bytes), 1024); result == LIBDEFLATE_INSUFFICIENT_SPACE; room *= 2) {
      unpacked.resize(before + std::min(room, most));
      result = libdeflate_gzip_decompress_ex(reader.get(), bytes.data(), bytes.size(), unpacked.data() + before,
                                             unpacked.size() - before, &taken, &made);
      if (room >= most) break;
    }
    if (result != LIBDEFLATE_SUCCESS) return {};
    unpacked.resize(before + made);
    bytes.remove_prefix(taken);
  } while (!bytes.empty());
  return unpacked;
}

}  // namespace engine

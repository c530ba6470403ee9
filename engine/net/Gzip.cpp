/*
 * Packs and unpacks gzip in memory with libdeflate, which needs the whole output buffer
 * beforehand. Pack asks for an upper bound; Unpack starts from the size noted in the data and
 * grows up to the limit.
 */
#include "engine/net/Gzip.h"

#include <libdeflate.h>

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <memory>
#include <new>

namespace engine {
namespace {

constexpr int Effort = 1;  // of 12. More takes three times as long, for a few percent
constexpr size_t SizeBytes = 4;

// What the last of the packed texts says of itself: mostly there is only one.
size_t SizeAtEnd(std::string_view packed) {
  // Only a first guess: too short a text gives 0, and the field holds the size modulo 2^32.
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
  // The limit also caps a false size, so damaged data can't ask for more memory than that.
  std::string unpacked(std::min(limit, std::max<size_t>(SizeAtEnd(bytes), 1024)), 0);
  size_t length = 0;
  do {  // several packed texts may follow each other
    size_t taken = 0, made = 0;
    const libdeflate_result result = libdeflate_gzip_decompress_ex(
        reader.get(), bytes.data(), bytes.size(), unpacked.data() + length, unpacked.size() - length, &taken, &made);
    // Doubles, as from 1024 to 2048, and decodes the same packed text again from its start, since
    // neither length nor bytes has moved. At the limit it falls through and gives none.
    if (result == LIBDEFLATE_INSUFFICIENT_SPACE && unpacked.size() < limit) {
      unpacked.resize(std::min(limit, 2 * unpacked.size()));
      continue;
    }
    if (result != LIBDEFLATE_SUCCESS) return {};
    length += made;
    bytes.remove_prefix(taken);
  } while (!bytes.empty());
  unpacked.resize(length);
  return unpacked;
}

}  // namespace engine

#include "engine/net/Gzip.h"

#include <zlib.h>

namespace engine {
namespace {

constexpr int GzipWindow = 15 + 16;  // how zlib is told to use this header and no other
constexpr size_t Step = 1 << 30;     // zlib counts in 32 bits

Bytef* Raw(std::string_view bytes) { return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data())); }

}  // namespace

std::string Gzip::Pack(std::string_view bytes) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::bad_alloc();
  std::string packed;
  char buffer[16 << 10];
  int state = Z_OK;
  while (state != Z_STREAM_END) {
    const size_t count = std::min(bytes.size(), Step);
    stream.next_in = Raw(bytes);
    stream.avail_in = uInt(count);
    stream.next_out = Raw({buffer, sizeof buffer});
    stream.avail_out = sizeof buffer;
    state = deflate(&stream, count == bytes.size() ? Z_FINISH : Z_NO_FLUSH);
    bytes.remove_prefix(count - stream.avail_in);
    packed.append(buffer, sizeof buffer - stream.avail_out);
  }
  deflateEnd(&stream);
  return packed;
}

std::optional<std::string> Gzip::Unpack(std::string_view bytes, size_t limit) {
  z_stream stream{};
  if (inflateInit2(&stream, GzipWindow) != Z_OK) throw std::bad_alloc();
  const std::unique_ptr<z_stream, int (*)(z_stream*)> ending(&stream, inflateEnd);
  std::string unpacked;
  char buffer[16 << 10];
  while (true) {
    const size_t count = std::min(bytes.size(), Step);
    stream.next_in = Raw(bytes);
    stream.avail_in = uInt(count);
    stream.next_out = Raw({buffer, sizeof buffer});
    stream.avail_out = sizeof buffer;
    const int state = inflate(&stream, Z_NO_FLUSH);
    bytes.remove_prefix(count - stream.avail_in);
    const size_t made = sizeof buffer - stream.avail_out;
    if ((state != Z_OK && state != Z_STREAM_END) || made > limit - unpacked.size()) return {};
    unpacked.append(buffer, made);
    if (state != Z_STREAM_END) continue;
    if (bytes.empty()) return unpacked;
    inflateReset(&stream);  // several packed texts may follow each other
  }
}

}  // namespace engine

/*
 * Checks digests, ciphers, Base64 and gzip against fixed examples, and the last three in both
 * directions as well. Input that is damaged or of a wrong size must give no result at all, which
 * tests false, rather than a partial one. Binary values are written as hex and pass through
 * FromHex on the way in and ToHex on the way out.
 */
#include <doctest/doctest.h>

#include "engine/net/Base64.h"
#include "engine/net/Cipher.h"
#include "engine/net/Digest.h"
#include "engine/net/Gzip.h"
#include "engine/platform/RandomId.h"

using namespace engine;

namespace {

// Two digits make a byte, so text needs an even length; std::stoi throws on a pair it can't read.
std::string FromHex(std::string_view text) {
  std::string bytes;
  for (size_t i = 0; i < text.size(); i += 2) bytes += char(std::stoi(std::string(text.substr(i, 2)), nullptr, 16));
  return bytes;
}

}  // namespace

TEST_CASE("digests match their published examples") {
  CHECK(Digest::Md5("") == "d41d8cd98f00b204e9800998ecf8427e");
  CHECK(Digest::Md5("message digest") == "f96b697d7cb7938d525a2f31aaf161d0");
  CHECK(Digest::Sha1("abc") == "a9993e364706816aba3e25717850c26c9cd0d89d");
  CHECK(Digest::Sha256("abc") == "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST_CASE("ciphers match their published examples") {
  struct Case {
    const char *key, *text, *result;
  };
  for (const Case& each : {Case{"Key", "Plaintext", "bbf316e8d940af0ad3"}, Case{"Wiki", "pedia", "1021bf0420"},
                           Case{"Secret", "Attack at dawn", "4543cb48deea40ac797757fb1333"}}) {
    CHECK(ToHex(*Cipher::Rc4(each.text, each.key)) == each.result);
  }
  CHECK_FALSE(Cipher::Rc4("text", ""));

  const auto block = FromHex("6bc1bee22e409f96e93d7e117393172a");
  const auto key128 = FromHex("2b7e151628aed2a6abf7158809cf4f3c");
  const auto key256 = FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
  const auto start = FromHex("000102030405060708090a0b0c0d0e0f");
  const auto ecb = Cipher::EncryptAes128Ecb(block, key128), cbc = Cipher::EncryptAes256Cbc(block, key256, start);
  // The 16 bytes of text fill their block, so padding adds a second one; the example covers the
  // first alone.
  CHECK(ToHex(ecb->substr(0, 16)) == "3ad77bb40d7a3660a89ecaf32466ef97");
  CHECK(ToHex(cbc->substr(0, 16)) == "f58c4c04d6e5f1ba779eabfb5f7bfbd6");
  CHECK(Cipher::DecryptAes128Ecb(*ecb, key128) == block);
  CHECK(Cipher::DecryptAes256Cbc(*cbc, key256, start) == block);
  // Even an empty text becomes a block of padding, so the way back works, while an empty cipher
  // text is refused below.
  CHECK(Cipher::DecryptAes256Cbc(*Cipher::EncryptAes256Cbc("", key256, start), key256, start) == "");

  // The failures in turn: 31 bytes aren't whole blocks, one block alone lacks its padding, there
  // is nothing at all, the key has 16 bytes instead of 32, the start has 5 instead of 16.
  CHECK_FALSE(Cipher::DecryptAes128Ecb(ecb->substr(1), key128));
  CHECK_FALSE(Cipher::DecryptAes128Ecb(ecb->substr(0, 16), key128));
  CHECK_FALSE(Cipher::DecryptAes256Cbc("", key256, start));
  CHECK_FALSE(Cipher::EncryptAes256Cbc(block, key128, start));
  CHECK_FALSE(Cipher::EncryptAes256Cbc(block, key256, "short"));
}

TEST_CASE("base64 both ways") {
  for (const auto& [bytes, text] : {std::pair<std::string, std::string>{"", ""},
                                    {"f", "Zg=="},
                                    {"fo", "Zm8="},
                                    {"foo", "Zm9v"},
                                    {"foobar", "Zm9vYmFy"},
                                    {std::string("\xff\0\xfe", 3), "/wD+"}}) {
    CHECK(Base64::Encode(bytes) == text);
    CHECK(Base64::Decode(text) == bytes);
  }
  CHECK(Base64::Decode(" Zm9v\r\nYmFy\n") == "foobar");
  for (auto bad : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Z=g=", "Zm9*", "Zm-_"}) {
    CAPTURE(bad);
    CHECK_FALSE(Base64::Decode(bad));
  }
}

TEST_CASE("gzip both ways, with a limit") {
  const std::string text = RandomBytes(100'000) + std::string(1'000'000, 'a');
  const std::string packed = Gzip::Pack(text);
  // The random bytes hardly shrink and the million equal ones almost vanish, so the result is a
  // little over 100,000.
  CHECK(packed.size() < 110'000);
  CHECK(Gzip::Unpack(packed, text.size()) == text);
  CHECK_FALSE(Gzip::Unpack(packed, text.size() - 1));
  CHECK(Gzip::Unpack(Gzip::Pack("")) == "");
  CHECK(Gzip::Unpack(Gzip::Pack("one ") + Gzip::Pack("two")) == "one two");
  // Made by gzip itself, with a file name in its header.
  CHECK(Gzip::Unpack(FromHex("1f8b08080000000002036e616d6500cb48cdc9c95728cf2fca4901008511"
                             "4a0d0b000000")) == "hello world");

  std::string broken = packed;
  // This bit lies in the random part, where any byte is plausible, so the checksum at the end of
  // the gzip data has to catch it.
  broken[50'000] ^= 1;
  CHECK_FALSE(Gzip::Unpack(broken));
  CHECK_FALSE(Gzip::Unpack(packed.substr(0, packed.size() - 1)));
  CHECK_FALSE(Gzip::Unpack(""));
  CHECK_FALSE(Gzip::Unpack("not packed"));

  // A stranger may send as many as fit into a request: each must cost next to nothing, or this takes minutes.
  const std::string empty = Gzip::Pack(""), last(7'000'000, 'a');
  std::string crowd;
  for (int i = 0; i < 20'000; ++i) crowd += empty;
  CHECK(Gzip::Unpack(crowd + Gzip::Pack(last)) == last);
}

/*
 * Enciphers and deciphers whole texts in memory, and checks Ed25519 signatures. The AES methods
 * differ only in the cipher and direction they hand to Run, which checks the sizes and takes
 * OpenSSL through its three steps. RC4 is worked out here and needs no context. No state is kept
 * between calls.
 */
#include "engine/net/Cipher.h"

#include <openssl/evp.h>

namespace engine {
namespace {

const unsigned char* Raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

// ECB has no start vector: its expected length is 0, which the default `start` meets.
std::optional<std::string> Run(bool encrypt, const EVP_CIPHER* kind, std::string_view text, std::string_view key,
                               std::string_view start = {}) {
  // OpenSSL reads as many key and start bytes as the cipher wants, whatever the views hold, so the
  // lengths must match exactly. The text's length must fit an int, with room left for a block.
  if (key.size() != size_t(EVP_CIPHER_get_key_length(kind)) || start.size() != size_t(EVP_CIPHER_get_iv_length(kind)) ||
      text.size() > size_t(std::numeric_limits<int>::max() - EVP_MAX_BLOCK_LENGTH)) {
    return {};
  }
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // Padding makes the result longer than the text: 16 bytes in CBC become 32.
  std::string result(text.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  unsigned char* out = reinterpret_cast<unsigned char*>(result.data());
  int length = 0, rest = 0;
  // The order is fixed: Final writes behind what Update made. When deciphering with padding it
  // also fails if the padding is wrong, as it mostly is after a wrong key.
  if (!EVP_CipherInit_ex(context.get(), kind, nullptr, Raw(key), Raw(start), encrypt) ||
      !EVP_CipherUpdate(context.get(), out, &length, Raw(text), int(text.size())) ||
      !EVP_CipherFinal_ex(context.get(), out + length, &rest)) {
    return {};
  }
  result.resize(length + rest);
  return result;
}

}  // namespace

std::optional<std::string> Cipher::EncryptAes256Cbc(std::string_view text, std::string_view key,
                                                    std::string_view start) {
  return Run(true, EVP_aes_256_cbc(), text, key, start);
}
std::optional<std::string> Cipher::DecryptAes256Cbc(std::string_view text, std::string_view key,
                                                    std::string_view start) {
  return Run(false, EVP_aes_256_cbc(), text, key, start);
}
std::optional<std::string> Cipher::EncryptAes128Ecb(std::string_view text, std::string_view key) {
  return Run(true, EVP_aes_128_ecb(), text, key);
}
std::optional<std::string> Cipher::DecryptAes128Ecb(std::string_view text, std::string_view key) {
  return Run(false, EVP_aes_128_ecb(), text, key);
}
std::optional<std::string> Cipher::EncryptAes256Cfb(std::string_view text, std::string_view key,
                                                    std::string_view start) {
  return Run(true, EVP_aes_256_cfb128(), text, key, start);
}
std::optional<std::string> Cipher::DecryptAes256Cfb(std::string_view text, std::string_view key,
                                                    std::string_view start) {
  return Run(false, EVP_aes_256_cfb128(), text, key, start);
}

bool Cipher::IsSignedEd25519(std::string_view text, std::string_view signature, std::string_view publicKey) {
  // A public key of the wrong length gives no key object, and the answer is then false.
  const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(
      EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, Raw(publicKey), publicKey.size()), EVP_PKEY_free);
  const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  // No digest is named, because Ed25519 does its own hashing. Failure may be 0 or negative, hence
  // the comparison with 1.
  return key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(context.get(), Raw(signature), signature.size(), Raw(text), text.size()) == 1;
}

// By hand: OpenSSL 3 offers it only where its legacy provider is installed and loaded.
std::optional<std::string> Cipher::Rc4(std::string_view text, std::string_view key) {
  // The key is repeated over the 256 places of the state, so an empty one would divide by zero and
  // bytes past 256 would go unused.
  if (key.empty() || key.size() > 256) return {};
  std::array<uint8_t, 256> state;
  for (int i = 0; i < 256; ++i) state[i] = uint8_t(i);
  for (int i = 0, j = 0; i < 256; ++i) {
    j = (j + state[i] + uint8_t(key[i % key.size()])) & 255;
    std::swap(state[i], state[j]);
  }
  std::string result(text);
  // These wrap from 255 to 0 by their type, which is the modulo the method needs.
  uint8_t i = 0, j = 0;
  for (char& c : result) {
    j += state[++i];
    std::swap(state[i], state[j]);
    // The stream depends on the key alone, so a second pass over the result gives the text back.
    c ^= char(state[uint8_t(state[i] + state[j])]);
  }
  return result;
}

}  // namespace engine

#include "engine/values/md5.h"

#include <openssl/evp.h>

#include <stdexcept>

namespace velden {

struct Md5::Context {
  EVP_MD_CTX* digest = EVP_MD_CTX_new();
  ~Context() { EVP_MD_CTX_free(digest); }
};

Md5::Md5() : _context(std::make_unique<Context>()) {
  static const EVP_MD* md5 = EVP_MD_fetch(nullptr, "MD5", nullptr);  // looked up once, not for every file
  if (!EVP_DigestInit_ex(_context->digest, md5, nullptr)) throw std::runtime_error("MD5 is not to be had");
}
Md5::~Md5() = default;

void Md5::Add(std::string_view bytes) { EVP_DigestUpdate(_context->digest, bytes.data(), bytes.size()); }

std::string Md5::Text() {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int size = 0;
  EVP_DigestFinal_ex(_context->digest, digest, &size);
  std::string text;
  for (unsigned i = 0; i < size; ++i)
    for (int half : {digest[i] >> 4, digest[i] & 15}) text += "0123456789ABCDEF"[half];
  return text;
}

std::string DigestText(std::string_view bytes) {
  Md5 digest;
  digest.Add(bytes);
  return digest.Text();
}

}  // namespace velden

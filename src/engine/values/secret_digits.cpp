#include "engine/values/secret_digits.h"

#include <openssl/rand.h>

#include <stdexcept>

namespace velden {

String SecretDigits(int count) {
  std::uint32_t words[4];
  if (RAND_bytes(reinterpret_cast<unsigned char*>(words), sizeof words) != 1)
    throw std::runtime_error("there are no random numbers");
  String digits = "";
  for (std::uint32_t word : words) digits += Format("{0:x8}", word);
  return digits.Substring(0, count);
}

}  // namespace velden

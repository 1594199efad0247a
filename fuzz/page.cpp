// Feeds broken bytes to whatever reads web pages:
//   scripts/build fuzz fuzz_page && build/fuzz/fuzz_page -max_total_time=60
#include "engine/platform/page_text.h"

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  for (auto& part : velden::ReadPage({reinterpret_cast<const char*>(data), size})) {
    std::size_t end = 0;
    for (auto& span : part.spans) {
      if (span.from < end || span.to <= span.from || span.to > part.text.size()) __builtin_trap();
      end = span.to;
    }
  }
  return 0;
}

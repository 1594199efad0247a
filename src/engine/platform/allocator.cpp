#include "engine/platform/allocator.h"

#include <mimalloc.h>

#pragma weak mi_option_set  // the sanitizers bring an allocator of their own

namespace velden {

void KeepFreedMemoryAWhile() {
  constexpr long Milliseconds = 100;
  if (auto* set = &mi_option_set) set(mi_option_decommit_delay, Milliseconds);
}

}  // namespace velden

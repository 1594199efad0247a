// For tests and tools: how much memory of the main thread's heap is in use.
#pragma once
#include <mimalloc.h>

extern "C" {  // missing with the sanitizers, which have their own allocator
[[gnu::weak]] mi_heap_t* mi_heap_get_default();
[[gnu::weak]] bool mi_heap_visit_blocks(const mi_heap_t*, bool, mi_block_visit_fun*, void*);
}

namespace velden {

inline double KilobytesInUse() {  // 0 if it can't be told
  std::size_t bytes = 0;
  auto add = [](const mi_heap_t*, const mi_heap_area_t* area, void*, std::size_t, void* sum) {
    *static_cast<std::size_t*>(sum) += area->used * area->block_size;
    return true;
  };
  if (mi_heap_visit_blocks) mi_heap_visit_blocks(mi_heap_get_default(), /*visit_all_blocks=*/false, add, &bytes);
  return static_cast<double>(bytes) / 1024;
}

}  // namespace velden

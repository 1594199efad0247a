#include "engine/platform/allocator.h"

#include <mimalloc.h>
#include <sys/mman.h>

#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>

#pragma weak mi_option_set  // builds with sanitizers have another allocator
#pragma weak mi_manage_os_memory

namespace velden {

void AvoidPageFaults() {
  constexpr long Milliseconds = 1000;
  constexpr std::size_t Size = std::size_t(1) << 30, Alignment = std::size_t(32) << 20;  // as the allocator requires
  auto* set = &mi_option_set;
  auto* manage = &mi_manage_os_memory;
  static bool isDone = false;
  if (!set || !manage || std::exchange(isDone, true)) return;
  set(mi_option_decommit_delay, Milliseconds);
  auto adviseLargePages = [](std::uintptr_t start, std::size_t size) {
    madvise(reinterpret_cast<void*>(start), size, MADV_HUGEPAGE);
  };
  // The memory that this thread already uses is nearly empty, so it gets large pages too.
  auto taken = std::make_unique<char>();
  adviseLargePages(reinterpret_cast<std::uintptr_t>(taken.get()) / Alignment * Alignment, Alignment);
  // Reserves only addresses. Memory is assigned when it is written to.
  void* room =
      mmap(nullptr, Size + Alignment, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS | MAP_NORESERVE, -1, 0);
  if (room == MAP_FAILED) return;
  auto start = (reinterpret_cast<std::uintptr_t>(room) + Alignment - 1) / Alignment * Alignment;
  adviseLargePages(start, Size);
  manage(reinterpret_cast<void*>(start), Size, /*is_committed=*/false, /*is_large=*/false, /*is_zero=*/true,
         /*numa_node=*/-1);
}

}  // namespace velden

// How the program's allocator deals with the system.
#pragma once
#include <cstdint>
#include <span>

namespace velden {

// Loading frees and takes megabytes from one frame to the next. Memory that is new, or has gone back to the system in
// between, comes page by page, which costs more than the decoding. So the first gigabyte comes in large pages, where
// the system has such, and what is freed is kept for a while.
void AvoidPageFaults();

// For what is large and was allocated by another thread, just before it is freed: the allocator keeps such memory until
// that thread allocates again. Only whole large pages go back, since those are cheap to get anew.
void ReturnLargePages(std::span<std::uint8_t> memory);

}  // namespace velden

// How the program's allocator deals with the system.
#pragma once

namespace velden {

// Loading frees and takes megabytes from one frame to the next. Memory that is new, or has gone back to the system in
// between, comes page by page, which costs more than the decoding. So the first gigabyte comes in large pages, where
// the system has such, and what is freed is kept for a while.
void AvoidPageFaults();

}  // namespace velden

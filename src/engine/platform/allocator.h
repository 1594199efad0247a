// How the program's allocator gets memory from the system.
#pragma once

namespace velden {

// Loading allocates and frees megabytes from one frame to the next. The system hands out fresh memory page by page,
// which costs more time than the decoding. So the first gigabyte comes in large pages, if the system has them, and
// freed memory is kept for a while.
void AvoidPageFaults();

}  // namespace velden

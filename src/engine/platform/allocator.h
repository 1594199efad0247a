// How the program's allocator deals with the system.
#pragma once

namespace velden {

// Loading frees and takes megabytes from one frame to the next. Memory that has gone back to the system in between
// comes again page by page, which costs more than the decoding.
void KeepFreedMemoryAWhile();

}  // namespace velden

// The calls that led to an exception. Every throw notes them: programs are linked with --wrap=__cxa_throw.
#pragma once
#include <exception>
#include <string>

namespace velden {

// "velden+0x1a2b velden+0x3c4d", the innermost call first; llvm-symbolizer turns each into a file and a line. Empty if
// this thread has thrown another exception since.
std::string TraceOf(const std::exception& caught);

}  // namespace velden

// Where an exception came from, for people: the log names each call by its address in the program.
#pragma once
#include <string>

namespace velden {

// "…\n  at engine_test+0x1a2b engine_test+0x3c4d" becomes "…\n  at src/engine/x.cpp:12:3\n  at …", the innermost first.
// All stays as it is where the program can't be read.
std::string WithSourceLines(const std::string& logged);

}  // namespace velden

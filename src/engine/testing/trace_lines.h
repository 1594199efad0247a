// Makes exceptions' traces readable: the log gives only each call's address in the program.
#pragma once
#include <string>

namespace velden {

// "…\n  at engine_test+0x1a2b engine_test+0x3c4d" becomes "…\n  at src/engine/x.cpp:12:3\n  at …", the innermost call
// first. If the program can't be read, the text stays as it is.
std::string WithSourceLines(const std::string& logged);

}  // namespace velden

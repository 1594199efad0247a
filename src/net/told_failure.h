// Thrown where an answer is applied: its popup has these texts, where others only speak of an unexpected error.
#pragma once
#include <stdexcept>
#include <string>

namespace velden {

struct ToldFailure : std::runtime_error {
  ToldFailure(const std::string& what, const char* title, const char* text)
      : runtime_error(what), title(title), text(text) {}
  const char *title, *text;
};

}  // namespace velden

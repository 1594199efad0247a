// Thrown while an answer is applied. The popup then has these texts, instead of speaking of an unexpected error.
#pragma once
#include <stdexcept>
#include <string>

namespace velden {

struct FailureWithTexts : std::runtime_error {
  FailureWithTexts(const std::string& what, const char* title, const char* text)
      : runtime_error(what), title(title), text(text) {}
  const char *title, *text;
};

}  // namespace velden

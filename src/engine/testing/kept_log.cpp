// Shows what a test without a Stage has logged, but only if the test fails, or with VELDEN_LOG=1.
#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <string>

#include "engine/objects/log_print.h"
#include "engine/testing/trace_lines.h"

namespace velden {
namespace {

std::mutex writing;  // workers also log outside a world
std::string kept;

class KeptLog : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    PrintLogWith([](LogKind, const String& text) {
      std::lock_guard lock(writing);
      kept += text.str() + "\n";
    });
  }
  void OnTestStart(const testing::TestInfo&) override {
    std::lock_guard lock(writing);
    kept.clear();
  }
  void OnTestEnd(const testing::TestInfo& test) override {
    std::lock_guard lock(writing);
    if (test.result()->Failed()) std::fputs(WithSourceLines(kept).c_str(), stderr);
  }
};

const bool isListening = [] {
  if (!std::getenv("VELDEN_LOG")) testing::UnitTest::GetInstance()->listeners().Append(new KeptLog);
  return true;
}();

}  // namespace
}  // namespace velden

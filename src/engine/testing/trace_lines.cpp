#include "engine/testing/trace_lines.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <map>
#include <mutex>
#include <sstream>
#include <vector>

#include "engine/objects/log.h"
#include "engine/objects/throw_trace.h"

namespace velden {
namespace {

std::string OutputOf(const std::string& command) {
  std::string output;
  FILE* program = popen(command.c_str(), "r");
  if (!program) return output;
  char part[4096];
  while (std::size_t size = std::fread(part, 1, sizeof part, program)) output.append(part, size);
  pclose(program);
  return output;
}

// Gives "src/quest/x.cpp:12:3", wherever the program was compiled. Empty for libraries, and for code that only passes
// calls on.
std::string PlaceInCheckout(const std::string& place) {
  for (const char* folder : {"/src/", "/sandbox/"})
    if (auto at = place.rfind(folder);
        at != place.npos && place.find("/engine/values/") == place.npos && place.find("/throw_trace.") == place.npos)
      return place.substr(at + 1);
  return "";
}

// `trace`: "engine_test+0x1a2b engine_test+0x3c4d". Remembers the lines, because the same exception is often logged in
// each frame.
const std::string& LinesOf(const std::string& trace) {
  static std::mutex reading;
  static std::map<std::string, std::string> known;
  std::lock_guard lock(reading);
  auto [entry, isNew] = known.try_emplace(trace);
  if (!isNew) return entry->second;
  std::error_code unreadable;
  std::string program = std::filesystem::read_symlink("/proc/self/exe", unreadable), calls;
  std::string own = std::filesystem::path(program).filename().string() + "+";
  std::istringstream words(trace);
  for (std::string call; words >> call;)
    if (call.starts_with(own)) calls += " " + call.substr(own.size());
  std::string reader = "llvm-symbolizer-19 --functions=none --no-inlines -e '" + program + "'" + calls + " 2>/dev/null";
  std::istringstream places(calls.empty() ? "" : OutputOf(reader));  // without an address it would wait for one
  for (std::string place; std::getline(places, place);)
    if (std::string shown = PlaceInCheckout(place); !shown.empty()) entry->second += Log::TraceMark + shown;
  if (entry->second.empty()) entry->second = Log::TraceMark + trace;
  return entry->second;
}

// Also shows where an exception came from that ends a test. It is still the current one when the failure is recorded.
class ThrowPlace : public testing::EmptyTestEventListener {
  void OnTestPartResult(const testing::TestPartResult& result) override {
    if (result.passed() || result.file_name() || !std::current_exception()) return;
    try {
      throw;
    } catch (const std::exception& error) {
      if (std::string trace = TraceOf(error); !trace.empty())
        std::fprintf(stderr, "Thrown%s\n", LinesOf(trace).c_str());
    } catch (...) {
    }
  }
};
const bool isPlaceTold = [] {
  testing::UnitTest::GetInstance()->listeners().Append(new ThrowPlace);
  return true;
}();

}  // namespace

std::string WithSourceLines(const std::string& logged) {
  constexpr std::string_view Mark = Log::TraceMark;
  std::string text;
  std::size_t done = 0;
  for (std::size_t mark; (mark = logged.find(Mark, done)) != logged.npos;) {
    std::size_t end = std::min(logged.find('\n', mark + Mark.size()), logged.size());
    text += logged.substr(done, mark - done) + LinesOf(logged.substr(mark + Mark.size(), end - mark - Mark.size()));
    done = end;
  }
  return text + logged.substr(done);
}

}  // namespace velden

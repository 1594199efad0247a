#include "engine/objects/log.h"

#include <cstdio>

#include "engine/objects/log_print.h"
#include "engine/objects/throw_trace.h"
#include "engine/objects/world.h"

namespace velden {

namespace {
struct LogState {
  bool enabled = true;
  Event<LogKind, const String&> onMessage;
};
constinit Global<LogState> logState;
bool isPrinted = true;

void PrintToErrors(LogKind kind, const String& text) {
  constexpr const char* Names[] = {"", "warning: ", "error: ", "exception: "};
  std::fprintf(stderr, "%s%.*s\n", Names[static_cast<int>(kind)], static_cast<int>(text.view().size()),
               text.view().data());
}
void (*Print)(LogKind kind, const String& text) = PrintToErrors;
}  // namespace

void Log::Write(LogKind kind, const String& text) {
  if (!World::Exists()) return Print(kind, text);
  World& world = World::Current();
  if (!world.IsMainThread()) return world.Post([kind, text] { Write(kind, text); });
  if (logState->enabled && isPrinted) Print(kind, text);
  if (logState->enabled || kind == LogKind::EXCEPTION) logState->onMessage.Invoke(kind, text);
}

Event<LogKind, const String&>& Log::OnMessage() { return logState->onMessage; }
void Log::SetEnabled(bool on) { logState->enabled = on; }
void SetLogPrinted(bool on) { isPrinted = on; }
void PrintLogWith(void (*print)(LogKind kind, const String& text)) { Print = print; }

void LogCaught(const char* where) {
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Exception(Format("{0}: {1}{2}{3}", where, error.what(), Log::TraceMark, TraceOf(error)));
  } catch (...) {
    Log::Exception(Format("{0}: unknown", where));
  }
}

}  // namespace velden

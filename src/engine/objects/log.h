// The debug log.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

enum class LogKind : std::uint8_t { DEBUG, WARNING, ERROR, EXCEPTION };

struct Log {
  static constexpr auto TraceMark = "\n  at ";  // stands between an exception's text and its trace

  static void Debug(const String& text) { Write(LogKind::DEBUG, text); }
  static void Warning(const String& text) { Write(LogKind::WARNING, text); }
  static void Error(const String& text) { Write(LogKind::ERROR, text); }
  static void Exception(const String& text) { Write(LogKind::EXCEPTION, text); }
  static void Write(LogKind kind, const String& text);  // from any thread

  // The listeners of this world. They get exceptions even while the log is off.
  static Event<LogKind, const String&>& OnMessage();
  static void SetEnabled(bool on);
};

}  // namespace velden

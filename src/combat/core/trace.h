// The battle's running commentary. Its arguments are not even evaluated while the trace is off.
//   BATTLE_TRACE("SP加算処理 : {0}", GetLogUnitName());
// BATTLE_WARN is for what can happen in a sound battle too, such as a clamped rate. Broken data goes to Log itself.
#pragma once
#include "engine/objects/log.h"

namespace velden {

extern bool isBattleTraced;  // initially: whether VELDEN_LOG is set

}  // namespace velden

#define BATTLE_LOG_AS(kind, ...)                                 \
  do {                                                           \
    if (::velden::isBattleTraced) [[unlikely]]                   \
      ::velden::Log::Write(kind, ::velden::Format(__VA_ARGS__)); \
  } while (false)
#define BATTLE_TRACE(...) BATTLE_LOG_AS(::velden::LogKind::DEBUG, __VA_ARGS__)
#define BATTLE_WARN(...) BATTLE_LOG_AS(::velden::LogKind::WARNING, __VA_ARGS__)

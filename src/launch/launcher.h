// The launch: from a bare engine to a running client.
#pragma once
#include <deque>

#include "basics/scene_names.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(LaunchMode, DEBUG, RELEASE)

struct LaunchState {
  Action<> onLaunched;
  bool isInitialized = false;
  std::deque<String> reportedExceptions;  // the oldest first
  LaunchMode launchMode = LaunchMode::RELEASE;
  bool isLaunchModeLocked = false;
#ifdef NDEBUG
  bool hasDebugTools = false;  // the log is off, unless VELDEN_LOG is set
#else
  bool hasDebugTools = true;
#endif
};

struct Launcher {
  static constexpr std::size_t MostReportedExceptions = 64;
  static constinit Global<LaunchState> state;

  // Starts the app: opens the scene, then calls Init.
  static void Launch(const String& firstScene = SceneName::Launch);

  // Creates what outlives the scenes, then goes to "Startup". Called once, when the app has opened its first scene. If
  // that is one for developers, from a folder "DesignCheck" or "Editor", it stays open.
  static void Init();

  // Reports exceptions to the server, each once.
  static void ReportException(LogKind type, const String& message);

  static Task ApplySavedSound();  // the volumes that the player has chosen

  static LaunchMode launchMode() { return state->launchMode; }
  static void SetLaunchMode(LaunchMode mode) {
    if (!state->isLaunchModeLocked) state->launchMode = mode;
  }
};

}  // namespace velden

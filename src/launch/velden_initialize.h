// The launch: from a bare engine to a running client.
#pragma once
#include <deque>

#include "basics/scene_names.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(VeldenInitialize_LaunchMode, DEBUG, RELEASE)

struct LaunchState {
  Action<> onLaunched;
  bool Initialized = false;
  std::deque<String> reportedExceptions;  // the oldest first
  VeldenInitialize_LaunchMode _launchMode = VeldenInitialize_LaunchMode::RELEASE;
  bool IsLockLaunchMode = false;
#ifdef NDEBUG
  bool isDebugBuild = false;  // the log is off, unless VELDEN_LOG is set
#else
  bool isDebugBuild = true;
#endif
};

struct VeldenInitialize {
  using LaunchMode = VeldenInitialize_LaunchMode;
  static constexpr std::size_t exceptionLogMax = 64;
  static constinit Global<LaunchState> state;

  // How the app begins: opens the scene, then Init.
  static void Launch(const String& firstScene = SceneName::Launch);

  // Makes what outlives the scenes and goes to "Startup": once, when the app has opened its first scene. One from a
  // folder "DesignCheck" or "Editor" stays.
  static void Init();

  // Tells the server of exceptions, each once.
  static void ReportException(LogKind type, const String& message);

  static Task ApplySavedSound();  // as the player has set them

  static LaunchMode launchMode() { return state->_launchMode; }
  static void SetLaunchMode(LaunchMode mode) {
    if (!state->IsLockLaunchMode) state->_launchMode = mode;
  }
};

}  // namespace velden

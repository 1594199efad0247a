#include "frame/platform/analytics.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(AnalyticsManager)

static String NameOfEvent(TrackedEvent event) {
  return event == TrackedEvent::LOGIN_SUCCESS ? "velden_login" : "velden_" + NameOf(event).ToLower();
}

void AnalyticsManager::LogEvent(TrackedEvent eventName, std::int32_t freeInt, const String& freeString) {
  const String& userId = VeldenManager::state->userId;
  if (userId.IsNullOrEmpty()) return;
  try {
    DateTime now = Utility::ToDateTime(Utility::GetServerTimeNow());
    Platform::Current().analytics.Log({.name = NameOfEvent(eventName),
                                       .parameters = {{"velden_client_at", now.ToString("yyyy-MM-dd HH:mm:ss")},
                                                      {"velden_environment", String(Common::Define::Environment)},
                                                      {"velden_user_id", userId},
                                                      {"velden_free_int", std::int64_t{freeInt}},
                                                      {"velden_free_string", freeString}}});
  } catch (const std::exception& error) {
    Log::Debug(error.what());
  }
}

void AnalyticsManager::FirstFrame() {
  Platform::Current().analytics.CheckAvailable([](const String& missing) {
    if (missing.IsNull())
      Platform::Current().crashReports.SetKey("environment", Common::Define::Environment);
    else
      Log::Error(Format("Could not resolve all dependencies: {0}", missing));
  });
}

}  // namespace velden

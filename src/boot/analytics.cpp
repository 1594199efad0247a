#include "boot/analytics.h"

#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "frame/utility.h"
#include "frame/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(AnalyticsManager)

void AnalyticsManager::LogEvent(Common::Define::AnalyticsLogEventName eventName, std::int32_t freeInt,
                                const String& freeString) {
  DateTime now = Utility::UnixTimeConvertToDateTime(Utility::GetServerTimeNow());
  Platform::Current().analytics.Log({.name = "velden_" + NameOf(eventName).ToLower(),
                                     .parameters = {{"velden_client_at", now.ToString("yyyy-MM-dd HH:mm:ss")},
                                                    {"velden_environment", String(Common::Define::ENVIRONMENT)},
                                                    {"velden_user_id", VeldenManager::state->UserID},
                                                    {"velden_free_int", std::int64_t{freeInt}},
                                                    {"velden_free_string", freeString}}});
}

}  // namespace velden

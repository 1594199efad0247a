// Tells the analytics service how far players come.
#pragma once
#include "frame/define.h"
#include "frame/singleton.h"

namespace velden {

class AnalyticsManager : public SingletonSceneComponent<AnalyticsManager> {
 public:
  void LogEvent(Common::Define::AnalyticsLogEventName eventName, std::int32_t freeInt, const String& freeString);
};

}  // namespace velden

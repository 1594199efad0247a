// Tells the analytics service how far players come.
#pragma once
#include "basics/define.h"
#include "basics/singleton.h"

namespace velden {

class AnalyticsManager : public SingletonSceneComponent<AnalyticsManager> {
 public:
  // Nothing is sent before the first login, and failures are swallowed.
  void LogEvent(TrackedEvent eventName, std::int32_t freeInt = 0, const String& freeString = "none");
  void FirstFrame() override;
};

}  // namespace velden

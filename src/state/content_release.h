// Contents that open step by step.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

// Formerly in VeldenManager.
struct ContentRelease {
  // contents that open step by step
  static String FirstInState(std::uint32_t checkRelease, const String& contentReleaseId = "");
  static void SetContentRelease(const String& contentReleaseId, std::uint32_t viewRelease);
  static bool IsOpen(const String& contentReleaseId);
  static String GetContentReleaseCondition(const String& contentReleaseId);
  static bool CityReleaseCheck(const String& cityId);
  static bool GachaReviewCheck();
};

}  // namespace velden

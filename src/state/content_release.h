// Contents that open step by step.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestListTabType : std::int32_t;

struct ContentRelease {
  // Of all contents, or of one, the first at this stage (VeldenState::contentRelease); empty: none.
  static String FirstAtStage(std::uint32_t stage, const String& contentReleaseId = "");
  static void SetStage(const String& contentReleaseId, std::uint32_t releaseStage);
  static bool IsOpen(const String& contentReleaseId);
  static bool IsLocked(const String& contentReleaseId);  // closed, and the tables name a quest that opens it
  static String IdOf(EnumQuestListTabType quests);       // what opens them; empty: the story, which is always open
  static String ConditionText(const String& contentReleaseId);
  static bool IsBlessingOpen(const String& cityId);
  static bool MayAskForReview();
};

}  // namespace velden

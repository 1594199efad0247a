// Contents that open step by step.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestListTabType : std::int32_t;

struct ContentRelease {
  // The first content at this stage (VeldenState::contentRelease); with an id, only that content counts. Empty: none.
  static String FirstAtStage(std::uint32_t stage, const String& contentReleaseId = "");
  static void SetStage(const String& contentReleaseId, std::uint32_t releaseStage);
  static bool IsOpen(const String& contentReleaseId);
  static bool IsLocked(const String& contentReleaseId);  // closed, and the tables name a quest that opens it
  static String IdOf(EnumQuestListTabType quests);       // the content that opens them; empty: the story, always open
  static String ConditionText(const String& contentReleaseId);
  static bool IsBlessingOpen(const String& cityId);
  static bool MayAskForReview();
};

}  // namespace velden

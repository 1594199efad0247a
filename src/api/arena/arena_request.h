// The calls of the arena's top ranking and of its season pass.
#pragma once
#include "net/request_task.h"

namespace velden {

struct OutputQuestBattleArenaRankingTop;

struct ArenaRequest {
  // The callback gets a whole list; with IsExistMe, MyIndex lies in it.
  Ref<RequestTask> BattleArenaRankingTopRequest(const String& nodeId,
                                                Action<const Ref<OutputQuestBattleArenaRankingTop>&> callback) const;

  // VeldenManager's seasonPassInfo takes the id at once, and the rest from the answer.
  Ref<RequestTask> SeasonPassInfoRequest(const String& passId) const;
  Ref<RequestTask> SeasonPassPremiumBuyRequest(const String& passId) const;  // shows in the next info
};

}  // namespace velden

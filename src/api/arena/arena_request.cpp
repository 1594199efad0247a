#include "api/arena/arena_request.h"

#include "api/arena/ranking_calls.h"
#include "api/arena/season_pass_calls.h"
#include "api/shared/shared.h"
#include "frame/state/velden_manager.h"
#include "modes/arena/season_pass_info.h"
#include "net/answer_check.h"

namespace velden {

Ref<RequestTask> ArenaRequest::BattleArenaRankingTopRequest(
    const String& nodeId, Action<const Ref<OutputQuestBattleArenaRankingTop>&> callback) const {
  return MakeRequest<OutputQuestBattleArenaRankingTop>(InputQuestBattleArenaRankingTop{nodeId},
                                                       [callback](const auto& answer) {
                                                         if (!callback) return;
                                                         CheckWhole(answer);
                                                         if (answer->IsExistMe)
                                                           CheckedIndex(answer->MyIndex, 0, answer->RankingListArray);
                                                         callback(answer);
                                                       });
}

Ref<RequestTask> ArenaRequest::SeasonPassInfoRequest(const String& passId) const {
  SeasonPassPassInfo& known = *VeldenManager::state->seasonPassInfo;
  if (known.SeasonPassId != passId) known = {.SeasonPassId = passId};  // nothing of another one, if the call fails
  return MakeRequest<OutputSeasonPassInfo>(InputSeasonPassInfo{passId}, [](const auto& answer) {
    SeasonPassPassInfo& pass = *VeldenManager::state->seasonPassInfo;
    pass.Level = answer->Level;
    pass.Exp = answer->Exp;
    pass.IsPremium = answer->IsPremium;
  });
}

Ref<RequestTask> ArenaRequest::SeasonPassPremiumBuyRequest(const String& passId) const {
  return MakeRequest<OutputSeasonPassPremiumBuy>(InputSeasonPassPremiumBuy{passId}, [](const auto&) {});
}

}  // namespace velden

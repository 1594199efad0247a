#include "api/quest/quest_request.h"

#include "api/order/quest_order_request.h"
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_start.h"
#include "api/quest/events.h"
#include "api/quest/progress.h"
#include "api/shared/refill.h"
#include "api/user/reward_parts.h"
#include "api/user/user_request.h"
#include "frame/state/velden_manager.h"
#include "master/quests/quest_families.h"
#include "modes/arena/battle_arena_ranking.h"
#include "net/answer_check.h"
#include "quest/quest_manager.h"
#include "quest/quest_skip_info.h"

namespace velden {
namespace {

void KeepPendingBattle(const Ref<OutputQuestProgress>& answer) {
  CheckWhole(answer, {"MissionInfo"});
  auto category = static_cast<EnumQuestCategory>(answer->QuestCategory);
  CheckThat(QuestFamily::Exists(category), "the pending quest is of no category");
  auto quest = QuestManager::Create();
  quest->QuestCategory = category;
  quest->QuestId = answer->MasterQuestId;
  quest->BlockList.AddRange(answer->BlockListArray);
  quest->SpecialeffectTagList.AddRange(answer->SpecialeffectTagListArray);
  quest->QuestMissionInfo = answer->MissionInfo;
  quest->QuestProgressState = static_cast<EnumQuestProgressState>(answer->QuestState);
  quest->QuestUniqueId = answer->UniqueId;
}

Ref<BattleArenaRankingHeader> RankingHeaderOf(const OutputQuestBattleArenaRankingHeader& answer) {
  auto header = New<BattleArenaRankingHeader>(answer.BelongDifficulty);
  for (auto& league : answer.RankingInfosArray)
    header->RankingInfosList.Add(New<BattleArenaRankingInfo>(BattleArenaRankingInfo{
        .Rank = league->Rank,
        .RankingMax = league->RankingMax,
        .Difficulty = league->Difficulty,
        .Score = league->Score,
        .Name = league->Name,
        .UserLevel = league->UserLevel,
        .EmblemId = league->EmblemId,
        .RiderCategoryId = league->RiderCategoryId,
        .TavrinId = league->TavrinId,
    }));
  return header;
}

}  // namespace

Ref<RequestTask> QuestRequest::QuestProgressRequest() const {
  return MakeBareRequest<InputQuestProgress, OutputQuestProgress>([results = _results](const auto& answer) {
    auto progress = static_cast<EnumQuestProgressState>(answer->QuestState);
    if (progress == EnumQuestProgressState::IN_PROGRESS || progress == EnumQuestProgressState::IN_RESULT)
      KeepPendingBattle(answer);
    results->progressState = progress;
  });
}

List<Ref<RequestTask>> QuestRequest::OverdueLists() {
  const VeldenState& state = *VeldenManager::state;
  if (state.refreshIsMissing)
    return {QuestListRequest(), UserRequest().UserResourceRequest(RewardParts),
            state.refreshIsMissing.ClearedBy(QuestOrderRequest().OrderListRequest())};
  if (state.questListGetTotalCombatPower < state.maxTotalCombatPower) return {QuestListRequest()};
  return List<Ref<RequestTask>>::Empty();
}

Ref<RequestTask> QuestRequest::QuestSkipInfoRequest() {
  return MakeBareRequest<InputQuestSkipInfo, OutputQuestSkipInfo>(
      [](const auto& answer) { VeldenManager::state->questSkipInfo->Set(*answer); });
}

Ref<RequestTask> QuestRequest::QuestCountRecoveryRequest(std::uint32_t cat, const String& nodeId, std::uint32_t count,
                                                         bool isItem) {
  return MakeRequest<OutputQuestBuildupAdd>(InputQuestBuildupAdd{cat, nodeId, count, isItem});
}

Ref<RequestTask> QuestRequest::EventPointTotalListRequest() {
  return MakeRequest<OutputEventPointTotalList>(InputEventPointTotalList{}, [](const auto& answer) {
    CheckWhole(answer);
    Refill(VeldenManager::state->eventPointTotalList, answer->EventPointTotalListArray);
  });
}

Ref<RequestTask> QuestRequest::QuestBattleArenaRankingHeaderRequest(const String& nodeId) const {
  return MakeRequest<OutputQuestBattleArenaRankingHeader>(
      InputQuestBattleArenaRankingHeader{nodeId},
      [results = _results](const auto& answer) { results->rankingHeader = RankingHeaderOf(*answer); });
}

Ref<RequestTask> QuestRequest::QuestBattleArenaRankingScoreRequest(const String& nodeId, const String& questId) const {
  auto finished = [results = _results](const auto& answer) {
    CheckWhole(answer);
    results->score = answer->ScoreInfo;
  };
  return MakeRequest<OutputQuestBattleArenaRankingScore>(InputQuestBattleArenaRankingScore{nodeId, questId}, finished);
}

}  // namespace velden

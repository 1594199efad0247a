#include "api/quest/quest_request.h"

#include "api/order/quest_order_request.h"
#include "api/quest/battle_start.h"
#include "api/quest/events.h"
#include "api/quest/progress.h"
#include "api/shared/refill.h"
#include "api/user/parts_changed_by_rewards.h"
#include "api/user/user_request.h"
#include "master/quests/quest_families.h"
#include "net/answer_check.h"
#include "state/items_state.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

void KeepPendingBattle(const Ref<OutputQuestProgress>& answer) {
  CheckWhole(answer, {"MissionInfo"});
  auto category = static_cast<EnumQuestCategory>(answer->QuestCategory);
  CheckThat(QuestFamily::Exists(category), "the pending quest is of no category");
  auto quest = QuestManager::Create();
  quest->Choose({.category = category, .questId = answer->MasterQuestId});
  quest->BlockList.AddRange(answer->BlockListArray);
  quest->SpecialEffectTagList.AddRange(answer->SpecialEffectTagListArray);
  quest->QuestMissionInfo = answer->MissionInfo;
  quest->QuestProgressState = static_cast<EnumQuestProgressState>(answer->QuestState);
  quest->QuestUniqueId = answer->UniqueId;
}

}  // namespace

Call<OutputQuestProgress> QuestRequest::PendingBattle() {
  return MakeCall<OutputQuestProgress>(InputQuestProgress{}, [](const auto& answer) {
    auto progress = static_cast<EnumQuestProgressState>(answer->QuestState);
    if (progress == EnumQuestProgressState::IN_PROGRESS || progress == EnumQuestProgressState::IN_RESULT)
      KeepPendingBattle(answer);
  });
}

List<Ref<AnyCall>> QuestRequest::CallsBeforeListing() {
  const VeldenState& state = *VeldenManager::state;
  if (state.belongingsAreOld)
    return {Lists(), UserRequest::Resources(PartsChangedByRewards), EventPointTotals(),
            state.belongingsAreOld.ClearedBy(QuestOrderRequest::Orders())};
  if (state.items->hasNewEventPoints) return {Lists(), EventPointTotals()};
  if (state.powerAtQuestList < state.maxTotalCombatPower) return {Lists()};
  return List<Ref<AnyCall>>::Empty();
}

Ref<AnyCall> QuestRequest::SkipsLeft() {
  return MakeAnyCall<OutputQuestSkipInfo>(
      InputQuestSkipInfo{}, [](const auto& answer) { VeldenManager::state->quests->questSkipInfo->Set(*answer); });
}

Ref<AnyCall> QuestRequest::BuyPlays(std::uint32_t category, const String& nodeId, std::uint32_t count,
                                    bool paysWithItems) {
  return MakeAnyCall<OutputQuestBuildupAdd>(InputQuestBuildupAdd{category, nodeId, count, paysWithItems});
}

Ref<AnyCall> QuestRequest::EventPointTotals() {
  return MakeAnyCall<OutputEventPointTotalList>(InputEventPointTotalList{}, [](const auto& answer) {
    CheckWhole(answer);
    Refill(VeldenManager::state->items->eventPointTotalList, answer->EventPointTotalListArray);
    VeldenManager::state->items->hasNewEventPoints = false;
  });
}

}  // namespace velden

#include "state/quest/quest_result.h"

#include "api/quest/arena_battle.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "api/user/profile.h"
#include "master/enums/items.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

auto IsEggOf(const String& tavrinId) {
  return [&tavrinId](const auto& reward) {
    return static_cast<EnumItemType>(reward->ItemType) == EnumItemType::TAVRIN_EGG && reward->ItemId == tavrinId;
  };
}

}  // namespace

QuestGains::QuestGains()
    : PlayerAfter(New<CommonUserLevelAndStamina>()), PlayerBefore(New<CommonQuestPlayerBefore>()) {}

void QuestResultState::MarkNewEggs() {
  Array<String> ids = RarestNewEggs(NewEggIdList.ToArray());
  MarkFirstRewards(ids);
  MarkScoreRewards(ids);
  MarkRandomRewards(ids);
  MarkAdditionalRewards(ids);
}

Array<String> QuestResultState::RarestNewEggs(const Array<String>& newEggIdList) {
  auto rarest = Dictionary<String, Ref<MasterTavrinRecord>>::Empty();
  for (auto& id : newEggIdList) {
    auto tavrin = MasterTavrin::Instance().Find(id);
    if (!tavrin) continue;
    auto& held = rarest[tavrin->MasterTavrinCategoryId];
    if (!held || tavrin->MasterTavrinRarityId > held->MasterTavrinRarityId) held = tavrin;
  }
  auto ids = List<String>::Empty();
  for (auto& entry : rarest) ids.Add(entry.Value->Id);
  return ids.ToArray();
}

void QuestResultState::MarkFirstRewards(const Array<String>& newEggIdList) {
  NewEggIdFirstRewardList.Clear();
  for (auto& id : newEggIdList)
    if (FirstRewardList.Any(IsEggOf(id))) NewEggIdFirstRewardList.Add(id);
}

void QuestResultState::MarkScoreRewards(const Array<String>& newEggIdList) {
  NewEggIdScoreRewardList.Clear();
  if (!BattleArenaResultData) return;
  for (auto& group : BattleArenaResultData->NormaRewardListArray) {
    auto marked = List<String>::Empty();
    for (auto& id : newEggIdList)
      if (group->RewardListArray.Any(IsEggOf(id)) && !IsMarkedAsFirstOrScore(id)) marked.Add(id);
    NewEggIdScoreRewardList.Add(marked);
  }
}

void QuestResultState::MarkRandomRewards(const Array<String>& newEggIdList) {
  NewEggIdRandomRewardList.Clear();
  for (auto& id : newEggIdList)
    for (auto& reward : RandomRewardList)
      if (IsEggOf(id)(reward) && !IsMarkedAsFirstOrScore(id)) NewEggIdRandomRewardList.Add(id);
}

void QuestResultState::MarkAdditionalRewards(const Array<String>& newEggIdList) {
  NewEggIdAdditionalRewardList.Clear();
  for (auto& id : newEggIdList)
    if (AdditionalRewardList.Any(IsEggOf(id))) NewEggIdAdditionalRewardList.Add(id);
}

bool QuestResultState::IsMarkedAsFirstOrScore(const String& eggId) const {
  return NewEggIdFirstRewardList.Contains(eggId) ||
         NewEggIdScoreRewardList.Any([&](auto& group) { return group.Contains(eggId); });
}

}  // namespace velden

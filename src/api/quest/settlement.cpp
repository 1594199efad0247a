// The answers use the same field names, so each step below works for every answer that has its fields.
#include "api/quest/settlement.h"

#include "api/box/box_cache.h"
#include "api/box/tavrins.h"
#include "api/quest/arena_battle.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/scenario.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/user/profile.h"
#include "engine/values/find_by_id.h"
#include "master/enums/items.h"
#include "master/quests/quest_families.h"
#include "net/answer_check.h"
#include "state/adjust_sdk_manager.h"
#include "state/economy/released_offers.h"
#include "state/economy/shop_info.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Tally = LapTally;
using RewardArray = Array<Ref<CommonQuestRewardListContent>>;

constexpr struct {
  RewardArray CommonQuestRewardInfo::* sent;
  QuestGains::Rewards QuestGains::* shown;
  LapRewardKind tallied;
} RewardLists[] = {
    {&CommonQuestRewardInfo::RewardFirstListArray, &QuestGains::FirstRewardList, LapRewardKind::FIRST_CLEAR},
    {&CommonQuestRewardInfo::RewardRandomListArray, &QuestGains::RandomRewardList, LapRewardKind::RANDOM_DROP},
    {&CommonQuestRewardInfo::RewardAdditionalListArray, &QuestGains::AdditionalRewardList, LapRewardKind::ADD_DROP},
    {&CommonQuestRewardInfo::OrderRewardAdditionalListArray, &QuestGains::OrderAdditionalRewardList,
     LapRewardKind::ORDER_ADD},
    {&CommonQuestRewardInfo::OrderRewardRandomListArray, &QuestGains::OrderRandomRewardList,
     LapRewardKind::ORDER_RANDOM},
    {&CommonQuestRewardInfo::EnemyDefeatRewardListArray, &QuestGains::EnemyDefeatRewardList, LapRewardKind::DEFEAT},
    {&CommonQuestRewardInfo::SpecialPassRewardAdditionalListArray, &QuestGains::SpecialPassAdditionalRewardList,
     LapRewardKind::SPECIAL_PASS_ADD},
    {&CommonQuestRewardInfo::SpecialPassRewardRandomListArray, &QuestGains::SpecialPassRandomRewardList,
     LapRewardKind::SPECIAL_PASS_RANDOM},
};

// ---- checks

void CheckArenaResult(const Ref<CommonBattleArenaQuestResultData>& result) {
  CheckWhole(result, {"BestScoreInfo", "SeasonPassInfo"});
}

// Outside the arena, the arena's data may be nil as a whole or in part. Then it counts as missing.
template <class Output>
void AcceptSettlement(const Ref<Output>& answer) {
  if (static_cast<EnumQuestCategory>(answer->QuestCategory) == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    CheckWhole(answer, {"BestScoreInfo", "SeasonPassInfo"});
    return;
  }
  try {
    CheckArenaResult(answer->BattleArenaResultData);
  } catch (const BrokenData&) {
    answer->BattleArenaResultData = nullptr;
  }
  CheckWhole(answer, {"RankingInfo", "RankingInfoBefore", "BattleArenaResultData", "BestScoreInfo", "SeasonPassInfo"});
}

// The quest's id is checked only if its table is loaded, which it isn't at the title or in a disaster's scenario.
template <class Output>
void CheckIds(const Output& answer) {
  for (auto& release : answer.ContentReleaseListArray)
    CheckThat(!release->ContentReleaseId.IsNull(), "a released content has no id");
  auto category = static_cast<EnumQuestCategory>(answer.QuestCategory);
  CheckThat(QuestFamily::Exists(category), "the settled quest is of no category");
  const QuestFamily& family = QuestFamily::Of(category);
  if (family.AreQuestsLoaded() && !family.HasQuest(answer.MasterQuestId))
    ThrowUnknownId("the table of quests", answer.MasterQuestId);
}

// ---- the result

QuestManager& BeginResult() {
  Ptr<QuestManager> quest = QuestManager::Current();
  quest->ForgetGains();
  return *quest;
}

template <class Output>
QuestManager& BeginResultOf(const Output& answer) {
  QuestManager& quest = BeginResult();
  quest.Choose({.category = static_cast<EnumQuestCategory>(answer.QuestCategory),
                .tab = static_cast<EnumQuestListTabType>(answer.TabEnum),
                .nodeId = answer.MasterNodeId,
                .questId = answer.MasterQuestId});
  return quest;
}

template <class Output>
void SetGains(QuestManager& quest, const Output& answer) {
  const CommonQuestRewardInfo& rewards = *answer.RewardInfo;
  for (auto& list : RewardLists) (quest.*list.shown).AddRange(rewards.*list.sent);
  quest.IsConvertedFirstReward = rewards.IsConvertedFirstReward;
  if constexpr (requires { answer.IsSendPresent; }) quest.HasOverflowed = answer.IsSendPresent;  // not the tutorial's
  quest.GainedExp = rewards.ExpAmount;
  quest.GainedKurel = rewards.KurelAmount;
  quest.OrderKurelAmount = rewards.OrderKurelAmount;
  quest.SpecialPassKurelAmount = rewards.SpecialPassKurelAmount;
  quest.PlayerAfter = answer.UserParam;
  quest.PlayerBefore = answer.AddUserParam;
  quest.HasLeveledUp = answer.IsLevelUp;
  quest.TavrinProficiencyInfoList.AddRange(answer.TavrinProficiencyInfoArray);
  NoteProficiencyCapRise(answer.TavrinProficiencyLimitLevel);
}

template <class Output>
QuestManager& SetBattleResult(const Output& answer) {
  QuestManager& quest = BeginResultOf(answer);
  SetGains(quest, answer);
  quest.QuestMissionInfo = answer.MissionInfo;
  quest.AddNewEggIds(answer.NewEggIdsArray);
  return quest;
}

template <class Output>
void SetArenaResult(QuestManager& quest, const Output& answer) {
  quest.IsLeagueChange = answer.IsLeagueChange;
  quest.RankingInfo = answer.RankingInfo;
  quest.RankingInfoBefore = answer.RankingInfoBefore;
  quest.BattleArenaResultData = answer.BattleArenaResultData;
}

template <class Output>
QuestManager& SetScenarioResult(const Ref<Output>& answer) {
  CheckWhole(answer);
  CheckIds(*answer);
  QuestManager& quest = BeginResultOf(*answer);
  quest.FirstRewardList.AddRange(answer->RewardInfo->RewardFirstListArray);
  return quest;
}

// The exchanges fetch their lists only after a purchase.
void UnlockInShops(const Array<Ref<CommonQuestShopReleaseCatalog>>& releases) {
  for (auto& release : releases)
    for (auto& shop : VeldenManager::state->shops->shopList) {
      if (shop->ShopCategoryId != release->ShopCategory || shop->ShopId != release->ShopId) continue;
      if (auto entry = FindById(shop->CatalogsArray, &ShopCatalogEntry::CatalogId, release->CatalogId))
        entry->IsLocked = false;
    }
}

// Returns the ids of newly opened contents.
template <class Output>
List<String> ApplyReleases(QuestManager& quest, const Output& answer) {
  VeldenState& state = *VeldenManager::state;
  auto added = List<String>::Empty();
  for (auto& release : answer.ContentReleaseListArray) {
    if (state.contentRelease.ContainsKey(release->ContentReleaseId)) continue;
    state.contentRelease.Add(release->ContentReleaseId, release->ViewRelease);
    added.Add(release->ContentReleaseId);
  }
  quest.ShopReleaseCatalogList.AddRange(answer.ShopReleaseCatalogListArray);
  state.shops->releasedOffers->AddAndSave(answer.ShopReleaseCatalogListArray);
  UnlockInShops(answer.ShopReleaseCatalogListArray);
  return added;
}

// ---- the tally of an auto lap

template <class Output>
Tally TallyWith(const Output& answer) {
  Tally tally;
  tally.Load();
  tally.HasOverflowed |= answer.IsSendPresent;
  const CommonQuestRewardInfo& rewards = *answer.RewardInfo;
  for (auto& list : RewardLists)
    for (auto& reward : rewards.*list.sent) tally.AddReward(*reward, list.tallied);
  tally.GainedKurel += rewards.KurelAmount;
  tally.OrderKurelAmount += rewards.OrderKurelAmount;
  tally.SpecialPassKurelAmount += rewards.SpecialPassKurelAmount;
  for (auto& gain : answer.TavrinProficiencyInfoArray) tally.AddProficiency(*gain);
  return tally;
}

bool IsKurel(const CommonQuestRewardListContent& reward) {
  return static_cast<EnumItemType>(reward.ItemType) == EnumItemType::CURRENCY && reward.ItemId == Holdings::KurelId();
}

void TallyPassRewards(Tally& tally, const RewardArray& rewards, LapRewardKind kind) {
  for (auto& reward : rewards) {
    if (IsKurel(*reward))
      tally.SeasonPassKurelAmount += reward->Amount;
    else
      tally.AddReward(*reward, kind);
  }
}

void TallyArena(Tally& tally, const CommonBattleArenaQuestResultData& arena) {
  if (auto& pass = arena.SeasonPassInfo) {
    if (!tally.SeasonPassBeforeLevel) tally.SeasonPassBeforeLevel = pass->BeforeLevelInfo->Level;  // wasn't known yet
    tally.SeasonPassGainedExp += pass->GetExp;
    tally.SeasonPassAfterLevel = pass->AfterLevelInfo->Level;
    tally.SeasonPassCurrentExp = pass->AfterLevelInfo->Exp;
    TallyPassRewards(tally, pass->StandardRewardListArray, LapRewardKind::SEASON_PASS_NORMAL);
    TallyPassRewards(tally, pass->PremiumRewardListArray, LapRewardKind::SEASON_PASS_PREMIUM);
  }
  for (auto& reward : arena.NormaRewardListArray) tally.AddArenaReward(reward);
}

// A single play leaves an empty tally.
void SaveTally(const QuestManager& quest, Tally tally) {
  if (!quest.IsAutoLap) tally.Reset();
  tally.Save(true);
}

// ---- the attribution service

void ReportProgress(const QuestManager& quest, const List<String>& releasedContents) {
  auto attribution = AdjustSDKManager::Instance();
  for (auto& id : releasedContents) attribution->ReportContentRelease(id);
  if (quest.QuestCategory == EnumQuestCategory::STORY_QUEST && quest.FirstRewardList.Count()) {
    auto row = QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetQuest(quest.QuestId);
    if (row && QuestManager::IsLastOfItsChapter(*row))
      attribution->ReportStoryQuest(row->MasterQuestNodeId, static_cast<EnumQuestDifficulty>(row->QuestDifficulty));
    attribution->ReportQuestClear(quest.QuestId);
  }
  if (quest.HasLeveledUp) attribution->ReportLevelUp(quest.PlayerBefore->BeforeLevel, quest.PlayerAfter->Level);
}

}  // namespace

void Settle(const Ref<OutputQuestBattleEnd>& answer) {
  AcceptSettlement(answer);
  CheckIds(*answer);
  QuestManager& quest = SetBattleResult(*answer);
  SetArenaResult(quest, *answer);

  Tally tally = TallyWith(*answer);
  tally.AddReward(*answer->MissionInfo);
  if (answer->BattleArenaResultData) TallyArena(tally, *answer->BattleArenaResultData);
  SaveTally(quest, tally);

  ReportProgress(quest, ApplyReleases(quest, *answer));
}

void Settle(const Ref<OutputTutorialQuestBattleEnd>& answer) {
  answer->RewardInfo->EnemyDefeatRewardListArray = RewardArray::Empty();  // the tutorial shows none
  CheckWhole(answer);
  CheckIds(*answer);
  ApplyReleases(SetBattleResult(*answer), *answer);
}

void Settle(const Ref<OutputQuestBattleResult>& answer) {
  AcceptSettlement(answer);
  CheckIds(*answer);
  SetArenaResult(SetBattleResult(*answer), *answer);
}

void Settle(const Ref<OutputQuestBattleSkip>& answer) {
  CheckWhole(answer);
  QuestManager& quest = BeginResult();
  SetGains(quest, *answer);
  quest.IsQuestSkipResult = true;
  SaveTally(quest, TallyWith(*answer));
  ReportProgress(quest, List<String>::Empty());
}

void Settle(const Ref<OutputQuestBattleRetire>& answer) { BeginResultOf(*answer); }

void Settle(const Ref<OutputQuestScenarioEnd>& answer) {
  QuestManager& quest = SetScenarioResult(answer);
  ReportProgress(quest, ApplyReleases(quest, *answer));
}

void Settle(const Ref<OutputTutorialQuestScenarioEnd>& answer) { ApplyReleases(SetScenarioResult(answer), *answer); }

}  // namespace velden

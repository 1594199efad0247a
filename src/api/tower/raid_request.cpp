#include "api/tower/raid_request.h"

#include "api/box/box_cache.h"
#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/play_logs.h"
#include "api/shared/item.h"
#include "api/shared/known_ids.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_logs.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_checks.h"
#include "master/items/tower_items.h"
#include "master/raid/guardian_dragons.h"
#include "master/tavrins/tavrins.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// A battle can be closed even if the party isn't known.
RaidTags TagsIn(const String& towerId) {
  RaidTags tags{.towerId = towerId};
  if (auto own = RaidParties::GetRaidParty()) tags.own = own->TagListArray;
  if (auto support = RaidParties::GetRaidSupportParty()) tags.support = support->TagListArray;
  return tags;
}

void CheckBattleType(std::uint32_t sent) {
  auto type = static_cast<EnumRaidBattleType>(sent);
  CheckThat(type == EnumRaidBattleType::RAID_BATTLE || type == EnumRaidBattleType::SOLO_RAID_BATTLE,
            "the raid is of no kind");
}

// ---- the start

void AcceptRaidStart(const Ref<OutputRaidBattleStart>& start) {
  CheckWhole(start, {"RentalPartyInfo", "TagListArray"});
  CheckBattleType(start->RaidBattleType);
  CheckKnownIfLoaded<MasterRaidGuardianDragon>(start->MasterRaidBossId);
  start->ActiveBlessListArray =
      WithoutGone<MasterItemTowerBless>(start->ActiveBlessListArray, &CommonTowerActiveBless::ItemId);
  KeepKnown(start->RentalPartyInfo);
}

void CheckRaidHasItsWave(const OutputRaidBattleStart& start) {
  CheckKnown<MasterRaidGuardianDragonCommon>(start.MasterRaidBossId);
  CheckKnown<MasterRaidGuardianDragonAppearance>(start.MasterTowerId);
  CheckThat(bool(TowerFloors::AppearanceAt(start.MasterTowerId, start.FloorLoop)), "no dragon appears on this floor");
}

void ApplyRaidStart(const Ref<OutputRaidBattleStart>& answer) {
  AcceptRaidStart(answer);
  CheckRaidHasItsWave(*answer);
  QuestManager& quest = *QuestManager::Current();
  quest.ChooseRaid(answer);
  quest.MakeRaidWave();
  NotePlayInTally(quest);
}

Ref<OutputRaidBattleStart> StartOf(const OutputRaidProgress& progress) {
  return New<OutputRaidBattleStart>(OutputRaidBattleStart{
      .RaidBattleType = progress.RaidBattleType,
      .MasterTowerId = progress.MasterTowerId,
      .UniqueId = progress.UniqueId,
      .MasterRaidBossId = progress.MasterRaidBossId,
      .RaidBossLevel = progress.RaidBossLevel,
      .FloorLoop = progress.FloorLoop,
      .ActiveBlessListArray = progress.ActiveBlessListArray,
      .RentalPartyInfo = progress.RentalPartyInfo,
      .MaxHp = progress.MaxHp,
      .CurrentHp = progress.CurrentHp,
      .DamageBonusRate = progress.DamageBonusRate,
      .SpecialEffectTagListArray = progress.SpecialEffectTagListArray,
      .RentalSpecialEffectTagListArray = progress.RentalSpecialEffectTagListArray,
  });
}

// ---- the end

void ClearRaidResult() {
  if (Ptr<QuestManager> quest = QuestManager::Current()) quest->ForgetGains();
}

void DismissSupportParty() {
  TowerCommon::state->ChosenSupportParty = nullptr;
  TowerCommon::state->IsSupportPartyChosen = false;
}

void ApplyRaidResult(const Ref<OutputRaidBattleResult>& answer) {
  CheckWhole(answer,
             {"DefeatRewardListArray", "DamageRankingRewardListArray", "DefeatStaminaBackListArray",
              "DefeatPointMissionRewardListArray", "TavrinProficiencyLimitLevel", "BeforeFloorInfo", "AfterFloorInfo"});
  CheckBattleType(answer->RaidBattleType);
  CheckKnownIfLoaded<MasterRaidGuardianDragon>(answer->MasterRaidBossId);
  answer->TavrinProficiencyInfoArray = WithoutGone<MasterTavrinCategory>(
      answer->TavrinProficiencyInfoArray, &CommonQuestTavrinProficiencyInfo::MasterTavrinCategoryId);

  ClearRaidResult();
  TowerCommon::state->LastRaidBattleEnd = answer;
}

void ApplyRaidEnd(const Ref<OutputRaidBattleEnd>& answer) {
  ApplyRaidResult(answer);
  DismissSupportParty();
  NoteProficiencyCapRise(answer->TavrinProficiencyLimitLevel);
  if (Ptr<QuestManager> quest = QuestManager::Current())
    quest->TavrinProficiencyInfoList.AddRange(answer->TavrinProficiencyInfoArray);
}

void ApplyRaidStamina(const Ref<OutputRaidStaminaBuy>& answer) {
  TowerCommon::RecoverRaidStamina(answer->RecoveredStamina, answer->StaminaLastRecoverTime);
}

}  // namespace

Call<OutputRaidProgress> RaidRequest::PendingBattle() {
  return MakeCall<OutputRaidProgress>(InputRaidProgress{}, [](auto& answer) {
    CheckThat(bool(answer), "the answer is nil");
    auto state = static_cast<EnumRaidProgressState>(answer->QuestState);
    if (state == EnumRaidProgressState::IN_PROGRESS || state == EnumRaidProgressState::IN_RESULT) {
      auto start = StartOf(*answer);
      AcceptRaidStart(start);
      auto quest = QuestManager::Create();
      quest->RaidProgressState = state;
      quest->ChooseRaid(start);
    }
  });
}

Ref<AnyCall> RaidRequest::RaidResources(const InputRaidResource& parts) {
  return MakeAnyCall<OutputRaidResource>(parts, [parts](const auto& answer) {
    CheckWhole(answer, {"DamageLogsArray"});
    if (answer->RaidBossArray.Count()) KeepKnown(answer->RaidBossArray[0]);
    if (answer->SoloRaidBossArray.Count()) KeepKnown(answer->SoloRaidBossArray[0]);
    TowerCommon::SetRaidResource(parts, *answer);
  });
}

Ref<AnyCall> RaidRequest::AllResources(const String& masterTowerId) {
  return RaidResources(
      {.MasterTowerId = masterTowerId, .Stamina = true, .RaidBoss = true, .SoloRaidBoss = true, .Group = true});
}

Call<OutputRaidRewardDefeatReceive> RaidRequest::ReceiveDefeatReward(const String& towerId) {
  return MakeCall<OutputRaidRewardDefeatReceive>(InputRaidRewardDefeatReceive{towerId}, [](const auto& answer) {
    CheckWhole(answer, {"DefeatRewardListArray", "DamageRankingRewardListArray", "DefeatPointMissionRewardListArray"});
  });
}

Call<OutputTowerRankingDefeatMyRank> RaidRequest::DefeatRank(const String& towerId) {
  return MakeCall<OutputTowerRankingDefeatMyRank>(InputTowerRankingDefeatMyRank{towerId}, [](const auto& answer) {
    CheckWhole(answer);
    TowerCommon::state->OwnDefeatRanking = answer;
  });
}

Call<OutputRaidBattleStart> RaidRequest::StartBattle(const String& masterTowerId, EnumRaidBattleType raidBattleType,
                                                     const String& supportPartyUserId, const String& staminaBonusId,
                                                     const Array<Ref<CommonAllItem>>& blessings) {
  InputRaidBattleStart input{
      .MasterTowerId = masterTowerId,
      .RaidBattleType = static_cast<std::uint32_t>(raidBattleType),
      .SupportPartyUserId = supportPartyUserId.IsNull() ? "" : supportPartyUserId,
      .StaminaBonusId = staminaBonusId,
      .BlessArray = blessings.IsNull() ? Array<Ref<CommonAllItem>>::Empty() : blessings,
      .LogData = RaidStartLog(TagsIn(masterTowerId), RaidParties::GetRaidParty()->PartySkill),
  };
  return MakeCall<OutputRaidBattleStart>(input, ApplyRaidStart);
}

Ref<AnyCall> RaidRequest::EndBattle(const String& masterTowerId, EnumRaidBattleType raidBattleType, std::uint32_t turns,
                                    std::uint32_t damage, const List<String>& aliveTavrins,
                                    const BattleReport& battle) {
  InputRaidBattleEnd input{
      .MasterTowerId = masterTowerId,
      .RaidBattleType = static_cast<std::uint32_t>(raidBattleType),
      .Damage = damage,
      .ClearTurn = turns,
      .AliveTavrinListArray = aliveTavrins.ToArray(),
      .LogData = RaidEndLog(TagsIn(masterTowerId), battle),
  };
  return MakeAnyCall<OutputRaidBattleEnd>(input, ApplyRaidEnd);
}

Ref<AnyCall> RaidRequest::RetireFromBattle(RetireReason reason, const BattleReport& battle) {
  auto log = RaidRetireLog(TagsIn(TowerCommon::CurrentTowerId()), reason, battle);
  return MakeAnyCall<OutputRaidBattleRetire>(InputRaidBattleRetire{log}, [](const auto&) {
    ClearRaidResult();
    DismissSupportParty();
  });
}

Ref<AnyCall> RaidRequest::BattleResult() {
  return MakeAnyCall<OutputRaidBattleResult>(InputRaidBattleResult{}, ApplyRaidResult);
}

Ref<AnyCall> RaidRequest::MarkResultAsSeen() {
  return MakeAnyCall<OutputRaidBattleResultEnd>(InputRaidBattleResultEnd{});
}

Ref<AnyCall> RaidRequest::BuyStaminaWithOrbs(std::uint32_t amount, const String& masterTowerId) {
  return MakeAnyCall<OutputRaidStaminaBuy>(InputRaidStaminaBuy{masterTowerId, amount}, ApplyRaidStamina);
}

Ref<AnyCall> RaidRequest::UseStaminaItem(std::uint32_t amount, const String& masterTowerId,
                                         const String& masterStaminaId) {
  return MakeAnyCall<OutputRaidStaminaUse>(InputRaidStaminaUse{masterTowerId, masterStaminaId, amount},
                                           ApplyRaidStamina);
}

Ref<AnyCall> RaidRequest::TowerSoulUseRequest() { return MakeAnyCall<OutputRaidStaminaUse>(InputRaidStaminaUse{}); }

}  // namespace velden

#include "api/tower/raid_request.h"

#include "api/box/tavrins.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/quest/quest_request.h"
#include "api/shared/item.h"
#include "api/testing/tower_game.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_logs.h"
#include "state/modes/tower_floors.h"
#include "state/quest/quest_manager.h"
#include "state/roster_state.h"
#include "storage/records/battle_interruption.h"

namespace velden {
namespace {

class RaidRequestTest : public testing::Test, protected TowerGame {
 protected:
  static constexpr auto Solo = EnumRaidBattleType::SOLO_RAID_BATTLE;

  RaidRequestTest() {
    state.roster->raidPartyList.Add(
        New<CommonPartyInfo>(CommonPartyInfo{.TagListArray = {nullptr, OwnTag()}, .PartySkill = "なし"}));
  }
  static Ref<AnyCall> Start() { return RaidRequest::StartBattle("spire", Solo, "", "1倍", nullptr); }
  static Ref<AnyCall> End(const BattleReport& battle = {}) {
    return RaidRequest::EndBattle("spire", Solo, 4, 900, {"★3_homura"}, battle);
  }
  static Ref<OutputRaidBattleEnd> Won() {
    return Filled(OutputRaidBattleEnd{.RaidBattleType = 2,
                                      .MasterRaidBossId = "ember",
                                      .TavrinProficiencyInfoArray = {New<CommonQuestTavrinProficiencyInfo>("homura")},
                                      .BeforeFloorInfo = New<CommonTowerFloorInfo>(10u),
                                      .AfterFloorInfo = New<CommonTowerFloorInfo>(11u)});
  }
};

TEST_F(RaidRequestTest, TheStartLogsBothPartiesSlotBySlot) {
  tower.ChosenSupportParty = LentParty("friend", 101);
  tower.ChosenSupportParty->TagListArray[0]->FreeSkillListArray = {New<CommonRaidPartyFreeSkill>(4u, 1u, "cut")};
  auto input = Decode<InputRaidBattleStart>(Start()->body);
  EXPECT_EQ(input->BlessArray.Count(), 0);
  EXPECT_EQ(input->LogData->PartyCombatPower, 1350u);
  EXPECT_EQ(input->LogData->SupportPartyCombatPower, 1485u);
  auto& tags = input->LogData->RaidBattleStartTagListArray;
  ASSERT_EQ(tags.Count(), 3);
  EXPECT_FALSE(tags[0]);
  auto told = [](auto& tag) {
    return std::array{tag->OwnerType,      tag->RiderTrustLevel, tag->TavrinProficiencyLevel,
                      tag->CityBlessLevel, tag->MaxSp,           tag->Attack};
  };
  EXPECT_EQ(told(tags[1]), (std::array{1u, 7u, 2u, 1u, 100u, 1350u}));
  EXPECT_EQ(told(tags[2]), (std::array{2u, 4u, 9u, 0u, 100u, 1485u}));
  ASSERT_EQ(tags[2]->FreeSkillArray.Count(), 4);
  EXPECT_EQ(tags[2]->FreeSkillArray[0]->SkillId, "cut");
  EXPECT_EQ(tags[2]->FreeSkillArray[3]->SkillId, "未開放");
}

TEST_F(RaidRequestTest, AStartThatCannotBeFoughtChangesNothing) {
  auto quest = QuestManager::Create();
  auto good = Filled(OutputRaidBattleStart{.RaidBattleType = 2,
                                           .MasterTowerId = "spire",
                                           .UniqueId = "run",
                                           .MasterRaidBossId = "ember",
                                           .FloorLoop = 50,
                                           .RentalPartyInfo = LentParty("friend")});
  auto isTouched = [&] { return bool(quest->RaidBattleInfo); };
  ExpectWholeOrNothing(Start(), good, isTouched, {".RentalPartyInfo"});
  using Fault = void (*)(OutputRaidBattleStart&);
  for (Fault fault : std::initializer_list<Fault>{
           [](auto& start) { start.RaidBattleType = 3; }, [](auto& start) { start.MasterRaidBossId = "nobody"; },
           [](auto& start) { start.MasterTowerId = "nowhere"; }, [](auto& start) { start.FloorLoop = 51; },
           [](auto& start) { start.RentalPartyInfo->TagListArray[0]->Rider = nullptr; }}) {
    auto broken = Filled(*good);
    fault(*broken);
    EXPECT_ANY_THROW(Answer(Start(), broken));
    EXPECT_FALSE(isTouched());
  }
  Answer(Start(), good);
  EXPECT_EQ(quest->GetBattleCategory(), QuestManager::BATTLE_CATEGORY::SOLO_RAID_BATTLE);
  EXPECT_EQ(quest->BlockList[0]->MasterBattleBackgroundId, "hall");
  EXPECT_EQ(tower.ChosenSupportParty->UserId, "friend");
}

TEST_F(RaidRequestTest, ABrokenProgressLeavesNoBattleWaiting) {
  auto progress = RaidRequest::PendingBattle();
  ExpectWholeOrNothing(progress, Filled(OutputRaidProgress{.QuestState = 1, .RaidBattleType = 1}),
                       [&] { return std::pair(bool(progress.Answer()), bool(QuestManager::Current())); },
                       {".RentalPartyInfo"});
}

TEST_F(RaidRequestTest, OnlyTheEndSendsTheSupportHomeAndCountsProficiency) {
  auto quest = QuestManager::Create();
  tower.ChosenSupportParty = LentParty("friend");
  auto seen = [&] {
    return std::tuple(tower.LastRaidBattleEnd->MasterRaidBossId, bool(tower.ChosenSupportParty),
                      quest->TavrinProficiencyInfoList.Count());
  };
  ExpectWholeOrNothing(
      End(), Won(), seen,
      {".Defeat", ".DamageRanking", ".TavrinProficiencyLimitLevel", ".BeforeFloorInfo", ".AfterFloorInfo"});
  Answer(RaidRequest::BattleResult(), Won());
  EXPECT_EQ(seen(), std::tuple("ember", true, 0));
  Answer(End(), Won());
  Answer(End(), Won());
  EXPECT_EQ(seen(), std::tuple("ember", false, 1));
}

TEST_F(RaidRequestTest, TheClosingLogsComeFromTheStoredBattle) {
  auto retire = [](const BattleReport& battle) {
    return Decode<InputRaidBattleRetire>(RaidRequest::RetireFromBattle(RetireReason::TITLE, battle)->body)->LogData;
  };
  auto end = [](const BattleReport& battle) { return Decode<InputRaidBattleEnd>(End(battle)->body)->LogData; };
  EXPECT_EQ(Encode(retire({})), Encode(New<CommonRaidBattleRetireLogData>()));
  EXPECT_EQ(end({})->PlayStyle, 0xFFFFFFFF);
  EXPECT_EQ(end({})->TurnLogListArray[0]->MasterRiderId, "なし");

  auto stored = New<BattleInterruptionData>(BattleInterruptionData{.Turn = 6, .PlayedSeconds = 59.9f});
  stored->Mission = New<BattleInterruptionMission>();
  stored->Mission->DamageByUnit = {1, 2, 4, 1000, 1000, 1000, 8, 16, 32};
  stored->BattleLog = New<BattleInterruptionLog>();
  stored->BattleLog->ActionLogList = {
      New<CommonQuestEndActionLog>(CommonQuestEndActionLog{.EnemyId = "e", .MasterSkillId = "cut"})};
  stored->BattleLog->TurnLogList = {New<CommonQuestEndTurnLog>(CommonQuestEndTurnLog{.Sp = 40, .Recover = 9})};
  auto retired = retire({.resume = stored});
  EXPECT_EQ((std::array{retired->PartyCombatPower, retired->TotalDamage, retired->RetireTurn, retired->RetireTime,
                        retired->RetireType}),
            (std::array{1350u, 63u, 6u, 59u, 3u}));
  auto ended = end({.resume = stored});
  EXPECT_EQ(ended->ClearTime, 59u);
  EXPECT_EQ(ended->ActionLogListArray[0]->MasterSkillId, "cut");
  EXPECT_EQ(ended->TurnLogListArray[0]->Recover, 9u);
}

TEST_F(RaidRequestTest, AResourceKeepsTheBossesThatStillMatter) {
  using Bosses = Array<Ref<CommonRaidBossInfo>>;
  auto boss = [](std::uint32_t hp, bool isViewed) {
    return New<CommonRaidBossInfo>(
        CommonRaidBossInfo{.IsResultViewed = isViewed, .MasterRaidBossId = "ember", .CurrentHp = hp});
  };
  auto request = RaidRequest::RaidResources({"spire", true, true, true, true});
  auto answer = Filled(OutputRaidResource{.StaminaArray = {New<CommonRaidStamina>(10u, 60u, 1u)},
                                          .RaidBossArray = {Bosses{boss(0, false), boss(70, true), boss(0, true)}},
                                          .SoloRaidBossArray = {Bosses{boss(5, false)}}});
  auto seen = [&] {
    return std::tuple(tower.RaidStaminaAtLastRecovery, tower.RaidBosses.Count(), tower.SoloRaidBosses.Count());
  };
  ExpectWholeOrNothing(request, answer, seen, {".RaidBossArray[][].DamageLogs", ".SoloRaidBossArray[][].DamageLogs"});
  Answer(request, answer);
  EXPECT_EQ(seen(), std::tuple(10u, 2, 1));
  EXPECT_EQ(TowerFloors::GetRaidBossInfo(/*isSolo=*/false)->CurrentHp, 70u);

  Answer(RaidRequest::RaidResources({.MasterTowerId = "spire", .Stamina = true}), Filled(OutputRaidResource{}));
  Answer(RaidRequest::BuyStaminaWithOrbs(1, "spire"), New<OutputRaidStaminaBuy>(60u, 2u));
  EXPECT_EQ(seen(), std::tuple(70u, 2, 1)) << "the dragons weren't asked for";
  Answer(request, Filled(OutputRaidResource{}));
  EXPECT_EQ(seen(), std::tuple(70u, 0, 0)) << "there are none";
}

}  // namespace
}  // namespace velden

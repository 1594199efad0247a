// Units made from the content's tables.
#include <set>

#include "api/party/party.h"
#include "api/quest/battle_start.h"
#include "api/shared/stats.h"
#include "api/tower/raid.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/rules/battle_quest_rules.h"
#include "combat/rules/battle_tower_blessings.h"
#include "combat/rules/wave_counter.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/items/tower_items.h"
#include "master/quests/quest_rules.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/testing/links.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/testing/quest_game.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class UnitGenerationTest : public QuestGame {
 protected:
  Battle battle{&*quest};
  BattleUnits& units = battle.units;
  std::vector<std::string> complaints;  // a test fails if it leaves any here

  UnitGenerationTest() {
    FillAllFromContent();
    Log::OnMessage().Add(Guard(&units, [this](LogKind kind, const String& text) {
      if (kind != LogKind::DEBUG) complaints.push_back(text.str());
    }));
  }
  ~UnitGenerationTest() override { EXPECT_THAT(complaints, testing::IsEmpty()); }

  bool GenerateWave(const String& partyId, std::uint32_t paramRate = 10000, std::uint32_t hpRate = 10000) {
    quest->BlockList = {New<CommonQuestBattleBlock>(
        CommonQuestBattleBlock{.ParamRate = paramRate, .HpRate = hpRate, .MasterBattleEnemyPartyId = partyId})};
    bool isWhole = units.GenerateEnemies();
    units.ListUnits();
    return isWhole;
  }
  static Ref<CommonRaidPartyTag> LentAoi() {
    return New<CommonRaidPartyTag>(
        CommonRaidPartyTag{.Order = 2,
                           .Rider = New<CommonRaidPartyRider>("rider_aoi", 15u, 1u, "aoi_flame_slash", 1u),
                           .Tavrin = New<CommonRaidPartyTavrin>("★3_homura", 15u, 1u, "なし", "homura_howl"),
                           .TagActiveSkill = "なし",
                           .FreeSkillListArray = {New<CommonRaidPartyFreeSkill>(1u, 2u, "homura_fireball")}});
  }
  void ChooseParty(const Array<Ref<CommonPartyTag>>& tags) {
    auto party = New<CommonPartyInfo>(CommonPartyInfo{.TagListArray = tags, .PartySkill = "なし"});
    VeldenManager::state->roster->partyList = VeldenManager::state->roster->raidPartyList = {party};
    VeldenManager::state->roster->selectedPartyNo = 1;
  }
};

TEST_F(UnitGenerationTest, EveryEnemyPartyOfTheContentIsBuiltWithoutComplaint) {
  for (const auto& party : MasterBattleEnemyParty::Instance().Records())
    EXPECT_TRUE(GenerateWave(party.Id)) << party.Id.view();
  EXPECT_TRUE(units.GenerateEnemies(BATTLE_TYPE::DEBUG));
}

TEST_F(UnitGenerationTest, AWaveIsScaledPlacedAndLettered) {
  for (auto& row : MasterBattleEnemyTavrin::Instance().Records()) {
    row.Hp = 3000;
    row.Attack = row.Speed = 333;
  }
  ASSERT_TRUE(GenerateWave("three_slimes"));
  units.RemoveEnemies();
  ASSERT_TRUE(GenerateWave("wolves", 15000, 3333));
  EXPECT_EQ(units.GetBattleUnit(5), nullptr);
  const UnitEnemy& second = *units.EnemyList[1];
  EXPECT_THAT((std::array{second.UnitNo, second.PosNo, second.MaxHp(), second.Attack(), second.Speed()}),
              ElementsAre(4, 5, 999, 499, 499));
  String plainName = second.UnitName;
  units.AddLettersToTwins();
  EXPECT_EQ(second.UnitName, plainName + "B");
}

TEST_F(UnitGenerationTest, NamelessRidersOfOneFigureHaveDifferentVoices) {
  FillTable<MasterBattleEnemyParty>(
      "Id | TagType1 | TagId1 | TagType2 | TagId2 | TagType3 | TagId3\n"
      "gang | 2 | enemy_kuro | 2 | enemy_kuro | 2 | enemy_kuro");
  auto voicesWith = [&](const char* resourceId) {
    SetRowText(MasterRider::Instance().Get("rider_kuro")->ResourceId, resourceId);
    GenerateWave("gang");
    std::set<int> voices;
    for (UnitEnemy* enemy : units.EnemyList) voices.insert(enemy->VoiceOffset);
    return voices;
  };
  auto chances = battle.random.RandomState();
  EXPECT_THAT(voicesWith("799_001"), ElementsAre(0));
  EXPECT_THAT(voicesWith("800_001"), ElementsAre(0, 1, 2));
  EXPECT_EQ(battle.random.RandomState(), chances);
}

TEST_F(UnitGenerationTest, AWaveWithAnUnknownEnemyIsNoWave) {
  FillTable<MasterBattleEnemyParty>("Id | TagType1 | TagId1 | TagType2 | TagId2\nodd | 1 | enemy_slime | 1 | nobody");
  EXPECT_FALSE(GenerateWave("odd"));
  EXPECT_THAT(std::exchange(complaints, {}), testing::Contains(testing::HasSubstr("nobody")));
}

TEST_F(UnitGenerationTest, ARaidBossGrowsBetweenItsRowsAndNeverBeyond) {
  auto rows = MasterRaidGuardianDragon::Instance().GetList("ember_guardian");
  for (int i = 0; i < 3; ++i) {
    rows[i]->Level = 10 * (i + 1);
    rows[i]->Attack = 100 * (i + 1);
    rows[i]->Hp = 7000;
  }
  auto noEffects = Array<Ref<CommonQuestTagEffects>>::Empty();
  auto bossAt = [&](std::uint32_t level) {
    quest->ChooseRaid(
        New<OutputRaidBattleStart>(OutputRaidBattleStart{.RaidBattleType = SlotOf(EnumRaidBattleType::RAID_BATTLE),
                                                         .MasterRaidBossId = "ember_guardian",
                                                         .RaidBossLevel = level,
                                                         .MaxHp = 5000,
                                                         .CurrentHp = 1234,
                                                         .SpecialEffectTagListArray = noEffects,
                                                         .RentalSpecialEffectTagListArray = noEffects}));
    EXPECT_TRUE(units.GenerateEnemies());
    units.ListUnits();
    units.FillAllHp();
    const UnitEnemy& boss = *units.EnemyList[0];
    return std::array{boss.Attack(), boss.MaxHp(), boss.Hp};
  };
  EXPECT_THAT(bossAt(5), ElementsAre(100, 5000, 1234));
  EXPECT_THAT(bossAt(15), ElementsAre(150, 5000, 1234));
  EXPECT_THAT(bossAt(35), ElementsAre(300, 5000, 1234));
}

TEST_F(UnitGenerationTest, AQuestMayLendItsOwnParty) {
  quest->QuestCategory = EVENT_QUEST;
  quest->QuestId = "kazami_trial";
  units.GeneratePlayers();
  ASSERT_EQ(units.PlayerList.Count(), 2);
  const UnitPlayer& mio = *units.PlayerList[1];
  EXPECT_EQ(mio.PosNo, 2);
  EXPECT_EQ(mio.TavrinName.str(), "ヒカリ");
  EXPECT_EQ(mio.PartyTag->Tavrin->TavrinId, "★5_hikari");
  EXPECT_EQ(mio.Intelligence(), static_cast<int>(UnitStats::TagStats(mio.PartyTag)->Intelligence));
  EXPECT_EQ(mio.ActiveSkills.size(), 5u);

  Array<Ref<CommonPartyTag>> lent{units.PlayerList[0]->PartyTag, mio.PartyTag};
  EXPECT_GE(UnitStats::GetCombatPower(lent), MasterBattleBlockSet::RecommendedPower("kazami_trial"));
}

TEST_F(UnitGenerationTest, FriendsGetTheQuestsRulesButNoBlessings) {
  ChooseParty({nullptr, RaidParties::AsPartyTag(*LentAoi())});
  TowerCommon::state->ChosenSupportParty = New<CommonRaidSupportParty>(Array<Ref<CommonRaidPartyTag>>{LentAoi()});
  quest->CurrentRules = BattleRulesOf("silent_room");
  quest->CurrentBlessings = {New<BattleBlessing>(MasterItemTowerBless::Instance().Get("bless_breath"))};
  battle.questRules.SumUpRules();
  battle.towerBlessings.SumUpBlessings();
  units.GeneratePlayers();
  units.GenerateFriends();

  auto skillsOf = [](const UnitPlayer& unit) {
    std::vector<std::string> lines;
    for (const auto& skill : unit.ActiveSkills)
      lines.push_back(
          Format("{0} {1} {2}", skill->SlotNo, int(skill->QuestRuleSpPoints), int(skill->TowerBlessSpPoints)).str());
    return lines;
  };
  EXPECT_THAT(skillsOf(*units.PlayerList[0]), ElementsAre("1 5 -2", "3 5 -2", "4 5 -2", "-1 0 0"));
  EXPECT_THAT(skillsOf(*units.FriendList[0]), ElementsAre("1 5 0", "3 5 0", "4 5 0", "-1 0 0"));
  EXPECT_EQ(units.FriendList[0]->UnitNo, 6);
  EXPECT_EQ(units.FriendList[0]->PosNo, 7);
}

TEST_F(UnitGenerationTest, PassivesOfPowerComeWithTheRecommendedPower) {
  auto lent = LentAoi();
  lent->Rider->Level = lent->Tavrin->Level = 40;
  Array<Ref<CommonPartyTag>> tags{RaidParties::AsPartyTag(*lent)};
  ChooseParty(tags);
  auto hasThemAt = [&](std::uint32_t recommended) {
    quest->CurrentSummary = New<QuestSummary>(QuestSummary{.RecomCombatPower = recommended});
    Battle fresh(&*quest);
    fresh.units.GeneratePlayers();
    return std::ranges::any_of(fresh.units.PlayerList[0]->PassiveSkillList,
                               [](auto& skill) { return skill->NeedsRecommendedPower; });
  };
  EXPECT_TRUE(hasThemAt(UnitStats::GetCombatPower(tags)));
  EXPECT_FALSE(hasThemAt(UnitStats::GetCombatPower(tags) + 1));
}

TEST_F(UnitGenerationTest, ATagWithAnUnknownRiderCanStillAttack) {
  auto tag = RaidParties::AsPartyTag(*LentAoi());
  tag->Rider->RiderId = "rider_nobody";
  UnitPlayer unit;
  unit.LoadPlayersTag(tag, /*hasRecommendedPower=*/false, "なし");
  EXPECT_TRUE(unit.PlainAttack);
  EXPECT_THAT(std::exchange(complaints, {}), testing::Contains(testing::HasSubstr("rider_nobody")));
}

}  // namespace
}  // namespace velden

#include <gmock/gmock.h>

#include "api/tower/raid.h"
#include "basics/define.h"
#include "battle/testing/battle_stage.h"
#include "battle/unit_detail/unit_detail_panel.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit.h"
#include "combat/units/skill_status.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/theme.h"
#include "frame/resources/message.h"
#include "master/quests/event_effects.h"
#include "master/raid/guardian_dragons.h"
#include "state/modes/raid_parties.h"

namespace velden {
namespace {

class UnitDetail : public BattleStage {
 protected:
  void SetUp() override {
    SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N");
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
    ASSERT_TRUE(play.RunToChoice());
    hero = &play.Actor();
    auto* canvas = stage.world.Create<Canvas>("UnitDetail");
    canvas->sortingOrder = 300;
    canvas->gameObject().Add<Image>()->color = theme::Night;  // covers the battle's controls
    StartedTask sheets = canvas->StartTask(Message::LoadSheets(canvas));
    stage.WaitUntil([&] { return sheets.IsOver(); });
    popup = Templates::Create<UnitDetailPanel>(UnitDetailPanel::PREFAB, &canvas->gameObject());
  }
  std::vector<PassiveRow*> Rows() const { return popup->gameObject().GetInChildren<PassiveRow>(); }

  BaseBattleUnit* hero = nullptr;
  Ptr<UnitDetailPanel> popup;
};

TEST_F(UnitDetail, ShowsATagWithItsAilmentAndPassiveSkills) {
  hero->AnomalyState.Begin(EnumBattleAnomaly::POISON);
  hero->AttributeResistance.AddSkillAmount(EnumAttribute::ICE, -200);
  popup->Show(*hero);
  EXPECT_EQ(stage.TextOf("HpText/value"), Format("{0}/{1}", hero->Hp, hero->MaxHp()));
  EXPECT_EQ(stage.TextOf("_anomaly/_nameText"), "毒");
  EXPECT_EQ(stage.Get<ResistanceTable>("_resistances").OfAttribute(3).color.value, Common::Define::WorseColor);
  Look("unit_resistances");

  stage.Tap("特性");
  ASSERT_EQ(Rows().size(), hero->PassiveSkillList.size());
  Look("unit_passives");
  GameObject& button = *Rows().at(0)->gameObject().FindDeep("buttonObj");
  button.SetActive(true);
  stage.Step();
  stage.Press(button);
  EXPECT_EQ(stage.TextOf("passiveSkillDetailController/nameText"), hero->PassiveSkillList[0]->DisplayName);
  Look("unit_passive_held");
  stage.Release();
  EXPECT_FALSE(stage.IsShown("passiveSkillDetailController"));
}

TEST_F(UnitDetail, APassivesSecondEffectCanBeReadAlsoWhereItIsOfAnotherKind) {
  hero->PassiveSkillList.clear();
  hero->AddTavrinPassive("slow_and_heavy");  // less damage, and a charge
  popup->Show(*hero);
  stage.Step();
  stage.Tap("特性");
  GameObject& button = *Rows().at(0)->gameObject().FindDeep("buttonObj");
  ASSERT_TRUE(button.activeInHierarchy());
  stage.Press(button);
  Look("unit_passive_of_two_kinds");
}

TEST_F(UnitDetail, AnEnemyKeepsItsNumbersToItselfOnTheTabLastShown) {
  popup->Show(*hero);
  stage.Step();
  stage.Tap("特性");
  BaseBattleUnit& enemy = *QuestPlay::Units().EnemyList[0];
  popup->Show(enemy);
  EXPECT_EQ(stage.TextOf("AtkText/value"), "？？？");
  EXPECT_EQ(stage.TextOf("SpText/value"), "？？？/？？？");
  EXPECT_EQ(stage.TextOf("HpText/value"), Format("{0}%", enemy.HpPercent()));
  EXPECT_FALSE(stage.IsShown("AccessoryTotalButton"));
  EXPECT_EQ(Rows().size(), enemy.PassiveSkillList.size());
  Look("unit_enemy");
}

// As the player reaches it: from the status check of a choice.
class UnitSituation : public BattleStage {
 protected:
  QuestPlay& BeginByHand() {
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
    EXPECT_TRUE(play.RunToChoice());
    stage.Wait(2);
    return play;
  }
  void OpenCard(const String& card) {
    stage.Tap("_statusCheckButton");
    stage.Tap((card + "/_ShowStatusButton").str().c_str());
  }
  void OpenTab(const char* label) {
    stage.Tap(label);
    stage.Wait(0.6);
  }
  template <class Row>
  std::vector<Row*> Rows() {
    return stage.Find("unitDetail").GetInChildren<Row>();
  }
};

TEST_F(UnitSituation, ListsStatusesAndEventEffectsAndEachUnitFromItsTop) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N");
  BeginByHand();
  BaseBattleUnit& hero = *QuestPlay::Units().PlayerList[1];
  hero.RaiseParamRank(EnumParameterType::ATTACK, 2, 3);
  hero.SkillStatus.Grant(SKILL_STATUS::ANOMALY_INVALID_POISON_GRANT, false, 0, 0, 0, 0, 2);
  hero.EventBonus.EffectList.push_back({.Category = EnumEventSpecialEffectCategory::DAMAGE_UP,
                                        .IconType = PASSIVE_ICON_TYPE::RIDER,
                                        .DisplayName = "風見の力",
                                        .EffectId = "kazami_strength",
                                        .Value = 1500,
                                        .Start = 1'790'000'000,
                                        .End = 1'800'000'000});
  hero.PassiveSkillList[0]->IsActive = false;
  OpenCard("_PlayerUnitController1");

  OpenTab("状態");
  EXPECT_EQ(Rows<StatusRow>().size(), BattleIcons::StatusIconsOf(hero).size());
  EXPECT_THAT(stage.Texts(), testing::Contains(testing::HasSubstr("3ターン")));
  Look("unit_statuses");

  OpenTab("特性");
  ASSERT_EQ(Rows<PassiveRow>().size(), hero.PassiveSkillList.size() + 1);
  EXPECT_THAT(stage.Texts(), testing::IsSupersetOf({"風見の力", "期間"}));
  EXPECT_TRUE(stage.IsShown("conditionErrText"));
  Look("unit_event_effect");

  auto scrolled = [&] { return Rows<PassiveRow>().at(0)->gameObject().parent()->transform.anchoredPosition.y; };
  stage.Drag("PassiveScrollObj", {0, 200});
  stage.Wait(1);
  ASSERT_GT(scrolled(), 1);
  stage.Tap("unitToggleList0");
  stage.Wait(1);
  EXPECT_NEAR(scrolled(), 0, 1);

  stage.Tap("AccessoryTotalButton");
  stage.Wait(1);
  Look("unit_totals");
  stage.Tap("閉じる");
  stage.Wait(1);
  OpenTab("状態");
  stage.Tap("unitToggleList3");
  Look("unit_without_statuses");
}

TEST_F(UnitSituation, TellsWhoActsNextAndWhatEndsThen) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N");
  BaseBattleUnit& hero = BeginByHand().Actor();
  hero.SkillStatus.Grant(SKILL_STATUS::AVOID, false, 5000, 0, 0, 0, 1);
  hero.SkillStatus.CountDown();
  BaseBattleUnit& enemy = *QuestPlay::Units().EnemyList[0];
  enemy.AnomalyState.Begin(EnumBattleAnomaly::BLAST);
  enemy.AnomalyState.TurnsToBlast = 1;
  enemy.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE);
  stage.Tap("_statusCheckButton");
  stage.Tap("_EnemyUnitController2/_ShowStatusButton");
  EXPECT_EQ(stage.TextOf("_anomaly/_turnText"), "残り1ターン");
  auto isMarked = [&] { return stage.IsShown(Format("unitToggleList{0}/stopImage", enemy.UnitNo)); };
  EXPECT_TRUE(isMarked());
  EXPECT_EQ(stage.TextOf("_subAnomaly/_detailText"), "転倒していて行動できない");
  Look("unit_down");
  stage.PressBack();

  enemy.UnitStatus.SetStatusBit(UNIT_STATUS::ST_WINCE_SERVED);
  stage.Tap("_EnemyUnitController2/_ShowStatusButton");
  EXPECT_FALSE(isMarked());
  EXPECT_EQ(stage.TextOf("_subAnomaly/_detailText"), "次は立ち直って行動できる");
  Look("unit_getting_up");
  stage.Tap(Format("unitToggleList{0}", hero.UnitNo));
  OpenTab("状態");
  EXPECT_THAT(stage.Texts(), testing::Contains("この行動まで"));
  Look("unit_last_action");
}

TEST_F(UnitSituation, APassivesDetailGoesWithItsListAndWithALostTouch) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N");
  BeginByHand();
  auto hold = [this] {
    GameObject& button = *Rows<PassiveRow>().at(0)->gameObject().FindDeep("buttonObj");
    button.SetActive(true);
    stage.Step();
    stage.Press(button);
    EXPECT_TRUE(stage.IsShown("passiveSkillDetailController"));
  };
  OpenCard("_PlayerUnitController1");
  OpenTab("特性");
  hold();
  stage.PressBack();
  stage.Release();
  stage.Tap("_PlayerUnitController1/_ShowStatusButton");
  EXPECT_FALSE(stage.IsShown("passiveSkillDetailController"));

  hold();
  stage.Pause();
  EXPECT_FALSE(stage.IsShown("passiveSkillDetailController"));
}

TEST_F(UnitSituation, AFriendsTotalsAreItsOwnAlsoBehindAnEmptyPlace) {
  SetRaid(MasterRaidGuardianDragon::Instance().Records().begin()->Id, /*level=*/1, /*hp=*/200000, /*isSolo=*/false);
  LendParty(DrawParty(/*seed=*/3, /*level=*/30));
  auto& tags = RaidParties::GetRaidSupportParty()->TagListArray;
  tags[0]->Rider->RiderId = "なし";
  for (int i : {1, 2})
    tags[i]->AccessoryArray = {New<CommonRaidPartyAccessory>("red_scarf", 1u, Format("attack_{0}", i), 1u)};
  BeginByHand();
  OpenCard("_PlayerUnitController1");
  OpenTab("特性");
  for (int i : {1, 2}) {
    stage.Tap(Format("unitToggleList{0}", 5 + i));
    stage.Tap("AccessoryTotalButton");
    stage.Wait(1);
    EXPECT_EQ(stage.TextOf("_skillListText"), i == 1 ? "攻撃が20増加" : "与えるダメージが2%増加") << i;
    stage.Tap("閉じる");
    stage.Wait(1);
  }
}

TEST_F(UnitSituation, ARaidBossTellsItsHp) {
  SetRaid(MasterRaidGuardianDragon::Instance().Records().begin()->Id, /*level=*/1, /*hp=*/200000, /*isSolo=*/false);
  LendParty(DrawParty(/*seed=*/3, /*level=*/30));
  BeginByHand();
  OpenCard("_EnemyUnitController1");
  const BaseBattleUnit& boss = *QuestPlay::Units().EnemyList[0];
  EXPECT_EQ(stage.TextOf("HpTextRaidBoss/value"), Format("{0}/{1}", boss.Hp, boss.MaxHp()));
  EXPECT_FALSE(stage.IsShown("BlockStatus2"));
  Look("unit_raid_boss");
}

}  // namespace
}  // namespace velden

#include <gmock/gmock.h>

#include "battle/hud/accessory_skill_modal.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/skill_button.h"
#include "battle/staging/battle_screen.h"
#include "battle/testing/battle_stage.h"
#include "combat/battle.h"
#include "combat/skills/active_effect.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_choice.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/slider.h"
#include "master/raid/guardian_dragons.h"
#include "sound/audio.h"
#include "sound/se.h"

namespace velden {
namespace {

using testing::Contains;

class BattleHudTest : public BattleStage {
 protected:
  using STATE = SkillButton::STATE;

  void BeginQuest() {
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_H");
    BeginByHand();
  }
  void BeginByHand() {
    play = &Begin({.autoType = AUTO_TYPE::NONE});
    ASSERT_TRUE(play->RunToChoice());
    stage.WaitUntil([&] { return stage.IsShown("_FightBtn"); });
    stage.Wait(0.3);
  }
  BattleActiveSkillBase& SkillIn(int slotNo) const {
    return **std::ranges::find(play->Actor().ActiveSkills, slotNo, [](auto& skill) { return skill->SlotNo; });
  }
  SkillButton& Slot(int index) { return stage.Get<SkillButton>(Format("_ActiveSkillControllerList{0}", index)); }
  void Tap(const Stage::Target& target) {
    stage.Tap(target);
    stage.Wait(0.6);
  }
  void Refill() {
    Tap("_FightBtn");
    Tap("_ReturnBtn");
  }
  BattleActiveSkillBase& GiveEffect(int slotNo, const char* effectId) const {
    BattleActiveSkillBase& skill = SkillIn(slotNo);
    skill.Effects = std::make_unique<SkillSideEffects>(*MasterBattleActiveEffect::Instance().Get(effectId));
    return skill;
  }
  BATTLE_PHASE Phase() const { return play->conductor.Phase(); }

  QuestPlay* play = nullptr;
};

TEST_F(BattleHudTest, TheSkillsWaitForTheirShotButNotOnTheWayBackFromTheTargets) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_H");
  play = &Begin({.autoType = AUTO_TYPE::NONE});
  ASSERT_TRUE(play->RunToChoice());
  stage.WaitUntil([&] { return stage.IsShown("_FightBtn") || stage.IsShown("_StoneButton"); });
  EXPECT_FALSE(BattleCommon::IsViewBusy(Lane::CAMERA));
  stage.Wait(0.3);
  Tap("_FightBtn");
  stage.Tap("_ReturnBtn");
  stage.WaitUntil([&] { return stage.IsShown("_FightBtn"); });
  EXPECT_TRUE(BattleCommon::IsViewBusy(Lane::CAMERA));
}

TEST_F(BattleHudTest, TheHighestSpeedSaysWhatItLeavesOut) {
  constexpr auto Hint = "最速では演出を省きます";
  BeginQuest();
  auto speed = [&] { return play->conductor.settings().SpeedType; };
  for (int taps = 0; taps < 4 && speed() != SPEED_TYPE::SPEED_MAX; ++taps) {
    EXPECT_FALSE(stage.IsShown(Hint));
    stage.Tap("_speedBtn");
  }
  ASSERT_EQ(speed(), SPEED_TYPE::SPEED_MAX);
  EXPECT_TRUE(stage.IsShown(Hint));
  stage.Tap("_speedBtn");
  EXPECT_FALSE(stage.IsShown(Hint)) << "another speed leaves nothing out";
  while (speed() != SPEED_TYPE::SPEED_MAX) stage.Tap("_speedBtn");
  stage.Wait(3);
  EXPECT_FALSE(stage.IsShown(Hint));
}

TEST_F(BattleHudTest, CardsStandInTheOrderOfTheirUnits) {
  using enum EnumBattleSkillTarget;
  BeginQuest();
  play->Actor().Sp = 100;
  for (auto target : {PLAYER_ONE, ENEMY_AND_PLAYER_ALL, ENEMY_ONE}) {
    SkillIn(1).Target = target;
    Tap(Slot(1));
    stage.Wait(1);
    UnitList side =
        target == ENEMY_ONE ? UnitList(QuestPlay::Units().EnemyList) : UnitList(QuestPlay::Units().PlayerList);
    auto unitX = [&](int i) { return BattleScreen::SpotOf(*side[i]).value().center.x; };
    auto cardX = [&](int i) {
      return stage.MiddleOf(Format(target == ENEMY_ONE ? "_enemyCard{0}" : "_playerCard{0}", i)).x;
    };
    for (int i = 1; i < side.Count(); ++i)
      EXPECT_EQ(cardX(i - 1) < cardX(i), unitX(i - 1) < unitX(i)) << NameOf(target).str();
    Tap("_ReturnBtn");
  }
}

TEST_F(BattleHudTest, ASkillThatTakesAllSpShowsWhatItWouldTakeAndGive) {
  BeginQuest();
  play->Actor().Sp = 45;
  play->Actor().SpAboveMax = 6;
  BattleActiveSkillBase& skill = GiveEffect(1, "all_sp");
  skill.BaseSpCost = 1;
  skill.Power = 0;
  Refill();
  EXPECT_EQ(stage.TextOf("_ActiveSkillControllerList1/_SpNumberTxt"), "51");
  Tap(Slot(1));
  EXPECT_EQ(stage.TextOf("_SkillPowerText"), "179");  // 3.5 times 51, rounded up
  EXPECT_EQ(stage.TextOf("_SkillSpNumText"), "51");
  EXPECT_EQ(stage.TextOf("_SpAfterTxt"), "0");
  EXPECT_EQ(stage.Get<Slider>("SkillInfoWindow/_SpSlider").Value(), 0);
  EXPECT_EQ(stage.Get<Slider>("SkillInfoWindow/_SpLimitBreakSlider").Value(), 0);
}

TEST_F(BattleHudTest, ACoverThatReachesNobodySaysWhoCoversWhom) {
  BeginQuest();
  play->Actor().Sp = 100;
  GiveEffect(1, "cover").Target = EnumBattleSkillTarget::PLAYER_ONE;
  const auto& party = QuestPlay::Units().PlayerList;
  party[1]->SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVER_GRANT);
  for (int i : {0, 2})
    party[i]->SkillIndividualStatus.Activate(INDIVIDUAL_STATUS::COVERED, {.param1 = party[1]->UnitNo});
  Tap(Slot(1));
  Look("battle_target_covered");
  EXPECT_EQ(stage.TextOf("_AlertTxt"), "レンがアオイ達をかばっているため、\n選択できません。");
}

TEST_F(BattleHudTest, EachTouchHasItsSound) {
  BeginQuest();
  SkillIn(3).IsSealed = true;
  const std::pair<const char*, int> touches[] = {{"_ActiveSkillControllerList3", Se::SND_SYSTEM_NG},
                                                 {"_FightBtn", Se::SND_SYSTEM_DECIDE},
                                                 {"_ReturnBtn", Se::SND_SYSTEM_CANCEL},
                                                 {"_StoneButton", Se::SND_SYSTEM_NG},
                                                 {"_autoBtn", Se::SND_SYSTEM_CURSOR},
                                                 {"_menuBtn", Se::SND_SYSTEM_WINDOW_OPEN},
                                                 {"設定", Se::SND_SYSTEM_UNDERCURSOR},
                                                 {"_retireBtn", Se::SND_SYSTEM_INFOMENU},
                                                 {"_retirePopCancelBtn", Se::SND_SYSTEM_CANCEL}};
  Ptr<SoundPlayer> player = Audio::SystemSoundPlayer();
  for (auto [button, sound] : touches) {
    player->Stop(sound);
    stage.Wait(0.6);
    ASSERT_FALSE(player->IsSounding(sound)) << button;
    stage.Tap(button);
    EXPECT_TRUE(player->IsSounding(sound)) << button;
  }
}

TEST_F(BattleHudTest, TheMenuRestoresTheDefaultSettings) {
  BeginQuest();
  Tap("_menuBtn");
  Tap("設定");
  auto& restore = stage.Get<Button>("_changeDefaultButton");
  auto& resolution = stage.Get<Slider>("_resolutionSlider");
  stage.Drag("_resolutionSlider/handle", {-400, 0});
  float lowest = resolution.Value();
  stage.Step();
  EXPECT_TRUE(restore.interactable);
  Tap(restore);
  EXPECT_GT(resolution.Value(), lowest);
  EXPECT_FALSE(restore.interactable);
  Tap("_backBtn");
  Tap("_menuBtn");
  EXPECT_FALSE(restore.interactable);  // they were saved
}

TEST_F(BattleHudTest, AHinderedSkillSaysWhyAndIsNotChosen) {
  BeginQuest();
  play->Actor().Sp = 60;
  SkillIn(0).BaseSpCost = 61;
  SkillIn(1).InitUses(3);
  SkillIn(1).UsesLeft = 0;
  SkillIn(2).CooldownLeft = 2;
  SkillIn(3).IsSealed = true;
  Refill();
  Look("battle_skills_hindered");
  EXPECT_EQ(stage.TextOf("_ActiveSkillControllerList1/_skillCountText"), "0/3");
  EXPECT_EQ(stage.TextOf("_ActiveSkillControllerList2/_skillCoolTimeTxt"), "2");
  EXPECT_TRUE(stage.IsShown("_ActiveSkillControllerList3/_SealedObj"));
  for (int i = 0; i < 4; ++i) {
    EXPECT_EQ(Slot(i).State, STATE::UNUSABLE) << i;
    Tap(Slot(i));
    EXPECT_EQ(Phase(), BATTLE_PHASE::SKILL_SELECT) << i;
  }
}

TEST_F(BattleHudTest, PagesGoRoundAndAreKept) {
  BeginQuest();
  EXPECT_FALSE(stage.IsShown("_nextSkillBtn"));
  BattleActiveSkillBase& moved = SkillIn(2);
  moved.SlotNo = 5;
  Refill();
  EXPECT_EQ(Slot(2).State, STATE::EMPTY);
  Look("battle_skill_pages");
  Tap("_preSkillBtn");
  Refill();
  EXPECT_EQ(Slot(0).activeSkill(), nullptr);
  EXPECT_EQ(Slot(1).activeSkill(), &moved);
  Tap("_nextSkillBtn");
  EXPECT_EQ(Slot(1).activeSkill(), &SkillIn(1));
}

TEST_F(BattleHudTest, AHeldButtonShowsTheSpLeftUntilTheFingerSlidesOff) {
  BeginQuest();
  BaseBattleUnit& unit = play->Actor();
  SkillIn(1).BaseSpCost = 30;
  ASSERT_EQ(SkillIn(1).SpCostFor(&unit), 30u);
  unit.Sp = 50;
  auto spOf = [&](const char* bar) { return stage.Get<Slider>(bar).Value() * static_cast<float>(unit.MaxSp()); };
  struct Case {
    int limitBreak, after, normalBar, limitBreakBar, limitBreakBack;
  };
  for (Case one : {Case{0, 20, 20, 0, 0}, Case{20, 40, 40, 0, 0}, Case{40, 60, 50, 10, 40}}) {
    unit.SpAboveMax = one.limitBreak;
    stage.Press(Slot(1));
    stage.Wait(0.8);
    EXPECT_EQ(stage.TextOf("_SpAfterTxt"), ToText(one.after));
    EXPECT_NEAR(spOf("SkillInfoWindow/_SpSlider"), one.normalBar, 0.01);
    EXPECT_NEAR(spOf("SkillInfoWindow/_SpLimitBreakSlider"), one.limitBreakBar, 0.01);
    EXPECT_NEAR(spOf("SkillInfoWindow/_SpLimitBreakBackSlider"), one.limitBreakBack, 0.01);
    stage.Move({0, 400}, 5);
    stage.Wait(0.3);
    EXPECT_FALSE(stage.IsShown("SkillInfoWindow"));
    stage.Move({0, -400}, 5);
    stage.Release();
    stage.Step(2);
    EXPECT_EQ(Phase(), BATTLE_PHASE::SKILL_SELECT);
  }
}

TEST_F(BattleHudTest, AButtonThatThePauseTakesFromTheFingerSpringsBack) {
  BeginQuest();
  for (double seconds : {0.1, 0.8}) {
    stage.Press(Slot(1));
    stage.Wait(seconds);
    EXPECT_FALSE(Slot(1).Get<Animator>()->IsIn("Wait"));
    stage.Pause();
    stage.Resume();
    EXPECT_TRUE(Slot(1).Get<Animator>()->IsIn("Wait")) << seconds;
    stage.Wait(1);
  }
}

TEST_F(BattleHudTest, TheDetailOfALongDescriptionFoldsOnlyBesideTheTargets) {
  BeginQuest();
  BaseBattleUnit& unit = play->Actor();
  BattleActiveSkillBase& skill = SkillIn(1);
  skill.HitAndCriticalText = "会心が出やすい";
  skill.InitUses(3);
  skill.AddedPower = 20;
  BattleHud& hud = BattleHud::Current();
  hud.ShowSkillDetail(unit, skill, /*isLongPress=*/true);
  Look("battle_skill_detail");
  EXPECT_EQ(stage.TextOf("_SkillPowerText"), ToText(skill.Power + 20));
  EXPECT_TRUE(stage.IsShown("_SkillOptionTextList1"));
  EXPECT_FALSE(stage.IsShown("_SkillOptionToggle"));
  hud.CloseSkillDetail();
  hud.ShowMemoryStoneDetail(BattleCommon::Battle->memoryStone);
  Look("battle_stone_detail");
  hud.CloseMemoryStoneDetail();

  unit.Sp = 100;
  Tap(Slot(1));
  Look("battle_target_long_detail");
  Tap("_SkillOptionToggle");
  EXPECT_TRUE(stage.IsShown("_SkillOptionTextList0"));
  EXPECT_FALSE(stage.IsShown("_SkillOptionTextList1"));
}

TEST_F(BattleHudTest, TheBackKeyClosesATagsTotalsAndThenOpensTheMenu) {
  using Totals = BattleAccessorySkillModal;
  BeginQuest();
  Templates::Create<Totals>(Totals::PREFAB)->Open(play->Actor().PartyTag, /*showsStats=*/false, /*onlyOpenSlots=*/true);
  Look("battle_tag_totals");
  EXPECT_EQ(stage.TextOf("_skillListText"), "なし");
  EXPECT_FALSE(stage.IsShown("_powerText"));
  stage.PressBack();
  stage.Wait(0.5);
  EXPECT_FALSE(stage.IsShown("_skillListText"));
  EXPECT_FALSE(play->conductor.IsMenuOpen());
  stage.PressBack();
  EXPECT_TRUE(play->conductor.IsMenuOpen());
}

TEST_F(BattleHudTest, TheBackKeyClosesTheMenuAlsoWhereItWouldNotOpenIt) {
  BeginQuest();
  stage.PressBack();
  EXPECT_TRUE(play->conductor.IsMenuOpen());
  BattleCommon::QuestManager->IsAutoLap = true;
  stage.PressBack();
  EXPECT_FALSE(play->conductor.IsMenuOpen());
  stage.PressBack();
  EXPECT_FALSE(play->conductor.IsMenuOpen());
}

TEST_F(BattleHudTest, ATagsTotalsHaveItsStatsWhereTheyAreAskedFor) {
  using Totals = AccessoryTotalEffectModal;
  BeginQuest();
  Templates::Create<Totals>(Totals::PREFAB)->Open(play->Actor().PartyTag, /*showsStats=*/true, /*onlyOpenSlots=*/true);
  Look("accessory_totals");
  EXPECT_EQ(stage.TextOf("_powerText"), "0");
}

TEST_F(BattleHudTest, OnlyWhomTheSkillReachesIsConfirmed) {
  BeginQuest();
  BaseBattleUnit& unit = play->Actor();
  QuestPlay::Units().EnemyList[0]->Die();
  Tap("_FightBtn");
  Look("battle_target_down");
  Tap("_enemyCard0/_Button");
  EXPECT_EQ(Phase(), BATTLE_PHASE::TARGET_SELECT);
  Tap("_ReturnBtn");

  unit.Sp = 100;
  SkillIn(1).Target = EnumBattleSkillTarget::ENEMY_ONE_LEFT;  // reaches nobody
  Refill();
  EXPECT_TRUE(stage.IsShown("_ActiveSkillControllerList1/_AlertObj"));
  Tap(Slot(1));
  stage.ExpectLog(LogKind::WARNING, "未対応のターゲット");
  EXPECT_EQ(stage.TextOf("_AlertTxt"), "この相手は選択できません。");
  Look("battle_target_nobody");
  Tap("_playerCard0/_Button");
  Tap("_ReturnBtn");

  SkillIn(1).Target = EnumBattleSkillTarget::ENEMY_AND_PLAYER_ALL;
  Tap(Slot(1));
  Look("battle_target_everybody");
  stage.Tap("_AllUnitBtn");
  EXPECT_EQ(unit.ChosenSkill, &SkillIn(1));
  EXPECT_EQ(unit.ChosenTargetNo, AllTargetsNo);
}

TEST_F(BattleHudTest, WithOneEnemyLeftADoubleTapOnTheSkillTakesIt) {
  for (const char* skill : {"_FightBtn", "_ActiveSkillControllerList0", "_ActiveSkillControllerList1"}) {
    BeginQuest();
    const UnitList enemies = QuestPlay::Units().EnemyList;
    for (BaseBattleUnit* enemy : enemies)
      if (enemy != enemies[1]) enemy->Die();
    if (skill != std::string_view("_FightBtn"))
      stage.Get<SkillButton>(skill).activeSkill()->Target = EnumBattleSkillTarget::ENEMY_ONE;
    Vector2 place = stage.MiddleOf(skill);
    for (int tap = 0; tap < 2; ++tap) {
      EXPECT_EQ(Phase(), tap ? BATTLE_PHASE::TARGET_SELECT : BATTLE_PHASE::SKILL_SELECT) << skill;
      stage.PressAt(place);
      stage.Release();
      stage.Wait(0.12);
      if (tap == 0 && skill == std::string_view("_FightBtn")) Look("battle_target_single");
    }
    EXPECT_NE(Phase(), BATTLE_PHASE::TARGET_SELECT) << skill;
    EXPECT_EQ(play->Actor().ChosenTargetNo, enemies[1]->UnitNo) << skill;
  }
}

// Formerly the second tap chose the card that had appeared under the finger.
TEST_F(BattleHudTest, AmongSeveralEnemiesADoubleTapOnTheSkillChoosesNobody) {
  constexpr auto Skill = "_ActiveSkillControllerList1";
  BeginQuest();
  stage.Get<SkillButton>(Skill).activeSkill()->Target = EnumBattleSkillTarget::ENEMY_ONE;
  Vector2 place = stage.MiddleOf(Skill);
  auto phaseAfterTap = [&] {
    stage.PressAt(place);
    stage.Release();
    stage.Wait(0.12);
    return Phase();
  };
  EXPECT_EQ(phaseAfterTap(), BATTLE_PHASE::TARGET_SELECT);
  EXPECT_EQ(phaseAfterTap(), BATTLE_PHASE::TARGET_SELECT);
  stage.Wait(0.3);
  EXPECT_NE(phaseAfterTap(), BATTLE_PHASE::TARGET_SELECT) << "now it is meant for the card";
}

// Formerly a tap on a fallen ally, or between the cards, healed the ally who was standing.
TEST_F(BattleHudTest, TheOnlyTargetIsTakenByNoTapElsewhere) {
  BeginQuest();
  const UnitList party = QuestPlay::Units().PlayerList;
  for (BaseBattleUnit* ally : party)
    if (ally != &play->Actor()) ally->Die();
  BattleActiveSkillBase& heal = *Slot(0).activeSkill();
  heal.Target = EnumBattleSkillTarget::PLAYER_ONE;
  play->Actor().Sp = 100;
  Tap(Slot(0));
  for (int i = 0; i < party.Count(); ++i)
    if (party[i]->IsDead()) Tap(Format("_playerCard{0}/_Button", i));
  stage.PressAt((stage.MiddleOf("_playerCard0") + stage.MiddleOf("_playerCard1")) * 0.5f);
  stage.Release();
  stage.Wait(0.2);
  EXPECT_EQ(Phase(), BATTLE_PHASE::TARGET_SELECT);
  BaseBattleUnit& unit = play->Actor();
  stage.Tap("決定");
  EXPECT_EQ(unit.ChosenTargetNo, unit.UnitNo);
}

TEST_F(BattleHudTest, TheMenuSaysThatThereAreNoMissionsOnlyWhereThereAreNone) {
  BeginQuest();
  auto& missions = QuestManager::Current()->CurrentMissionData;
  ASSERT_TRUE(missions[0]);
  missions[2] = nullptr;
  Tap("_menuBtn");
  EXPECT_FALSE(stage.IsShown("_missionNothingAlert"));
  Tap("_backBtn");
  missions[0] = missions[1] = nullptr;
  Tap("_menuBtn");
  EXPECT_TRUE(stage.IsShown("_missionNothingAlert"));
}

TEST_F(BattleHudTest, ClosingTheMenuResumesTheBattleAlsoWithoutAKeptQuest) {
  BeginQuest();
  Tap("_menuBtn");
  EXPECT_EQ(stage.world.timeScale, 0);
  QuestManager::Current()->gameObject().SetParent(nullptr);
  ASSERT_FALSE(QuestManager::Current());
  Tap("_backBtn");
  EXPECT_GT(stage.world.timeScale, 0);
  EXPECT_FALSE(play->conductor.IsMenuOpen());
}

TEST_F(BattleHudTest, AnArenasMenuHasItsMissionsAndRules) {
  auto quests = AllBattleQuests();
  for (const PlayQuest& quest : quests) {
    if (quest.category != EnumQuestCategory::BATTLE_ARENA_QUEST) continue;
    SetQuest(quest.category, quest.id);
    BeginByHand();
    if (QuestManager::Current()->CurrentRules.Count() > 0) break;
  }
  Tap("_menuBtn");
  EXPECT_EQ(stage.TextOf("_remainingTurnTxt"), ToText(BattleCommon::Battle->judge.TurnsLeft()));
  Tap("闘技ミッション");
  Look("battle_menu_arena");
  EXPECT_THAT(stage.Texts(), Contains(QuestManager::Current()->ArenaMissionLines[0]->DisplayName.str()));
  Tap("特別ルール");
  Look("battle_menu_rules");
}

TEST_F(BattleHudTest, ARetreatBreaksOffTheStonesPerformance) {
  BeginQuest();
  BattleCommon::Battle->memoryStone.ChargePoints = QuestPlay::Units().FullStoneCharge;
  Tap("_StoneButton");
  Tap("_FightBtn");
  Tap("_enemyCard0/_Button");
  EXPECT_TRUE(stage.IsShown("MemoryStoneScene"));
  Tap("_menuBtn");
  Tap("_retireBtn");
  Tap("_retirePopOkBtn");
  EXPECT_EQ(Phase(), BATTLE_PHASE::RETIRE);
  EXPECT_FALSE(stage.IsShown("MemoryStoneScene"));
}

TEST_F(BattleHudTest, ARaidShowsBothParties) {
  SetRaid(MasterRaidGuardianDragon::Instance().Records().begin()->Id, /*level=*/1, /*hp=*/200000, /*isSolo=*/false);
  LendParty(DrawParty(/*seed=*/3, /*level=*/30));
  BeginByHand();
  Look("battle_raid_skill_choice");
  EXPECT_EQ(stage.IsShown("_RaidFriendUnitControllerList2"), play->Actor().IsPlayer());
  EXPECT_EQ(stage.IsShown("_NormalPartyUnitControllerList2"), !play->Actor().IsPlayer());

  play->Actor().Sp = 100;
  SkillIn(1).Target = EnumBattleSkillTarget::PLAYER_ONE;
  Tap(Slot(1));
  Look("battle_raid_target_choice");
  BaseBattleUnit& unit = play->Actor();
  stage.Tap("_friendCard1/_Button");
  EXPECT_EQ(unit.ChosenTargetNo, QuestPlay::Units().FriendList[1]->UnitNo);
}

}  // namespace
}  // namespace velden

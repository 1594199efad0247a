// What the screen shows of the units. scripts/album Gauges makes the pictures and strips.
#include <gmock/gmock.h>

#include <set>

#include "api/quest/battle_start.h"
#include "battle/gauges/action_order.h"
#include "battle/gauges/damage_number.h"
#include "battle/gauges/field_gauges.h"
#include "battle/gauges/model_rectangle.h"
#include "battle/gauges/total_damage.h"
#include "battle/staging/battle_screen.h"
#include "battle/staging/unit_figure.h"
#include "battle/testing/battle_stage.h"
#include "combat/battle.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/skills/passive_skill.h"
#include "combat/testing/arena.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "engine/assets/shipped.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/motion/camera.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

class GaugesTest : public BattleStage {
 protected:
  using Hit = ReceivedHit;

  // At the first choice, against enemies that outlast a few skills.
  QuestPlay& BeginByHand() {
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
    for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate *= 30;
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE, .speed = SPEED_TYPE::SPEED_1});
    play.RunToChoice();
    stage.Wait(2);
    return play;
  }
  static BaseBattleUnit& Enemy(int index = 0) { return *QuestPlay::Units().EnemyList[index]; }
  static bool IsBusy(Lane lane) { return BattleCommon::IsViewBusy(lane); }
  static void Strike(BaseBattleUnit& unit, const Hit& hit) {
    int before = unit.Hp;
    unit.TakeDamage(hit.damage);
    ShowCue(cue::Hit{&unit, &hit, {before, 0, 0}, {unit.Hp, 0, 0}, nullptr});
  }
  GameObject& GaugeOf(const BaseBattleUnit& unit) {
    return stage.world.FindOne<FieldGauges>()->GaugeOfUnit(unit).gameObject();
  }
  static std::vector<std::string> TextsIn(const GameObject& object) {
    std::vector<std::string> texts;
    for (TextElement* text : object.GetInChildren<TextElement>()) texts.push_back(text->text->str());
    return texts;
  }
  std::vector<std::string> IconsOf(const BaseBattleUnit& unit) {
    std::vector<std::string> names;
    for (auto* icon : GaugeOf(unit).GetInChildren<StatusIcon>())
      names.push_back(icon->gameObject().GetInChildren<AtlasImage>().front()->spriteName().str());
    return names;
  }
  std::vector<int> OrderShown() {
    auto entries = stage.world.FindAll<ActionOrderIcon>();
    std::ranges::sort(entries, {}, [](auto* entry) { return entry->transform().anchoredPosition.x; });
    std::vector<int> unitNos;
    for (auto* entry : entries) unitNos.push_back(entry->ShownUnit->UnitNo);
    return unitNos;
  }

  void ExpectGaugesApartAndOnTheScreen() {
    auto gauges = stage.world.FindAll<FieldGauge>();
    for (auto* gauge : gauges) {
      Vector2 place = gauge->transform().anchoredPosition, size = gauge->transform().Size();
      EXPECT_LE(std::abs(place.x) + size.x / 2, 540);
      EXPECT_LE(place.y + size.y / 2, 1920 * 0.38f + 1);
      for (auto* other : gauges) {
        Vector2 apart = other->transform().anchoredPosition - place;
        EXPECT_TRUE(other == gauge || std::abs(apart.x) >= size.x || std::abs(apart.y) >= size.y);
      }
    }
  }
  // Plays on, and looks at each frame.
  void Watch(const std::string& film, double seconds, const std::function<void()>& play) {
    afterEachStep = [&] {
      if (HasFailure()) return;
      ExpectGaugesApartAndOnTheScreen();
      if (BattleCommon::BattleConductor->Phase() != BATTLE_PHASE::HITS) return;
      const auto& order = QuestPlay::Units().StillToAct;
      if (!IsBusy(Lane::BANNER) && std::ranges::none_of(QuestPlay::Units().AllUnitList, &BaseBattleUnit::IsDead))
        EXPECT_EQ(OrderShown(), std::vector<int>(order.begin(), order.end()));
    };
    Film(film, seconds, play);
    afterEachStep = nullptr;
  }
};

TEST_F(GaugesTest, AWholeTurnKeepsItsGaugesApartAndItsOrderTrue) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N");
  for (auto& wave : QuestManager::Current()->BlockList) wave->HpRate *= 30;
  QuestPlay& play = Begin({.speed = SPEED_TYPE::SPEED_1});
  Watch("gauges_turn", 1, [&] { EXPECT_TRUE(play.RunTo(BATTLE_PHASE::TURN_END)); });
}

TEST_F(GaugesTest, ALoneEnemysGaugeStaysOverHisHead) {
  SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_2_N");
  auto& waves = QuestManager::Current()->BlockList;
  waves = {waves[2]};
  Begin({.autoType = AUTO_TYPE::NONE, .speed = SPEED_TYPE::SPEED_1}).RunToChoice();
  stage.Wait(2);
  ASSERT_EQ(QuestPlay::Units().EnemyList.Count(), 1);
  GameObject& gauge = GaugeOf(Enemy());
  Vector2 head = Interface::FromScreen(gauge.parent()->transform, BattleScreen::SpotOf(Enemy())->head);
  EXPECT_NEAR(gauge.transform.anchoredPosition.x, head.x, 150);
  Look("gauges_lone_enemy");
}

TEST_F(GaugesTest, TheStripCountsTheTurnThatIsCalled) {
  BeginByHand();
  ShowCue(cue::TurnAnnouncement{{.wave = 1, .waveCount = 2, .turn = 7}});
  EXPECT_EQ(stage.TextOf("_UIActionOrder/_turnNumText"), "7");
}

TEST_F(GaugesTest, AilmentsHurtAndHinderInPlainSight) {
  QuestPlay& play = BeginByHand();
  const auto& party = QuestPlay::Units().PlayerList;
  party[0]->AnomalyState.Begin(EnumBattleAnomaly::POISON);
  party[2]->AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  Enemy(0).AnomalyState.Begin(EnumBattleAnomaly::BURN);
  Enemy(1).AnomalyState.Begin(EnumBattleAnomaly::BLAST);
  int hp = party[0]->Hp;
  Watch("gauges_ailments", 1.2, [&] {
    while (play.conductor.Phase() != BATTLE_PHASE::TURN_END) play.Advance();
  });
  EXPECT_LT(party[0]->Hp, hp);
}

TEST_F(GaugesTest, ARaidShowsBothPartiesAndCountsItsDamage) {
  SetRaid("ember_guardian", /*level=*/30, /*hp=*/500000, /*isSolo=*/false);
  LendParty(DrawParty(/*seed=*/2, /*level=*/30));
  QuestPlay& play = Begin({.speed = SPEED_TYPE::SPEED_1});
  Watch("gauges_raid", 2, [&] { EXPECT_TRUE(play.RunTo(BATTLE_PHASE::TURN_END)); });
  stage.Wait(2);
  std::uint32_t total = BattleCommon::Battle->missions.GetRaidTotalDamage();
  EXPECT_GT(total, 0u);
  EXPECT_EQ(stage.TextOf("_totalValueText"), ToText(total));
}

TEST_F(GaugesTest, TheRaidCounterEndsOnATotalThatNoFloatHolds) {
  BeginByHand();
  auto& counter = *stage.world.FindAll<TotalDamageCounter>(/*inactiveToo=*/true).front();
  counter.Setup(1000);
  counter.CountUpTo((1u << 24) + 1);
  EXPECT_EQ(stage.TextOf("_totalValueText"), "1000");
  stage.Wait(1.5);
  EXPECT_EQ(stage.TextOf("_totalValueText"), "16777217");
}

TEST_F(GaugesTest, AHitShowsItsNumberAndDrainsTheGauge) {
  QuestPlay& play = BeginByHand();
  play.Choose(*play.Actor().PlainAttack);
  play.RunUntil([&] { return bool(stage.world.FindOne<DamageNumber>()); });
  stage.Wait(0.3);
  const BaseBattleUnit& target = *QuestPlay::Units().GetBattleUnit(play.Actor().ChosenTargetNo);
  EXPECT_THAT(TextsIn(stage.Find("_numbers")), Contains(std::to_string(target.MaxHp() - target.Hp)));
  EXPECT_THAT(TextsIn(GaugeOf(target)), Contains(std::to_string(target.HpPercent()) + "%"));
  EXPECT_NEAR(stage.MiddleOf("_DamageNumTxt").x, BattleScreen::SpotOf(target)->center.x, 2);
  Look("battle_hit");
}

// The camera is close to the struck unit: its face stays free, and only units in the picture have a gauge.
TEST_F(GaugesTest, AHitsPictureShowsTheFacesAndTheGaugesOfWhomItShows) {
  QuestPlay& play = BeginByHand();
  auto isIn = [](UnitSpot spot) { return spot.feet.x > 0 && spot.feet.x < Interface::ScreenSize().x; };
  int faces = 0;
  auto look = [&](bool isNear) {
    for (float height : {1920.0f, 2400.0f}) {
      Interface::SetScreenSize(1080, static_cast<int>(height));
      stage.Step(2);
      for (auto* gauge : stage.world.FindAll<FieldGauge>()) {
        std::string who = gauge->ShownUnit->TavrinName.str() + " at " + std::to_string(height);
        UnitSpot spot = BattleScreen::SpotOf(*gauge->ShownUnit).value();
        bool isSeen = gauge->transform().scale.x > 0;
        EXPECT_EQ(isSeen, isIn(spot)) << who;
        if (!isSeen || !isNear) continue;
        float middle = stage.MiddleOf(*gauge).y, half = gauge->transform().Size().y / 2;
        auto partOf = [&](float place) { return (place - spot.feet.y) / (spot.head.y - spot.feet.y); };
        EXPECT_TRUE(partOf(middle - half) > 0.9f || partOf(middle + half) < 0.2f) << who;
        ++faces;
      }
    }
    Interface::SetScreenSize(1080, 1920);
  };
  look(/*isNear=*/false);
  play.Choose(*play.Actor().PlainAttack);
  play.RunUntil([&] { return bool(stage.world.FindOne<DamageNumber>()); });
  stage.Wait(0.3);
  look(/*isNear=*/true);
  EXPECT_EQ(faces, 2);
}

TEST_F(GaugesTest, WhatWasLostDrainsInASecondOfTheBattlesTime) {
  BeginByHand();
  BaseBattleUnit& unit = Enemy();
  auto fill = [&](const char* bar) { return GaugeOf(unit).FindDeep(bar)->Get<Image>()->fillAmount.value; };
  Strike(unit, {.damage = unit.MaxHp() / 2, .hitResult = HIT_RESULT::HIT});
  stage.world.timeScale = 0;
  stage.Step(90);
  EXPECT_NEAR(fill("_HpSlider"), 0.5, 0.001);
  EXPECT_EQ(fill("_HpBackSlider"), 1);
  stage.world.timeScale = 1;
  stage.Wait(0.6);
  EXPECT_THAT(fill("_HpBackSlider"), testing::AllOf(testing::Gt(0.55), testing::Lt(0.95)));
  stage.Wait(0.45);
  EXPECT_EQ(fill("_HpBackSlider"), fill("_HpSlider"));
}

TEST_F(GaugesTest, TheRectangleOfAFigureIsWhereItIsSeen) {
  BeginByHand();
  ModelRectangle rectangle;
  rectangle.Build(Enemy().Figure->Monster.get(), *Camera::Main());
  UnitSpot spot = BattleScreen::SpotOf(Enemy()).value();
  Vector2 center = Interface::FromScreen(stage.Find("_numbers").transform, spot.center);
  float height = (spot.head.y - spot.feet.y) * ModelRectangle::ScreenSize.y / Album::Height;
  EXPECT_NEAR(rectangle.Rect.x + rectangle.Rect.width / 2, center.x, rectangle.Rect.width / 4);
  EXPECT_NEAR(rectangle.Rect.y + rectangle.Rect.height / 2, center.y, rectangle.Rect.height / 4);
  EXPECT_THAT(rectangle.Rect.height / height, testing::AllOf(testing::Gt(0.8), testing::Lt(2.5)));
  rectangle.Build(nullptr, *Camera::Main());
  EXPECT_EQ(rectangle.Rect.height, 0);
}

TEST_F(GaugesTest, EachResultHasItsWordsAndNoneCoversAnother) {
  using enum HIT_RESULT;
  using Change = HpSpChange;
  BeginByHand();
  BaseBattleUnit& unit = Enemy();
  auto change = [&](Change record) { ShowCue(cue::GaugeChange{&unit, &record, {}, {}, false}); };
  const std::pair<std::function<void()>, std::vector<std::string>> cases[] = {
      {[&] { Strike(unit, {.damage = 7, .hitResult = HIT | CRITICAL, .eventRate = 1.5f}); },
       {"7", "CRITICAL!", "1.5倍!"}},
      {[&] { Strike(unit, {.damage = 7, .recover = 30, .hitResult = HIT | CRITICAL}); }, {"30"}},
      {[&] { Strike(unit, {.hitResult = AVOID}); }, {"回避"}},
      {[&] { Strike(unit, {}); }, {"MISS"}},
      {[&] { ShowCue(cue::BlockedHit{&unit, 0}); }, {"無効"}},
      {[&] { change({.Type = Change::TYPE::RECOVER_SP, .Value = 20}); }, {"SP+20"}},
      {[&] { change({.Type = Change::TYPE::DAMAGE_SP, .Value = 5}); }, {"SP-5"}},
      {[&] { ShowCue(cue::RankText{&unit, EnumParameterType::SPEED, false, false}); }, {"速さダウン"}},
  };
  for (auto& [show, texts] : cases) {
    show();
    stage.Step(2);
    EXPECT_EQ(TextsIn(stage.Find("_numbers")), texts);
    EXPECT_TRUE(IsBusy(Lane::GAUGE));
    stage.WaitUntil([] { return !IsBusy(Lane::GAUGE); }, 2.1);
  }

  ShowCue(cue::Gauges{DAMAGE_CAMERA::ENEMY_ALL});
  using enum ATTRIBUTE_WEAK_TYPE;
  Strike(unit, {.damage = 96, .skillAttribute = EnumAttribute::ICE, .hitResult = HIT, .weakType = RESIST});
  Strike(unit, {.damage = 284,
                .hitNo = 1,
                .skillAttribute = EnumAttribute::FIRE,
                .hitResult = HIT | CRITICAL,
                .weakType = WEAK});
  Strike(Enemy(1), {.damage = 150, .hitResult = HIT});
  stage.Wait(0.3);
  auto numbers = stage.world.FindAll<DamageNumber>();
  ASSERT_EQ(numbers.size(), 3u);
  for (auto* lower : numbers)
    for (auto* upper : numbers) {
      Vector2 apart = upper->transform().anchoredPosition - lower->transform().anchoredPosition;
      if (upper != lower && apart.y >= 0)
        EXPECT_TRUE(apart.y >= lower->Extent().y || std::abs(apart.x) >= (lower->Extent().x + upper->Extent().x) / 2);
    }
  Look("battle_numbers");
}

TEST_F(GaugesTest, EveryRankStatusAndAilmentHasItsIconAndItsWords) {
  BeginByHand();
  BaseBattleUnit& unit = Enemy();
  auto battle = Shipped::Load<SpriteAtlas>("UI/Battle/Atlas/SpriteAtlas");
  std::set<std::string> explanations;
  auto expectOneIcon = [&](const std::function<void()>& grant, const String& name = "") {
    SCOPED_TRACE(name.str());
    UnitSavedState before = unit.SavedState();
    grant();
    auto icons = BattleIcons::StatusIconsOf(unit);
    static_cast<UnitSavedState&>(unit) = before;
    ASSERT_EQ(icons.size(), 1u);
    const auto& icon = icons[0];
    EXPECT_TRUE(battle->GetSprite(icon.SpriteName)) << icon.SpriteName.str();
    EXPECT_TRUE(icon.RankSpriteName.IsNullOrEmpty() || battle->GetSprite(icon.RankSpriteName));
    EXPECT_TRUE(!icon.Explanation.IsNullOrEmpty() && explanations.insert(icon.Explanation.str()).second)
        << icon.SpriteName.str();
  };
  using enum SKILL_STATUS;
  for (std::size_t slot = 1; slot < SlotOf(MAX); ++slot) {
    auto status = static_cast<SKILL_STATUS>(slot);
    if (status != SLIP_DAMAGE && status != ANOMALY_INVALID_MARKING_GRANT &&
        status != ANOMALY_TARGET_DAMAGE_UP_MARKING_GRANT)
      expectOneIcon([&] { unit.SkillStatus.Grant(status, false, 1250, 0, 0, 0, 2); }, NameOf(status));
  }
  for (auto status : {INDIVIDUAL_STATUS::POWER_CHARGE, INDIVIDUAL_STATUS::COVERED, INDIVIDUAL_STATUS::COVER_GRANT,
                      INDIVIDUAL_STATUS::ZOMBIE, INDIVIDUAL_STATUS::GUTS})
    expectOneIcon([&] { unit.SkillIndividualStatus.Activate(status); });
  for (int i = 0; i < 5; ++i) {
    auto parameter = static_cast<EnumParameterType>(1 + i);
    auto attribute = static_cast<EnumAttribute>(2 + i);
    expectOneIcon([&] { unit.RaiseParamRank(parameter, 2, 3); });
    expectOneIcon([&] { unit.LowerParamRank(parameter, 2, 3); });
    expectOneIcon([&] { unit.RaiseResistanceRank(attribute, 1, 3); });
    expectOneIcon([&] { unit.LowerResistanceRank(attribute, 1, 3); });
    expectOneIcon([&] { unit.RaiseAttributeAttackRank(attribute, 1, 3); });
    expectOneIcon([&] { unit.SkillStatus.Grant(SLIP_DAMAGE, true, 100, 2 + i, 0, 0, 2); });
  }
  expectOneIcon([&] { unit.CurrentStunValue = 10; });
  EXPECT_THAT(explanations, IsSupersetOf({"受けるダメージが12.5%減少", "賢さが2段階ダウン",
                                          "行動前に雷属性のダメージを受ける(解除不可)"}));

  auto expectAilmentIcon = [&] {
    ShowCue(cue::ActionMoment{cue::ActionMoment::ANOMALY_CHANGED});
    auto images = GaugeOf(unit).FindDeep("Icons")->GetInChildren<Image>();
    EXPECT_TRUE(images.size() == 1 && images[0]->sprite);
  };
  for (EnumBattleAnomaly anomaly : AllAnomalies) {
    unit.AnomalyState.Begin(anomaly);
    expectAilmentIcon();
    unit.AnomalyState.Remove();
  }
  for (auto status : {UNIT_STATUS::ST_WINCE, UNIT_STATUS::ST_CHARM, UNIT_STATUS::ST_EXHAUSTION, UNIT_STATUS::ST_STUN}) {
    unit.UnitStatus.OverwriteStatusBit(static_cast<std::uint32_t>(status));
    expectAilmentIcon();
  }
}

TEST_F(GaugesTest, APassiveThatBringsItsOwnerBackHasAnIcon) {
  BeginByHand();
  using enum EnumBattleEffectPassiveSkillEffect;
  for (int index = 0;
       auto [effect, icon] : {std::pair{RESURRECTION_ONLY_ONCE, "icon_buff_04"}, {ZOMBIE, "icon_buff_16"}}) {
    BaseBattleUnit& unit = Enemy(index++);
    Arena::AddPassive(unit, {.kind = effect});
    ShowCue(cue::StatusIcons{});
    EXPECT_THAT(IconsOf(unit), ElementsAre(icon));
    EXPECT_TRUE(Shipped::Load<SpriteAtlas>("UI/Battle/Atlas/SpriteAtlas")->GetSprite(icon));
    EXPECT_FALSE(BattleIcons::StatusIconsOf(unit).at(0).Explanation.IsNullOrEmpty());
  }
}

TEST_F(GaugesTest, WhoeverStandsOnInsteadOfFallingIsNotCrossedOut) {
  QuestPlay& play = BeginByHand();
  BaseBattleUnit& unit = Enemy();
  unit.AddRiderPassive("standing_fall");
  unit.PassiveSkillList.back()->IsActive = unit.IsSwitchablePassiveListStale = true;
  unit.Hp = 1;
  play.Choose(*play.Actor().PlainAttack, unit.UnitNo);
  stage.WaitUntil([&] { return unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE); });
  EXPECT_FALSE(stage.IsShown("_UIActionOrder/downImage"));
  EXPECT_THAT(IconsOf(unit), ElementsAre("icon_buff_16"));
}

TEST_F(GaugesTest, IconsTakeTurnsByThePageAndTheStunGaugeHoldsTheBattleUp) {
  BeginByHand();
  BaseBattleUnit& unit = Enemy();
  for (int i = 1; i <= 5; ++i) unit.RaiseParamRank(static_cast<EnumParameterType>(i), 1 + i % 2, 3);
  unit.StunThreshold = 100;
  unit.CurrentStunValue = 25;
  unit.PendingStun = 50;
  ShowCue(cue::ActionMoment{cue::ActionMoment::STUN_GAUGES});
  EXPECT_THAT(IconsOf(unit), ElementsAre("icon_debuff_25", "icon_buff_parameter_01", "icon_buff_parameter_02",
                                         "icon_buff_parameter_04", "icon_buff_parameter_03"));
  stage.Wait(0.9);
  EXPECT_TRUE(IsBusy(Lane::GAUGE));
  stage.Wait(0.2);
  EXPECT_FALSE(IsBusy(Lane::GAUGE));
  EXPECT_EQ(stage.Get<Image>("_CurrentStunSlider").fillAmount, 0.75f);
  stage.Wait(2.3);
  EXPECT_THAT(IconsOf(unit), ElementsAre("icon_buff_parameter_05"));
  stage.Wait(2.2);
  EXPECT_EQ(IconsOf(unit).size(), 5u);
  stage.Wait(2.2);
  EXPECT_EQ(IconsOf(unit).size(), 1u);
  ShowCue(cue::Moment{cue::Moment::GAUGES_END});
  ShowCue(cue::Gauges{DAMAGE_CAMERA::ENEMY_ALL});
  EXPECT_EQ(IconsOf(unit).size(), 5u) << "they begin anew with the gauge";
}

TEST_F(GaugesTest, AnAilmentShowsOnItsUnitItsGaugeAndInTheOrder) {
  QuestPlay& play = BeginByHand();
  play.Choose(*play.Actor().PlainAttack);
  play.RunUntil([&] { return bool(stage.world.FindOne<DamageNumber>()); });
  stage.Wait(0.8);
  BaseBattleUnit& unit = Enemy(1);
  unit.AnomalyState.Begin(EnumBattleAnomaly::SLEEP);
  unit.LowerParamRank(EnumParameterType::DEFENSE, 2, 3);
  unit.SkillStatus.Grant(SKILL_STATUS::FIRE_DAMAGE_CUT, false, 2000, 0, 0, 0, 3);
  ShowCue(cue::AnomalyBegun{&unit, EnumBattleAnomaly::SLEEP});
  ShowCue(cue::ActionMoment{cue::ActionMoment::ANOMALY_CHANGED});
  ShowCue(cue::AnomalyLine{EnumBattleAnomaly::SLEEP, CHANGE_TYPE::BEGINS, nullptr, {&unit}});
  stage.Wait(0.4);
  EXPECT_THAT(TextsIn(stage.Find("_numbers")), Contains("睡眠"));
  EXPECT_TRUE(stage.IsShown("_UIActionOrder/stopImage"));
  Look("battle_ailment");
}

TEST_F(GaugesTest, PopsComeOutInTurnAndThoseForTheDamageWaitForIt) {
  QuestPlay& play = BeginByHand();
  stage.WaitUntil([] { return !IsBusy(Lane::POP); });
  const BaseBattleUnit& unit = play.Actor();
  auto skill = [&](int index) { return unit.PassiveSkillList.at(index).get(); };
  auto shown = [&] { return TextsIn(stage.Find("_UIPassivePopPlayer")); };
  ShowCue(cue::PassivePop{&unit, skill(2), cue::PassivePop::When::WITH_DAMAGE});
  for (int index : {0, 0, 1}) ShowCue(cue::PassivePop{&unit, skill(index)});
  stage.Wait(0.6);
  EXPECT_THAT(shown(), ElementsAre(skill(0)->DisplayName.str()));
  stage.Wait(0.4);
  EXPECT_THAT(shown(), testing::UnorderedElementsAre(skill(0)->DisplayName.str(), skill(1)->DisplayName.str()));
  stage.Wait(1.3);
  EXPECT_FALSE(IsBusy(Lane::POP));
  ShowCue(cue::Moment{cue::Moment::HELD_POPS});
  stage.Step(2);
  EXPECT_THAT(shown(), ElementsAre(skill(2)->DisplayName.str()));
}

TEST_F(GaugesTest, ATurnsStartNamesItsPassivesWhileTheyTakeHold) {
  QuestPlay& play = BeginByHand();
  while (play.conductor.Phase() != BATTLE_PHASE::TURN_START) play.Advance();
  auto numbers = [&] { return TextsIn(stage.Find("_numbers")); };
  ASSERT_TRUE(play.RunUntil([&] { return !numbers().empty(); }));
  EXPECT_THAT(numbers(), ElementsAre("SP+3", "SP+3"));
  EXPECT_TRUE(IsBusy(Lane::TURN_POP));
  double begun = stage.world.time;
  ASSERT_TRUE(play.RunTo(BATTLE_PHASE::BEFORE_ACTION));
  EXPECT_LT(stage.world.time - begun, 4.3) << "no more than the SP gauges take for both recoveries";
}

// The gauges are there before the passives that may raise a maximum.
TEST_F(GaugesTest, ATurnsStartMeasuresSpByItsNewMaximum) {
  BeginByHand();
  BaseBattleUnit& unit = *QuestPlay::Units().PlayerList[0];
  unit.Sp = unit.MaxSp();
  ShowCue(cue::TurnGauges{{&unit}});
  SkillEffects::RaiseMaxSp(unit.MaxSp(), unit);
  ShowCue(cue::ActionOrder{});
  EXPECT_EQ(GaugeOf(unit).FindDeep("_SpSlider")->Get<Image>()->fillAmount, 0.5f);
}

TEST_F(GaugesTest, TheLabelOfATagSkillNamesItAndSkipsItsScene) {
  QuestPlay& play = BeginByHand();
  BattleActiveSkillBase& skill = *play.Actor().TagSkills.at(0);
  play.Actor().Sp = play.Actor().MaxSp();
  play.Choose(skill);
  play.RunTo(BATTLE_PHASE::ATTACK_SCENE_END);
  stage.Wait(0.6);
  EXPECT_THAT(stage.Texts(), IsSupersetOf({skill.DisplayName.str(), std::string("タッグ技")}));
  EXPECT_THAT(OrderShown(), IsEmpty());
  Look("battle_cut_in");
  stage.Tap("_skipButton");
  stage.Step(3);
  EXPECT_NE(play.conductor.Phase(), BATTLE_PHASE::ATTACK_SCENE_END);
  EXPECT_FALSE(stage.IsShown("_skillNameText"));
  EXPECT_THAT(OrderShown(), Not(IsEmpty()));
}

TEST_F(GaugesTest, AtAChoiceThePlayerLooksTheUnitsOver) {
  QuestPlay& play = BeginByHand();
  Enemy().AnomalyState.Begin(EnumBattleAnomaly::BLAST);
  play.Actor().RaiseParamRank(EnumParameterType::ATTACK, 2, 3);
  play.Actor().SkillStatus.Grant(SKILL_STATUS::ANOMALY_INVALID_POISON_GRANT, false, 0, 0, 0, 0, 3);
  ShowCue(cue::StatusIcons{});
  Look("battle_enemy_gauges");
  stage.Tap(*GaugeOf(Enemy()).FindDeep("_ShowStatusButton"));
  EXPECT_EQ(stage.TextOf("MonsterNameText"), Enemy().TavrinName);
  EXPECT_FALSE(stage.IsShown("activationTowerBlessEffectText"));
  QuestManager::Current()->DamageBonusRate = 1250;
  stage.Tap("unitToggleList0");
  EXPECT_EQ(stage.TextOf("RiderNameText"), QuestPlay::Units().PlayerList[0]->RiderName);
  EXPECT_EQ(stage.TextOf("activationTowerBlessEffectText"), "守護竜戦の与ダメージ+12.5%");
  stage.Wait(1);
  Look("battle_unit_situation");
  stage.PressBack();
  EXPECT_FALSE(stage.IsShown("unitDetail"));

  stage.Tap("_statusCheckButton");
  stage.Wait(1);
  Look("battle_status_check");
  stage.Tap("_PlayerUnitController1/_ShowStatusButton");
  EXPECT_EQ(stage.TextOf("RiderNameText"), QuestPlay::Units().PlayerList[1]->RiderName);
  stage.Tap("backButton");
  stage.Tap("_ReturnBtn");
  EXPECT_FALSE(stage.IsShown("_ReturnBtn"));
}

}  // namespace
}  // namespace velden

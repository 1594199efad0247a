#include <gmock/gmock.h>

#include <set>

#include "combat/skills/active_effect.h"
#include "combat/skills/effects/skill_effects.h"
#include "combat/testing/arena.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/resources/message.h"
#include "master/battle/active_effect_kinds.h"
#include "master/testing/links.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ActiveTextsTest : public testing::Test {
 protected:
  using enum EnumBattleEffectActiveSkillEffect;
  using Effect = ActiveEffect;

  ActiveTextsTest() {
    Canvas* owner = stage.canvas->Get<Canvas>();
    owner->StartTask(Message::LoadSheets(owner));
    stage.Step(5);
    skill.Effects = std::make_unique<SkillSideEffects>();
    skill.Effects->Target = EnumBattleActiveSkillEffectTarget::SELF;
  }
  void Add(const Effect& effect) { skill.Effects->AfterDamage.Effects.push_back(effect); }
  std::string Options() const {
    String base, condition, options;
    skill.WriteDescription(base, condition, options);
    return options.str();
  }
  std::vector<std::string> Fields(int count) {
    auto newField = [&] {
      TextElement* field = stage.canvas->NewChild("Text")->Add<TextElement>();
      field->transform().sizeDelta = {4000, 200};
      field->text = "old";
      return field;
    };
    auto fields = List<Ptr<TextElement>>::Empty();
    for (int i = 0; i < count; ++i) fields.Add(newField());
    skill.ShowDescription(newField(), fields);
    std::vector<std::string> texts;
    for (const auto& field : fields) texts.push_back(field->text->str());
    return texts;
  }

  Stage stage;
  Arena arena;
  UnitEnemy& wolf = arena.AddEnemy();
  BattleActiveSkillBase& skill =
      Arena::AddSkill(wolf, {.kind = ACTIVE_SKILL_TYPE::MONSTER1, .range = EnumBattleSkillRange::LONG, .hitCount = 3});
};

TEST_F(ActiveTextsTest, LinesAreNumberedOnceThereAreTwo) {
  EXPECT_EQ(skill.KindText(), String("敵単体に遠距離攻撃(3回)"));
  Add({.Kind = MSG_DISP_SELF});
  EXPECT_EQ(Options(), "なし");
  EXPECT_THAT(Fields(2), ElementsAre("なし\n", ""));
  Add({.Kind = SP_RECOVER, .Value = 30});
  EXPECT_EQ(Options(), "自身のSPを30回復\n");

  skill.HitAndCriticalText = "命中が低い";
  skill.Effects->BeforeDamage.Effects.push_back(
      {.Kind = EnumBattleEffectBeforeDamageActiveSkillEffect::DAMAGE_UP, .Value = 1550});
  EXPECT_EQ(Options(), "①与えるダメージが15%増加\n②自身のSPを30回復\n③命中が低い");
  EXPECT_THAT(Fields(4), ElementsAre("①自身のSPを30回復", "②与えるダメージが15%増加", "③命中が低い", ""));
  EXPECT_THAT(Fields(1), ElementsAre("①自身のSPを30回復"));
}

TEST_F(ActiveTextsTest, AFreeTextStandsInThePlaceOfTheLines) {
  Add({.Kind = SP_RECOVER});
  Add({.Kind = FREE_DETAIL_TEXT, .Value = 3});
  EXPECT_EQ(Options(), "①自身の攻撃と防御を1段階アップ(3ターン)\n②必ず命中する\n");
  EXPECT_THAT(Fields(3), ElementsAre("①自身の攻撃と防御を1段階アップ(3ターン)", "②必ず命中する", ""));
  EXPECT_EQ((Effect{.Kind = FREE_DETAIL_TEXT, .Value = 70}.FreeText()), String(""));
}

TEST_F(ActiveTextsTest, HealsAreToldByTheirSize) {
  const std::pair<std::uint32_t, const char*> sizes[] = {
      {50, "【小】"}, {51, "【中】"}, {150, "【大】"}, {151, "【特大】"}, {~0u, "【特大】"}};
  for (auto [value, size] : sizes)
    EXPECT_EQ(SkillEffects::ValueText(SkillEffects::VALUE_TEXT_TYPE::HEAL_SIZE, value), String(size));
  Add({.Kind = HP_RECOVER_OF_RIDER_WITH_ATTRIBUTE_ATTACK, .Subject = 2, .Value = 100});
  EXPECT_EQ(Options(), "自身のライダーが火属性攻撃を持つ時、自身のHPを【中】回復\n");
}

TEST_F(ActiveTextsTest, TheWindowNamesWhoActsOrIsActedUpon) {
  wolf.ChosenSkill = &skill;
  auto announce = [&](const Effect& effect) { return effect.AnnouncementText("狼", wolf, false).str(); };
  EXPECT_EQ(announce({.Kind = RANK_UP, .Subject = 4}), "狼の速さが上がった！\n");
  EXPECT_EQ(announce({.Kind = MSG_DISP_SELF, .Value = 3}), "<color=#F8715B>unit3</color>は地中に潜った！\n");
  wolf.TavrinName = "<b>";  // a player's tavrin may be called so
  EXPECT_THAT(announce({.Kind = MSG_DISP_SELF, .Value = 3}), testing::Not(testing::HasSubstr("<b>")));
  Effect laceration{.Kind = ANOMALY_GRANT, .Subject = 1020};
  EXPECT_EQ(announce(laceration), "") << "the ailment tells of itself";
  EXPECT_EQ(laceration.IneffectiveText("狼"), String("狼はすでに裂傷を負っている。\n"));
  EXPECT_EQ(Effect{.Kind = ATTRIBUTE_RANK_DOWN}.GuardedText(), String("能力ダウンを防いだ！\n"));
  EXPECT_THAT(arena.complaints, IsEmpty());
}

TEST_F(ActiveTextsTest, TheContentUsesAndDescribesEveryKindAndAilment) {
  FillAllFromContent();
  std::set<int> kinds, beforeDamageKinds, ailments;
  auto survey = [&](const BattleActiveSkillBase& known) {
    String base, condition, options;
    known.WriteDescription(base, condition, options);
    EXPECT_EQ((base + condition + options).view().find('{'), std::string_view::npos) << known.Id.str();
    if (known.HasAnyEffect(BattleActiveSkillBase::RevivingEffects)) {
      EXPECT_EQ(known.SkillTypeMain, EnumBattleSkillType::BUFF_HEAL)
          << known.Id.str() << " must revive in automatic play";
    }
    if (!known.Effects) return;
    for (const auto& effect : known.Effects->AfterDamage.Effects) {
      kinds.insert(static_cast<int>(effect.Kind));
      bool isToldInHalves = effect.Kind >= RESURRECTION_AND_SP_RECOVER && effect.Kind <= RESURRECTION_AND_HIT_RANK_UP;
      if (!isToldInHalves) effect.AnnouncementText("狼", wolf, false);
    }
    for (const auto& effect : known.Effects->BeforeDamage.Effects)
      beforeDamageKinds.insert(static_cast<int>(effect.Kind));
    for (EnumBattleAnomaly ailment : known.GrantedAnomalies()) ailments.insert(static_cast<int>(ailment));
  };
  for (const auto& row : MasterBattleActiveSkillRider::Instance().Records()) survey(BattleActiveSkillRider(row));
  for (const auto& row : MasterBattleActiveSkillTavrin::Instance().Records()) survey(BattleActiveSkillTavrin(row));
  for (const auto& row : MasterBattleActiveSkillTag::Instance().Records()) survey(BattleActiveSkillTag(row));
  EXPECT_THAT(arena.complaints, IsEmpty());

  std::vector<std::string_view> unused;
  for (Member kind : MembersOf<EnumBattleEffectActiveSkillEffect>())
    if (!kinds.contains(kind.value)) unused.push_back(kind.name);
  EXPECT_THAT(unused, ElementsAre("NONE", "HP_RECOVER_BASED_ON_ATK_DAMAGE", "PROVOKE_GRANT", "MAX"));
  EXPECT_THAT(beforeDamageKinds, ElementsAre(1, 2, 3, 4));
  EXPECT_EQ(ailments.size(), AllAnomalies.size());
}

}  // namespace
}  // namespace velden

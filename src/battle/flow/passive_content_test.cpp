#include <gmock/gmock.h>

#include <map>
#include <set>

#include "battle/testing/quest_play.h"
#include "combat/skills/accessory_skill.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_rules.h"
#include "engine/ui/text_element.h"
#include "frame/resources/message.h"
#include "master/accessories/accessory_passives.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/active_effects.h"
#include "master/battle/active_skills.h"
#include "master/battle/enemies.h"
#include "master/battle/passive_effects.h"
#include "master/battle/passive_skills.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class PassiveContentTest : public testing::Test, public ContentGame {
 protected:
  PassiveContentTest() {
    quest->StartTask(Message::LoadSheets(quest));
    for (int frame = 0; frame < 5; ++frame) world.Frame(1 / 60.0f);
  }
  static BattlePassiveSkill OfRider(const char* id) {
    return {*MasterBattlePassiveSkillRider::Instance().Get(id), PASSIVE_ICON_TYPE::RIDER};
  }
  static BattlePassiveSkill OfTavrin(const char* id) {
    return {*MasterBattlePassiveSkillTavrin::Instance().Get(id), PASSIVE_ICON_TYPE::MONSTER};
  }
  static std::string Described(const BattlePassiveSkill& skill) {
    String condition, options;
    skill.WriteDescription(condition, options);
    return (condition + ": " + options).str();
  }
  std::vector<std::string> Fields(const BattlePassiveSkill& skill, int count) {
    auto fields = BattlePassiveSkill::TextFields::Empty();
    for (int i = 0; i <= count; ++i) {
      fields.Add(quest->gameObject().NewChild("Text")->Add<TextElement>());
      fields[i]->transform().sizeDelta = {800, 200};
      fields[i]->text = "old";
    }
    Ptr<TextElement> condition = fields[count];
    fields.RemoveAt(count);
    skill.WriteDescription(condition, fields, isAbbreviated);
    std::vector<std::string> texts;
    for (const auto& field : fields) texts.push_back(field->text->str());
    return texts;
  }
  template <class Kind, class Table>
  static std::vector<std::string> UnusedKinds(std::uint32_t Table::Record::* column) {
    std::set<std::int32_t> used;
    for (const auto& row : Table::Instance().Records()) used.insert(static_cast<std::int32_t>(row.*column));
    std::vector<std::string> unused;
    for (const Member& member : MembersOf<Kind>())
      if (!used.contains(member.value) && member.name != "NONE" && member.name != "MAX")
        unused.emplace_back(member.name);
    return unused;
  }

  bool isAbbreviated = false;
};

TEST_F(PassiveContentTest, EveryKindThatDoesSomethingHasARow) {
  using Condition = MasterBattleConditionPackageRecord;
  EXPECT_THAT((UnusedKinds<EnumBattleConditionType, MasterBattleConditionPackage>(&Condition::ConditionType)),
              IsEmpty());
  EXPECT_THAT((UnusedKinds<EnumBattleConditionBeforeDamageType, MasterBattleConditionBeforeDamagePackage>(
                  &Condition::ConditionType)),
              IsEmpty());
  EXPECT_THAT((UnusedKinds<EnumBattleTiming, MasterBattlePassiveEffect>(&MasterBattlePassiveEffectRecord::TimingId)),
              ElementsAre("ALL", "AFTER_ALL_UNIT_ACTION"));  // the latter would hold the game up after each action
  EXPECT_THAT((UnusedKinds<EnumBattleEffectPassiveSkillEffect, MasterBattlePassiveEffectPackage>(
                  &MasterBattlePassiveEffectPackageRecord::PassiveSkillEffect)),
              ElementsAre("RANGE_DAMAGE_CUT"));
  EXPECT_THAT(
      (UnusedKinds<EnumBattleEffectBeforeDamagePassiveSkillEffect, MasterBattlePassiveEffectBeforeDamagePackage>(
          &MasterBattlePassiveEffectBeforeDamagePackageRecord::PassiveSkillEffect)),
      IsEmpty());
  // Guards do nothing on an accessory, and PARAM_UP doesn't do what its text says.
  EXPECT_THAT((UnusedKinds<EnumAccessoryBattleEffectPassiveSkill, MasterAccessoryPassivePackage>(
                  &MasterAccessoryPassivePackageRecord::PassiveSkillEffect)),
              ElementsAre("ALL_ANOMALY_GUARD_UP", "ANOMALY_GUARD_UP", "PARAM_UP"));
}

TEST_F(PassiveContentTest, EverySkillHasWords) {
  for (auto rows :
       {MasterBattlePassiveSkillRider::Instance().Records(), MasterBattlePassiveSkillTavrin::Instance().Records()})
    for (const auto& row : rows) {
      std::string text = Described({row, PASSIVE_ICON_TYPE::RIDER});
      EXPECT_THAT(text, testing::ContainsRegex(": [^{]+\n$")) << row.Id.view();
      if (row.Count != 0) EXPECT_THAT(text, testing::AnyOf(HasSubstr("回)"), HasSubstr("一度"))) << row.Id.view();
    }
  for (const auto& row : MasterAccessoryPassiveSkill::Instance().Records()) {
    auto texts = BattleAccessorySkill::ShortLines(row);
    String name = texts[0];
    for (int i = 1; i < texts.Count(); ++i) name = name + "・" + texts[i];
    EXPECT_EQ(row.DisplayName, name) << row.Id.view();
  }
  EXPECT_THAT(complaints, IsEmpty());
}

// Each change of a rank restarts its turns, so a shorter change would cut off a longer one before it.
TEST_F(PassiveContentTest, AllChangesOfARankLastEquallyLong) {
  using Active = EnumBattleEffectActiveSkillEffect;
  using Passive = EnumBattleEffectPassiveSkillEffect;
  using Before = EnumBattleEffectBeforeDamagePassiveSkillEffect;
  std::map<std::pair<std::string, std::uint32_t>, std::set<std::uint32_t>> turns;  // by parameter
  auto note = [&](const char* change, auto kind, std::uint32_t rowsKind, std::uint32_t parameter,
                  std::uint32_t number) {
    if (rowsKind == static_cast<std::uint32_t>(kind)) turns[{change, parameter}].insert(number);
  };
  for (const auto& row : MasterBattleActiveEffectPackage::Instance().Records())
    for (const auto& release : BattleConditionSet(row.ReleaseConditionSet).Conditions) {
      note("up", Active::RANK_UP, row.ActiveSkillEffect, row.EffectSubject, release.Amount);
      note("down", Active::RANK_DOWN, row.ActiveSkillEffect, row.EffectSubject, release.Amount);
    }
  for (const auto& row : MasterBattlePassiveEffectPackage::Instance().Records()) {
    if (row.Id == "cold_glare") continue;  // it opens a wave, when nothing is lowered yet
    note("up", Passive::RANK_UP, row.PassiveSkillEffect, row.EffectSubject, row.ReleaseTurn);
    note("down", Passive::RANK_DOWN, row.PassiveSkillEffect, row.EffectSubject, row.ReleaseTurn);
  }
  for (const auto& row : MasterBattlePassiveEffectBeforeDamagePackage::Instance().Records())
    for (Before kind : {Before::RANK_UP, Before::RECEIVE_DAMAGE_RANK_UP})
      note("up", kind, row.PassiveSkillEffect, row.EffectSubject,
           static_cast<std::uint32_t>(std::atoi(row.Param1.str().c_str())));
  EXPECT_GE(turns.size(), 6u);
  for (const auto& [change, lengths] : turns)
    EXPECT_THAT(lengths, testing::SizeIs(1)) << change.first << " " << change.second;
}

// A seal on near or far skills may only stop a skill whose text tells its range.
TEST_F(PassiveContentTest, OnlySkillsThatTellTheirRangeHaveOne) {
  auto check = [](const auto& skill) {
    bool isTold = skill.KindText().str().find("距離") != std::string::npos;
    EXPECT_EQ(skill.SkillRange != EnumBattleSkillRange::NONE, isTold) << skill.Id.view();
  };
  for (const auto& row : MasterBattleActiveSkillTag::Instance().Records()) check(BattleActiveSkillTag(row));
  for (const auto& row : MasterBattleActiveSkillRider::Instance().Records()) check(BattleActiveSkillRider(row));
  for (const auto& row : MasterBattleActiveSkillTavrin::Instance().Records()) check(BattleActiveSkillTavrin(row));
}

// Each tag has the party's skills, so an effect for all would come once for each tag.
TEST_F(PassiveContentTest, APartysSkillActsOnEachOwnerAlone) {
  for (const auto& row : MasterBattlePassiveSkillParty::Instance().Records()) {
    BattlePassiveSkill skill(row, PASSIVE_ICON_TYPE::RIDER);
    for (const auto& effect : skill.Effects->AtTiming.Effects)
      EXPECT_EQ(effect.Target, EnumBattleSkillTarget::SELF) << row.Id.view();
  }
}

// The enemies' detail shows the row's name, but the battle shows the species' name.
TEST_F(PassiveContentTest, AnEnemyIsFoughtUnderTheNameItIsListedBy) {
  for (const auto& row : MasterBattleEnemyTavrin::Instance().Records()) {
    String kind = MasterTavrinCategory::Instance().Get(row.TavrinCategoryId)->DisplayName;
    EXPECT_THAT(row.DisplayName, testing::AnyOf(kind, "野生の" + kind));
  }
}

// Several skills may share an effect. If its text names a target, it must be the target of all these skills.
TEST_F(PassiveContentTest, AnEffectNamesNoOtherEnemiesThanItsSkill) {
  auto check = [](const auto& skill, const String& id) {
    String base, condition, options;
    skill.WriteDescription(base, condition, options);
    for (auto [own, other] : {std::pair{"敵単体", "敵全体"}, {"敵全体", "敵単体"}, {"味方単体", "味方全体"}})
      if (base.str().starts_with(own)) EXPECT_THAT(options.str(), testing::Not(HasSubstr(other))) << id.view();
  };
  for (const auto& row : MasterBattleActiveSkillTag::Instance().Records()) check(BattleActiveSkillTag(row), row.Id);
  for (const auto& row : MasterBattleActiveSkillRider::Instance().Records()) check(BattleActiveSkillRider(row), row.Id);
  for (const auto& row : MasterBattleActiveSkillTavrin::Instance().Records())
    check(BattleActiveSkillTavrin(row), row.Id);
}

// Such effects come with every blow, so up to five times as often as the text would suggest.
TEST_F(PassiveContentTest, ASkillOfSeveralBlowsTellsThatEachHasItsEffect) {
  using enum EnumBattleEffectActiveSkillEffect;
  auto check = [](const auto& skill, const String& id) {
    if (skill.HitCount == 1 || !skill.Effects) return;
    const auto& effects = skill.Effects->AfterDamage.Effects;
    if (effects.empty() || effects[0].Kind == ANOMALY_GRANT) return;
    String base, condition, options;
    skill.WriteDescription(base, condition, options);
    EXPECT_THAT(options.str(), HasSubstr("攻撃のたびに")) << id.view();
  };
  for (const auto& row : MasterBattleActiveSkillTag::Instance().Records()) check(BattleActiveSkillTag(row), row.Id);
  for (const auto& row : MasterBattleActiveSkillRider::Instance().Records()) check(BattleActiveSkillRider(row), row.Id);
  for (const auto& row : MasterBattleActiveSkillTavrin::Instance().Records())
    check(BattleActiveSkillTavrin(row), row.Id);
}

TEST_F(PassiveContentTest, ALineTellsTimingTargetTurnsAndUses) {
  EXPECT_EQ(Described(OfRider("desperate")), "自身のHPが50%以下の時に: 攻撃が10%上昇\n");
  EXPECT_EQ(Described(OfRider("cold_glare")), "なし: ウェーブ開始時に敵ランダムの攻撃を1段階ダウン(2ターン)\n");
  EXPECT_EQ(Described(OfTavrin("daybreak")), "なし: 力尽きた時に最大HPの30%で復活(1回)\n");
  EXPECT_EQ(Described(OfRider("dragon_slayer")), "なし: 眠らぬ竜に対して与えるダメージが100%増加\n");
  EXPECT_EQ(Described(OfRider("well_hammered")),
            "なし: ダメージの技を受けた時に20%の確率で防御を1段階アップ(3ターン)\n");
  EXPECT_THAT(Fields(OfTavrin("water_film"), 3),
              ElementsAre("①火属性の技を受けた時に受けるダメージが15%減少\n", "②水属性への耐性が20%上昇\n", ""));

  auto skillOf = [](const char* id) { return MasterAccessoryPassiveSkill::Instance().Get(id); };
  BattleAccessorySkill worn({skillOf("attack_1"), skillOf("ember_3"), skillOf("attack_3")});
  EXPECT_EQ(worn.DescribeEffects(), "攻撃が80増加\n火属性で与えるダメージが6%増加\n");
}

TEST_F(PassiveContentTest, AFreeTextStandsForAllLines) {
  EXPECT_THAT(Fields(OfRider("cornered_fang"), 2), ElementsAre(HasSubstr("50未満"), ""));
  EXPECT_FALSE(isAbbreviated);
  EXPECT_THAT(Fields(OfTavrin("in_fine_feather"), 2), ElementsAre(HasSubstr("\n\nターゲット状態"), ""));
  EXPECT_THAT(Fields(OfTavrin("in_fine_feather"), 1), ElementsAre(testing::EndsWith("上昇\n\n")));
  EXPECT_TRUE(isAbbreviated);
}

TEST_F(PassiveContentTest, RowsThatNameWhatIsMissingLeaveAHarmlessSkill) {
  FillTable<MasterBattlePassiveEffectSet>("Id | Number | PackageId\nguts | 1 | lost\nguts | 2 | なし\nguts | 3 | guts");
  EXPECT_EQ(OfRider("guts").Effects->AtTiming.Effects.size(), 1u);
  EXPECT_THAT(complaints, Contains("【MasterBattlePassiveEffectPackageRecord】の読み込み失敗。\nID : guts"));

  FillTable<MasterBattlePassiveEffect>("Id\nother");
  EXPECT_THAT(Fields(OfRider("guts"), 2), ElementsAre("なし", ""));
  Battle battle;
  UnitPlayer& unit = battle.units.AddUnit(std::make_unique<UnitPlayer>(&battle));
  battle.units.ListUnits();
  unit.AddRiderPassive("guts");
  PassiveSkillRules::SwitchPassivesOn(battle.units.AllUnitList);
  PassiveSkillRules::FireBeforeDamage(unit, unit, false, false);
  PassiveSkillRules::SwitchOffForNextWave(battle.units.AllUnitList);
  EXPECT_THAT(unit.FiredPassives, IsEmpty());
}

// A skill that keeps switching on and off must neither leave its bonus behind nor take it back twice.
TEST_F(PassiveContentTest, InWholeBattlesOnlySkillsThatAreOnRaiseAttackAndAddBlows) {
  using enum EnumBattleEffectPassiveSkillEffect;
  int seed = 0;
  for (const PlayQuest& played : AllBattleQuests()) {
    SetParty(DrawParty(++seed, 60));
    SetQuest(played.category, played.id);
    QuestPlay play(*this, {.seed = seed});
    while (play.RunTo(BATTLE_PHASE::AUTO_CHOICE))
      for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList) {
        if (unit->IsDeadOrVanished() || unit->AnomalyState.CurrentAnomaly() == EnumBattleAnomaly::SOAKING) continue;
        std::uint32_t amount = 10000, blows = 1;
        for (const auto& skill : unit->PassiveSkillList) {
          if (!skill->IsActive) continue;
          for (const auto& effect : skill->Effects->AtTiming.Effects) {
            if (effect.Kind == PARAM_UP && effect.Subject == 1) amount += effect.Value;
            if (effect.Kind == ADD_FIGHT_SKILL_NUM) blows = effect.Value;
          }
        }
        ASSERT_EQ(unit->AttackRate(), RateOf(amount)) << played.id.view() << ", " << unit->UnitName.view();
        ASSERT_EQ(unit->PlainAttack->HitCount, blows) << played.id.view() << ", " << unit->UnitName.view();
      }
  }
  EXPECT_THAT(complaints, IsEmpty());
}

}  // namespace
}  // namespace velden

#include "roster/build_up/parts/step_texts.h"

#include "combat/skills/active_skill.h"
#include "master/battle/active_skills.h"
#include "master/battle/passive_skills.h"
#include "master/enums/skills.h"
#include "master/tavrins/tavrins.h"
#include "roster/build_up/ladder/ladder.h"
#include "roster/build_up/result/new_skills.h"
#include "state/roster/growth_rules.h"

namespace velden {
namespace {

constexpr auto OpensByLimitBreak = "限界突破で解放";

// A tavrin's caps above the normal ceiling open with the proficiency with its species.
String TavrinLockReasonOf(const BuildupStep& step) {
  std::uint32_t normalCeiling = GrowthRules::NormalTavrinCeiling(step.UnitId);
  if (step.Level <= normalCeiling) return OpensByLimitBreak;
  bool isLevelup = step.Type == BuildupType::LEVELUP;
  std::uint32_t needed = GrowthRules::ProficiencyForLevel(step.UnitId, step.Level);
  String species = MasterTavrin::Instance().Get(step.UnitId)->MasterTavrinCategoryId;
  if (GrowthRules::GetTavrinProficiencyLevel(species) >= needed)
    return isLevelup ? OpensByLimitBreak : Format("Lv.{0}までの限界突破が必要", normalCeiling);
  return Format(isLevelup ? "熟練度{0}到達後の限界突破で解放" : "熟練度{0}到達で解放", needed);
}

String RiderCeilingReasonOf(const BuildupStep& step) {
  switch (step.Type) {
    case BuildupType::LEVELUP:
      return "真・限界突破後の限界突破で解放";
    case BuildupType::LIMIT_BREAK:
      return "真・限界突破で解放";
    case BuildupType::TRUE_LIMIT_BREAK:
      return Format("真・限界突破を行うには\nLv.{0}まで限界突破をする必要があります", step.CapNeeded);
    default:
      return "";
  }
}

template <class Skills, class Skill>
SkillPreview ActivePreview(const String& id) {
  auto row = Skills::Instance().Get(id);
  if (!row) return {};
  return {.name = row->DisplayName,
          .iconPath = "UI/Battle/Atlas/" + Skill::IconSpriteName(*row),
          .isActiveSkill = true,
          .attribute = row->Attribute};
}

template <class Skills>
String SkillNameIn(const String& id) {
  auto row = Skills::Instance().Get(id);
  return row ? row->DisplayName : "";
}

template <class NormalSkills>
SkillPreview PassivePreview(const NewSkills::Skill& skill, const char* icon, const char* tagIcon) {
  auto pathOf = [](const char* name) { return Format("UI/Common/Atlas/{0}", name); };
  // The types of a tavrin's passive skills have the same numbers.
  switch (static_cast<EnumBattlePassiveSkillTypeRider>(skill.passiveSkillType)) {
    case EnumBattlePassiveSkillTypeRider::NORMAL:
      return {SkillNameIn<NormalSkills>(skill.id), pathOf(icon)};
    case EnumBattlePassiveSkillTypeRider::TAG:
      return {SkillNameIn<MasterBattlePassiveSkillTag>(skill.id), pathOf(tagIcon)};
    case EnumBattlePassiveSkillTypeRider::COMBAT_POWER:
      return {.name = SkillNameIn<MasterBattlePassiveSkillCombatPower>(skill.id),
              .iconPath = pathOf(icon),
              .needsCombatPower = true};
    default:
      return {"", pathOf(icon)};
  }
}

}  // namespace

String LevelTextOf(const BuildupStep& step) {
  if (step.Type == BuildupType::TRUE_LIMIT_BREAK) return Format("{0}～{1}", step.StartLevel, step.Level);
  if (step.Type != BuildupType::PROFICIENCY_LIMIT_BREAK) return ToText(step.Level);
  auto aligned = [](std::uint32_t level) { return Format(level < 10 ? "  {0}" : " {0}", level); };
  return step.StartLevel == step.Level ? aligned(step.Level) : aligned(step.StartLevel) + " ～" + aligned(step.Level);
}

String GainTextOf(const BuildupStep& step, std::uint32_t gain) {
  return gain == 0 ? "-" : Format(step.IsTavrin ? "+{0}%" : "+{0}", gain);
}

String LockReasonOf(const BuildupStep& step) {
  switch (step.Status) {
    case StepStatus::ABOVE_CAP:
      return step.IsTavrin ? TavrinLockReasonOf(step) : OpensByLimitBreak;
    case StepStatus::ABOVE_CEILING:
      return step.IsTavrin ? TavrinLockReasonOf(step) : RiderCeilingReasonOf(step);
    case StepStatus::NEEDS_EARLIER_STEP:
      return "上位熟練度解放で解放";
    default:
      return "";
  }
}

std::optional<SkillPreview> SkillPreviewOf(const BuildupStep& step) {
  if (step.Type != BuildupType::LEVELUP) return {};
  auto learned = (step.IsTavrin ? NewSkills::OfTavrin : NewSkills::OfRider)(step.UnitId, step.Level - 1, step.Level);
  if (learned.empty()) return {};
  const NewSkills::Skill& skill = learned.front().skills.front();
  switch (learned.front().kind) {
    case NewSkills::Kind::RIDER_ACTIVE:
      return ActivePreview<MasterBattleActiveSkillRider, BattleActiveSkillRider>(skill.id);
    case NewSkills::Kind::TAVRIN_ACTIVE:
      return ActivePreview<MasterBattleActiveSkillTavrin, BattleActiveSkillTavrin>(skill.id);
    case NewSkills::Kind::TAG:
      return ActivePreview<MasterBattleActiveSkillTag, BattleActiveSkillTag>(skill.id);
    case NewSkills::Kind::RIDER_PASSIVE:
      return PassivePreview<MasterBattlePassiveSkillRider>(skill, "icon_r_special", "icon_t_special_r");
    case NewSkills::Kind::TAVRIN_PASSIVE:
      return PassivePreview<MasterBattlePassiveSkillTavrin>(skill, "icon_m_special", "icon_t_special_m");
  }
  return {};
}

}  // namespace velden

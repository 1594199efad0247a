#include "roster/skills/active_skill_summary.h"

#include "combat/skills/active_skill.h"
#include "frame/sprites/atlas_image.h"
#include "master/battle/active_effect_kinds.h"
#include "master/battle/active_effects.h"
#include "master/battle/active_skills.h"
#include "master/enums/skills.h"
#include "master/rows_or_none.h"

namespace velden {
namespace {

template <class Skill, class Skills>
std::optional<ActiveSkillSummary> SummaryFrom(const String& skillId, bool withTexts) {
  auto row = RowOf<Skills>(skillId);
  if (!row) return std::nullopt;
  Skill skill(*row);
  ActiveSkillSummary summary;
  summary.displayName = row->DisplayName;
  summary.attribute = row->Attribute;
  summary.power = row->Power;
  summary.spCost = row->ConsumeSp;
  summary.useLimit = row->UseLimit;
  summary.cooldownTurns = row->CooldownTurns;
  summary.isDamage = static_cast<EnumBattleSkillType>(row->SkillTypeMain) == EnumBattleSkillType::DAMAGE;
  summary.consumesAllSp =
      skill.HasBeforeDamageEffect(EnumBattleEffectBeforeDamageActiveSkillEffect::CONSUME_ALL_SP_ATTACK);
  summary.iconName = skill.IconSpriteName();
  if (withTexts) skill.WriteDescription(summary.baseText, summary.conditionText, summary.effectText);
  return summary;
}

std::optional<ActiveSkillSummary> SummaryOf(EnumBattleActiveSkillType type, const String& skillId, bool withTexts) {
  switch (type) {
    case EnumBattleActiveSkillType::TAG:
      return SummaryFrom<BattleActiveSkillTag, MasterBattleActiveSkillTag>(skillId, withTexts);
    case EnumBattleActiveSkillType::RIDER:
      return SummaryFrom<BattleActiveSkillRider, MasterBattleActiveSkillRider>(skillId, withTexts);
    case EnumBattleActiveSkillType::TAVRIN:
      return SummaryFrom<BattleActiveSkillTavrin, MasterBattleActiveSkillTavrin>(skillId, withTexts);
    default:
      return std::nullopt;
  }
}

}  // namespace

std::optional<ActiveSkillSummary> ActiveSkillSummary::Of(EnumBattleActiveSkillType skillType, const String& skillId) {
  return SummaryOf(skillType, skillId, /*withTexts=*/false);
}

std::optional<ActiveSkillSummary> ActiveSkillSummary::WithTexts(EnumBattleActiveSkillType skillType,
                                                                const String& skillId) {
  return SummaryOf(skillType, skillId, /*withTexts=*/true);
}

void ActiveSkillSummary::ShowAttribute(AtlasImage& icon) const {
  if (attribute != 0) icon.SetSpriteName(Format("icon_attribute_{0:D2}", attribute));
  icon.gameObject().SetActive(attribute != 0);
}

}  // namespace velden

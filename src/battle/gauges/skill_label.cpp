#include "battle/gauges/skill_label.h"

#include "battle/hud/hud_panel.h"
#include "combat/skills/active_skill.h"
#include "combat/texts/unit_names.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/templates.h"
#include "sound/se.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(SkillLabel)

void SkillLabel::WhenSkipped(Action<> action) {
  _skip = Guard(this, [action] {
    action();
    PlaySe(Se::SND_SYSTEM_CANCEL);
  });
  OnClick(_skipButton, _skip);
}

void SkillLabel::ShowSkill(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit) {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  bool isGold = skill.LabelType == EnumBattleSkillLabel::GOLD_LIMIT_BREAK;
  _skillCategoryBackImage->SetSpriteName(unit.IsEnemy() ? "skillname_category_Inner1" : "skillname_category_Inner2");
  _skillCategoryFrameImage->SetSpriteName(unit.IsEnemy() ? "skillname_category_frame3"
                                          : isGold       ? "skillname_category_frame2"
                                                         : "skillname_category_frame1");
  _skillCategoryText->text = GetSkillTypeName(skill.ActiveSkillType, unit.IsMonsterOnly());
  _skillNameText->text = skill.DisplayName;
  _skipButton->gameObject().SetActive(!IsInTutorial());
  CloseByBackKey(gameObject(), _skip);
}

void SkillLabel::Hide() { gameObject().SetActive(false); }

}  // namespace velden

#include "battle/hud/target_card.h"

#include "battle/hud/battle_hud.h"
#include "battle/hud/battle_sprites.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/templates.h"
#include "engine/ui/theme.h"
#include "master/enums/characters.h"

namespace velden {

void TargetCard::FillIn() {
  UnitPanel::FillIn();
  if (!ShownUnit) return;
  const BaseBattleUnit& unit = *ShownUnit;
  ShowWeakness(unit, EnumAttribute::FIRE);
  _unitNameText->text = unit.IsMonsterOnly() ? unit.UnitName : unit.RiderName;
  _face->ShowWithMarks(unit);
  _downIcon->SetActive(unit.IsDead());
  _button->gameObject().SetActive(!unit.HasVanished());
  _button->onClick.Clear();
}

void TargetCard::ShowTarget(const BaseBattleUnit& unit, bool isSelectable, EnumAttribute attribute) {
  SetUnit(&unit);
  ShowWeakness(unit, attribute);
  _disabledCover->SetActive(!isSelectable);
  _selectableGlow->SetActive(isSelectable);
}

void TargetCard::ShowWeakness(const BaseBattleUnit& unit, EnumAttribute attribute) const {
  ATTRIBUTE_WEAK_TYPE kind = unit.WeaknessTo(attribute);
  bool isMarked = kind != ATTRIBUTE_WEAK_TYPE::DEFAULT && !unit.IsDeadOrVanished();
  _weakMark->SetActive(isMarked);
  if (!isMarked) return;
  using enum BattleSprites::BATTLE_SPRITE;
  bool isWeak = kind == ATTRIBUTE_WEAK_TYPE::WEAK;
  BattleHud::ShowAttribute(*_weakAttributeIcon, attribute);
  _weakTypeIcon->SetSpriteName(BattleSprites::GetBattleAtlasSpriteName(isWeak ? WEAK : RESIST));
  _weakTypeIcon->Get<Animator>()->Play(isWeak ? "Weak" : "Resist");
  _weakText->text = isWeak ? "弱点" : "耐性";
  _weakText->color = isWeak ? theme::Amber : theme::Hex(0x9CCBF7);
}

VELDEN_COMPONENT(TargetCard)

}  // namespace velden

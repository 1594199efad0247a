#include "battle/gauges/status_panels.h"

#include "battle/hud/hud_panel.h"
#include "battle/unit_detail/unit_detail_panel.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/rules/battle_tower_blessings.h"
#include "combat/units/battle_units.h"
#include "engine/ui/player_text.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

// In percent, to two decimals.
float GuardianDamageBonus() {
  float bonus = BattleCommon::Battle ? BattleCommon::Battle->towerBlessings.AttackBonus(/*isPlayerSide=*/true) : 0;
  bonus += BattleCommon::QuestManager->DamageBonusRate / BattleCommon::WholeAmount;
  return std::round(bonus * 10000) / 100;
}

// A single unit gets the middle card. Several units fill the cards from the last one backwards.
void FillCards(const PartList<StatusCard>& cards, const UnitList& units) {
  for (const auto& card : cards) card->Hide();
  for (int i = 0; i < units.Count(); ++i) cards[units.Count() == 1 ? 1 : cards.Count() - 1 - i]->ShowUnit(*units[i]);
}

}  // namespace

VELDEN_COMPONENT(UnitSituation)
VELDEN_COMPONENT(StatusCard)
VELDEN_COMPONENT(StatusCheck)

void UnitSituation::Created() {
  OnClick(_backButton, &UnitSituation::OnCancelButtonClicked);
  for (int unitNo = 0; unitNo < _unitToggles.Count(); ++unitNo)
    _unitToggles[unitNo]->onValueChanged.Add(Guard(this, [this, unitNo](bool isOn) {
      if (!isOn) return;
      ShowUnit(unitNo);
      PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    }));
}

void UnitSituation::ShowToggles() const {
  for (int unitNo = 0; const auto& toggle : _unitToggles) {
    const BaseBattleUnit* unit = BattleCommon::Battle->units.GetBattleUnit(unitNo++);
    const UnitEnemy* enemy = unit ? AsEnemy(*unit) : nullptr;
    bool isThere = unit && !(enemy && (enemy->HasVanished() || (enemy->VanishesInDeath && enemy->IsDead())));
    toggle->gameObject().SetActive(isThere);
    if (isThere) toggle->gameObject().GetInChildren<UnitFace>().front()->ShowWithMarks(*unit);
  }
}

void UnitSituation::Open(int unitNo) {
  Close();
  gameObject().SetActive(true);
  ShowToggles();
  _unitToggles[unitNo]->SetIsOnWithoutNotify(true);
  ShowUnit(unitNo);
  CloseByBackKey(gameObject(), [this] { OnCancelButtonClicked(); });
}

void UnitSituation::ShowUnit(int unitNo) {
  float bonus = GuardianDamageBonus();
  _activationTowerBlessEffectText->gameObject().SetActive(bonus > 0);
  _activationTowerBlessEffectText->text = Format("守護竜戦の与ダメージ+{0}%", bonus);
  _unitDetail->Show(*BattleCommon::Battle->units.GetBattleUnit(unitNo));
}

void UnitSituation::Close() { gameObject().SetActive(false); }

void UnitSituation::OnCancelButtonClicked() {
  Close();
  PlaySe(Se::SND_SYSTEM_CANCEL);
}

void StatusCard::ShowUnit(const BaseBattleUnit& unit) {
  SetUnit(&unit);
  _face->ShowWithMarks(unit);
  _unitNameText->text = PlainText(unit.UnitName.Replace("\n", ""));
  for (std::size_t i = 0; const auto& label : _passiveLabels) {
    if (i < unit.PassiveSkillList.size())
      label->ShowPassive(unit, *unit.PassiveSkillList[i], PassiveLabel::TYPE::WITHOUT_FACE);
    else
      label->Hide();
    ++i;
  }
}

void StatusCheck::Created() { OnClick(_returnButton, &StatusCheck::OnReturn); }

void StatusCheck::Open() {
  gameObject().SetActive(true);
  FillCards(_playerCards, UnitList(BattleCommon::Battle->units.PlayerList));
  FillCards(_enemyCards, UnitList(BattleCommon::Battle->units.EnemyList));
  CloseByBackKey(gameObject(), [this] { OnReturn(); });
}

void StatusCheck::Close() { gameObject().SetActive(false); }

void StatusCheck::OnReturn() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  Close();
}

}  // namespace velden

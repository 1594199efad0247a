#include "battle/hud/target_menu.h"

#include "battle/flow/battle_conductor.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/hud_panel.h"
#include "battle/hud/target_card.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_choice.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/resources/message.h"
#include "master/battle/active_effect_kinds.h"
#include "sound/se.h"

namespace velden {
namespace {

const String& CoverNameOf(const BaseBattleUnit& unit) {
  return unit.IsMonsterOnly() ? unit.TavrinName : unit.RiderName;
}

}  // namespace

void TargetRows::Init() {
  for (const Part<Button>* button : {&_allUnitButton, &_randomUnitButton})
    OnClick(*button, [this] { Confirm(AllTargetsNo); });
  for (const Part<Button>* button : {&_onlyUnitButton, &_doubleTapButton})
    OnClick(*button, [this] { ConfirmOnlyChoice(); });
}

void TargetRows::ShowSkill(BaseBattleUnit& unit, BattleActiveSkillBase& skill, const Rect& skillArea) {
  constexpr double DoubleTapSeconds = 0.5, ShortDoubleTapSeconds = 0.3;  // the short one if it may cover a card
  using enum EnumBattleSkillTarget;
  using TARGET_SIDE = BattleActiveSkillBase::TARGET_SIDE;
  _actingUnit = &unit;
  _skill = &skill;
  const BattleUnits& units = BattleCommon::Battle->units;
  UnitList selectable = units.PossibleTargetsOf(unit, skill);

  bool isAll = skill.Target == ENEMY_ALL || skill.Target == PLAYER_ALL || skill.Target == ENEMY_AND_PLAYER_ALL;
  bool isRandom = skill.Target == ENEMY_RANDOM || skill.Target == PLAYER_RANDOM;
  bool isSingle = !isAll && !isRandom;
  if (isSingle && skill.Target != SELF && skill.Target != ENEMY_ONE && skill.Target != PLAYER_ONE)
    Log::Warning("未対応のターゲットが設定されました。 " + String(NameOf(skill.Target)));

  bool hasTarget = !selectable.IsEmpty();
  _allUnitButton->gameObject().SetActive(hasTarget && isAll);
  _randomUnitButton->gameObject().SetActive(hasTarget && isRandom);
  bool hasOneChoice = GetTargetChoices(unit, skill).Count() == 1;
  _onlyUnitButton->gameObject().SetActive(isSingle && hasOneChoice);
  _prompt->SetActive(hasTarget && isSingle && !hasOneChoice);
  _doubleTapButton->gameObject().SetActive(true);
  _doubleTapButton->transform().anchoredPosition = {skillArea.x, skillArea.y};
  _doubleTapButton->transform().sizeDelta = {skillArea.width, skillArea.height};
  _doubleTapEnd = World::Current().unscaledTime + (hasOneChoice ? DoubleTapSeconds : ShortDoubleTapSeconds);
  _alertBlock->SetActive(!hasTarget);
  if (!hasTarget) _alertText->text = WhyNoTarget();

  bool isBoth = skill.GetTargetSide() == TARGET_SIDE::BOTH;
  bool isAtEnemies = (skill.GetTargetSide() == TARGET_SIDE::OPPONENTS) == unit.IsPlayerOrFriend();
  _rowCount = 0;
  ShowSide(_enemyCards, isBoth || isAtEnemies ? UnitList(units.EnemyList) : UnitList(), selectable, isSingle);
  ShowSide(_playerCards, isBoth || !isAtEnemies ? UnitList(units.PlayerList) : UnitList(), selectable, isSingle);
  ShowSide(_friendCards, isBoth || !isAtEnemies ? UnitList(units.FriendList) : UnitList(), selectable, isSingle);
  // The cards are in the order of the units on the screen: allies are seen from the front, but from behind if the shot
  // shows both sides.
  for (const Cards* cards : {&_playerCards, &_friendCards})
    for (const auto& card : *cards) card->gameObject().SetSiblingIndex(isBoth ? CardsPerRow : 0);
}

void TargetRows::ShowSide(const Cards& cards, const UnitList& side, const UnitList& selectable, bool isSingle) {
  cards[0]->gameObject().parent()->SetActive(!side.IsEmpty());
  if (!side.IsEmpty()) ++_rowCount;
  bool hurts = _skill->SkillTypeMain == EnumBattleSkillType::DAMAGE;  // nobody is weak against a remedy
  for (int i = 0; i < CardsPerRow; ++i) {
    const BaseBattleUnit* target = i < side.Count() ? side[i] : nullptr;
    auto* enemy = dynamic_cast<const UnitEnemy*>(target);
    bool isShown = target && !(enemy && enemy->IsDead() && enemy->VanishesInDeath);
    cards[i]->SetShown(isShown);
    if (!isShown) continue;
    cards[i]->ShowTarget(*target, std::ranges::count(selectable, target) > 0,
                         hurts ? _skill->Attribute : EnumAttribute::NORMAL);
    int targetNo = isSingle ? target->UnitNo : AllTargetsNo;
    cards[i]->WhenChosen([this, targetNo] { Confirm(targetNo); });
  }
}

// Once the time for a double tap is over, a tap there goes to the card below.
void TargetRows::Update() {
  if (World::Current().unscaledTime >= _doubleTapEnd) _doubleTapButton->gameObject().SetActive(false);
}

// The second tap of a double tap confirms the only target. With several targets it does nothing, even if a card has
// appeared under the finger.
void TargetRows::ConfirmOnlyChoice() const {
  auto choices = GetTargetChoices(*_actingUnit, *_skill);
  if (choices.Count() == 1) Confirm(choices[0]);
}

void TargetRows::Confirm(int targetNo) const {
  if (!Get<HudPanel>()->IsShown()) return;
  auto choices = GetTargetChoices(*_actingUnit, *_skill);
  if (!choices.Contains(targetNo)) {
    if (targetNo != AllTargetsNo) PlaySe(Se::SND_SYSTEM_NG);
    return;
  }
  PlaySe(Se::SND_SYSTEM_DECIDE);
  BattleCommon::BattleConductor->OnTargetSelectButtonClicked(targetNo);
}

String TargetRows::WhyNoTarget() const {
  const BaseBattleUnit* coverer = nullptr;
  UnitList covered;
  for (BaseBattleUnit* unit : BattleCommon::Battle->units.AllUnitList) {
    if (unit->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::COVER_GRANT))
      coverer = unit;
    else if (unit->SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::COVERED))
      covered.Add(unit);
  }
  if (!coverer || !_skill->HasEffect(EnumBattleEffectActiveSkillEffect::COVER_GRANT))
    return Message::Get(MessageSheet::BATTLE_SYS, BattleSystemText::TARGET_ALERT_DEF);
  String coveredName = covered.IsEmpty() ? String("") : CoverNameOf(*covered[0]) + (covered.Count() > 1 ? "達" : "");
  return Message::Get(MessageSheet::BATTLE_SYS, BattleSystemText::TARGET_ALERT_COVER, CoverNameOf(*coverer),
                      coveredName);
}

void TargetMenu::Init() {
  _rows->Init();
  OnClick(_returnButton, [this] { OnTargetCancelClicked(); });
}

void TargetMenu::ShowSkill(BaseBattleUnit& unit, BattleActiveSkillBase& skill, const Rect& skillArea) {
  if (Get<HudPanel>()->IsShown()) return;
  Get<HudPanel>()->SetShown(true);
  _rows->ShowSkill(unit, skill, skillArea);
  BattleHud::Current().ShowSkillDetail(unit, skill, /*isLongPress=*/false);
  CloseByBackKey(gameObject(), [this] { OnTargetCancelClicked(); });
}

void TargetMenu::Hide() const { Get<HudPanel>()->SetShown(false); }

float TargetMenu::ExtraHeight() const { return static_cast<float>(_rows->RowCount() - 1) * _rowPitch; }

void TargetMenu::OnTargetCancelClicked() const {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  BattleHud::Current().CloseSkillDetail();
  BattleCommon::BattleConductor->OnTargetSelectButtonCanceled();
}

VELDEN_COMPONENT(TargetRows, "UIBattleActiveSkillTargetController")
VELDEN_COMPONENT(TargetMenu)

}  // namespace velden

#include "battle/gauges/passive_labels.h"

#include "battle/hud/battle_icons.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/theme.h"

namespace velden {

VELDEN_COMPONENT(PassiveLabel)
VELDEN_COMPONENT(PassivePops)

void PassiveLabel::Setup(const BaseBattleUnit& unit, const String& name, PASSIVE_ICON_TYPE iconType, TYPE type) {
  constexpr Color BySide[] = {theme::Hex(0x2C5FB0), theme::Hex(0xB23A36), theme::Hex(0xA87A14)};
  gameObject().SetActive(true);
  _skillName->text = name;
  _plate->color = iconType == PASSIVE_ICON_TYPE::PARTY ? theme::Hex(0x1E8A68) : BySide[SlotOf(unit.PartyType)];
  _kindIcon->SetSpriteName(BattleIcons::IconSpriteName(iconType));
  _riderFace->gameObject().SetActive(type == TYPE::WITH_FACE);
  if (type == TYPE::WITH_FACE) _riderFace->ShowFace(unit);
  for (GameObject* mark : {_specialIcon.get(), _combatPowerIcon.get(), _changeIcon.get()}) mark->SetActive(false);
}

void PassiveLabel::ShowPassive(const BaseBattleUnit& unit, const BattlePassiveSkill& skill, TYPE type) {
  Setup(unit, skill.DisplayName, skill.SkillIconType, type);
  _combatPowerIcon->SetActive(skill.NeedsRecommendedPower);
  if (!skill.HasEffect(BaseBattleUnit::PassiveKind::METAMORPHOSE, /*onlyIfOn=*/false)) return;
  _changeIcon->SetActive(true);
  _plate->color = theme::Hex(0x7440B0);
}

void PassiveLabel::ShowEventBonus(const BaseBattleUnit& unit, const BattleUnitEventBonus::Bonus& effect, TYPE type) {
  Setup(unit, effect.DisplayName, effect.IconType, type);
  _specialIcon->SetActive(true);
}

void PassivePops::Pop::Enter(STATE next) {
  state = next;
  timer = 0;
  if (state == STATE::GONE) label->Hide();
}

void PassivePops::QueuePassive(const BaseBattleUnit& unit, const BattlePassiveSkill& skill) {
  if (std::ranges::count(_waitingPassives, &skill, &WaitingPassive::skill) == 0)
    _waitingPassives.push_back({&unit, &skill});
}

void PassivePops::QueueEventBonus(const BaseBattleUnit& unit, const BattleUnitEventBonus::Bonus& effect) {
  _waitingBonuses.push_back({&unit, effect});
}

bool PassivePops::AreAllIn(STATE state) const {
  auto rests = [state](const Pop& pop) { return pop.state == STATE::GONE || pop.state == state; };
  return _waitingPassives.empty() && _waitingBonuses.empty() && std::ranges::all_of(_pops, rests);
}

void PassivePops::HideAll() {
  for (Pop& pop : _pops) pop.Enter(STATE::GONE);
  _waitingPassives.clear();
  _waitingBonuses.clear();
}

void PassivePops::Update() {
  if (_secondsUntilNextPop > 0) _secondsUntilNextPop -= World::Current().deltaTime;
  if (_secondsUntilNextPop <= 0 && !(_waitingPassives.empty() && _waitingBonuses.empty())) LetOutNext();
  for (Pop& pop : _pops) Move(pop);
}

void PassivePops::LetOutNext() {
  for (Pop& pop : _pops) PushOn(pop);
  auto spare = std::ranges::find(_pops, STATE::GONE, &Pop::state);
  Pop& pop = spare != _pops.end() ? *spare : _pops.emplace_back(_label.Create(&gameObject()));
  auto type = keepsLabels ? Label::TYPE::WITHOUT_FACE : Label::TYPE::WITH_FACE;
  if (!_waitingBonuses.empty()) {
    pop.label->ShowEventBonus(*_waitingBonuses.front().unit, _waitingBonuses.front().effect, type);
    _waitingBonuses.pop_front();
  } else {
    pop.label->ShowPassive(*_waitingPassives.front().unit, *_waitingPassives.front().skill, type);
    _waitingPassives.pop_front();
  }
  pop.slot = 0;
  pop.Enter(STATE::MOVING);
  _secondsUntilNextPop = SecondsBetweenPops;
}

// Moves a pop to the next slot to make room for a new one, even if it has come to rest.
void PassivePops::PushOn(Pop& pop) const {
  if (pop.state == STATE::GONE || pop.state == STATE::LEAVING) return;
  ++pop.slot;
  pop.Enter(pop.slot < (keepsLabels ? TurnSlots : UsualSlots) ? STATE::MOVING : STATE::LEAVING);
}

void PassivePops::Move(Pop& pop) const {
  if (pop.state == STATE::GONE || pop.state == STATE::KEPT) return;
  pop.timer += World::Current().deltaTime;
  if (pop.state == STATE::STAYING) {
    if (pop.timer > SecondsShown) pop.Enter(keepsLabels ? STATE::KEPT : STATE::LEAVING);
    return;
  }
  float done = std::min(pop.timer / MoveSeconds, 1.0f), remaining = (1 - done) * (1 - done);
  Vector2 place = slotStep.value * static_cast<float>(pop.slot);
  bool isLeaving = pop.state == STATE::LEAVING, isNew = !isLeaving && pop.slot == 0;
  if (isNew)
    place.x += slideFrom * remaining;
  else if (!isLeaving)
    place = place - slotStep.value * remaining;
  pop.label->transform().anchoredPosition = place;
  pop.label->Get<CanvasGroup>()->alpha = isLeaving ? 1 - done : isNew ? done : 1;
  if (done == 1) pop.Enter(isLeaving ? STATE::GONE : STATE::STAYING);
}

}  // namespace velden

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
  _kindIcon->SetSpriteName(BattleIcons::GetSkillIconAtlasSpriteName(iconType));
  _riderIcon->gameObject().SetActive(type == TYPE::POPUP);
  if (type == TYPE::POPUP) _riderIcon->ShowFace(unit);
  for (GameObject* mark : {_specialIcon.get(), _combatPowerIcon.get(), _changeIconObj.get()}) mark->SetActive(false);
}

void PassiveLabel::SetupPassiveSkillLabel(const BaseBattleUnit& unit, const BattlePassiveSkill& skill, TYPE type) {
  Setup(unit, skill.DisplayName, skill.SkillIconType, type);
  _combatPowerIcon->SetActive(skill.IsDispCombatPower);
  if (!skill.HasEffect(BaseBattleUnit::PassiveEffect::METAMORPHOSE, /*onlyIfOn=*/false)) return;
  _changeIconObj->SetActive(true);
  _plate->color = theme::Hex(0x7440B0);
}

void PassiveLabel::SetupSpecialSkillLabel(const BaseBattleUnit& unit,
                                          const BattleUnitSpecialEffect::SpecialEffect& effect, TYPE type) {
  Setup(unit, effect.DisplayName, effect.iconType, type);
  _specialIcon->SetActive(true);
}

void PassivePops::Pop::Enter(STATE state) {
  CurrentState = state;
  timer = 0;
  if (state == STATE::DISABLE) label->Disable();
}

void PassivePops::QueuePassive(const BaseBattleUnit& unit, const BattlePassiveSkill& skill) {
  if (std::ranges::count(_PassiveWaitList, &skill, &PassivePopCreateInfo::PassiveSkill) == 0)
    _PassiveWaitList.push_back({&unit, &skill});
}

void PassivePops::QueueSpecialEffect(const BaseBattleUnit& unit, const BattleUnitSpecialEffect::SpecialEffect& effect) {
  _SpecialWaitList.push_back({&unit, effect});
}

bool PassivePops::AreAllIn(STATE state) const {
  auto rests = [state](const Pop& pop) { return pop.CurrentState == STATE::DISABLE || pop.CurrentState == state; };
  return _PassiveWaitList.empty() && _SpecialWaitList.empty() && std::ranges::all_of(_PopPlayList, rests);
}

void PassivePops::HideAll() {
  for (Pop& pop : _PopPlayList) pop.Enter(STATE::DISABLE);
  _PassiveWaitList.clear();
  _SpecialWaitList.clear();
}

void PassivePops::Update() {
  if (_WaitTimer > 0) _WaitTimer -= World::Current().deltaTime;
  if (_WaitTimer <= 0 && !(_PassiveWaitList.empty() && _SpecialWaitList.empty())) LetOutNext();
  for (Pop& pop : _PopPlayList) Move(pop);
}

void PassivePops::LetOutNext() {
  for (Pop& pop : _PopPlayList) PushOn(pop);
  auto spare = std::ranges::find(_PopPlayList, STATE::DISABLE, &Pop::CurrentState);
  Pop& pop = spare != _PopPlayList.end() ? *spare : _PopPlayList.emplace_back(_label.Create(&gameObject()));
  auto type = isTurn ? Label::TYPE::TURN : Label::TYPE::POPUP;
  if (!_SpecialWaitList.empty()) {
    pop.label->SetupSpecialSkillLabel(*_SpecialWaitList.front().Unit, _SpecialWaitList.front().SpecialSkill, type);
    _SpecialWaitList.pop_front();
  } else {
    pop.label->SetupPassiveSkillLabel(*_PassiveWaitList.front().Unit, *_PassiveWaitList.front().PassiveSkill, type);
    _PassiveWaitList.pop_front();
  }
  pop.PopIndex = 0;
  pop.Enter(STATE::PLAY);
  _WaitTimer = POP_DELAY_TIME;
}

// One that has come to rest moves too: the new one would cover it.
void PassivePops::PushOn(Pop& pop) const {
  if (pop.CurrentState == STATE::DISABLE || pop.CurrentState == STATE::OUT) return;
  ++pop.PopIndex;
  pop.Enter(pop.PopIndex < (isTurn ? TURN_POPUP_MAX : DEFAULT_POPUP_MAX) ? STATE::PLAY : STATE::OUT);
}

void PassivePops::Move(Pop& pop) const {
  if (pop.CurrentState == STATE::DISABLE || pop.CurrentState == STATE::TURN_WAIT) return;
  pop.timer += World::Current().deltaTime;
  if (pop.CurrentState == STATE::STAY) {
    if (pop.timer > DISP_TIMER) pop.Enter(isTurn ? STATE::TURN_WAIT : STATE::OUT);
    return;
  }
  float done = std::min(pop.timer / MOVE_TIME, 1.0f), left = (1 - done) * (1 - done);
  Vector2 place = slotStep.value * static_cast<float>(pop.PopIndex);
  bool isLeaving = pop.CurrentState == STATE::OUT, isNew = !isLeaving && pop.PopIndex == 0;
  if (isNew)
    place.x += slideFrom * left;
  else if (!isLeaving)
    place = place - slotStep.value * left;
  pop.label->transform().anchoredPosition = place;
  pop.label->Get<CanvasGroup>()->alpha = isLeaving ? 1 - done : isNew ? done : 1;
  if (done == 1) pop.Enter(isLeaving ? STATE::DISABLE : STATE::STAY);
}

}  // namespace velden

#include "battle/hud/skill_menu.h"

#include "battle/flow/battle_conductor.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/hud_panel.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_units.h"
#include "combat/units/skill_choice.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {
namespace {

constexpr float OldPageGonePart = 0.35f;  // after this part of the page turn's animation, the old page is gone

BattleActiveSkillBase* SkillInSlot(const BaseBattleUnit& unit, int slotNo) {
  for (const auto& skill : unit.ActiveSkills)
    if (skill->SlotNo == slotNo && skill.get() != unit.PlainAttack) return skill.get();
  return nullptr;
}

void FillMemberPanels(const PartList<PartyUnitPanel>& panels, const UnitList& side, const BaseBattleUnit& actor) {
  int filled = 0;
  for (BaseBattleUnit* member : side) {
    if (member == &actor) continue;
    panels[filled]->gameObject().SetActive(true);
    panels[filled++]->SetUnit(member);
  }
  for (int i = filled; i < panels.Count(); ++i) panels[i]->gameObject().SetActive(false);
}

}  // namespace

void SkillMenu::Init() {
  KeepPaceOf(_fightButton->Get<Animator>());
  KeepPaceOf(_skillPageChangeAnimator);
  ConnectButton(*_fightButton, [this] { return _actingUnit->PlainAttack; });
  for (const auto& slot : _skillButtons) ConnectButton(slot->button(), [slot] { return slot->activeSkill(); });
  OnClick(_nextPageButton, [this] { return TurnPage(1); });
  OnClick(_previousPageButton, [this] { return TurnPage(-1); });
}

// `skill` returns what the button shows at the moment: null for an empty slot, or while a page turns.
void SkillMenu::ConnectButton(BattleLongPressButton& button, const Func<BattleActiveSkillBase*>& skill) {
  Animator* animator = button.Get<Animator>();
  button.onPointerDownEvent.Add([animator] { animator->Play("Pressed"); });
  button.onPointerExitEvent.Add([animator] { animator->Play("Wait"); });
  button.onPointerUpEvent.Add([animator] { animator->Play("Wait"); });
  button.onPointerDownWhileDisabled.Add([] { PlaySe(Se::SND_SYSTEM_NG); });
  button.onClickEvent.Add([this, skill] { ChooseSkill(*skill()); });
  button.onLongPressStart.Add([this, animator, skill] {
    if (!skill() || !IsShown()) return;
    animator->Play("LongPress");
    PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
    BattleHud::Current().ShowSkillDetail(*_actingUnit, *skill(), /*isLongPress=*/true);
  });
  auto closeDetail = [this, animator] {
    animator->Play("Wait");
    if (!IsShown()) return;  // the detail now belongs to the choice of a target
    BattleHud::Current().CloseSkillDetail();
    BattleHud::Current().CloseMemoryStoneDetail();
  };
  for (Event<>* end : {&button.onLongPressUpEvent, &button.onCancelEvent, &button.onPointerUpWhileDisabled})
    end->Add(closeDetail);
}

void SkillMenu::ChooseSkill(BattleActiveSkillBase& skill) {
  if (!IsShown()) return;  // a second finger was lifted after the choice
  if (!CanChooseByHand(*_actingUnit, skill)) {
    PlaySe(Se::SND_SYSTEM_NG);
    return;
  }
  PlaySe(Se::SND_SYSTEM_DECIDE);
  BattleCommon::BattleConductor->OnActiveSkillSelectButtonClicked(skill);
}

void SkillMenu::SetShown(bool isShown) const { Get<HudPanel>()->SetShown(isShown); }
bool SkillMenu::IsShown() const { return Get<HudPanel>()->IsShown(); }

void SkillMenu::ShowSkillsOf(BaseBattleUnit& unit) {
  _actingUnit = &unit;
  SetUnit(&unit);
  _face->ShowWithMarks(unit);
  _unitNameText->text = unit.UnitName;

  int highestSlot = 0;
  for (const auto& skill : unit.ActiveSkills) highestSlot = std::max(highestSlot, skill->SlotNo);
  _pageCount = highestSlot / SkillsPerPage + 1;
  _nextPageButton->gameObject().SetActive(_pageCount > 1);
  _previousPageButton->gameObject().SetActive(_pageCount > 1);
  ShowPage();

  const BattleUnits& units = BattleCommon::Battle->units;
  FillMemberPanels(_partyPanels, UnitList(units.PlayerList), unit);
  FillMemberPanels(_friendPanels, UnitList(units.FriendList), unit);
}

int& SkillMenu::CurrentPage() { return _pageOfUnit.at(_actingUnit->UnitNo); }

void SkillMenu::ShowPage() {
  for (int i = 0; i < SkillsPerPage; ++i)
    _skillButtons[i]->ShowSkill(SkillInSlot(*_actingUnit, CurrentPage() * SkillsPerPage + i), *_actingUnit);
  ShowStoneArmed(BattleCommon::Battle->memoryStone.IsArmed);
}

Task SkillMenu::TurnPage(int step) {
  if (!_skillPageChangeAnimator->IsIn("Wait")) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(Se::SND_SYSTEM_PANEL_SWITCH_02);
  CurrentPage() = (CurrentPage() + step + _pageCount) % _pageCount;
  _skillPageChangeAnimator->Play(step > 0 ? "Right" : "Left");
  for (const auto& slot : _skillButtons) slot->ShowSkill(nullptr, *_actingUnit);
  auto isTurning = [this] {
    AnimatorState turn = _skillPageChangeAnimator->CurrentState();
    return !turn.IsNamed("Wait") && turn.normalizedTime < OldPageGonePart;
  };
  while (isTurning()) co_await NextFrame();
  ShowPage();
}

void SkillMenu::ShowStoneArmed(bool isArmed) const {
  _activeMemoryStoneMark->SetActive(isArmed);
  for (const auto& slot : _skillButtons) slot->ShowStoneArmed(isArmed);
}

Rect SkillMenu::ButtonAreaOf(const BattleActiveSkillBase& skill) const {
  const Transform* button = &_fightButton->transform();
  for (const auto& slot : _skillButtons)
    if (slot->activeSkill() == &skill) button = &slot->button().transform();
  Rect area = button->LocalRect(), panel = transform().LocalRect();
  Vector3 corner = transform().FromWorld(button->ToWorld({area.x, area.y, 0}));
  return {corner.x - panel.x, corner.y - panel.y, area.width, area.height};
}

VELDEN_COMPONENT(SkillMenu)

}  // namespace velden

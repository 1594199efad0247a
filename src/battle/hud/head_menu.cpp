#include "battle/hud/head_menu.h"

#include "battle/flow/battle_controller.h"
#include "battle/hud/battle_ui_manager.h"
#include "battle/hud/hud_panel.h"
#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

void UIBattleHeadMenuController::Init() {
  SetUnscaledTimeAnimator(_autoAnimator);
  OnClick(_menuBtn, [this] { OnMenuButtonClicked(); });
  OnClick(_autoBtn, [] {
    BattleCommon::BattleController->OnAutoButtonClicked();
    PlaySe(Se::SND_SYSTEM_CURSOR);
  });
  OnClick(_speedBtn, [] {
    BattleCommon::BattleController->OnSpeedButtonClicked();
    PlaySe(Se::SND_SYSTEM_CURSOR);
  });
  for (Button* button : {_menuBtn.get(), _autoBtn.get(), _speedBtn.get()})
    button->interactable = !BattleCommon::BattleController->IsTutorial();
}

void UIBattleHeadMenuController::SetupDispMenu(const cue::Controls& controls) {
  if (controls.isRetiring) _menuBtn->interactable = false;
  UpdateSpeedButton(controls.speed);
  UpdateAutoBotton(controls.autoType);
}

void UIBattleHeadMenuController::SetAutoWaits(bool waits) const { _autoWaitsObj->SetActive(waits); }

void UIBattleHeadMenuController::Enable() {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  CloseByBackKey(gameObject(), [this] { OnMenuButtonClicked(); });
}

void UIBattleHeadMenuController::Disable() const { gameObject().SetActive(false); }

void UIBattleHeadMenuController::UpdateAutoBotton(AUTO_TYPE type) const {
  bool isAuto = type == AUTO_TYPE::AUTO_ATTACK || type == AUTO_TYPE::AUTO_SKILL;
  _autoAnimator->gameObject().SetActive(isAuto);
  _autoTextImage->SetSpriteName(isAuto ? "tgr_auto_on" : "tgr_auto_off");
  _manualObj->SetActive(!isAuto);
  _attackAutoObj->SetActive(type == AUTO_TYPE::AUTO_ATTACK);
  _skillAutoObj->SetActive(type == AUTO_TYPE::AUTO_SKILL);
}

void UIBattleHeadMenuController::UpdateSpeedButton(SPEED_TYPE type) const {
  constexpr const char* SPEED_IMAGE_TBL[] = {"tgr_speed_01", "tgr_speed_02", "tgr_speed_03", "tgr_speed_04"};
  if (SlotOf(type) < std::size(SPEED_IMAGE_TBL)) _speedTextImage->SetSpriteName(SPEED_IMAGE_TBL[SlotOf(type)]);
}

void UIBattleHeadMenuController::OnMenuButtonClicked() const {
  if (!_menuBtn->interactable) return;  // the back key, once the player has retired
  if (BattleCommon::BattleController->IsPause())
    BattleUIManager::Current().ClosePause();
  else
    BattleUIManager::Current().OpenMenu();
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

VELDEN_COMPONENT(UIBattleHeadMenuController)

}  // namespace velden

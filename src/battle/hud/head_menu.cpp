#include "battle/hud/head_menu.h"

#include "battle/flow/battle_controller.h"
#include "battle/flow/tutorial_manager.h"
#include "battle/hud/battle_ui_manager.h"
#include "battle/hud/hud_panel.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "sound/se.h"

namespace velden {

constexpr float HeightOfRaidCounter = 106;  // of all damage, which stands below the buttons

void UIBattleHeadMenuController::Init() {
  AddUnscaled(_autoAnimator);
  OnClick(_menuBtn, [this] { OnMenuButtonClicked(); });
  OnClick(_autoBtn, [] {
    BattleCommon::BattleController->OnAutoButtonClicked();
    PlaySe(Se::SND_SYSTEM_CURSOR);
  });
  OnClick(_speedBtn, [this] {
    BattleCommon::BattleController->OnSpeedButtonClicked();
    PlaySe(Se::SND_SYSTEM_CURSOR);
    bool isHighest = BattleCommon::BattleController->settings().SpeedType == SPEED_TYPE::SPEED_MAX;
    ShowHint(isHighest ? "最速では演出を省きます" : nullptr);
  });
  for (GuidedButton* guided : {_autoBtn.get(), _speedBtn.get()})
    guided->onRefused.Add(Guard(this, [this] { ShowHint("案内が終わると使えます"); }));
  if (BattleCommon::BattleController->IsTutorial()) {
    _menuBtn->interactable = false;
    _menuBtn->onRefused.Add(Guard(this, [this] { ShowHint("このバトルでは開けません"); }));
  }
  if (BattleCommon::IsRaidBattle()) _hintObj->transform.anchoredPosition.y -= HeightOfRaidCounter;
}

void UIBattleHeadMenuController::Update() {
  UnscaledAnimations::Update();
  const BattleController* battle = BattleCommon::BattleController;
  bool isFree = battle && (!battle->IsTutorial() || !battle->Tutorial()->HasGuidesLeft());
  _autoBtn->interactable = _speedBtn->interactable = isFree;
  _hintSeconds -= World::Current().unscaledDeltaTime;
  if (_hintSeconds <= 0) _hintObj->SetActive(false);
}

void UIBattleHeadMenuController::ShowHint(const char* text) {
  _hintSeconds = 2.5f;
  _hintObj->SetActive(text);
  if (text) _hintText->text = text;
}

void UIBattleHeadMenuController::ShowControls(const cue::Controls& controls) {
  if (controls.isRetiring) _menuBtn->interactable = false;
  UpdateSpeedButton(controls.speed);
  UpdateAutoButton(controls.autoType);
}

void UIBattleHeadMenuController::Enable() {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  CloseByBackKey(gameObject(), [this] { OnMenuButtonClicked(); });
}

void UIBattleHeadMenuController::Disable() const { gameObject().SetActive(false); }

void UIBattleHeadMenuController::UpdateAutoButton(AUTO_TYPE type) const {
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
  if (BattleCommon::BattleController->IsPaused())
    BattleUIManager::Current().ClosePause();
  else
    BattleUIManager::Current().OpenMenu();
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

VELDEN_COMPONENT(GuidedButton)
VELDEN_COMPONENT(UIBattleHeadMenuController)

}  // namespace velden

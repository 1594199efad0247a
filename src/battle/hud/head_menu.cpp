#include "battle/hud/head_menu.h"

#include "battle/flow/battle_conductor.h"
#include "battle/flow/battle_tutorial.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/hud_panel.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "sound/se.h"

namespace velden {

constexpr float RaidCounterHeight = 106;  // the counter of all damage, below the buttons

void HeadMenu::Init() {
  KeepPaceOf(_autoAnimator);
  OnClick(_menuButton, [this] { OnMenuButtonClicked(); });
  OnClick(_autoButton, [] {
    BattleCommon::BattleConductor->OnAutoButtonClicked();
    PlaySe(Se::SND_SYSTEM_CURSOR);
  });
  OnClick(_speedButton, [this] {
    BattleCommon::BattleConductor->OnSpeedButtonClicked();
    PlaySe(Se::SND_SYSTEM_CURSOR);
    bool isHighest = BattleCommon::BattleConductor->settings().SpeedType == SPEED_TYPE::SPEED_MAX;
    ShowHint(isHighest ? "最速では演出を省きます" : nullptr);
  });
  for (RefusingButton* button : {_autoButton.get(), _speedButton.get()})
    button->onRefused.Add(Guard(this, [this] { ShowHint("案内が終わると使えます"); }));
  if (BattleCommon::BattleConductor->IsTutorial()) {
    _menuButton->interactable = false;
    _menuButton->onRefused.Add(Guard(this, [this] { ShowHint("このバトルでは開けません"); }));
  }
  if (BattleCommon::IsRaidBattle()) _hint->transform.anchoredPosition.y -= RaidCounterHeight;
}

void HeadMenu::Update() {
  SteadyPaceComponent::Update();
  const BattleConductor* conductor = BattleCommon::BattleConductor;
  bool isFree = conductor && (!conductor->IsTutorial() || !conductor->Tutorial()->HasGuidesLeft());
  _autoButton->interactable = _speedButton->interactable = isFree;
  _hintSeconds -= World::Current().unscaledDeltaTime;
  if (_hintSeconds <= 0) _hint->SetActive(false);
}

void HeadMenu::ShowHint(const char* text) {
  _hintSeconds = 2.5f;
  _hint->SetActive(text);
  if (text) _hintText->text = text;
}

void HeadMenu::ShowControls(const cue::Controls& controls) {
  if (controls.isRetiring) _menuButton->interactable = false;
  UpdateSpeedButton(controls.speed);
  UpdateAutoButton(controls.autoType);
}

void HeadMenu::Show() {
  if (gameObject().activeSelf()) return;
  gameObject().SetActive(true);
  CloseByBackKey(gameObject(), [this] { OnMenuButtonClicked(); });
}

void HeadMenu::Hide() const { gameObject().SetActive(false); }

void HeadMenu::UpdateAutoButton(AUTO_TYPE type) const {
  bool isAuto = type == AUTO_TYPE::AUTO_ATTACK || type == AUTO_TYPE::AUTO_SKILL;
  _autoAnimator->gameObject().SetActive(isAuto);
  _autoTextImage->SetSpriteName(isAuto ? "tgr_auto_on" : "tgr_auto_off");
  _manualMark->SetActive(!isAuto);
  _attackAutoMark->SetActive(type == AUTO_TYPE::AUTO_ATTACK);
  _skillAutoMark->SetActive(type == AUTO_TYPE::AUTO_SKILL);
}

void HeadMenu::UpdateSpeedButton(SPEED_TYPE type) const {
  constexpr const char* SpeedSprites[] = {"tgr_speed_01", "tgr_speed_02", "tgr_speed_03", "tgr_speed_04"};
  if (SlotOf(type) < std::size(SpeedSprites)) _speedTextImage->SetSpriteName(SpeedSprites[SlotOf(type)]);
}

void HeadMenu::OnMenuButtonClicked() const {
  if (!_menuButton->interactable) return;  // pressed by the back key after the player has retired
  if (BattleCommon::BattleConductor->IsPaused())
    BattleHud::Current().ClosePause();
  else
    BattleHud::Current().OpenMenu();
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

VELDEN_COMPONENT(RefusingButton, "GuidedButton")
VELDEN_COMPONENT(HeadMenu, "UIBattleHeadMenuController")

}  // namespace velden

#include "battle/hud/memory_stone_button.h"

#include "battle/flow/battle_conductor.h"
#include "battle/flow/battle_tutorial.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/hud_panel.h"
#include "battle/staging/battle_sounds.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_units.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "sound/players/sound_player.h"
#include "sound/se.h"

namespace velden {

void MemoryStoneButton::Init() {
  for (Animator* animator : {_useAnimator.get(), _fullGaugeInEffect->Get<Animator>(),
                             _fullGaugeLoopEffect->Get<Animator>(), _activationEffect->Get<Animator>()})
    KeepPaceOf(animator);
  OnClick(_stoneButton, &MemoryStoneButton::ToggleArmed);
  _stoneButton->onPointerDownWhileDisabled.Add([] { PlaySe(Se::SND_SYSTEM_NG); });
  _stoneButton->onLongPressStart.Add([this] {
    PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
    BattleHud::Current().ShowMemoryStoneDetail(*_stone);
  });
  for (Event<>* end : {&_stoneButton->onLongPressUpEvent, &_stoneButton->onCancelEvent})
    end->Add([] { BattleHud::Current().CloseMemoryStoneDetail(); });
}

void MemoryStoneButton::ShowStone(BattleMemoryStone* stone) {
  _stone = stone && !stone->DisplayName.IsNullOrEmpty() ? stone : nullptr;
  _stoneButton->IsDisabled = !_stone;
  if (!_stone) {
    Log::Warning("記憶石が設定されていません");
    _useAnimator->Play("Wait");
    return;
  }
  float ratio =
      static_cast<float>(_stone->ChargePoints) / static_cast<float>(BattleCommon::Battle->units.FullStoneCharge);
  _fullGaugeInEffect->SetActive(_gaugeImage->fillAmount != 0 && _stone->IsFull());
  _gaugeImage->fillAmount = 1 - ratio;
  ShowArming();

  bool isReady = _stone->CanBeUsed();
  if (isReady && _isReadySoundDue)
    BattleSounds::PlayUiSound(UiSounds::COMMON, SoundNumbers::SndBtlUi::SND_BTL_UI_MEMORYSTONE_OK);
  _isReadySoundDue = !isReady;
  if (isReady)
    _useAnimator->Play(_stone->IsArmed ? "UseStay" : "FullGuageIn");
  else
    _useAnimator->Play(_stone->HasUsesLeft() ? "Exist" : "Desable");
}

void MemoryStoneButton::ShowArming() const {
  bool isReady = _stone->CanBeUsed(), isArmed = isReady && _stone->IsArmed;
  _fullGaugeLoopEffect->SetActive(isReady && !isArmed);
  _activationEffect->SetActive(isArmed);
  if (isReady)
    _captionText->text = isArmed ? "発動！" : "使用可能";
  else
    _captionText->text = _stone->HasUsesLeft() ? _stone->DisplayName : String("使用済み");
}

void MemoryStoneButton::ToggleArmed() {
  double now = World::Current().unscaledTime;
  if (!_stone || now < _nextTapTime) return;
  const BattleTutorial* tutorial = BattleCommon::BattleConductor->Tutorial();
  if (tutorial && tutorial->IsStoneLesson() && _stone->IsArmed) return;
  if (!_stone->CanBeUsed()) {
    PlaySe(Se::SND_SYSTEM_NG);
    if (_stone->HasUsesLeft()) _captionText->text = "チャージ中";  // replaces its name until the next choice
    return;
  }
  bool isArmed = _stone->IsArmed = !_stone->IsArmed;
  BattleHud::Current().ShowStoneArmed(isArmed);
  ShowArming();
  _useAnimator->Play(isArmed ? "Use" : "Loop");
  PlaySe(isArmed ? Se::SND_SYSTEM_BTL_MEMORYSTONE_DECIDE : Se::SND_SYSTEM_BTL_MEMORYSTONE_CANCEL);
  _nextTapTime = now + SecondsBetweenTaps;
}

void MemoryStoneButton::RaiseBy(float height) const { _stoneButton->transform().anchoredPosition = {0, height}; }

void MemoryStoneDetail::Open(const BattleMemoryStone& stone) const {
  _stoneNameText->text = stone.DisplayName;
  _stoneInfoText->text = stone.DescriptionText;
  Get<HudPanel>()->SetShown(true);
}

void MemoryStoneDetail::Close() const {
  if (Get<HudPanel>()->IsShown()) PlaySe(Se::SND_SYSTEM_CANCEL);
  Get<HudPanel>()->SetShown(false);
}

VELDEN_COMPONENT(MemoryStoneButton, "UIBattleMemoryStoneController")
VELDEN_COMPONENT(MemoryStoneDetail, "UIBattleMemoryStoneDetailController")

}  // namespace velden

#include "battle/gauges/total_damage.h"

#include "battle/staging/battle_sounds.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "sound/audio.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(TotalDamageCounter)

void TotalDamageCounter::Created() {
  _addDamageAnimator->onEvent.Add(Guard(this, [this](const String&) { OnAnimationEvent(); }));
}

void TotalDamageCounter::Setup(std::uint32_t total) {
  gameObject().SetActive(true);
  _totalBefore = _total = total;
  ShowTotal(total);
}

void TotalDamageCounter::ShowTotal(std::uint32_t totalDamage) {
  _shown = totalDamage;
  _totalValueText->text = ToText(totalDamage);
}

void TotalDamageCounter::CountUpTo(std::uint32_t total) {
  if (total == _total) return;
  _totalBefore = std::exchange(_total, total);
  _countTime.reset();
  ShowTotal(_totalBefore);
  if (_totalBefore < _total) FlashThenCount();
}

void TotalDamageCounter::FlashThenCount() {
  BattleSounds::PlayUiSound(UiSounds::TOWER, SoundNumbers::SndBtlTowerUi::SND_BTL_UI_TOWER_RAID_PTCOUNT_START);
  _addDamageAnimator->Play("Record");
}

// Doubles hold every total exactly.
void TotalDamageCounter::Update() {
  if (!_countTime) return;
  *_countTime += World::Current().deltaTime;
  double done = std::min(*_countTime / CountSeconds, 1.0);
  auto total =
      static_cast<std::uint32_t>(std::lerp(static_cast<double>(_totalBefore), static_cast<double>(_total), done));
  if (done == 1) _countTime.reset();
  if (total <= _shown) return;
  ShowTotal(total);
  PlaySe(Se::SND_SYSTEM_COUNT_02);
}

}  // namespace velden

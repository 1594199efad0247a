// One rider's part of the presentation: the skill showcase, and the card with its motion, voice and jingle.
#include "economy/gacha/staging/presentation.h"
#include "engine/draw/sprite.h"
#include "engine/objects/log.h"
#include "engine/space/material.h"
#include "master/riders/riders.h"
#include "models/character/rider_weapons.h"
#include "models/timeline/rider_motion_player.h"
#include "models/timeline/staged_action.h"
#include "sound/audio.h"

namespace velden {

using GachaSe = SoundNumbers::SndSpliteGacha;

static void ShowPicture(MeshRenderer& quad, const Ref<Sprite>& sprite) {
  quad.SetEnabled(bool(sprite));
  if (!sprite) return;
  Material::TextureSlot& slot = quad.OwnMaterial()->FindOrAddTexture();
  slot.texture = sprite->texture;
  slot.offset = {sprite->uv.x, sprite->uv.y};
  slot.scale = {sprite->uv.width, sprite->uv.height};
}

void GachaPresentation::PlaySkill() {
  CurrentEntry().Showcase.model.SetActive(true);
  CurrentEntry().SkillTimeline->Play();
}

// The "all" timeline pauses while the skill plays, and fades out over the skill's end.
void GachaPresentation::HoldOrEndSkill() {
  constexpr double HoldOffset = 1.0 / 12, FadeSeconds = 7.0 / 15;
  double& time = _gachaAllPlayableDirector->time;
  if (time >= _cardFade) return;
  bool isEnding = IsSkillNearItsEnd(*CurrentEntry().SkillTimeline, FadeSeconds);
  time = isEnding ? _cardFade : _skillStart + HoldOffset;
  if (isEnding && !_sounds->IsSounding(GachaSe::SND_SPLT_GACHA_AFTER_UNIQUEDEMO))
    _sounds->Request(GachaSe::SND_SPLT_GACHA_AFTER_UNIQUEDEMO);
}

void GachaPresentation::EndSkill() {
  if (CurrentEntry().SkillTimeline) CurrentEntry().SkillTimeline->Stop();
}

void GachaPresentation::SkipToCard() { _gachaAllPlayableDirector->time = _cardStart; }

void GachaPresentation::PlayCard() {
  PresentedRider& entry = CurrentEntry();
  entry.Showcase.model.SetActive(false);
  if (entry.SkillTimeline) entry.SkillTimeline->DestroyCreated();
  if (Ptr<GameObject> model = entry.CardModel.Model()) {
    model->SetParent(_riderPlace.get());
    model->transform.SetPosition({});
    model->SetActive(true);
  }
  if (entry.Level == PresentationLevel::TYPE_HIGH) ShowPicture(*_cityImage, entry.CityImage);
  if (!entry.IsMotionDue) return;
  _ignoresSounds = _isVoiceDue = false;
  if (entry.Level == PresentationLevel::TYPE_HIGH) _voiceDelay = StartTask(DelayVoice());
  if (entry.Motions)
    _cardMotion = StartTask(PlayCardMotion());
  else
    entry.HasMotionEnded = true;
}

void GachaPresentation::PresentedRider::Rest() const {
  Motions->PlayMotion(RiderMotionPlayer::RIDER_MOTION_ID::COMMAND_WAIT);
}

Task GachaPresentation::PlayCardMotion() {
  using enum RiderMotionPlayer::RIDER_MOTION_ID;
  using Weapon = WeaponKind;
  constexpr float BowgunAttackDelay = 1;
  PresentedRider& entry = CurrentEntry();
  Ptr<RiderMotionPlayer> motions = entry.Motions;
  Weapon weapon = motions->Get<RiderWeapons>()->GetWeaponType();
  if (weapon == Weapon::HEAVY_BOWGUN || weapon == Weapon::LIGHT_BOWGUN) {
    entry.Rest();
    co_await Seconds(BowgunAttackDelay);
  }
  if (!std::exchange(entry.IsMotionDue, false)) co_return;
  entry.HasMotionEnded = false;
  motions->PlayMotion(ATTACK, Guard(this, [&entry] {
                        entry.HasMotionEnded = true;
                        entry.Rest();
                      }));
}

Task GachaPresentation::DelayVoice() {
  constexpr float VoiceDelay = 2.25f;
  co_await Seconds(VoiceDelay);
  if (!_ignoresSounds) _isVoiceDue = true;
}

// The "all" timeline waits before the card's fade until motion, voice and jingle are over, or the player taps.
void GachaPresentation::HoldCard() {
  if (std::exchange(_isVoiceDue, false)) {
    String name = "SND_PLVO_GACHA_PL" + CurrentEntry().Rider->ResourceId;
    _voiceNo = SoundNumbers::SndPlvoGachaStr::Find(name.view());
    if (_voiceNo < 0)
      Log::Error(name + " : ボイス定義がありません！！！");
    else if (!_voices->IsSounding(_voiceNo))
      _voices->Request(_voiceNo);
  }
  double& time = _gachaAllPlayableDirector->time;
  if (IsCardOver() || time < TimeAfterSkip(SkipType::TYPE_NEXT)) return;
  time = TimeAfterSkip(SkipType::TYPE_NEXT);
  _gachaAllPlayableDirector->HoldNextFrame();
  if (std::exchange(_hasTapped, false)) Skip(SkipType::TYPE_NEXT);
}

void GachaPresentation::PlayRarityJingle() {
  if (CurrentEntry().Rarity == 3) PlayGachaSound(GachaSe::SND_SPLT_GACHA_RIDER_03);
  if (CurrentEntry().Rarity == 4) PlayGachaSound(GachaSe::SND_SPLT_GACHA_RIDER_04);
  if (CurrentEntry().Rarity == 5) PlayGachaSound(GachaSe::SND_SPLT_GACHA_RIDER_05);
}

void GachaPresentation::PlayGachaSound(std::int32_t soundNumber) {
  _soundNo = soundNumber;
  if (!_sounds->IsSounding(soundNumber)) _sounds->Request(soundNumber);
}

}  // namespace velden

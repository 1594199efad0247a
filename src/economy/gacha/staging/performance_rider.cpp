// One rider's part of the presentation: the skill showcase, and the card with its motion, voice and jingle.
#include "economy/gacha/staging/performance.h"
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
  Material::TextureSlot& slot = quad.OwnMaterial()->TextureAt();
  slot.texture = sprite->texture;
  slot.offset = {sprite->uv.x, sprite->uv.y};
  slot.scale = {sprite->uv.width, sprite->uv.height};
}

void GachaPerformanceTimelineController::PlaySkill() {
  Entry().Showcase.model.SetActive(true);
  Entry().SkillTimeline->Play();
}

// The all timeline stands still while the skill plays, and fades out over its end.
void GachaPerformanceTimelineController::HoldOrEndSkill() {
  constexpr double HoldOffset = 1.0 / 12, FadeSeconds = 7.0 / 15;
  double& time = _gachaAllPlayableDirector->time;
  if (time >= _cardFade) return;
  bool isEnding = IsSkillNearItsEnd(*Entry().SkillTimeline, FadeSeconds);
  time = isEnding ? _cardFade : _skillStart + HoldOffset;
  if (isEnding && !_sounds->IsSounding(GachaSe::SND_SPLT_GACHA_AFTER_UNIQUEDEMO))
    _sounds->Request(GachaSe::SND_SPLT_GACHA_AFTER_UNIQUEDEMO);
}

void GachaPerformanceTimelineController::EndSkill() {
  if (Entry().SkillTimeline) Entry().SkillTimeline->Stop();
}

void GachaPerformanceTimelineController::SkipToCard() { _gachaAllPlayableDirector->time = _cardStart; }

void GachaPerformanceTimelineController::PlayCard() {
  PresentedRider& entry = Entry();
  entry.Showcase.model.SetActive(false);
  if (entry.SkillTimeline) entry.SkillTimeline->DestroyCreated();
  if (Ptr<GameObject> model = entry.GeneralModel.ModelObj()) {
    model->SetParent(_riderPlace.get());
    model->transform.SetPosition({});
    model->SetActive(true);
  }
  if (entry.ResultType == PerformType::TYPE_HIGH) ShowPicture(*_result05CityImage, entry.CityImage);
  if (!entry.IsMotionDue) return;
  _ignoresSounds = _awaitsVoice = false;
  if (entry.ResultType == PerformType::TYPE_HIGH) _voiceDelay = StartTask(DelayVoice());
  if (entry.Motions)
    _cardMotion = StartTask(PlayCardMotion());
  else
    entry.HasMotionEnded = true;
}

void GachaPerformanceTimelineController::PresentedRider::Rest() const {
  Motions->SetMotion(RiderMotionPlayer::RIDER_MOTION_ID::COMMAND_WAIT);
}

Task GachaPerformanceTimelineController::PlayCardMotion() {
  using enum RiderMotionPlayer::RIDER_MOTION_ID;
  using Weapon = Common::Define::WEAPON_TYPE;
  constexpr float BowgunAttackDelay = 1;
  PresentedRider& entry = Entry();
  Ptr<RiderMotionPlayer> motions = entry.Motions;
  Weapon weapon = motions->Get<RiderWeapons>()->GetWeaponType();
  if (weapon == Weapon::HEAVY_BOWGUN || weapon == Weapon::LIGHT_BOWGUN) {
    entry.Rest();
    co_await Seconds(BowgunAttackDelay);
  }
  if (!std::exchange(entry.IsMotionDue, false)) co_return;
  entry.HasMotionEnded = false;
  motions->SetMotion(ATTACK, Guard(this, [&entry] {
                       entry.HasMotionEnded = true;
                       entry.Rest();
                     }));
}

Task GachaPerformanceTimelineController::DelayVoice() {
  constexpr float VoiceDelay = 2.25f;
  co_await Seconds(VoiceDelay);
  if (!_ignoresSounds) _awaitsVoice = true;
}

// The all timeline waits before the card's fade until motion, voice and jingle are over, or the player taps.
void GachaPerformanceTimelineController::HoldCard() {
  if (std::exchange(_awaitsVoice, false)) {
    String name = "SND_PLVO_GACHA_PL" + Entry().Rider->ResourceId;
    _voiceNo = SoundNumbers::SndPlvoGachaStr::Find(name.view());
    if (_voiceNo < 0)
      Log::Error(name + " : ボイス定義がありません！！！");
    else if (!_voices->IsSounding(_voiceNo))
      _voices->Request(_voiceNo);
  }
  double& time = _gachaAllPlayableDirector->time;
  if (IsCardOver() || time < SkipTarget(SkipType::TYPE_NEXT)) return;
  time = SkipTarget(SkipType::TYPE_NEXT);
  _gachaAllPlayableDirector->Hold();
  if (std::exchange(_hasTapped, false)) Skip(SkipType::TYPE_NEXT);
}

void GachaPerformanceTimelineController::PlayRarityJingle() {
  if (Entry().Rarity == 3) PlayGachaSound(GachaSe::SND_SPLT_GACHA_RIDER_03);
  if (Entry().Rarity == 4) PlayGachaSound(GachaSe::SND_SPLT_GACHA_RIDER_04);
  if (Entry().Rarity == 5) PlayGachaSound(GachaSe::SND_SPLT_GACHA_RIDER_05);
}

void GachaPerformanceTimelineController::PlayGachaSound(std::int32_t reqNo) {
  _soundNo = reqNo;
  if (!_sounds->IsSounding(reqNo)) _sounds->Request(reqNo);
}

}  // namespace velden

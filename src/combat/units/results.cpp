#include "combat/units/results.h"

#include "combat/core/cue.h"
#include "frame/resources/message_keys.h"

namespace velden {

Message_BATTLE_GURD_MSG BlockedEffect::BlockedMessage() const {
  if (Type == INVALID_TYPE::RANK_DOWN_GUARD) return Message_BATTLE_GURD_MSG::RANK_DOWN_INVALID;
  return Type == INVALID_TYPE::ANOMALY_GUARD ? Message_BATTLE_GURD_MSG::ANOMALY_INVALID : Message_BATTLE_GURD_MSG::NONE;
}

Message_BATTLE_ANNOUNCE_MSG BlockedEffect::IneffectiveMessage() const {
  using enum Message_BATTLE_ANNOUNCE_MSG;
  return Type == INVALID_TYPE::INEFFECTIVE ? SKILL_INEFFECT_SLEEP : MAX;
}

Message_BATTLE_GURD_MSG BlockedPassive::BlockedMessage() const { return BlockedEffect{Type}.BlockedMessage(); }

OreSleepResult::OreSleepResult(HIT_TYPE hitType, INVALID_TYPE type) : _hitType(hitType) {
  if (hitType == HIT_TYPE::HIT_BUT_SLEEP) IneffectiveEffects.Add({type});
  if (hitType == HIT_TYPE::INVALID) BlockedEffects.Add({type});
}

void OreSleepResult::ShowBlockedMessage() const {
  for (const auto& blocked : BlockedEffects) {
    if (blocked.BlockedMessage() == Message_BATTLE_GURD_MSG::NONE) continue;
    ShowCue(cue::GuardMessage{blocked.BlockedMessage()});
    return;
  }
}

void OreSleepResult::ShowIneffectiveMessage(const BaseBattleUnit& actingUnit, const UnitList& ineffectiveUnits) const {
  for (const auto& ineffective : IneffectiveEffects) {
    if (ineffective.Type != INVALID_TYPE::INEFFECTIVE) continue;
    ShowCue(cue::IneffectiveMessage{ineffective.IneffectiveMessage(), &actingUnit, ineffectiveUnits});
    return;
  }
}

void OreSleepResult::ShowBlockedHits(const BaseBattleUnit& unit) {
  for (int i = 0; i < BlockedEffects.Count(); ++i) ShowCue(cue::BlockedHit{&unit, i});
  *this = {};
}

}  // namespace velden

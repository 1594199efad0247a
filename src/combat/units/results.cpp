#include "combat/units/results.h"

#include "combat/core/cue.h"
#include "frame/resources/message_keys.h"

namespace velden {

Message_BATTLE_GURD_MSG BlockedEffect::BlockedMessage() const {
  if (Type == REASON::RANK_DOWN_GUARD) return Message_BATTLE_GURD_MSG::RANK_DOWN_INVALID;
  return Type == REASON::ANOMALY_GUARD ? Message_BATTLE_GURD_MSG::ANOMALY_INVALID : Message_BATTLE_GURD_MSG::NONE;
}

Message_BATTLE_ANNOUNCE_MSG BlockedEffect::IneffectiveMessage() const {
  using enum Message_BATTLE_ANNOUNCE_MSG;
  return Type == REASON::INEFFECTIVE ? SKILL_INEFFECT_SLEEP : MAX;
}

Message_BATTLE_GURD_MSG BlockedPassive::BlockedMessage() const { return BlockedEffect{Type}.BlockedMessage(); }

OreSleepResult::OreSleepResult(OUTCOME outcome, REASON type) : _outcome(outcome) {
  if (outcome == OUTCOME::ALREADY_ASLEEP) IneffectiveEffects.Add({type});
  if (outcome == OUTCOME::IMMUNE) BlockedEffects.Add({type});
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
    if (ineffective.Type != REASON::INEFFECTIVE) continue;
    ShowCue(cue::IneffectiveMessage{ineffective.IneffectiveMessage(), &actingUnit, ineffectiveUnits});
    return;
  }
}

void OreSleepResult::ShowBlockedHits(const BaseBattleUnit& unit) {
  for (int i = 0; i < BlockedEffects.Count(); ++i) ShowCue(cue::BlockedHit{&unit, i});
  *this = {};
}

}  // namespace velden

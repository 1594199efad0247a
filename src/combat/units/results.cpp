#include "combat/units/results.h"

#include "combat/core/cue.h"
#include "frame/resources/message_keys.h"

namespace velden {

GuardText BlockedEffect::BlockedMessage() const {
  if (Type == REASON::RANK_DOWN_GUARD) return GuardText::RANK_DOWN_INVALID;
  return Type == REASON::ANOMALY_GUARD ? GuardText::ANOMALY_INVALID : GuardText::NONE;
}

BattleAnnouncement BlockedEffect::IneffectiveMessage() const {
  using enum BattleAnnouncement;
  return Type == REASON::INEFFECTIVE ? SKILL_INEFFECT_SLEEP : MAX;
}

GuardText BlockedPassive::BlockedMessage() const { return BlockedEffect{Type}.BlockedMessage(); }

OreSleepResult::OreSleepResult(OUTCOME outcome, REASON type) : _outcome(outcome) {
  if (outcome == OUTCOME::ALREADY_ASLEEP) IneffectiveEffects.Add({type});
  if (outcome == OUTCOME::IMMUNE) BlockedEffects.Add({type});
}

void OreSleepResult::ShowBlockedMessage() const {
  for (const auto& blocked : BlockedEffects) {
    if (blocked.BlockedMessage() == GuardText::NONE) continue;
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

#include "combat/units/results.h"

#include "combat/core/cue.h"
#include "frame/resources/message_keys.h"

namespace velden {

Message_BATTLE_GURD_MSG BattleUnitBeforeDamageResultInvalidInfo::GetMessageGuardType() const {
  if (Type == INVALID_TYPE::RANK_DOWN_GUARD) return Message_BATTLE_GURD_MSG::RANK_DOWN_INVALID;
  return Type == INVALID_TYPE::ANOMALY_GUARD ? Message_BATTLE_GURD_MSG::ANOMALY_INVALID : Message_BATTLE_GURD_MSG::NONE;
}

Message_BATTLE_ANNOUNCE_MSG BattleUnitBeforeDamageResultInvalidInfo::GetMessageIneffectType() const {
  using enum Message_BATTLE_ANNOUNCE_MSG;
  return Type == INVALID_TYPE::INEFFECT ? SKILL_INEFFECT_SLEEP : MAX;
}

Message_BATTLE_GURD_MSG BattleUnitPassiveResultInvalidInfo::GetMessageType() const {
  return BattleUnitBeforeDamageResultInvalidInfo{Type}.GetMessageGuardType();
}

BattleUnitBeforeDamageHitResultInfo::BattleUnitBeforeDamageHitResultInfo(HIT_TYPE hitType, INVALID_TYPE type)
    : _hitType(hitType) {
  if (hitType == HIT_TYPE::HIT_BUT_SLEEP) BeforeDamageResultIneffectList.Add({type});
  if (hitType == HIT_TYPE::INVALID) BeforeDamageResultInvalidList.Add({type});
}

void BattleUnitBeforeDamageHitResultInfo::TellInvalid() const {
  for (const auto& blocked : BeforeDamageResultInvalidList) {
    if (blocked.GetMessageGuardType() == Message_BATTLE_GURD_MSG::NONE) continue;
    ShowCue(cue::GuardMessage{blocked.GetMessageGuardType()});
    return;
  }
}

void BattleUnitBeforeDamageHitResultInfo::TellIneffect(const BaseBattleUnit& actionUnit,
                                                       const UnitList& ineffectiveUnits) const {
  for (const auto& ineffective : BeforeDamageResultIneffectList) {
    if (ineffective.Type != INVALID_TYPE::INEFFECT) continue;
    ShowCue(cue::IneffectMessage{ineffective.GetMessageIneffectType(), &actionUnit, ineffectiveUnits});
    return;
  }
}

void BattleUnitBeforeDamageHitResultInfo::ShowBlockedHits(const BaseBattleUnit& unit) {
  for (int i = 0; i < BeforeDamageResultInvalidList.Count(); ++i) ShowCue(cue::BlockedHit{&unit, i});
  *this = {};
}

}  // namespace velden

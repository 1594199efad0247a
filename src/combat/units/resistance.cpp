#include "combat/units/resistance.h"

#include "combat/core/rounding.h"
#include "combat/units/ranks.h"
#include "engine/objects/log.h"
#include "master/battle/resistances.h"

namespace velden {

bool BattleUnitAttributeResistance::CanBeResisted(EnumAttribute attribute) {
  if (attribute >= EnumAttribute::FIRE && attribute <= EnumAttribute::DRAGON) return true;
  if (attribute != EnumAttribute::NORMAL)
    Log::Warning(Format("未対応の属性が指定されました。EnumAttribute : {0}", NameOf(attribute)));
  return false;
}

void BattleUnitAttributeResistance::SetupResistance(const std::array<String, 5>& resistanceIds) {
  std::size_t slot = SlotOf(EnumAttribute::FIRE);
  for (const String& id : resistanceIds) {
    auto row = MasterBattleAttributeResistance::Instance().Get(id);
    if (!row) {
      Log::Warning(Format("属性耐性値の読み込み失敗 : Attribute {0} : 管理名 : {1}",
                          NameOf(static_cast<EnumAttribute>(slot)), id));
      return;
    }
    _damageShares[slot++] = static_cast<int>(row->Rate);
  }
}

void BattleUnitAttributeResistance::AddAccessoryAmount(EnumAttribute attribute, int amount) {
  if (CanBeResisted(attribute)) _addedResistances[SlotOf(attribute)].AddFixedAmount(amount);
}

void BattleUnitAttributeResistance::AddSkillAmount(EnumAttribute attribute, int amount) {
  if (CanBeResisted(attribute)) _addedResistances[SlotOf(attribute)].AddSkillAmount(amount);
}

int BattleUnitAttributeResistance::ShareInTenThousandths(EnumAttribute attribute) const {
  return _damageShares[SlotOf(attribute)] - 100 * _addedResistances[SlotOf(attribute)].GetAmount();
}

int BattleUnitAttributeResistance::ShareWithRank(EnumAttribute attribute, int rank) const {
  if (!CanBeResisted(attribute)) return WholeShare;
  return ShareInTenThousandths(attribute) - 100 * RoundTowardZero(ResistanceRankRates::GetRankRate(attribute, rank));
}

float BattleUnitAttributeResistance::DamageFactor(EnumAttribute attribute) const {
  return CanBeResisted(attribute) ? RateOf(ShareInTenThousandths(attribute)) : 1;
}

float BattleUnitAttributeResistance::DamageFactor(EnumAttribute attribute, int rank) const {
  return RateOf(ShareWithRank(attribute, rank));
}

int BattleUnitAttributeResistance::ResistancePercent(EnumAttribute attribute, int rank) const {
  return RoundHalfToEven((1.0f - DamageFactor(attribute, rank)) * WholePercent);
}

ATTRIBUTE_WEAK_TYPE BattleUnitAttributeResistance::GetAttributeWeakType(EnumAttribute attribute, int rank) const {
  int amount = ShareWithRank(attribute, rank);
  if (amount == WholeShare) return ATTRIBUTE_WEAK_TYPE::DEFAULT;
  return amount > WholeShare ? ATTRIBUTE_WEAK_TYPE::WEAK : ATTRIBUTE_WEAK_TYPE::RESIST;
}

}  // namespace velden

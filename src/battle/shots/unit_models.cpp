#include "battle/shots/unit_models.h"

#include "models/assembly/monster_settings.h"
#include "models/assembly/rider_model.h"
#include "models/assembly/rider_traits.h"

namespace velden {

UnitModels::UnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderInTagView,
                       Ptr<GameObject> monsterInTagView)
    : riderObj(rider), monsterObj(monster), riderTagViewObj(riderInTagView), monsterTagViewObj(monsterInTagView) {
  if (auto* settings = monster ? monster->Get<MonsterSettings>() : nullptr) {
    monsterSizeType = settings->monsterSizeType();
    monsterPosOffset = settings->battleMonsterOffset();
    riderPosOffset = settings->battleRiderOffset();
  }
  if (auto* settings = rider ? rider->Get<RiderTraits>() : nullptr) riderHeight = settings->RiderHeightType;
  if (rider) riderModel = rider->Get<RiderModel>();
  SetTagViewModelsShown(false);
}

void UnitModels::SetModelsShown(bool isShown) const {
  if (riderObj) riderObj->SetActive(isShown);
  if (monsterObj) monsterObj->SetActive(isShown);
}

void UnitModels::SetTagViewModelsShown(bool isShown) const {
  if (riderTagViewObj) riderTagViewObj->SetActive(isShown);
  if (monsterTagViewObj) monsterTagViewObj->SetActive(isShown);
}

}  // namespace velden

#include "battle/shots/unit_models.h"

#include "models/assembly/monster_settings.h"
#include "models/assembly/rider_model.h"
#include "models/assembly/rider_traits.h"

namespace velden {

UnitModels::UnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderForCommand,
                       Ptr<GameObject> monsterForCommand)
    : riderObj(rider), monsterObj(monster), riderCommandObj(riderForCommand), monsterCommandObj(monsterForCommand) {
  if (auto* settings = monster ? monster->Get<MonsterSettings>() : nullptr) {
    monsterSizeType = settings->monsterSizeType();
    monsterPosOffset = settings->battleMonsterPosOffset();
    riderPosOffset = settings->battleRiderPosOffset();
  }
  if (auto* settings = rider ? rider->Get<RiderTraits>() : nullptr) riderHeight = settings->RiderHeightType;
  if (rider) riderModel = rider->Get<RiderModel>();
  ShowCommandModels(false);
}

void UnitModels::ShowModels(bool isShown) const {
  if (riderObj) riderObj->SetActive(isShown);
  if (monsterObj) monsterObj->SetActive(isShown);
}

void UnitModels::ShowCommandModels(bool isShown) const {
  if (riderCommandObj) riderCommandObj->SetActive(isShown);
  if (monsterCommandObj) monsterCommandObj->SetActive(isShown);
}

}  // namespace velden

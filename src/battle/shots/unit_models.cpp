#include "battle/shots/unit_models.h"

#include "models/assembly/monster_settings.h"
#include "models/assembly/rider_model.h"
#include "models/assembly/rider_traits.h"

namespace velden {

UnitModels::UnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderInTagView,
                       Ptr<GameObject> monsterInTagView)
    : riderModel(rider),
      monsterModel(monster),
      riderTagViewModel(riderInTagView),
      monsterTagViewModel(monsterInTagView) {
  if (auto* settings = monster ? monster->Get<MonsterSettings>() : nullptr) {
    monsterSizeType = settings->monsterSizeType();
    monsterPosOffset = settings->battleMonsterOffset();
    riderPosOffset = settings->battleRiderOffset();
  }
  if (auto* settings = rider ? rider->Get<RiderTraits>() : nullptr) riderHeight = settings->RiderHeightType;
  if (rider) riderChains = rider->Get<RiderModel>();
  SetTagViewModelsShown(false);
}

void UnitModels::SetModelsShown(bool isShown) const {
  if (riderModel) riderModel->SetActive(isShown);
  if (monsterModel) monsterModel->SetActive(isShown);
}

void UnitModels::SetTagViewModelsShown(bool isShown) const {
  if (riderTagViewModel) riderTagViewModel->SetActive(isShown);
  if (monsterTagViewModel) monsterTagViewModel->SetActive(isShown);
}

}  // namespace velden

// The models of one unit slot, and where they stand.
#pragma once
#include "battle/shots/staging_kinds.h"
#include "master/riders/riders.h"
#include "models/assembly/model_settings.h"

namespace velden {

class RiderModel;

struct UnitModels {
  UnitModels() = default;
  // Any may be null. The two copies for the tag view are hidden at first.
  UnitModels(Ptr<GameObject> rider, Ptr<GameObject> monster, Ptr<GameObject> riderInTagView,
             Ptr<GameObject> monsterInTagView);

  Ptr<GameObject> riderModel, monsterModel, riderTagViewModel, monsterTagViewModel;
  EnumRiderHeight riderHeight = EnumRiderHeight::NONE;
  Ptr<RiderModel> riderChains;
  MONSTER_SIZE_TYPE monsterSizeType = MONSTER_SIZE_TYPE::NORMAL;
  Vector3 monsterPosOffset, riderPosOffset;
  UNIT_POSITION_TYPE position{};

  void SetModelsShown(bool isShown) const;
  void SetTagViewModelsShown(bool isShown) const;
};

}  // namespace velden

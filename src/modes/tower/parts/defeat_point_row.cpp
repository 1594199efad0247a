#include "modes/tower/parts/defeat_point_row.h"

#include "engine/objects/templates.h"
#include "master/tower/tower_rewards.h"

namespace velden {

VELDEN_COMPONENT(DefeatPointRow)

void DefeatPointRow::Set(const MasterTowerDefeatPointMissionRecord& mission, bool isCleared) const {
  _missionNameText->text = Format("討伐ptを{0}pt獲得", mission.DefeatPoint);
  _thumbnail->Set(static_cast<EnumItemType>(mission.ItemType), mission.ItemId, mission.Amount);
  _normalBlock->SetActive(!isCleared);
  _successBlock->SetActive(isCleared);
}

}  // namespace velden

// A goal of defeat points, with its reward. Its template is UI/Parts/Prefab/DefeatPointRow.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct MasterTowerDefeatPointMissionRecord;

class DefeatPointRow : public Component {
 public:
  void Set(const MasterTowerDefeatPointMissionRecord& mission, bool isCleared) const;

 private:
  Part<TextElement> _missionNameText{this, "_missionNameText"};
  Part<RewardCell> _thumbnailController{this, "_thumbnailController"};
  Part<GameObject> _blockNormal{this, "_blockNormal"}, _blockSuccess{this, "_blockSuccess"};
};

}  // namespace velden

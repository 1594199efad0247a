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
  Part<RewardCell> _thumbnail{this, "_thumbnailController"};
  Part<GameObject> _normalBlock{this, "_blockNormal"}, _successBlock{this, "_blockSuccess"};
};

}  // namespace velden

// A goal of defeat points, with its reward. Its template is UI/Parts/Prefab/DefeatPointRow.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct MasterTowerDefeatPointMissionRecord;

class Package168Controller : public Component {
 public:
  void Set(const MasterTowerDefeatPointMissionRecord& mission, bool isCleared) const;

 private:
  Layout<TextElement> _missionNameText{this, "_missionNameText"};
  Layout<UiParts038Controller> _thumbnailController{this, "_thumbnailController"};
  Layout<GameObject> _blockNormal{this, "_blockNormal"}, _blockSuccess{this, "_blockSuccess"};
};

}  // namespace velden

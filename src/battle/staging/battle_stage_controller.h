// The scenery of the running battle.
// TODO: building each wave's stage, its music, and entering itself as BattleCommon::StageController.
#pragma once
#include "engine/objects/game_object.h"

namespace velden {

class BattleStageController : public Component {
 public:
  const Ptr<GameObject>& StageObj() const { return _stageObj; }

 private:
  Ptr<GameObject> _stageObj;
};

}  // namespace velden

// Switches a model between the named states of its look.
#pragma once
#include <algorithm>

#include "engine/objects/component.h"
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

struct StateChangeDefine {
  static constexpr auto RELY_MASTER_DATA = "マスターに任せる";
};

// TODO: Init and the state assets; apply a state's meshes, material animation, bones, effects and sounds.
class StateChangeInfo : public Component {
 public:
  static constexpr std::int32_t INVALID_STATE_INDEX = -1, DEFAULT_STATE_INDEX = 0;
  std::int32_t StateIndex = INVALID_STATE_INDEX;
  Action<StateChangeInfo&> ModelInvisibleCallback;
  std::vector<String> stateNames;  // TODO: those of the state assets.

  std::vector<String> CreateStateNameList() const { return stateNames; }
  void ChangeState(std::int32_t stateIndex, bool /*forceChange*/ = false) {
    if (static_cast<std::size_t>(stateIndex) < stateNames.size()) StateIndex = stateIndex;
  }
  void ChangeState(const String& stateName, bool forceChange = false) {
    ChangeState(static_cast<std::int32_t>(std::ranges::find(stateNames, stateName) - stateNames.begin()), forceChange);
  }
  void Disabled() override {
    if (ModelInvisibleCallback) ModelInvisibleCallback(*this);
  }
};

}  // namespace velden

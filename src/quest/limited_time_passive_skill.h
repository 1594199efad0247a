// What events change for a while: points, drops, damage, parameters.
#pragma once

namespace velden {

struct LimitedTimePassiveSkill {
  static void UpdateCurrentPassiveSkillInfoList() {}  // at every change of scene
};

}  // namespace velden

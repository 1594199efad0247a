// Announces news of the tavrins' proficiency.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct TavrinProficiencyCommon {
  // TODO: the popup, and the report that it was seen.
  static void CreateLimitReleasePopup(Ptr<Component> /*owner*/, std::uint32_t /*limitReleaseLevel*/,
                                      Action<> finishAction, bool /*isAutoClose*/) {
    finishAction();
  }
};

}  // namespace velden

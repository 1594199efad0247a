// What the gacha scenes hand on to each other.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

struct EffectGachaLog {  // the presentation that was watched
  String GachaId, GachaPrmId;
  std::uint32_t EffectPaternId = 0, SkipType = 0;
};

class GachaCommon : public Component {
 public:
  EffectGachaLog EffectGachaLogData;
};

}  // namespace velden

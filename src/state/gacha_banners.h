// The gacha banners in force. One that the tables don't know can't be shown, and is left out.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonGachaInfo;

struct GachaBanners {
  static void ReplaceBanners(const Array<Ref<CommonGachaInfo>>& list);
  static void UpdateBanner(const Ref<CommonGachaInfo>& info);
  static void UpdateFreeDrawMark();
  static bool IsOpen(const String& gachaId);
};

}  // namespace velden

// The gacha banners in force. Those missing from the tables can't be shown and are left out.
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

// The call for the banners of the title screen.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputTitleBannerExternalLink;

struct TitleBannerRequest {
  static Call<OutputTitleBannerExternalLink> Banners();
};

}  // namespace velden

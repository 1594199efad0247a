// The call for the banners of the title screen.
#pragma once
#include "net/request_task.h"

namespace velden {

struct TitleBannerRequest {
  Ref<RequestTask> BannerRequest() const;  // fills VeldenManager's _titleBannerList
};

}  // namespace velden

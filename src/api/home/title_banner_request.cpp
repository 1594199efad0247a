#include "api/home/title_banner_request.h"

#include "api/home/home.h"
#include "frame/state/velden_manager.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(TitleBannerExternalLink)

Ref<RequestTask> TitleBannerRequest::BannerRequest() const {
  return MakeRequest<OutputTitleBannerExternalLink>(InputTitleBannerExternalLink{}, [](const auto& answer) {
    auto& banners = VeldenManager::state->_titleBannerList;
    banners.Clear();
    banners.AddRange(answer->BannerListArray);
  });
}

}  // namespace velden

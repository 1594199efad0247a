#include "api/home/title_banner_request.h"

#include "api/home/home.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(TitleBannerExternalLink)

Call<OutputTitleBannerExternalLink> TitleBannerRequest::Banners() {
  return MakeCall<OutputTitleBannerExternalLink>(InputTitleBannerExternalLink{});
}

}  // namespace velden

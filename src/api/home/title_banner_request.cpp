#include "api/home/title_banner_request.h"

#include "api/home/home.h"
#include "api/shared/refill.h"
#include "net/answer_check.h"
#include "net/api_registry.h"
#include "state/home_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_API(TitleBannerExternalLink)

Ref<RequestTask> TitleBannerRequest::BannerRequest() const {
  return MakeRequest<OutputTitleBannerExternalLink>(InputTitleBannerExternalLink{}, [](const auto& answer) {
    CheckWhole(answer);
    Refill(VeldenManager::state->home->_titleBannerList, answer->BannerListArray);
  });
}

}  // namespace velden

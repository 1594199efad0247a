#include "economy/pass/special_pass_info_modals.h"

#include "api/home/home.h"

namespace velden {

VELDEN_COMPONENT(ShopSpecialPassInfoModalController)
VELDEN_COMPONENT(ShopSpecialPassPresentInfoModalController)

void ShopSpecialPassInfoModalController::Open() {
  _effectInfoController->Set(SpecialPassCommon::EffectsInForce(), SpecialPassCommon::DailyPresents());
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

void ShopSpecialPassPresentInfoModalController::Open(const PassPresents& presentList) {
  _content->Set(presentList);
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden

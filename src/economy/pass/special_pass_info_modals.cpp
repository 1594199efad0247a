#include "economy/pass/special_pass_info_modals.h"

#include "api/home/home.h"

namespace velden {

VELDEN_COMPONENT(SpecialPassInfoModal, "ShopSpecialPassInfoModalController")
VELDEN_COMPONENT(SpecialPassPresentInfoModal, "ShopSpecialPassPresentInfoModalController")

void SpecialPassInfoModal::Open() {
  _effectInfoController->Set(SpecialPassCommon::EffectsInForce(), SpecialPassCommon::DailyPresents());
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

void SpecialPassPresentInfoModal::Open(const PassPresents& presentList) {
  _content->Set(presentList);
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden

#include "economy/pass/special_pass_info_modals.h"

#include "api/home/home.h"

namespace velden {

VELDEN_COMPONENT(SpecialPassEffectsModal, "ShopSpecialPassInfoModalController")
VELDEN_COMPONENT(SpecialPassPresentsModal, "ShopSpecialPassPresentInfoModalController")

void SpecialPassEffectsModal::Open() {
  _effects->Set(SpecialPassCommon::EffectsInForce(), SpecialPassCommon::DailyPresents());
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

void SpecialPassPresentsModal::Open(const PassPresents& presentList) {
  _content->Set(presentList);
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden

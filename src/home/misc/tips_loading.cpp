#include "home/misc/tips_loading.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(TipsLoadingController)

void TipsLoadingController::Show() {
  gameObject().SetActive(true);
  IsMasterLoaded = true;
}
void TipsLoadingController::Hide() { gameObject().SetActive(false); }
void TipsLoadingController::MasterRelease() { IsMasterLoaded = false; }

}  // namespace velden

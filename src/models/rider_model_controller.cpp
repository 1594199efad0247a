#include "models/rider_model_controller.h"

#include "engine/objects/templates.h"
#include "models/chain/tiny_chain.h"

namespace velden {

VELDEN_COMPONENT(RiderModelController)

void RiderModelController::Init() {
  for (TinyChain* chain : gameObject().GetInChildren<TinyChain>()) chainList.push_back(chain);
}

void RiderModelController::ResetChain() {
  for (auto& chain : chainList) {
    chain->CnsTinyChain().restart();
    chain->CnsTinyChain().warpChain();
  }
}

// TODO: while the flag is on, switch the chains by whether the model is seen.
void RiderModelController::SetUpdateFlag(bool flag) {
  if (!flag) SetEnableChains(true);
}

void RiderModelController::SetEnableChains(bool isOn) {
  for (auto& chain : chainList) chain->SetEnabled(isOn);
}

}  // namespace velden

#include "models/timeline/chain_switch.h"

#include "engine/objects/templates.h"
#include "models/assembly/rider_model.h"
#include "models/chain/swinging_chain.h"

namespace velden {

VELDEN_COMPONENT(ChainSwitchFollower)

static bool ReadSetting(const Json& from, ChainSwitchAsset& to) {
  return SettingReader(from).Read("IsOn", to.IsOn).Read("ChainType", to.ChainType).Done();
}
VELDEN_TIMELINE_CLIP("chain", ChainSwitchAsset)

void ChainSwitchClip::CopyFrom(const ChainSwitchAsset& asset) {
  IsOn = asset.IsOn;
  ChainType = asset.ChainType;
}

void ChainSwitchFollower::Setup(Ptr<GameObject> riderModel) {
  _rider = riderModel;
  if (!riderModel) return;
  _chains.clear();
  for (SwingingChain* chain : riderModel->GetInChildren<SwingingChain>(/*inactiveToo=*/true)) _chains.push_back(chain);
}

Ref<ChainSwitchClip> ChainSwitchFollower::ReadClip(const TimelineClip& clip) const {
  auto* asset = clip.As<ChainSwitchAsset>();
  if (!asset) return nullptr;
  auto data = New<ChainSwitchClip>();
  data->CopyFrom(*asset);
  return data;
}

void ChainSwitchFollower::FollowClip(const ChainSwitchClip& data, double) {
  if (!_rider || static_cast<std::size_t>(data.ChainType) >= std::size(ChainNames)) return;
  const char* name = ChainNames[static_cast<int>(data.ChainType)];
  for (auto& chain : _chains) {
    if (!chain || !chain->ChainAsset() || !chain->ChainAsset()->name.Contains(name)) continue;
    if (chain->enabled() == data.IsOn) continue;
    if (!data.IsOn) Settle(*chain);
    chain->SetEnabled(data.IsOn);
  }
}

// Makes one more step. The chain then keeps that pose.
void ChainSwitchFollower::Settle(SwingingChain& chain) const {
  if (auto* rider = _rider->Get<RiderModel>()) rider->ResetChains();
  std::uint32_t attributes = chain.Solver().GetFlags();
  chain.Solver().SetFlags(cloth::ChainSolver::STEPS_IN_LATE_UPDATE);
  chain.UpdateAlone();
  chain.Solver().SetFlags(attributes);
}

void ChainSwitchFollower::Disabled() {
  for (auto& chain : _chains)
    if (chain) chain->SetEnabled(true);
}

}  // namespace velden

#include "models/timeline/tiny_chain_on_off.h"

#include "engine/objects/templates.h"
#include "models/assembly/rider_model.h"
#include "models/chain/tiny_chain.h"

namespace velden {

VELDEN_COMPONENT(TinyChainOnOffSetting)

static bool ReadSetting(const Json& from, TinyChainOnOffAsset& to) {
  return SettingReader(from).Read("IsOn", to.IsOn).Read("ChainType", to.ChainType).Done();
}
VELDEN_TIMELINE_CLIP("chain", TinyChainOnOffAsset)

void FrameDataTinyChainOnOff::CopyFrom(const TinyChainOnOffAsset& asset) {
  IsOn = asset.IsOn;
  ChainType = asset.ChainType;
}

void TinyChainOnOffSetting::Setup(Ptr<GameObject> riderObj) {
  _riderObj = riderObj;
  if (!riderObj) return;
  _chainList.clear();
  for (TinyChain* chain : riderObj->GetInChildren<TinyChain>(true)) _chainList.push_back(chain);
}

Ref<FrameDataTinyChainOnOff> TinyChainOnOffSetting::CreateFrameData(const TimelineClip& clip) const {
  auto* asset = clip.As<TinyChainOnOffAsset>();
  if (!asset) return nullptr;
  auto data = New<FrameDataTinyChainOnOff>();
  data->CopyFrom(*asset);
  return data;
}

void TinyChainOnOffSetting::FollowClip(const FrameDataTinyChainOnOff& data, double) {
  if (!_riderObj || static_cast<std::size_t>(data.ChainType) >= std::size(ChainNameList)) return;
  const char* name = ChainNameList[static_cast<int>(data.ChainType)];
  for (auto& chain : _chainList) {
    if (!chain || !chain->ChainAsset() || !chain->ChainAsset()->name.Contains(name)) continue;
    if (chain->enabled() == data.IsOn) continue;
    if (!data.IsOn) Settle(*chain);
    chain->SetEnabled(data.IsOn);
  }
}

// It stays in the pose that it has after one more step.
void TinyChainOnOffSetting::Settle(TinyChain& chain) const {
  if (auto* rider = _riderObj->Get<RiderModel>()) rider->ResetChain();
  std::uint32_t attributes = chain.Chains().getAttr();
  chain.Chains().setAttr(Quarn::uCnsTinyChain::ATTR_ADJUST_AFTER);
  chain.UpdateAlone();
  chain.Chains().setAttr(attributes);
}

void TinyChainOnOffSetting::Disabled() {
  for (auto& chain : _chainList)
    if (chain) chain->SetEnabled(true);
}

}  // namespace velden

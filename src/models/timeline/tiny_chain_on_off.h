// Timelines switch a rider's hair and clothes off where a pose needs them still.
#pragma once
#include "models/timeline/track_follower.h"

namespace velden {

class TinyChain;

VELDEN_ENUM(TinyChainOnOffAsset_Type, HAIR, BODY, BOTH, NUM)

struct TinyChainOnOffAsset : ClipAsset {  // "chain": {"IsOn": false, "ChainType": "BOTH"}
  using Type = TinyChainOnOffAsset_Type;
  bool IsOn = true;
  Type ChainType = Type::HAIR;
};

struct FrameDataTinyChainOnOff : FrameDataBase {
  bool IsOn = true;
  TinyChainOnOffAsset::Type ChainType = TinyChainOnOffAsset::Type::HAIR;
  void CopyFrom(const TinyChainOnOffAsset& asset);
};

class TinyChainOnOffSetting : public TrackFollower<FrameDataTinyChainOnOff> {
 public:
  static constexpr const char* ChainNameList[] = {"_hr", "_bd", "_"};  // in an asset's name, by type
  void Setup(Ptr<GameObject> riderObj);

  String GetTargetTrackName() const override { return TimelineDefine::TinyChainOnOffTrackName; }
  Ref<FrameDataTinyChainOnOff> CreateFrameData(const TimelineClip& clip) const override;
  void FollowClip(const FrameDataTinyChainOnOff& data, double currentTime) override;
  void Disabled() override;  // all are on again

 private:
  void Settle(TinyChain& chain) const;
  Ptr<GameObject> _riderObj;
  std::vector<Ptr<TinyChain>> _chainList;
};

}  // namespace velden

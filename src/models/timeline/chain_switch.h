// Lets timelines stop a rider's hair and clothes from swinging where a pose needs them to be still.
#pragma once
#include "models/timeline/track_follower.h"

namespace velden {

class SwingingChain;

struct ChainSwitchAsset : ClipAsset {  // "chain": {"IsOn": false, "ChainType": "BOTH"}
  VELDEN_ENUM_IN(Type, HAIR, BODY, BOTH, COUNT)
  bool IsOn = true;
  Type ChainType = Type::HAIR;
};

struct ChainSwitchClip : FollowedClip {
  bool IsOn = true;
  ChainSwitchAsset::Type ChainType = ChainSwitchAsset::Type::HAIR;
  void CopyFrom(const ChainSwitchAsset& asset);
};

class ChainSwitchFollower : public TrackFollower<ChainSwitchClip> {
 public:
  static constexpr const char* ChainNames[] = {"_hr", "_bd", "_"};  // in an asset's name, by type
  void Setup(Ptr<GameObject> riderModel);

  String FollowedTrackName() const override { return TimelineDefine::ChainSwitchTrackName; }
  Ref<ChainSwitchClip> ReadClip(const TimelineClip& clip) const override;
  void FollowClip(const ChainSwitchClip& data, double currentTime) override;
  void Disabled() override;  // switches all on again

 private:
  void Settle(SwingingChain& chain) const;
  Ptr<GameObject> _rider;
  std::vector<Ptr<SwingingChain>> _chains;
};

}  // namespace velden

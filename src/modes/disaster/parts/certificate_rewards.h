// What a number of certificates earns in a disaster, as a row of the list of all such rewards.
#pragma once
#include "engine/motion/animator.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct DisasterRewardRow;

// A reward that can be stamped as received.
class CertificateReward : public RewardCell {
 public:
  void PlayStamp(const String& name);
  void HideStamp() { MarkReceived(false); }

 private:
  Part<Animator> _backgroundAnimator{this, "_bgAnim"};
};

class CertificateRewardRow : public Component {
 public:
  static constexpr int MostRewards = 10;  // further rewards are not shown

  void Set(const DisasterRewardRow& row) const;
  void StampRewards() const;
  void HideStamps() const;

 private:
  Part<TextElement> _titleText{this, "_blockTitleText"};
  Part<GameObject> _stamp{this, "_stamp"};
  PartList<CertificateReward> _certificateRewards{this, "_reward", MostRewards};
};

}  // namespace velden

// What a number of certificates earns in a disaster, as a row of the list of all such rewards.
#pragma once
#include "engine/motion/animator.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct DisasterRewardRow;

// A reward whose mark can be stamped on it. Formerly UiParts106Controller.
class CertificateReward : public RewardCell {
 public:
  void PlayAnim(const String& name);
  void HideStamp() { MarkReceived(false); }

 private:
  Layout<Animator> _bgAnim{this, "_bgAnim"};
};

// Formerly UIParts094Controller.
class CertificateRewardRow : public Component {
 public:
  static constexpr int MostRewards = 10;  // further rewards are not shown

  void Set(const DisasterRewardRow& row) const;
  void StampRewards() const;
  void HideStamps() const;

 private:
  Layout<TextElement> _blockTitleText{this, "_blockTitleText"};
  Layout<GameObject> _stamp{this, "_stamp"};
  Layouts<CertificateReward> _certificateRewards{this, "_reward", MostRewards};
};

}  // namespace velden

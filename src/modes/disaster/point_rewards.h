// What the quest list does with the player's points whenever it opens.
//
//   if (!co_await ReceivePointRewards(node)) co_await AnnounceReleasedQuests(node);
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"
#include "net/run_outcome.h"

namespace velden {

struct CommonEventDisasterInfo;
struct QuestNodeInfo;

// Receives the rewards that are due, and shows them until the player closes them. Done: there were some, and the quest
// lists have been fetched again. If it fails, the player has been told, and the next opening tries again.
TaskOf<RunOutcome> ReceivePointRewards(Ref<QuestNodeInfo> node);

// Shows the quests of the node that can be played for the first time, until the player closes that.
Task AnnounceReleasedQuests(Ref<QuestNodeInfo> node);

// A goal on the gauge. Its template is UI/DodevoDidivaDisaster/Prefab/LabelTarget.
class GaugeGoalLabel : public Component {
 public:
  void Set(const String& text, std::uint32_t points) const;
  void PlayAnimation(const String& name) const { _animator->Play(name); }
  void PlaceAt(float x, float end) const;  // its text keeps within the gauge

 private:
  Part<TextElement> _text{this, "_text"}, _numText{this, "_numText"};
  Part<Image> _atlas{this, "_atlas"};
  Part<Animator> _animator{this, "_animator"};
};

// The star that marks the end of the gauge. Its template is UI/DodevoDidivaDisaster/Prefab/TargetStar.
class GaugeEndStar : public Component {
 public:
  void PlayAnimation(const String& name) const { _animator->Play(name); }

 private:
  Part<Animator> _animator{this, "_animator"};
};

// The bar of points with the goals ahead, and the player's points out of those that fill it. Part of the quest list and
// of the modal with the rewards.
class DisasterGauge : public Component {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/DisasterGauge";
  void Set(const Ref<QuestNodeInfo>& node);  // hidden while the node has no running event

 private:
  void ShowGoals(const CommonEventDisasterInfo& event, std::uint32_t points, std::uint64_t last) const;

  Part<Image> _gaugeBar{this, "_subjugationGaugeBarTrans"};
  Part<GameObject> _goalArea{this, "_blockTargetZone"};  // as wide as the full bar
  Template<GaugeGoalLabel> _lowGoalLabel{this, "_labelTargetPrefab"};
  Template<GaugeGoalLabel> _highGoalLabel{this, "_labelTargetHighPrefab"};
  Part<GaugeEndStar> _endStar{this, "_targetStar"};
  Part<AtlasImage> _pointIcon{this, "_subjugationRequestAtlas"};
  Part<TextElement> _pointCountText{this, "_pointCountText"}, _repeatedRewardText{this, "_loopModeText"};
  LatestSprite _icon;
};

}  // namespace velden

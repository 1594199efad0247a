// Mixes the clips that animators and timelines play on a model into the pose of its bones.
#pragma once
#include "engine/motion/motion_clip.h"
#include "engine/objects/component.h"

namespace velden {

// One clip on one model. It has an effect for as long as its creator holds it.
struct PoseLayer {
  float time = 0;    // seconds in the clip
  float weight = 0;  // 0 to 1: how much of what lies below it is covered
};

// Sets the bones in every frame, even while the clips stand still. This happens after the model's animators and
// timelines, and before the late updates, which may correct the pose. Bones that no clip moves are left alone.
class PoseMixer : public Component {
 public:
  static constexpr int TimelineRank = 100;  // an animator's layers have their number as rank

  // The new layer lies over those of a lower rank and over earlier ones of the same rank. A model without a mixer gets
  // one.
  static Ref<PoseLayer> AddLayer(GameObject& model, const Ref<const MotionClip>& clip, int rank);
  void WritePose();  // sets the bones at once, beside the frames

  void Enabled() override;
  void Disabled() override;

 private:
  struct Target {  // one property of one bone
    Ptr<GameObject> bone;
    BoneProperty property;
    BoneValue rest;  // as it was when a clip first named it
    BoneValue sum{};
    float uncovered = 1;
    bool wasMoved = false;
  };
  struct Binding {
    Ref<const MotionClip> clip;
    std::vector<int> targets;  // one for each channel; -1: the model has no such bone
  };
  struct Layer {
    Ref<PoseLayer> shared;
    std::size_t binding;
    int rank;
  };
  std::size_t Bind(const Ref<const MotionClip>& clip);
  int TargetOf(const MotionChannel& channel);
  void Gather(const Layer& layer);

  std::vector<Target> _targets;
  std::vector<Binding> _bindings;
  std::vector<Layer> _layers;  // from the bottom up
};

}  // namespace velden

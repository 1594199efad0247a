// Moves one bone from its rest pose, by fixed values or from start to end values.
#pragma once
#include <optional>

#include "engine/objects/setting_reader.h"

namespace velden {

// Position and rotation (degrees) add to the rest pose, the scale multiplies it.
struct BoneMove {
  static constexpr std::int32_t FramesPerSecond = 30;
  String bone;
  Vector3 pos, scale{1, 1, 1}, rotate;
  bool isAnimated = false;
  Vector3 endPos, endScale{1, 1, 1}, endRotate;
  float animationFrames = 30;
  bool isLoop = false;

  void CopyFrom(const BoneMove& other) { *this = other; }
};
bool ReadSetting(const Json& from, BoneMove& to);

// A bone's pose in its parent.
struct BonePose {
  Ptr<GameObject> bone;
  Vector3 pos, scale{1, 1, 1}, rotate;

  static BonePose Of(GameObject& bone);  // the current one
  void Apply() const;
  void CopyFrom(const BonePose* other);
};

class BoneMover {
 public:
  void SetRestPoses(const List<BonePose>& restPoses);
  void SetMove(const Ref<BoneMove>& asset, Ptr<GameObject> targetBone);

  void SetPaused(bool isPaused) { _isPaused = isPaused; }
  void SetTimeRatio(float ratio);
  void SetTime(float seconds) { _timer = seconds; }
  float GetCurrentTime() const { return _timer; }

  void Apply(bool includesFixed);  // once a frame; fixed values need to be written only once
  void ResetBone();

 private:
  float Advance();  // the part of the animation that this frame shows

  List<BonePose> _restPoses;
  Ref<BoneMove> _move;
  std::optional<BonePose> _rest;
  Ptr<GameObject> _targetBone;
  float _timer = 0;
  bool _isPaused = false;
};

}  // namespace velden

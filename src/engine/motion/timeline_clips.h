// The kinds of clips that the engine brings. Each acts on the object that is bound to it or to its track.
//
//   "motion": {"clip": "Hero/motions#run", "loop": true, "speed": 1.5, "from": 0.2}
//   "motion": {"bones": {"null": {"position": {"0": [0, 0, 0], "1": [0, 0, 4]}}}}      curves, mixed like a clip
//   "curves": {"": {"fieldOfView": {"0": 40, "1": 30}}, "Lamp": {"color": "#ff8000"}}   like an animation's "tracks"
//   "activation": {}   the object is on during the clips of its track, and off otherwise
//   "control": {}      the same, and the object's timeline or particles follow the clip's time
//   "shot": {}         the clip's object is a VirtualCamera, the track's object the CameraBrain that shows it
//   "signal": {}       calls TimelinePlayer::onSignal with the clip's name
//
// After their clip, motions and curves keep their last values, below those of later clips.
#pragma once
#include "engine/motion/animation.h"
#include "engine/motion/motion_clip.h"
#include "engine/motion/timeline.h"

namespace velden {

struct MotionClipAsset : ClipAsset {
  String path;
  Ref<const MotionClip> clip;  // instead of the path
  bool isLoop = false;
  float speed = 1, startTime = 0;
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct CurvesClipAsset : ClipAsset {
  std::vector<MotionTrack> tracks;
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct ActivationClipAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct ControlClipAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct ShotClipAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

struct SignalClipAsset : ClipAsset {
  std::unique_ptr<ClipBehaviour> CreateBehaviour() const override;
};

}  // namespace velden

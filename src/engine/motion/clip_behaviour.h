// What a clip does while its timeline plays. A ClipAsset makes one for each play.
#pragma once
#include "engine/motion/timeline.h"

namespace velden {

class TimelinePlayer;

// A frame that passes over the whole clip calls Enter, Frame and Leave all the same. Clips that are skipped because
// somebody has set the time are not entered. The player and the clip exist from Start to Stop.
class ClipBehaviour {
 public:
  virtual ~ClipBehaviour() = default;

  virtual void Start() {}  // the timeline begins to play, wherever its time stands
  virtual void Enter() {}
  virtual void Frame(double /*clipTime*/, float /*deltaTime*/) {}  // the last one has the clip's full duration
  virtual void Leave() {}                                          // also before a Stop inside the clip
  virtual void Stop() {}
  virtual void Show(double /*time*/) {}  // the timeline's time, even outside the clip: for what depends only on that

 protected:
  TimelinePlayer& player() const { return *_player; }
  const TimelineTrack& track() const { return *_track; }
  const TimelineClip& clip() const { return *_clip; }
  GameObject* BoundObject() const;  // the object bound to the clip, or else to its track; null: none
  // Follows from the eases and the player's blend times. It is 0 before the clip, and stays 1 after one without an ease
  // out.
  float WeightAt(double time) const;

 private:
  friend class TimelinePlayer;
  TimelinePlayer* _player = nullptr;
  const TimelineTrack* _track = nullptr;
  const TimelineClip* _clip = nullptr;
};

}  // namespace velden

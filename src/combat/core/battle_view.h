// The one way from a battle to its screen. IsBusy decides when a step runs, never what it does.
#pragma once

namespace velden {

struct Cue;

// What the view can be busy with. The conductor may have to wait for it.
enum class Lane {
  LOADING,
  CAMERA,  // the shot has not begun
  SHOT,    // the shot has not ended
  MESSAGE,
  GAUGE,
  MOTION,
  TIMELINE,
  HIT,
  BANNER,    // announcements, the wipe, the turn order
  POP,       // the names of passive skills
  TURN_POP,  // those at a turn's start
};

struct BattleView {
  virtual ~BattleView() = default;
  virtual void Show(const Cue&) {}
  virtual bool IsBusy(Lane) const { return false; }
};

}  // namespace velden

// The one way from a battle to its screen. IsBusy decides when a step runs, never what it does.
#pragma once

namespace velden {

struct Cue;

enum class Lane { LOADING, SHOT, MESSAGE, GAUGE, MOTION, TIMELINE, HIT };

struct BattleView {
  virtual ~BattleView() = default;
  virtual void Show(const Cue&) {}
  virtual bool IsBusy(Lane) const { return false; }
};

}  // namespace velden

// What frame tasks of the game wait for: co_await WaitForSecondsRealTime(2);
#pragma once
#include "engine/objects/task.h"

namespace velden {

class Animator;
class TimelinePlayer;

class [[nodiscard]] WaitForSecondsRealTime : public WaitCondition {  // even while the game's own time stands still
 public:
  explicit WaitForSecondsRealTime(float time);
  bool IsOver() override;

 private:
  double _end;
};

// Waits until the animator's present state has played once, or was left.
class [[nodiscard]] WaitAnimationEnd : public WaitCondition {
 public:
  explicit WaitAnimationEnd(Ptr<Animator> animator, std::int32_t layerNo = 0);
  void Init(Ptr<Animator> animator, std::int32_t layerNo, std::int32_t stateHash);
  bool IsOver() override;

 private:
  Ptr<Animator> _animator;
  std::int32_t _awaitedStateHash = 0, _layerNo = 0;
};

class [[nodiscard]] WaitTimelineEnd : public WaitCondition {
 public:
  explicit WaitTimelineEnd(Ptr<TimelinePlayer> player) : _player(std::move(player)) {}
  bool IsOver() override;

 private:
  Ptr<TimelinePlayer> _player;
};

}  // namespace velden

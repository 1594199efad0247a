// Follows the timeline on its object and tells how far it is.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class TimelinePlayer;

class PhaseController : public Component {
 public:
  void Init();          // takes the timeline that lies beside it now
  void ResetEndTime();  // the end is that of the whole timeline
  void Restart();
  void ResetTimeline();  // back to the beginning, and stops
  void SetTimeUpdateMode(bool isUnscaledTime);

  bool IsPause = false;
  bool IsNextPhase = false;  // its end was reached; a loop never has one
  bool IsPlayOnce() const { return _isPlayOnce; }
  bool IsEnd() const;
  void Update() override;

 private:
  void Rewind();
  Ptr<TimelinePlayer> playableDirector;
  double endTime = 0;
  bool _isInit = false, _isPlayOnce = false;
};

}  // namespace velden

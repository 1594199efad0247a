// The strip that shows who acts now and who follows, with the numbers of the wave and the turn.
#pragma once
#include "battle/gauges/unit_face.h"
#include "combat/core/flow_cues.h"

namespace velden {

// "1/3", or the mark of an extra wave. Also part of the banner that opens a turn (messages/field_banners.h).
class WaveCounter : public Component {
 public:
  void Show(const cue::TurnNumbers& numbers) const;

 private:
  Part<TextElement> _turnNumText{this, "_turnNumText"}, _waveNumText{this, "_waveNumText"};
  Part<GameObject> _normalWaveBlock{this, "_normalWaveObj"}, _extraWaveBlock{this, "_extraWaveObj"};
};

// One unit in the strip. Its place is 0 while it acts.
class ActionOrderIcon : public Component {
 public:
  enum class STATE { HIDDEN, WAITING, SLIDING_IN, MOVING, LEAVING_AFTER_ACTING, LEAVING_FALLEN };
  STATE State = STATE::HIDDEN;
  const BaseBattleUnit* ShownUnit = nullptr;

  void SetUnit(const BaseBattleUnit& unit, int place);
  void SlideIn(float delay);  // seconds
  void MoveTo(int place);
  void LeaveAfterActing() { Leave(STATE::LEAVING_AFTER_ACTING, {-110, 0}); }
  void LeaveFallen() { Leave(STATE::LEAVING_FALLEN, {0, -70}); }
  void Hide();
  void ShowMarks() const;
  bool IsInOrder() const { return State == STATE::WAITING || State == STATE::SLIDING_IN || State == STATE::MOVING; }
  bool IsStill() const { return State == STATE::HIDDEN || State == STATE::WAITING; }
  void Update() override;

 private:
  struct Pose {
    Vector2 position;
    float scale = 1, alpha = 1;
  };
  static Pose PoseAt(int place);
  void StartMove(STATE state, Pose goal, float delay = 0);
  void Leave(STATE state, Vector2 shift);
  void Apply(const Pose& pose);

  Part<UnitFace> _face{this, "_icon"};
  Part<GameObject> _friendText{this, "_friendText"};
  Pose _from, _now, _goal;
  float _timer = 0;
  int _place = -1;
};

class ActionOrderStrip : public SteadyPaceComponent {
 public:
  static constexpr int ShownPlaces = 7;

  void SetShown(bool isShown);
  void ShowNumbers(const cue::TurnNumbers& numbers);
  void ShowOrder(const cue::TurnNumbers& numbers);  // the icons come in one after another
  void ArrangeLater() { _isArrangingDue = true; }   // removes who has acted or fallen, at the end of the frame
  void RefreshFaces() const;
  void ClearOrder();
  bool IsStill() const;

  void Created() override;
  void LateUpdate() override;

 private:
  void Arrange();

  Part<GameObject> _stripContent{this, "_timelineBase"};
  Part<Animator> _myTurnAnimator{this, "_myTurnAnimator"};
  Part<WaveCounter> _counter{this, "_counter"};
  // One more than is shown: in a long order, the next one comes in while the first leaves.
  PartList<ActionOrderIcon> _icons{this, "_tagPointerController", ShownPlaces + 1};
  bool _isArrangingDue = false;
};

}  // namespace velden

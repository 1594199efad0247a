// The open book behind the lists of events.
#pragma once
#include "engine/motion/animator.h"

namespace velden {

class CanvasQuestEventSelectBgController : public Component {
 public:
  void RequestOpen() const { Play("In"); }
  void RequestClose() const { Play("Out"); }
  void RequestOpenEnd() const { Play("Stay"); }
  bool IsStay() const { return gameObject().activeSelf() && RestsIn("Stay"); }
  bool IsClosed() const { return !gameObject().activeSelf() || RestsIn("Wait"); }

 private:
  void Play(const String& state) const;
  bool RestsIn(const char* state) const { return _mainAnimator->IsIn(state) && !_mainAnimator->IsInTransition(); }

  Layout<Animator> _mainAnimator{this, "_mainAnimator"};
};

}  // namespace velden

// The open book behind the lists of events.
#pragma once
#include "engine/motion/animator.h"

namespace velden {

class BookBackground : public Component {
 public:
  void Open() const { Play("In"); }
  void Close() const { Play("Out"); }
  void OpenAtOnce() const { Play("Stay"); }

 private:
  void Play(const String& state) const;

  Part<Animator> _mainAnimator{this, "_mainAnimator"};
};

}  // namespace velden

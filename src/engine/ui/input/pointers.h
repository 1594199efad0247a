// Turns touches into pointer events for the elements under them.
#pragma once
#include <vector>

#include "engine/draw/input.h"
#include "engine/objects/game_object.h"
#include "engine/ui/pointer.h"

namespace velden {

class Pointers {
 public:
  void Step(const FrameInput& frame);
  void SetEnabled(bool on);
  bool IsEnabled() const { return _isEnabled; }

  Ptr<GameObject> Selected() const { return _selected; }
  void Select(Ptr<GameObject> object);
  bool SendTyping(const FrameInput& frame);  // true: the selected control has consumed the keys

 private:
  struct Pointer {
    PointerEvent event;
    Ptr<GameObject> clickable, draggable;  // who will get a click or a drag
    std::vector<Ptr<GameObject>> entered;
    bool isHeard = true;  // false: ignored until it is lifted
    bool isSeen = false;  // in this frame
  };
  void Follow(Pointer& pointer, const Touch& touch);
  void Press(Pointer& pointer);
  void Drag(Pointer& pointer);
  void Release(Pointer& pointer);
  void LetGo(Pointer& pointer);
  void LetGoOfAll();
  void FindHit(Pointer& pointer);
  void Enter(Pointer& pointer, GameObject* hit);
  void Scroll(const FrameInput& frame);

  std::vector<Pointer> _pointers;
  Ptr<GameObject> _selected;
  bool _isEnabled = true;
  bool _isCutOff = false;  // true if it was switched off since the last touch was handled
};

}  // namespace velden

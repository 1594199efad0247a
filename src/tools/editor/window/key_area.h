// Controls that the keyboard walks through: Up and Down go from one to the next and wrap around; Enter presses it.
#pragma once
#include "frame/screens/screen_controller.h"

namespace velden {

class Selectable;
enum class KeyCommand : std::uint8_t;

// The key was pressed in this frame, or repeats because it is held.
bool IsPressedOrRepeated(int key, KeyCommand repeated);

class KeyArea : public Component {
 public:
  bool HasFocus() const;
  bool IsReachedByKeys() const;  // the focus was set by keys, not by the mouse
  void Focus();                  // focuses the control that had the focus last, else the first
  void FocusFirst();
  void FocusOn(Selectable& control);
  void FollowKeys(bool spacePresses = true);  // called in each frame while this area has the arrow keys

  void LateUpdate() override;

 private:
  std::vector<Selectable*> Controls() const;
  void Press(Selectable& control);
  Ptr<GameObject> _last;    // the control that had the focus last
  Ptr<GameObject> _marked;  // the one that was focused by keys
  Ptr<GameObject> _mark;    // the shade that marks it
};

}  // namespace velden

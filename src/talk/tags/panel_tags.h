// What the entries and exits of riders, monsters and silhouettes share: the animation of a position's panel.
#pragma once
#include "talk/player/talk_tag.h"

namespace velden {

bool IsPlayingState(Animator& animator, std::string_view state);  // in this state, which isn't over yet

template <class T>
T* FirstBelow(const GameObject& object) {  // null: there is none
  std::vector<T*> found = object.GetInChildren<T>();
  return found.empty() ? nullptr : found.front();
}

// With an unknown type, or a speed of 0 or less, the animation jumps to its end.
class TalkPanelTag : public BaseTalkTag {
 public:
  void StartAuto() override { SetPanelSpeed(); }
  void StopAuto() override { SetPanelSpeed(); }

 protected:
  static const char* PickState(std::span<const char* const> states, std::int32_t type, float speed);
  void PlayPanel(const char* state, float speed);
  void SetPanelSpeed() const;
  Animator& PanelAnimator() const { return *_stand->panelAnim; }
  std::vector<Ptr<GameObject>> ModelsOnAnchor() const;

  const TalkStand* _stand = nullptr;
  const char* _animName = "";
  float _animSpeed = 1;
};

class TalkEntryTag : public TalkPanelTag {
 public:
  void UpdateHolding() override;
  void UpdateBeside() override;
  void JumpToEnd() override;

 protected:
  bool TakeStand(TalkPosition position);  // ends the exits there; false: there is no such position
  void EmptyAnchor() const;
  void PutOnAnchor(GameObject& model, const String& resourceID) const;  // and points the camera at it
  void StartFilming() const;
  void Enter(TalkMovement::IN_TYPE type, float speed, bool waits);
};

}  // namespace velden

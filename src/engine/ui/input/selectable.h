// What all controls have in common: they can be pressed, they show it, and they can be disabled.
#pragma once
#include "engine/draw/input.h"
#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"
#include "engine/ui/input/own_part.h"
#include "engine/ui/pointer.h"

namespace velden {

namespace plain {
struct Look;
}

VELDEN_ENUM(SelectableState, NORMAL, HIGHLIGHTED, PRESSED, DISABLED)
// ANIMATION: the animator beside it gets the triggers "Normal", "Highlighted", "Pressed" and "Disabled".
VELDEN_ENUM(SelectableTransition, NONE, TINT, SPRITE, ANIMATION)
bool ReadSetting(const Json& from, Ref<Sprite>& to);  // by path

class Selectable : public Component,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public PointerEnterHandler,
                   public PointerExitHandler {
 public:
  Setting<bool> interactable{this, "interactable", true};
  OwnPart<Graphic> targetGraphic{this, "targetGraphic", &MakeTarget};  // shows the state
  Setting<SelectableTransition> transition{this, "transition", SelectableTransition::TINT};
  Setting<Color> normalColor{this, "normalColor", {1, 1, 1, 1}};
  Setting<Color> highlightedColor{this, "highlightedColor", {1, 1, 1, 1}};
  Setting<Color> pressedColor{this, "pressedColor", {0.78f, 0.78f, 0.78f, 1}};
  Setting<Color> disabledColor{this, "disabledColor", {0.78f, 0.78f, 0.78f, 0.5f}};
  Setting<float> fadeDuration{this, "fadeDuration", 0.1f};
  // Null: the image keeps its own.
  Setting<Ref<Sprite>> highlightedSprite{this, "highlightedSprite"};
  Setting<Ref<Sprite>> pressedSprite{this, "pressedSprite"};
  Setting<Ref<Sprite>> disabledSprite{this, "disabledSprite"};

  bool IsInteractable() const;  // takes account of the groups above
  SelectableState state() const { return _state; }

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void OnPointerEnter(PointerEvent& eventData) override;
  void OnPointerExit(PointerEvent& eventData) override;
  virtual void OnSelect() {}  // from now on it gets typed text
  virtual void OnDeselect() {}
  virtual bool OnType(const FrameInput&) { return false; }  // true: the keys are consumed

  void Enabled() override;
  void Disabled() override;
  void LateUpdate() override;

 protected:
  virtual const plain::Look& PlainLook() const;
  bool IsPlain() const { return _isPlain; }  // no template lays it out, so it makes its own parts

 private:
  static Graphic* MakeTarget(GameObject& control);
  void Refresh(bool atOnce);
  void ShowState();
  Color ColorOf(SelectableState state) const;
  Ref<Sprite> SpriteOf(SelectableState state) const;

  SelectableState _state = SelectableState::NORMAL;
  Ref<Sprite> _ownSprite, _shownSprite;
  Color _fadeFrom;
  float _fade = 1;  // how far the color has changed from `_fadeFrom` to that of the state
  bool _isPressed = false, _isEntered = false, _isPlain = false;
};

}  // namespace velden

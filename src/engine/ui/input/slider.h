// Handles on a track: a slider sets a value, a scroll bar the visible part of something.
#pragma once
#include "engine/ui/input/selectable.h"

namespace velden {

VELDEN_ENUM(TrackDirection, LEFT_TO_RIGHT, RIGHT_TO_LEFT, BOTTOM_TO_TOP, TOP_TO_BOTTOM)

class TrackControl : public Selectable, public DragHandler {
 public:
  Setting<TrackDirection> direction{this, "direction", TrackDirection::LEFT_TO_RIGHT};
  OwnPart<Graphic> handle{this, "handle", &MakeHandle};

  void OnPointerDown(PointerEvent& eventData) override;
  void OnDrag(PointerEvent& eventData) override;

 protected:
  virtual float HandlePlace() const = 0;  // of its middle, 0 to 1
  virtual void MoveTo(float place) = 0;   // may lie outside
  // Stretches a part between two places of the track.
  void PlaceBetween(Transform& part, float from, float to) const;
  bool IsVertical() const { return direction >= TrackDirection::BOTTOM_TO_TOP; }
  bool IsReversed() const {
    return direction == TrackDirection::RIGHT_TO_LEFT || direction == TrackDirection::TOP_TO_BOTTOM;
  }

 private:
  const plain::Look& PlainLook() const override;
  static Graphic* MakeHandle(GameObject& control);
  float PlaceAt(const PointerEvent& eventData) const;
  float _grip = 0;  // distance from the touched point to the handle's middle
};

class Slider : public TrackControl {
 public:
  OwnPart<Graphic> fill{this, "fill", &MakeFill};
  Setting<float> minValue{this, "minValue", 0};
  Setting<float> maxValue{this, "maxValue", 1};
  Setting<bool> wholeNumbers{this, "wholeNumbers", false};
  Event<float> onValueChanged;  // also when code changes it

  float Value() const;
  void SetValue(float value) { Set(value, /*notifies=*/true); }
  void SetValueWithoutNotify(float value) { Set(value, /*notifies=*/false); }
  float NormalizedValue() const;
  void LateUpdate() override;

 protected:
  float HandlePlace() const override { return NormalizedValue(); }
  void MoveTo(float place) override;

 private:
  static Graphic* MakeFill(GameObject& control);
  void Fill(Transform& part, float place) const;
  void Set(float value, bool notifies);
  Setting<float> _value{this, "value", 0};
};

class Scrollbar : public TrackControl {
 public:
  Event<float> onValueChanged;  // also when code changes it
  float Value() const { return _value; }
  float Size() const { return _size; }
  void SetValue(float value) { Set(value, _size, /*notifies=*/true); }
  void SetWithoutNotify(float value, float size) { Set(value, size, /*notifies=*/false); }
  void LateUpdate() override;

 protected:
  float HandlePlace() const override;
  void MoveTo(float place) override;

 private:
  void Set(float value, float size, bool notifies);
  Setting<float> _value{this, "value", 0};
  Setting<float> _size{this, "size", 0.2f};  // how much of the track the handle takes up
};

}  // namespace velden

#include "frame/lists/horizontal_scroll_view.h"

#include "engine/motion/eased.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "frame/input/long_press.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(HorizontalScrollView)

namespace {
constexpr float SettleTime = 0.25f, ButtonTime = 0.5f;

float RemainingPart(const Ref<const Curve>& curve, float time, float duration) {
  float part = duration > 0 ? std::clamp(time / duration, 0.0f, 1.0f) : 1;
  return curve ? curve->At(part).numbers[0] : 1 - Eased(part);
}
}  // namespace

void HorizontalScrollView::Update() {
  if (!CanMove()) return;
  if (_isTouched)
    _currentNodePosition = _dragDistance + _dragOrigin;
  else if (State == SLIDE_STATE::SETTLING)
    ContinueSettling();
  else if (State == SLIDE_STATE::COASTING)
    ContinueCoasting();
  PlaceNodes();
  ShiftToNearNode();
}

void HorizontalScrollView::ContinueSettling() {
  _settlingTimer += gameObject().world().deltaTime;
  if (_settlingTimer >= _settlingTime) State = SLIDE_STATE::STOP;
  _currentNodePosition *= RemainingPart(settlingCurve, _settlingTimer, _settlingTime);
}

void HorizontalScrollView::ContinueCoasting() {
  if (_slideTime <= 0) return;
  float seconds = gameObject().world().deltaTime;
  _currentNodePosition += _speed * seconds;
  _speed = _flickSpeed * RemainingPart(speedDecreaseCurve, _slideTimer, _slideTime) + speedMin;
  if (_slideTimer < _slideTime) _slideTimer += seconds;
  if (std::abs(_speed) > speedMin) return;
  // If the pages are small, the rest of the speed turns one more.
  if (_speed > (_nodeSize + nodeSpace) / 2)
    ShiftCurrentNode(-1);
  else if (_speed < (nodeSpace - _nodeSize) / 2)
    ShiftCurrentNode(1);
  StartSettling(SettleTime);
}

void HorizontalScrollView::StartSettling(float seconds) {
  State = SLIDE_STATE::SETTLING;
  _settlingTime = seconds;
  _settlingTimer = 0;
  _speed = 0;
}

void HorizontalScrollView::PlaceNodes() {
  if (!HasNodes() || _contentCount == 1) return;
  float step = DistanceBetweenNodes();
  _currentNodePosition = std::clamp(_currentNodePosition, -step, step);
  _stepsFromMiddle = step > 0 ? _currentNodePosition / step : 0;
  auto put = [&](std::int32_t distance) {
    if (std::int32_t node = NodeAtDistance(distance); node >= 0 && (distance == 0 || node != _currentNodeIndex))
      _nodeList[node]->transform.anchoredPosition = {_currentNodePosition + step * static_cast<float>(distance), 0};
  };
  put(0);
  // In a ring the node opposite is a neighbor on both sides, and ends on the right.
  for (std::int32_t k = 1; k <= _nodeList.Count() / 2; ++k) put(-k);
  for (std::int32_t k = 1; k <= _nodeList.Count() / 2; ++k) put(k);
}

// A neighbor that has come near enough becomes the current node.
void HorizontalScrollView::ShiftToNearNode() {
  if (State == SLIDE_STATE::SETTLING) return;
  float near = _nodeSize - _nodeSize * 0.5f * ShiftPositionRate;
  if (_isLeftComingIn && NodeAtDistance(-1) >= 0 && _currentNodePosition - DistanceBetweenNodes() > -near)
    ShiftCurrentNode(-1);
  else if (_isRightComingIn && NodeAtDistance(1) >= 0 && _currentNodePosition + DistanceBetweenNodes() < near)
    ShiftCurrentNode(1);
}

void HorizontalScrollView::TurnPage(std::int32_t distance) {
  if (State != SLIDE_STATE::STOP || !CanMove()) return;
  StartSettling(ButtonTime);
  ShiftCurrentNode(distance);
}

// The new current node stays where it is, and under the finger that drags it.
void HorizontalScrollView::ShiftCurrentNode(std::int32_t distance) {
  std::int32_t next = NodeAtDistance(distance);
  if (next < 0 || _nodeList.Count() == 1) return;
  _currentNodePosition += DistanceBetweenNodes() * static_cast<float>(distance);
  _dragOrigin = _currentNodePosition - _dragDistance;
  std::int32_t before = GetCurrentIndex();
  SetMarkLit(before, false);
  _currentNodeIndex = next;
  EnlargeCurrentNode();
  ShowNodes();
  RefreshArrows();
  SetMarkLit(GetCurrentIndex(), true);
  PlaceNodes();
  if (_onTurned) _onTurned(GetCurrentIndex(), before);
}

float HorizontalScrollView::PointerX(const PointerEvent& eventData) const {
  return Interface::FromScreen(transform(), eventData.position).x;
}

// A touch stops the movement where it is.
void HorizontalScrollView::OnPointerDown(PointerEvent& eventData) {
  if (!_isDraggable || _isTouched || !CanMove()) return;
  State = SLIDE_STATE::TOUCHING;
  _isTouched = true;
  _touchId = eventData.pointerId;
  _touchStartX = _lastTouchX = PointerX(eventData);
  _dragDistance = 0;
  _dragSpeed = 0;
  _dragOrigin = _currentNodePosition;
}

void HorizontalScrollView::OnBeginDrag(PointerEvent& eventData) {
  if (!_isDraggable || State != SLIDE_STATE::STOP) return;
  OnPointerDown(eventData);
  IsDragging = true;
}

void HorizontalScrollView::OnDrag(PointerEvent& eventData) {
  if (!_isTouched || eventData.pointerId != _touchId) return;
  float pointerX = PointerX(eventData);
  _dragDistance = pointerX - _touchStartX;
  _isLeftComingIn = pointerX > _lastTouchX;
  _isRightComingIn = pointerX < _lastTouchX;
  MeasureSpeed(pointerX);
}

// The last move may come one frame before the finger is lifted.
void HorizontalScrollView::MeasureSpeed(float pointerX) {
  World& world = gameObject().world();
  if (pointerX != _lastTouchX || world.frame > _dragFrame + 1)
    _dragSpeed = world.deltaTime > 0 ? (pointerX - _lastTouchX) / world.deltaTime : 0;
  if (pointerX != _lastTouchX) _dragFrame = world.frame;
  _lastTouchX = pointerX;
}

void HorizontalScrollView::OnPointerUp(PointerEvent& eventData) {
  if (!_isTouched || eventData.pointerId != _touchId) return;
  _isTouched = false;
  MeasureSpeed(PointerX(eventData));
  _speed = _flickSpeed = std::clamp(_dragSpeed * speedRate, -speedMax.value, speedMax.value);
  if (_flickSpeed == 0) return StartSettling(SettleTime);
  _slideTime = slideTimeRate / 10000 * std::abs(_flickSpeed);
  _slideTimer = 0;
  (_flickSpeed > 0 ? _isLeftComingIn : _isRightComingIn) = true;
  State = SLIDE_STATE::COASTING;
}

void HorizontalScrollView::OnEndDrag(PointerEvent& eventData) {
  if (State == SLIDE_STATE::TOUCHING) OnPointerUp(eventData);
  IsDragging = false;
  if (pressedButton) pressedButton->EndLongPress();
  pressedButton = nullptr;
}

// A touch that was cut off is never lifted.
void HorizontalScrollView::OnPointerExit(PointerEvent& eventData) {
  if (!eventData.pressed && !eventData.isDragging) OnPointerUp(eventData);
}
void HorizontalScrollView::Disabled() {
  if (std::exchange(_isTouched, false)) StartSettling(SettleTime);
}

void HorizontalScrollView::PlayPageSounds() const {
  PlaySe(Se::SND_SYSTEM_PAPER);
  if (State != SLIDE_STATE::TOUCHING && State != SLIDE_STATE::COASTING) PlaySe(Se::SND_SYSTEM_CURSOR);
}

}  // namespace velden

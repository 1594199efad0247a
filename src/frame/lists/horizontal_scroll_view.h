// Pages that the player leafs through: the children of "Content", one of them in the middle.
//
//   for (auto& banner : banners) Templates::Create<Banner>("UI/Home/Banner", content)->Set(banner);
//   scroll->WhenTurned(Guard(this, [this](int now, int before) { ... }));
//   scroll->ShowPages(0);
#pragma once
#include <optional>

#include "engine/motion/curve.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class LongPressButton;

// If a loop has too few contents, copies of them fill the ring. A "node" is a content or a copy. An index counts only
// the contents, unless it has "node" in its name.
class HorizontalScrollView : public Component,
                             public PointerDownHandler,
                             public PointerUpHandler,
                             public PointerExitHandler,
                             public DragHandler {
 public:
  VELDEN_ENUM_IN(SLIDE_STATE, STOP, TOUCHING, COASTING, SETTLING)
  static constexpr const char *ContentPath = "Content", *IndicatorPath = "Indicator", *LeftButtonPath = "LeftButton",
                              *RightButtonPath = "RightButton";
  static constexpr float BigScale = 1.75f;

  void ShowPages(std::int32_t currentNode);  // call it when "Content" is filled; shows it once all nodes have faded in
  void ClearPages();                         // call it before filling "Content" with something else
  void SetCurrentNode(std::int32_t currentNodeIndex);
  void TurnLeft() { TurnPage(-1); }
  void TurnRight() { TurnPage(1); }
  void Follow(float stepsFromMiddle, std::int32_t node);  // copies the position of another view
  void ShowArrows(bool active);
  void PlayPageSounds() const;  // for a turned page, and for the arrow if that turned it

  void WhenTurned(Action<std::int32_t, std::int32_t> callback) {  // (the new index, the old one)
    _onTurned = std::move(callback);
  }
  void WhenCopied(Action<Ptr<GameObject>, Ptr<GameObject>> callback) {  // (a node, its new copy)
    _onCopied = std::move(callback);
  }

  std::int32_t GetCurrentIndex() const { return ContentOf(_currentNodeIndex); }
  std::int32_t GetLeftIndex() const { return ContentOf(LeftNode()); }
  std::int32_t GetRightIndex() const { return ContentOf(RightNode()); }
  std::int32_t GetCurrentNodeIndex() const { return _currentNodeIndex; }
  Ptr<GameObject> GetCurrentNodeObject() const { return _nodeList[_currentNodeIndex]; }
  Ptr<GameObject> GetLeftNodeObject() const { return _nodeList[LeftNode()]; }
  Ptr<GameObject> GetRightNodeObject() const { return _nodeList[RightNode()]; }
  float StepsFromMiddle() const { return _stepsFromMiddle; }

  SLIDE_STATE State = SLIDE_STATE::STOP;
  bool IsDragging = false;  // by a touch that began on a node's button, while it stood still
  bool TakePressOver(Ptr<LongPressButton> button) {
    pressedButton = button;
    return IsDragging;
  }

  Setting<float> nodeSpace{this, "nodeSpace", 0};
  Setting<float> ShiftPositionRate{this, "ShiftPositionRate", 0.5f};  // the smaller, the sooner a neighbor takes over
  Setting<std::int32_t> visibleNodeCount{this, "dispNum", 3};         // nodes in view
  Setting<bool> isCurrentBig{this, "isCurrentBig", false};
  Setting<bool> hidesByAlpha{this, "isAlphaHide", false};  // hidden nodes stay active
  Setting<bool> isLoop{this, "isLoop", true};
  Setting<bool> _isDraggable{this, "_isDraggable", true};

  Setting<float> speedMax{this, "speedMax", 10000};  // units a second
  Setting<float> speedMin{this, "speedMin", 200};
  Setting<float> speedRate{this, "speedRate", 1};
  Setting<float> slideTimeRate{this, "slideTimeRate", 1};  // seconds of coasting at a speed of 10,000
  // Curves from 1 to 0, eased by default: the speed while it coasts, and the distance left while it settles.
  Setting<Ref<const Curve>> speedDecreaseCurve{this, "speedDecreaseCurve"};
  Setting<Ref<const Curve>> settlingCurve{this, "settlingCurve"};

  Setting<bool> hasIndicator{this, "isUseIndicator", false};  // a mark for each content, in "Indicator"
  Template<AtlasImage> _indicator{this, "_indicator", "UI/Common/Prefab/PageIndicator"};
  Setting<Color> activeColor{this, "activeColor"};  // for the current content's mark
  Setting<Color> inactiveColor{this, "deactiveColor", {0.5f, 0.5f, 0.5f, 1}};
  Setting<Ref<Sprite>> activeIndicatorSprite{this, "activeIndicatorSprite"};  // null: the template's own
  Setting<Ref<Sprite>> inactiveIndicatorSprite{this, "inactiveIndicatorSprite"};

  void OnPointerDown(PointerEvent& eventData) override;
  void OnPointerUp(PointerEvent& eventData) override;
  void OnPointerExit(PointerEvent& eventData) override;
  void OnBeginDrag(PointerEvent& eventData) override;
  void OnDrag(PointerEvent& eventData) override;
  void OnEndDrag(PointerEvent& eventData) override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  // Its nodes: horizontal_scroll_nodes.cpp
  Task BuildPages(std::int32_t currentNode);
  List<Ptr<GameObject>> WithCopies(const List<Ptr<GameObject>>& nodes) const;
  void CenterCurrentNode();
  void ShowNodes();
  void EnlargeCurrentNode();
  void ConnectArrows();
  void RefreshArrows() const;
  void ShowIndicator();
  void SetMarkLit(std::int32_t index, bool isActive) const;
  bool HasNodes() const;
  bool CanMove() const;                                      // a loop needs enough nodes
  std::int32_t NodeAtDistance(std::int32_t distance) const;  // to the right of the current one; -1: none
  std::int32_t ContentOf(std::int32_t node) const { return _hasCopies ? node % _contentCount : node; }
  std::int32_t LeftNode() const;
  std::int32_t RightNode() const;

  // Its movement: horizontal_scroll_view.cpp
  void ContinueSettling();
  void ContinueCoasting();
  void TurnPage(std::int32_t distance);
  void StartSettling(float seconds);
  void PlaceNodes();
  void ShiftToNearNode();
  void ShiftCurrentNode(std::int32_t distance);
  void MeasureSpeed(float pointerX);
  float DistanceBetweenNodes() const { return _nodeSize + nodeSpace; }
  float PointerX(const PointerEvent& eventData) const;

  List<Ptr<GameObject>> _nodeList = List<Ptr<GameObject>>::Empty();
  Setting<std::int32_t> _currentNodeIndex{this, "_currentNodeIndex", 0};
  std::int32_t _contentCount = 0;
  bool _hasCopies = false;
  StartedTask _building;
  std::optional<std::int32_t> _nodeToShow;
  Ptr<GameObject> _bigNode;
  Ptr<Button> _leftButton, _rightButton;
  Action<> _onLeft, _onRight;
  List<Ptr<AtlasImage>> _marks = List<Ptr<AtlasImage>>::Empty();
  Action<std::int32_t, std::int32_t> _onTurned;
  Action<Ptr<GameObject>, Ptr<GameObject>> _onCopied;
  Ptr<LongPressButton> pressedButton;  // its long press ends with the drag

  float _nodeSize = 0, _stepsFromMiddle = 0;
  Vector3 _nodeScale;
  float _currentNodePosition = 0;  // units right of the middle
  float _dragOrigin = 0;
  float _dragDistance = 0, _touchStartX = 0, _lastTouchX = 0;
  float _dragSpeed = 0;  // units a second, at the last move
  std::int32_t _dragFrame = 0, _touchId = 0;
  bool _isTouched = false;
  bool _isLeftComingIn = false, _isRightComingIn = false;  // which neighbor is coming in
  float _flickSpeed = 0, _speed = 0, _slideTime = 1, _slideTimer = 0;
  float _settlingTime = 0, _settlingTimer = 0;
};

}  // namespace velden

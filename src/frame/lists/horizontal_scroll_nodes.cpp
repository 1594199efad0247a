// The pages of the paged scroll view: which exist, which are shown, and the marks that count them.
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "frame/lists/horizontal_scroll_view.h"

namespace velden {

namespace {
float& AlphaOf(GameObject& object) { return object.GetOrAdd<CanvasGroup>()->alpha.value; }

List<Ptr<GameObject>> LivingChildren(const GameObject* parent) {
  auto living = List<Ptr<GameObject>>::Empty();
  if (!parent) return living;
  for (auto& child : parent->children())
    if (!child->IsDoomed()) living.Add(child.get());
  return living;
}

void ForwardTaps(GameObject& copy, GameObject& source) {
  auto *button = source.Get<Button>(), *copied = copy.Get<Button>();
  if (!button || !copied) return;
  copied->onClick.Add([button = Ptr<Button>(button)] {
    if (button) button->onClick.Invoke();
  });
}
}  // namespace

void HorizontalScrollView::ShowPages(std::int32_t currentNode) {
  _building.Stop();
  _nodeToShow = currentNode;
  if (IsActive()) _building = StartTask(BuildPages(currentNode));
}

// ShowPages was called while this was switched off, or was cut off before its end.
void HorizontalScrollView::Enabled() {
  if (_nodeToShow) ShowPages(*_nodeToShow);
}

Task HorizontalScrollView::BuildPages(std::int32_t currentNode) {
  AlphaOf(gameObject()) = 0;
  _nodeList.Clear();
  auto contents = LivingChildren(gameObject().Find(ContentPath));
  for (const Ptr<GameObject>& node : contents)
    while (node && AlphaOf(*node) != 1) co_await NextFrame();
  contents = LivingChildren(gameObject().Find(ContentPath));
  _contentCount = contents.Count();
  _hasCopies = isLoop && _contentCount >= 2 && _contentCount < visibleNodeCount + 2;
  if (_contentCount > 0) {
    _nodeList = _hasCopies ? WithCopies(contents) : contents;
    _currentNodeIndex = currentNode;
    CenterCurrentNode();
    ConnectArrows();
    ShowIndicator();
    PlaceNodes();
  }
  AlphaOf(gameObject()) = 1;
  _nodeToShow.reset();
}

// The nodes, followed by enough copies for the loop to look full at every position.
List<Ptr<GameObject>> HorizontalScrollView::WithCopies(const List<Ptr<GameObject>>& nodes) const {
  List<Ptr<GameObject>> ring(nodes.ToArray());
  for (std::int32_t round = 0; round < (visibleNodeCount + 2) / _contentCount; ++round)
    for (std::int32_t i = 0; i < _contentCount; ++i) {
      Ptr<GameObject> source = nodes[i], copy = Templates::Copy(*source, source->parent());
      ForwardTaps(*copy, *source);
      ring.Add(copy);
      if (_onCopied) _onCopied(source, copy);
    }
  return ring;
}

void HorizontalScrollView::ClearPages() {
  _building.Stop();
  _nodeToShow.reset();
  AlphaOf(gameObject()) = 1;
  for (const char* path : {ContentPath, IndicatorPath})
    for (const Ptr<GameObject>& child : LivingChildren(gameObject().Find(path))) child->Destroy();
  _nodeList.Clear();
  _marks.Clear();
}

bool HorizontalScrollView::HasNodes() const {
  return _nodeList.Count() > 0 && _nodeList.All([](const Ptr<GameObject>& node) { return bool(node); });
}
bool HorizontalScrollView::CanMove() const { return HasNodes() && (!isLoop || _nodeList.Count() >= visibleNodeCount); }

std::int32_t HorizontalScrollView::NodeAtDistance(std::int32_t distance) const {
  std::int32_t count = _nodeList.Count(), node = _currentNodeIndex + distance;
  if (isLoop && count > 0) return (node % count + count) % count;
  return node < count ? std::max(node, -1) : -1;
}
std::int32_t HorizontalScrollView::LeftNode() const { return std::max(NodeAtDistance(-1), 0); }
std::int32_t HorizontalScrollView::RightNode() const {
  std::int32_t next = NodeAtDistance(1);
  return next < 0 ? _currentNodeIndex : next;
}

void HorizontalScrollView::SetCurrentNode(std::int32_t currentNodeIndex) {
  if (currentNodeIndex < 0 || currentNodeIndex >= _nodeList.Count())
    return Log::Error("指定インデックスが範囲をオーバーしています");
  SetMarkLit(GetCurrentIndex(), false);
  _currentNodeIndex = currentNodeIndex;
  CenterCurrentNode();
  RefreshArrows();
  SetMarkLit(GetCurrentIndex(), true);
  PlaceNodes();
}

void HorizontalScrollView::Follow(float stepsFromMiddle, std::int32_t node) {
  SetMarkLit(GetCurrentIndex(), false);
  _currentNodeIndex = node;
  CenterCurrentNode();
  SetMarkLit(GetCurrentIndex(), true);
  _currentNodePosition = DistanceBetweenNodes() * stepsFromMiddle;
}

void HorizontalScrollView::CenterCurrentNode() {
  if (!HasNodes()) return;
  if (_currentNodeIndex < 0 || _currentNodeIndex >= _nodeList.Count()) {
    Log::Error("nodeList 配列オーバー");
    _currentNodeIndex = 0;
  }
  if (_bigNode) _bigNode->transform.scale = _nodeScale;
  ShowNodes();
  const Transform& current = _nodeList[_currentNodeIndex]->transform;
  _nodeScale = current.scale;
  _nodeSize = current.Size().x * _nodeScale.x;
  Transform& content = gameObject().Find(ContentPath)->transform;
  content.SetSize({content.Size().x, current.Size().y * _nodeScale.y * (isCurrentBig ? BigScale : 1)});
  EnlargeCurrentNode();
  _currentNodePosition = 0;
  _isLeftComingIn = _isRightComingIn = false;
  State = SLIDE_STATE::STOP;
}

// The current one and half a ring on each side.
void HorizontalScrollView::ShowNodes() {
  std::int32_t count = _nodeList.Count();
  std::vector<bool> isShown(count);
  for (std::int32_t distance = -count / 2; distance <= count / 2; ++distance)
    if (std::int32_t node = NodeAtDistance(distance); node >= 0) isShown[node] = true;
  for (std::int32_t i = 0; i < count; ++i) {
    GameObject& node = *_nodeList[i];
    if (hidesByAlpha)
      AlphaOf(node) = isShown[i] ? 1 : 0;
    else if (node.activeSelf() != isShown[i])
      node.SetActive(isShown[i]);
  }
}

void HorizontalScrollView::EnlargeCurrentNode() {
  if (_bigNode) _bigNode->transform.scale = _nodeScale;
  _bigNode = isCurrentBig ? _nodeList[_currentNodeIndex] : nullptr;
  if (_bigNode) _bigNode->transform.scale = _nodeScale * BigScale;
}

void HorizontalScrollView::ConnectArrows() {
  if (!_onLeft) _onLeft = Guard(this, [this] { TurnLeft(); });
  if (!_onRight) _onRight = Guard(this, [this] { TurnRight(); });
  auto connect = [this](const char* path, Ptr<Button>& button, const Action<>& action) {
    GameObject* arrow = gameObject().Find(path);
    button = arrow ? arrow->Get<Button>() : nullptr;
    if (!button) return;
    button->onClick.Remove(action);  // from an earlier load
    button->onClick.Add(action);
  };
  connect(LeftButtonPath, _leftButton, _onLeft);
  connect(RightButtonPath, _rightButton, _onRight);
  RefreshArrows();
}

void HorizontalScrollView::RefreshArrows() const {
  bool hasSeveral = _nodeList.Count() != 1;
  if (_leftButton) _leftButton->interactable = hasSeveral && NodeAtDistance(-1) >= 0;
  if (_rightButton) _rightButton->interactable = hasSeveral && NodeAtDistance(1) >= 0;
}

void HorizontalScrollView::ShowArrows(bool active) {
  for (auto& [path, button] : {std::pair(LeftButtonPath, &_leftButton), {RightButtonPath, &_rightButton}})
    if (GameObject* arrow = gameObject().Find(path)) {
      *button = arrow->Get<Button>();
      arrow->SetActive(active);
    }
}

void HorizontalScrollView::ShowIndicator() {
  if (!hasIndicator || _nodeList.Count() <= 1) return;
  GameObject* row = gameObject().Find(IndicatorPath);
  if (_marks.Count() == 0)
    for (std::int32_t i = 0; i < _contentCount; ++i) _marks.Add(_indicator.Create(row ? row : &gameObject()));
  for (std::int32_t i = 0; i < _marks.Count(); ++i) SetMarkLit(i, i == GetCurrentIndex());
}

void HorizontalScrollView::SetMarkLit(std::int32_t index, bool isActive) const {
  if (index < 0 || index >= _marks.Count() || !_marks[index]) return;
  AtlasImage& mark = *_marks[index];
  mark.color = isActive ? activeColor : inactiveColor;
  if (const Ref<Sprite>& sprite = isActive ? activeIndicatorSprite : inactiveIndicatorSprite) mark.SetSprite(sprite);
}

}  // namespace velden

// The pages of the paged scroll view: which there are, and which are shown.
#include "engine/assets/shipped.h"
#include "engine/objects/copy.h"
#include "engine/ui/canvas.h"
#include "frame/lists/horizontal_scroll_view.h"

namespace velden {

namespace {
float& AlphaOf(GameObject& object) { return object.GetOrAdd<CanvasGroup>()->alpha.value; }
}  // namespace

void HorizontalScrollView::ReloadNodeContent(std::int32_t currentNode) {
  _reload.Stop();
  _reload = StartTask(ReloadNodeContentCoroutine(currentNode));
}

Task HorizontalScrollView::ReloadNodeContentCoroutine(std::int32_t currentNode) {
  AlphaOf(gameObject()) = 0;
  Ptr<GameObject> content = gameObject().Find(CONTENT_PATH);
  _contentNum = content ? content->ChildCount() : 0;
  for (std::int32_t i = 0; content && i < content->ChildCount(); ++i)
    while (content && i < content->ChildCount() && AlphaOf(*content->Child(i)) != 1) co_await NextFrame();
  if (_contentNum > 0 && content) {
    CopyNodes(*content);
    _nodeList.Clear();
    for (auto& child : content->children()) _nodeList.Add(child.get());
    _currentNodeIndex = currentNode;
    SetCurrentNodeInfo();
    ConnectArrows();
    ReloadIngicator();
    RecalcPosition();
  }
  AlphaOf(gameObject()) = 1;
}

// So many that the ring is full wherever it stands.
void HorizontalScrollView::CopyNodes(GameObject& content) {
  std::int32_t needed = dispNum + 2;
  _isLowerContent = isLoop && _contentNum >= 2 && _contentNum < needed;
  if (!_isLowerContent) return;
  for (std::int32_t round = 0; round < needed / _contentNum; ++round)
    for (std::int32_t i = 0; i < _contentNum; ++i) {
      Ptr<GameObject> source = content.Child(i), copy = CopyOf(*source, content);
      auto *button = source->Get<Button>(), *copied = copy->Get<Button>();
      if (button && copied)  // a tap on the copy is one on the source
        copied->onClick.Add([source = Ptr<Button>(button)] {
          if (source) source->onClick.Invoke();
        });
      if (_copyNodeCallback) _copyNodeCallback(source, copy);
    }
}

void HorizontalScrollView::ClearScroll() {
  _reload.Stop();
  for (const char* path : {CONTENT_PATH, INDICATOR_ITEM_PATH}) {
    GameObject* parent = gameObject().Find(path);
    while (parent && parent->ChildCount() > 0) {...}
  }
  ingicatorList.Clear();
}

}

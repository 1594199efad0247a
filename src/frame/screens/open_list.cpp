#include "frame/screens/open_list.h"

#include <algorithm>

#include "frame/input/input_locks.h"

namespace velden {

VELDEN_COMPONENT(OpenList)

struct OpenSlot : OpenEntry {
  bool isHold = false;
  bool isLeaving = false;  // its way is being taken: another press counts for nothing
  Ptr<GameObject> window;

  bool IsOver() const { return !isHold && (!window || window->IsDoomed()); }
  bool Counts() const { return isHold || window->activeInHierarchy(); }
};

namespace {

constinit Global<std::vector<Ref<OpenSlot>>> open;  // from below

std::vector<Ref<OpenSlot>>& Slots() {
  std::erase_if(*open, [](auto& slot) { return slot->IsOver(); });
  return *open;
}

Ref<OpenSlot> Find(const GameObject& window) {
  for (auto& slot : Slots())
    if (slot->window == &window) return slot;
  return nullptr;
}

Ref<OpenSlot> Topmost() {
  Ref<OpenSlot> top;
  for (auto& slot : Slots())
    if (slot->Counts() && (!top || slot->layer >= top->layer)) top = slot;
  return top;
}

bool LiesIn(const GameObject& window, const OpenSlot& slot) {
  for (const GameObject* above = slot.window.get(); above; above = above->parent())
    if (above == &window) return true;
  return false;
}

// The next press counts again also when the way fails, or ends with its window.
struct Leaving {
  explicit Leaving(Ref<OpenSlot> left) : slot(std::move(left)) { slot->isLeaving = true; }
  Leaving(const Leaving&) = delete;
  ~Leaving() { slot->isLeaving = false; }
  Ref<OpenSlot> slot;
};

}  // namespace

OpenEntry& OpenList::Of(GameObject& window) {
  if (auto found = Find(window)) return *found;
  Instance();  // somebody must hear the key
  auto slot = New<OpenSlot>();
  slot->window = &window;
  open->insert(std::ranges::find_if(*open, [&](auto& other) { return LiesIn(window, *other); }), slot);
  return *slot;
}

OpenEntry& OpenList::Open(GameObject& window) {
  Close(window);
  return Of(window);
}

void OpenList::Close(const GameObject& window) {
  std::erase_if(Slots(), [&](auto& slot) { return slot->window == &window; });
}

bool OpenList::IsShown(std::optional<bool> OpenEntry::* wish, bool inScene) {
  auto& slots = Slots();
  for (auto slot = slots.rbegin(); slot != slots.rend(); ++slot)
    if ((*slot)->Counts() && (**slot).*wish) return *((**slot).*wish);
  return inScene;
}

std::vector<Ptr<GameObject>> OpenList::In(OpenLayer layer) {
  std::vector<Ptr<GameObject>> windows;
  for (auto& slot : Slots())
    if (slot->layer == layer && slot->window) windows.push_back(slot->window);
  return windows;
}

OpenLayer OpenList::TopLayer() {
  auto top = Topmost();
  return top ? top->layer : OpenLayer::WINDOWS;
}

bool OpenList::GoBack() {
  auto top = Topmost();
  if (top) Take(top);
  return bool(top);
}

void OpenList::Leave(GameObject& part) {
  for (GameObject* window = &part; window; window = window->parent())
    if (auto own = Find(*window)) return Take(own);
}

String OpenList::Names() {
  std::string names;
  for (auto& slot : Slots())
    if (slot->Counts()) names += (names.empty() ? "" : " ") + (slot->isHold ? "-" : slot->window->name.str());
  return names;
}

void OpenList::Take(const Ref<OpenSlot>& slot) {
  if (slot->way && !slot->isLeaving) Instance()->StartTask(Run(slot));
}

Task OpenList::Run(Ref<OpenSlot> slot) {
  Leaving leaving(slot);
  Task rest = slot->way();
  if (!rest) co_return;
  TouchBlock block;
  co_await Instance()->StartTask(std::move(rest));
}

KeyHold::KeyHold() : _slot(New<OpenSlot>()) {
  _slot->isHold = true;
  open->push_back(_slot);
}
KeyHold::~KeyHold() { std::erase(*open, _slot); }

}  // namespace velden

#include "frame/screens/open_list.h"

#include <algorithm>

#include "frame/input/input_locks.h"
#include "frame/screens/window_place.h"
#include "state/home_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(OpenList)

struct OpenSlot : OpenEntry {
  OpenLayer layer = OpenLayer::WINDOWS;
  bool isBlock = false;
  bool isLeaving = false;  // its way is being taken: another press counts for nothing
  Ptr<GameObject> window;

  bool IsOver() const { return !isBlock && (!window || window->IsDoomed()); }
  bool Counts() const { return isBlock || window->activeInHierarchy(); }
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

Ref<OpenSlot> SlotAround(const GameObject& part) {
  for (const GameObject* window = &part; window; window = window->parent())
    if (auto own = Find(*window)) return own;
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

// In the list as on the screen, but below what lies in it.
void PutOnTop(const Ref<OpenSlot>& slot) {
  auto position = std::ranges::find_if(*open, [&](auto& other) { return LiesIn(*slot->window, *other); });
  std::vector<const GameObject*> below;
  for (auto other = open->begin(); other != position; ++other)
    if ((*other)->window && (*other)->Counts() && (*other)->layer == slot->layer)
      below.push_back((*other)->window.get());
  PlaceAbove(below, *slot->window, static_cast<std::int32_t>(slot->layer));
  open->insert(position, slot);
}

// The next press counts again also when the way fails, or ends with its window.
struct Leaving {
  explicit Leaving(Ref<OpenSlot> left) : slot(std::move(left)) { slot->isLeaving = true; }
  Leaving(const Leaving&) = delete;
  ~Leaving() { slot->isLeaving = false; }
  Ref<OpenSlot> slot;
};

}  // namespace

OpenEntry& OpenList::EntryOf(GameObject& window, OpenLayer layer) {
  if (auto found = Find(window)) return *found;
  Instance();  // somebody must hear the key
  auto slot = New<OpenSlot>();
  slot->window = &window;
  slot->layer = layer;
  PutOnTop(slot);
  return *slot;
}

OpenEntry& OpenList::AddOnTop(GameObject& window, OpenLayer layer) {
  Remove(window);
  return EntryOf(window, layer);
}

OpenEntry& OpenList::Raise(GameObject& window) {
  auto own = Find(window);
  if (!own) return EntryOf(window);
  auto isAbove = [&](auto& slot) { return !LiesIn(window, *slot); };
  if (std::any_of(std::ranges::find(*open, own), open->end(), isAbove)) {
    std::erase(*open, own);
    PutOnTop(own);
  }
  return *own;
}

void OpenList::MoveTo(OpenLayer layer, GameObject& window) {
  EntryOf(window, layer);
  auto own = Find(window);
  if (std::exchange(own->layer, layer) == layer) return;
  std::erase(*open, own);
  PutOnTop(own);
}

void OpenList::PutOver(GameObject& part, GameObject& window) {
  auto opener = SlotAround(part);
  MoveTo(opener ? opener->layer : OpenLayer::WINDOWS, window);
}

void OpenList::Remove(const GameObject& window) {
  std::erase_if(Slots(), [&](auto& slot) { return slot->window == &window; });
}

bool OpenList::IsShown(std::optional<bool> OpenEntry::* wish, bool inScene) {
  auto& slots = Slots();
  for (auto slot = slots.rbegin(); slot != slots.rend(); ++slot)
    if ((*slot)->Counts() && (**slot).*wish) return *((**slot).*wish);
  return inScene;
}

void OpenList::LateUpdate() {
  if (Ptr<GameObject> stage = VeldenManager::state->home->stageObject)
    stage->SetActive(IsShown(&OpenEntry::stage, true));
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

bool OpenList::IsAnyOpen() { return bool(Topmost()); }

bool OpenList::IsTop(const GameObject& window) {
  auto top = Topmost();
  return top && top->window == &window;
}

bool OpenList::GoBack() {
  auto top = Topmost();
  if (top) LeaveBy(top);
  return bool(top);
}

void OpenList::Leave(GameObject& part) {
  if (auto window = SlotAround(part)) LeaveBy(window);
}

String OpenList::Names() {
  std::string names;
  for (auto& slot : Slots())
    if (slot->Counts()) names += (names.empty() ? "" : " ") + (slot->isBlock ? "-" : slot->window->name.str());
  return names;
}

void OpenList::LeaveBy(const Ref<OpenSlot>& slot) {
  if (slot->back && !slot->isLeaving) Instance()->StartTask(Run(slot));
}

Task OpenList::Run(Ref<OpenSlot> slot) {
  Leaving leaving(slot);
  Task rest = slot->back();
  if (!rest) co_return;
  TouchBlock block;
  co_await Instance()->StartTask(std::move(rest));
}

BackKeyBlock::BackKeyBlock() : _slot(New<OpenSlot>()) {
  _slot->isBlock = true;
  open->push_back(_slot);
}
BackKeyBlock::~BackKeyBlock() { std::erase(*open, _slot); }

}  // namespace velden

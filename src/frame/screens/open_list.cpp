#include "frame/screens/open_list.h"

#include <algorithm>

#include "frame/input/input_locks.h"

namespace velden {

VELDEN_COMPONENT(OpenList)

struct OpenSlot : OpenEntry {
  enum Kind { WINDOW, PUSHED, HOLD };
  Kind kind = WINDOW;
  bool isLeaving = false;  // its way is being taken: another press counts for nothing
  std::uint64_t place = 0;
  Ptr<GameObject> window;

  bool IsOver() const { return kind == WINDOW && (!window || window->IsDoomed()); }
  bool Counts() const { return kind != WINDOW || window->activeInHierarchy(); }
};

namespace {

struct OpenSlots {
  std::vector<Ref<OpenSlot>> all;  // by place
  std::uint64_t places = 0;
};
constinit Global<OpenSlots> open;

std::vector<Ref<OpenSlot>>& Slots() {
  std::erase_if(open->all, [](auto& slot) { return slot->IsOver(); });
  return open->all;
}

Ref<OpenSlot> Add(OpenSlot::Kind kind) {
  auto slot = New<OpenSlot>();
  slot->kind = kind;
  slot->place = OpenList::NextPlace();
  open->all.push_back(slot);
  return slot;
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

// The next press counts again also when the way fails, or ends with its window.
struct Leaving {
  explicit Leaving(Ref<OpenSlot> left) : slot(std::move(left)) { slot->isLeaving = true; }
  Leaving(const Leaving&) = delete;
  ~Leaving() {
    slot->isLeaving = false;
    if (slot->kind == OpenSlot::PUSHED) std::erase(open->all, slot);
  }
  Ref<OpenSlot> slot;
};

}  // namespace

std::uint64_t OpenList::NextPlace() { return ++open->places; }

OpenEntry& OpenList::Of(GameObject& window) {
  if (auto found = Find(window)) return *found;
  auto slot = Add(OpenSlot::WINDOW);
  slot->window = &window;
  return *slot;
}

void OpenList::PutAt(std::uint64_t place, GameObject& window) {
  Of(window);
  Find(window)->place = place;
  std::ranges::stable_sort(open->all, {}, [](auto& slot) { return slot->place; });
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

bool OpenList::IsTop(const GameObject& window) {
  auto top = Topmost();
  return top && top->window == &window;
}

std::vector<Ptr<GameObject>> OpenList::In(OpenLayer layer) {
  std::vector<Ptr<GameObject>> windows;
  for (auto& slot : Slots())
    if (slot->layer == layer && slot->window) windows.push_back(slot->window);
  return windows;
}

bool OpenList::IsEmpty() { return !Topmost(); }

void OpenList::GoBack() {
  if (auto top = Topmost()) Take(top);
}

void OpenList::Leave(GameObject& window) {
  if (auto own = Find(window)) Take(own);
}

void OpenList::Take(const Ref<OpenSlot>& slot) {
  if (slot->way && !slot->isLeaving) Instance()->StartTask(Run(slot));
}

Task OpenList::Run(Ref<OpenSlot> slot) {
  Leaving leaving(slot);
  TouchBlock block;
  co_await Instance()->StartTask(Func<Task>(slot->way)());
}

void OpenList::Push(Func<Task> way) { Add(OpenSlot::PUSHED)->way = std::move(way); }

void OpenList::Drop(int count) {
  auto& slots = Slots();
  for (int i = static_cast<int>(slots.size()) - 1; i >= 0 && count > 0; --i) {
    if (slots[i]->kind != OpenSlot::PUSHED || slots[i]->isLeaving) continue;
    slots.erase(slots.begin() + i);
    --count;
  }
}

void OpenList::DropAbove(std::uint64_t place) {
  std::erase_if(Slots(), [&](auto& slot) { return slot->kind == OpenSlot::PUSHED && slot->place > place; });
}

int OpenList::Depth() {
  return static_cast<int>(
      std::ranges::count_if(Slots(), [](auto& slot) { return slot->Counts() && slot->way && !slot->isLeaving; }));
}

void OpenList::Clear() {
  std::erase_if(Slots(), [](auto& slot) { return slot->kind != OpenSlot::HOLD && slot->layer == OpenLayer::WINDOWS; });
}

KeyHold::KeyHold() : _place(Add(OpenSlot::HOLD)->place) {}
KeyHold::~KeyHold() {
  std::erase_if(open->all, [this](auto& slot) { return slot->place == _place; });
}

}  // namespace velden

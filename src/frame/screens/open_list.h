// What is open over a scene, the latest on top: windows, screens, shows. The back key asks the topmost entry and nobody
// below it; header and footer are shown as the topmost one wishes that has a wish. An entry ends with its object, and
// rests while that is switched off: nothing is noted on opening, and nothing is put back on closing.
//
//   OpenList::Of(gameObject()).way = [this] { return Leave(); };  // without one the key does nothing
//   OpenList::Of(gameObject()).header = false;
//   KeyHold hold;  // while a task runs: what was open before can't be left
#pragma once
#include <optional>

#include "frame/scenes/singleton.h"

namespace velden {

// Where something is drawn, whatever is opened after it. The number is the lowest order of its canvas.
enum class OpenLayer : std::int32_t { WINDOWS = 0, POPUPS = 350, PAGES = 500, ERRORS = 1000 };

struct OpenEntry {
  OpenLayer layer = OpenLayer::WINDOWS;
  Func<Task> way;                      // what the back key and the window's close button do
  std::optional<bool> header, footer;  // shown; none: as for what lies below
};

struct OpenSlot;

class OpenList : public SingletonSceneComponent<OpenList> {
 public:
  static OpenEntry& Of(GameObject& window);     // made on top where it has none
  static void Close(const GameObject& window);  // for one that is kept for the next time
  static bool IsShown(std::optional<bool> OpenEntry::* wish, bool inScene);

  static bool IsTop(const GameObject& window);              // the back key is its own
  static std::vector<Ptr<GameObject>> In(OpenLayer layer);  // the lowest first

  static bool IsEmpty();                  // nobody takes the back key: the scene may be left
  static void GoBack();                   // by the topmost entry's way, behind the touch blocker
  static void Leave(GameObject& window);  // by its own, whatever lies above it

  // ---- until the last callers have moved
  static std::uint64_t NextPlace();
  static void PutAt(std::uint64_t place, GameObject& window);  // below what its making has pushed
  static void Push(Func<Task> way);                            // ends once it is taken
  static void Drop(int count);
  static void DropAbove(std::uint64_t place);
  static int Depth();
  static void Clear();

  void Init() override { gameObject().KeepAcrossScenes(); }

 private:
  static void Take(const Ref<OpenSlot>& slot);
  static Task Run(Ref<OpenSlot> slot);
};

class KeyHold {
 public:
  KeyHold();
  KeyHold(const KeyHold&) = delete;
  ~KeyHold();

 private:
  std::uint64_t _place;
};

}  // namespace velden

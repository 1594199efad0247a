// What is open over a scene, the latest on top: windows, screens, shows. The back key asks the topmost entry and nobody
// below it. Whether header, footer and the scene's stage are shown is said by the topmost entry that says anything
// about them. An entry ends with its object and doesn't count while that is switched off, so closing a window has
// nothing to restore.
//
//   OpenList::EntryOf(gameObject()).back = [this] { Close(); };  // or a task; without a way the key does nothing
//   OpenList::EntryOf(gameObject()).header = false;
//   BackKeyBlock hold;  // while a task runs: what was open before can't be left
#pragma once
#include <optional>

#include "basics/singleton.h"

namespace velden {

// Where something is drawn, whatever is opened after it. The number is the lowest order of its canvas.
enum class OpenLayer : std::int32_t { WINDOWS = 0, LAPS = 290, STORY = 340, POPUPS = 350, PAGES = 500, ERRORS = 1000 };

class Button;

// How something open is left: by a function or a task. Calling the WayBack leaves.
class WayBack {
 public:
  WayBack() = default;
  template <class F>
    requires std::is_invocable_v<F&>
  WayBack(F leave) {
    if constexpr (std::is_invocable_r_v<Task, F&>)
      _leave = std::move(leave);
    else
      _leave = [leave = std::move(leave)]() mutable {
        leave();
        return Task();
      };
  }
  explicit operator bool() const { return bool(_leave); }
  Task operator()() const { return _leave(); }

 private:
  Func<Task> _leave;
};

// For a page whose buttons change: leaves it by the first of them that a finger could press now.
WayBack PressesOneOf(std::vector<Ptr<Button>> buttons);

struct OpenEntry {
  WayBack back;                               // what the back key and the window's close button do
  std::optional<bool> header, footer, stage;  // shown; none: as for what lies below
};

struct OpenSlot;

class OpenList : public SingletonSceneComponent<OpenList> {
 public:
  // Where the window has no entry, one is made: on top, but below the windows that lie in it. Only overlays name a
  // layer.
  static OpenEntry& EntryOf(GameObject& window, OpenLayer layer = OpenLayer::WINDOWS);
  // A new entry, on top: for a window whose object is kept and opens again.
  static OpenEntry& AddOnTop(GameObject& window, OpenLayer layer = OpenLayer::WINDOWS);
  static OpenEntry& Raise(GameObject& window);  // puts its entry on top, as when the window was made before it opens
  static void MoveTo(OpenLayer layer, GameObject& window);    // on top there
  static void PutOver(GameObject& part, GameObject& window);  // on top in the layer of the window that the part lies in
  static void Remove(const GameObject& window);               // its entry, where a window closes and its object stays
  // What the topmost entry with such a wish says, such as &OpenEntry::header; without one, `inScene`.
  static bool IsShown(std::optional<bool> OpenEntry::* wish, bool inScene);

  static std::vector<Ptr<GameObject>> In(OpenLayer layer);  // the lowest first

  static bool IsAnyOpen();
  static bool IsTop(const GameObject& window);  // nothing lies over it
  static bool GoBack();  // takes the topmost entry's way back, behind the touch blocker; false: nothing is open
  static void Leave(GameObject& part);  // takes that of the window which it is or lies in, whatever lies above
  static String Names();                // of the windows that count, from below, for tests

  void Init() override { gameObject().KeepAcrossScenes(); }
  void Update() override;      // hears the key (back_key.cpp)
  void LateUpdate() override;  // shows the stage, or not

 private:
  static OpenLayer TopLayer();
  static void LeaveBy(const Ref<OpenSlot>& slot);
  static Task Run(Ref<OpenSlot> slot);
};

// While it lives, the back key can't leave what was open before.
class BackKeyBlock {
 public:
  BackKeyBlock();
  BackKeyBlock(const BackKeyBlock&) = delete;
  ~BackKeyBlock();

 private:
  Ref<OpenSlot> _slot;
};

}  // namespace velden

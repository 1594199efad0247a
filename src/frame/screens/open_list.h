// What is open over a scene, the latest on top: windows, screens, shows. The back key goes to the topmost entry only.
// For the header, the footer and the scene's stage, the topmost entry that says anything about them decides whether
// they are shown. An entry ends with its object and doesn't count while that is switched off, so closing a window has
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

// How to leave something that is open: a function or a task. Calling the WayBack leaves it.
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

// For a page whose buttons change: presses the first one that a finger could press now.
WayBack PressesOneOf(std::vector<Ptr<Button>> buttons);

struct OpenEntry {
  WayBack back;                               // what the back key and the window's close button do
  std::optional<bool> header, footer, stage;  // whether each is shown; none: what lies below decides
};

struct OpenSlot;

class OpenList : public SingletonSceneComponent<OpenList> {
 public:
  // If the window has no entry, one is added: on top, but below the windows inside it. Only overlays name a layer.
  static OpenEntry& EntryOf(GameObject& window, OpenLayer layer = OpenLayer::WINDOWS);
  // A new entry, on top: for a window whose object is kept and opens again.
  static OpenEntry& AddOnTop(GameObject& window, OpenLayer layer = OpenLayer::WINDOWS);
  static OpenEntry& Raise(GameObject& window);  // puts its entry on top, for a window that was created before it opens
  static void MoveTo(OpenLayer layer, GameObject& window);    // puts it on top of that layer
  static void PutOver(GameObject& part, GameObject& window);  // puts it on top of the layer that the part is in
  static void Remove(const GameObject& window);               // for a window that closes but keeps its object
  // What the topmost entry that has this wish says, for example &OpenEntry::header. If there is none: `inScene`.
  static bool IsShown(std::optional<bool> OpenEntry::* wish, bool inScene);

  static std::vector<Ptr<GameObject>> In(OpenLayer layer);  // the lowest first

  static bool IsAnyOpen();
  static bool IsTop(const GameObject& window);  // nothing lies over it
  static bool GoBack();  // takes the topmost entry's way back, behind the touch blocker; false: nothing is open
  static void Leave(GameObject& part);  // takes the way back of the window that it is or lies in, whatever lies above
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

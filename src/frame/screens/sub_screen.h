// A screen or a modal opened from another, which waits for it:
//
//   TaskOf<bool> CityBlessingScreen::Open(Ptr<GameObject> opener, TagPlace place) {
//     SubScreen<CityBlessingScreen> screen(PREFAB, {.opener = opener});
//     screen->Init(place);
//     co_return co_await screen.Result();  // Closed() waits for a screen that gives no result
//   }
//
// It gets all its values at once, so that nothing is left to set before its first frame.
//
// A screen that gives a result has a member `Ref<Answer> result`, and writes its answer there. If it ends unanswered,
// or with its scene, the result is empty (false, null, 0). Then nothing may be sent, and no scene loaded.
//
// It is over when its object is gone, as a modal's is when it has closed, or when the scene is left. If it has no way
// back of its own, the back key destroys it. However it ends, even if the waiting task is cut off, it is destroyed and
// its opener is visible again. The OpenList takes care of the rest.
//
// Don't wait for it behind the touch blocker, where the tasks of RunTogether, of a TaskButton and of a way back run.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"

namespace velden {

struct SubScreenOptions {
  Ptr<GameObject> opener = {};  // out of sight and reach meanwhile; its tasks go on
  Ptr<GameObject> parent = {};  // none: a root of the scene, on a canvas of its own
  bool hidesHeader = false, hidesFooter = false;
};

class SubScreenBase {
 public:
  SubScreenBase(const SubScreenBase&) = delete;
  ~SubScreenBase();

  class [[nodiscard]] Closing : public WaitCondition {
   public:
    explicit Closing(SubScreenBase& screen) : _screen(screen) {}
    bool IsOver() override;
    bool IsSceneLeft() const { return _screen._isSceneLeft; }

   private:
    SubScreenBase& _screen;
  };
  Closing Closed();

 protected:
  SubScreenBase(const String& path, const SubScreenOptions& options);
  Ptr<GameObject> _object;

 private:
  void End();

  std::optional<GroupHidden> _opener;
  Action<Scene, Scene> _onSceneLeft;
  bool _isOver = false, _isSceneLeft = false;
};

template <class Answer>
class [[nodiscard]] SubScreenResult : public SubScreenBase::Closing {
 public:
  SubScreenResult(const Closing& closing, Ref<Answer> answer) : Closing(closing), _answer(std::move(answer)) {}
  Answer await_resume() const { return _answer && !IsSceneLeft() ? *_answer : Answer(); }

 private:
  Ref<Answer> _answer;
};

template <class Controller>
class SubScreen : public SubScreenBase {
 public:
  explicit SubScreen(const String& path, const SubScreenOptions& options = {})
      : SubScreenBase(path, options), _controller(_object->GetOrAdd<Controller>()) {}
  Controller* operator->() const { return _controller.operator->(); }  // throws once it has gone

  auto Result() {
    using Answer = std::remove_cvref_t<decltype(*_controller->result)>;
    return SubScreenResult<Answer>(Closed(), _controller ? _controller->result : nullptr);
  }

 private:
  Ptr<Controller> _controller;
};

}  // namespace velden

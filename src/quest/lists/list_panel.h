// The base of the quest scene's three lists: of categories, of nodes and of quests. One leads to the next and waits
// behind it, switched off; closed, each returns to the one that waits.
#pragma once
#include <optional>

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "frame/input/input_locks.h"

namespace velden {

struct QuestPlace;
struct SceneOpening;

class QuestListPanel : public Component {
 public:
  bool IsOpen = false;  // in use, also while it waits behind the next list
  bool IsNext = false;  // it is leaving for the next list, or has left

  bool IsStay() const { return gameObject().activeSelf() && RestsIn("Stay"); }
  bool IsClosed() const { return !gameObject().activeSelf() || RestsIn("Wait"); }
  virtual void RequestClose() { Request(Motion::OUT); }
  void RequestNext() { Request(Motion::NEXT); }
  SceneOpening OpeningOnReturn() const;  // what is shown here; nothing while it is closed

  void Update() override;

 protected:
  // The animator's states. The first four block touches until they are over; STAY and WAIT are their ends.
  enum class Motion { IN, BACK_IN, OUT, NEXT, STAY, WAIT };
  void Request(Motion motion);

  virtual void OnStay() = 0;  // in every frame at rest
  virtual void OnNext() = 0;  // it has gone out of sight: the next list opens
  virtual void OnClosed() = 0;
  virtual QuestPlace Place() const = 0;

  void SetWayBack(bool isDetour);  // on a detour to the scene before, and else to what lies below

  Layout<Animator> _mainAnimator{this, "_mainAnimator"};
  Optional<GameObject> _chapterSelectUIObj{this, "_chapterSelectUIObj"};
  Optional<GameObject> _nodeSelectUIObj{this, "_nodeSelectUIObj"}, _questSelectUIObj{this, "_questSelectUIObj"};

 private:
  bool RestsIn(const char* state) const { return _mainAnimator->IsIn(state) && !_mainAnimator->IsInTransition(); }

  Layout<CanvasGroup> _mainCanvasGroup{this, "_mainCanvasGroup"};
  std::optional<TouchBlock> _touchBlock;
  bool _isDetour = false;
  bool _isRequestNow = false;  // the animator tells its new state only in the next frame
};

}  // namespace velden

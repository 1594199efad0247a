// The base of the quest scene's three lists: of categories, of nodes and of quests. QuestLists leads from one to the
// next.
#pragma once
#include <optional>

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"

namespace velden {

struct QuestPlace;
struct SceneOpening;

class QuestListScreen : public Component {
 public:
  enum class Entrance { OPENING, RETURNING, AT_ONCE };
  static constexpr int WentBack = -1;

  // Shows the list until the player leaves it. Gives the index of the banner that he chose, or WentBack.
  TaskOf<int> ShowUntilLeft(Entrance entrance);
  bool IsAtRest() const { return gameObject().activeSelf() && _mainCanvasGroup->blocksRaycasts; }
  SceneOpening OpeningOnReturn() const;  // leads back to what this list shows now

 protected:
  virtual void PlayOpeningSounds();
  virtual void Refresh() = 0;             // when the player comes back; the quests may have been fetched again since
  virtual Task OnOpened() { return {}; }  // when the list has opened, but not when the player comes back to it
  virtual void GoBack() { Leave(WentBack); }
  virtual QuestPlace CurrentPlace() const = 0;

  void Leave(int banner) { _leftBy = banner; }
  void SetWayBack(bool isDetour);  // true: back to the previous scene; false: to the previous list

  Part<Animator> _mainAnimator{this, "_mainAnimator"};

 private:
  Task PlayUntil(String state, String endState);

  Part<CanvasGroup> _mainCanvasGroup{this, "_mainCanvasGroup"};
  std::optional<int> _leftBy;  // the banner that the player has chosen, or WentBack; none: the list is still open
  bool _isDetour = false;
};

}  // namespace velden

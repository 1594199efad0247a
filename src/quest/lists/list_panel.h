// The base of the quest scene's three lists: of categories, of nodes and of quests. QuestLists leads from one to the
// next.
#pragma once
#include <optional>

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"

namespace velden {

struct QuestPlace;
struct SceneOpening;

class QuestListPanel : public Component {
 public:
  enum class Entrance { IN, BACK, AT_ONCE };
  static constexpr int Back = -1;

  // Shows the list until the player leaves it. Gives the index of the banner that he chose, or Back.
  TaskOf<int> Visit(Entrance entrance);
  bool IsAtRest() const { return gameObject().activeSelf() && _mainCanvasGroup->blocksRaycasts; }
  SceneOpening OpeningOnReturn() const;  // what is shown here

 protected:
  virtual void PlayOpeningSounds();
  virtual void Refresh() = 0;            // it comes back: the quest list may have been fetched anew
  virtual Task Welcome() { return {}; }  // it rests for the first time since it was opened
  virtual void GoBack() { Leave(Back); }
  virtual QuestPlace Place() const = 0;

  void Leave(int banner) { _leftBy = banner; }
  void SetWayBack(bool isDetour);  // on a detour to the scene before, and else to what lies below

  Layout<Animator> _mainAnimator{this, "_mainAnimator"};

 private:
  Task Play(String state, String end);

  Layout<CanvasGroup> _mainCanvasGroup{this, "_mainCanvasGroup"};
  std::optional<int> _leftBy;  // the banner that the player has chosen, or Back; none: the list is still open
  bool _isDetour = false;
};

}  // namespace velden

// Skipping a quest that has been mastered: its button, and the skip itself.
#pragma once
#include "engine/ui/input/button.h"
#include "state/quest/quest_place.h"

namespace velden {

struct CommonQuestInfo;

// For the quest of the current QuestManager. Its template is UI/Parts/Prefab/QuestSkipButton.
class QuestSkipButton : public Component {
 public:
  enum class SkipState { COUNTED, UNLIMITED, NOT_MASTERED, USED_UP, PASS_ON_SALE };

  TaskOf<std::uint32_t> ChooseSkips();  // call it on a click; gives how many; 0: none
  void SetProgress(const Ref<CommonQuestInfo>& info, bool hasMissions);
  void SetSkipButtonInteractable(bool isInteractable) const { Get<Button>()->interactable = isInteractable; }
  void ShowState();  // may disable the button, but never enables it again
  SkipState CurrentState() const;

 private:
  static TaskOf<std::uint32_t> AskHowMany();
  Task OfferPasses();

  Part<GameObject> _countBlock{this, "_blockDetail01"}, _infiniteBlock{this, "_blockDetail02"};
  Part<GameObject> _lockedBlock{this, "_blockDetail03"}, _saleBadge{this, "_blockDetail04"};
  Part<TextElement> _skipsLeftText{this, "_questSkipNumMaxText"}, _limitText{this, "_limitText"};

  SkipState _state = SkipState::NOT_MASTERED;
  Ref<CommonQuestInfo> _progress;
  bool _hasMissions = false;
};

// Spends the skips, plays the clear title and leaves for the result. False: the player stays, and has been told why.
TaskOf<bool> SkipQuest(Ptr<Component> owner, QuestPlace quest, std::uint32_t skips);

}  // namespace velden

// The screen on which party skills are learned: a tab of the next levels, and one of what has been learned.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/kit/pager.h"
#include "frame/kit/tab_bar.h"
#include "roster/party/party_screen.h"
#include "roster/party_skills/learn_lists.h"
#include "roster/views/parts/amounts.h"
#include "state/roster/party_skill.h"

namespace velden {

class PartySkillLearnScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupCharacteristicAcquired";
  static constexpr int PAGE_SIZE = 10;
  void Open();

 private:
  enum PageTab { TAB_TO_LEARN, TAB_LEARNED };  // in the order of the tabs

  void ShowNews() const;
  void RefreshDisplay();
  void SwitchTab(PageTab type);
  void ShowPage(std::uint32_t page = 1);
  Task OnDetailAction(Ref<PartySkillInfo> info);
  void ShowWhatIsLearned();

  Part<TextElement> _headerText{this, "_headerText"};
  Part<HeldAmount> _learnItemAmount{this, "_useItemPartsController"};
  Part<Button> _helpButton{this, "_btnHelp"}, _closeButton{this, "_closeButton"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<PartySkillLearnList> _toLearnList{this, "_verticalAcquireController"};
  Part<PartySkillLearnList> _learnedList{this, "_verticalUseController"};
  Part<Pager> _pager{this, "_pager"};

  PageTab _tab = TAB_TO_LEARN;
  List<Ref<PartySkillInfo>> _toLearn, _learned;
  StartedTask _work;  // for a skill that was touched
};

}  // namespace velden

// One kind's proficiency: a tab with the bonuses of its levels, and one to buy it a higher cap than the one for all
// kinds.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/kit/tab_bar.h"
#include "roster/build_up/ladder/ladder.h"
#include "roster/build_up/parts/proficiency_panels.h"
#include "roster/build_up/select/material_slot.h"
#include "roster/build_up/select/step_table.h"
#include "roster/party/party_screen.h"
#include "roster/proficiency/bonus_table.h"

namespace velden {

class SoundPlayer;
struct TavrinProficiencyInfo;

class ProficiencyBonusScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/TavrinProficiencyLevelBonus";
  // Takes the place of `opener` until it has closed. True if a cap was bought.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<TavrinProficiencyInfo> target);

 private:
  enum PageTab { TAB_BONUSES, TAB_CAPS };  // in the order of the tabs

  void Init(const Ref<TavrinProficiencyInfo>& target);
  void ShowTarget() const;
  void SwitchTab(PageTab type);
  Task OpenSharers();

  void OnStepClicked(int index);
  void ShowCost() const;
  Task OnDecideButtonClicked();
  void ShowRaisedCap();

  Part<ProficiencyHeader> _proficiencyPanel{this, "_tavrinProficiencyInfoController"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<TextElement> _guideText{this, "_guidText"};
  Part<ProficiencyBonusTable> _bonusTable{this, "_confirmTableController"};
  Part<BuildupStepTable> _capTable{this, "_limitBreakTableController"};
  Part<GameObject> _materialPlace{this, "_haveItemBlock"};
  Part<BuildupMaterialSlot> _materialSlot{this, "_haveItem"};
  Part<Button> _buildupButton{this, "_buildupButton"};

  Ref<TavrinProficiencyInfo> _target;
  List<String> _sharingSpecies;  // the kinds that share it
  PageTab _tab = TAB_BONUSES;
  BuildupLadder _ladder;
  Ptr<SoundPlayer> _cryPlayer;
  StartedTask _action;  // with a modal or a release
};

}  // namespace velden

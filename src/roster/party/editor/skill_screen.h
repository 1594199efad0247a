// The screen on which the player chooses the active skills of a tag. Nothing is stored before its button is pressed.
#pragma once
#include "engine/ui/input/scroll_rect.h"
#include "frame/kit/tab_bar.h"
#include "roster/party/editor/skill_choices.h"
#include "roster/party/party_screen.h"
#include "roster/party/pickers/tag_pick.h"
#include "roster/skills/active_skill_panel.h"
#include "roster/skills/tag_skill_panel.h"

namespace velden {

// However it is left, it reports a change.
class PartyRiderSkillController : public PartyScreen {
 public:
  using Slot = SkillChoices::Slot;
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyRiderSkill";

  // Before its first frame.
  TagPlace Place;
  std::int32_t CopyFromPartyIndex = -1;  // the editor's, for its return from the build-up
  bool IsExtendSelect = false;           // the panel's rows choose a slot, as the tabs do
  Slot DispSkillSlotType = Slot::TAG;

  void Setup() override;

 private:
  struct SkillBanner {
    SkillChoices::Skill skill;
    bool isNotSelect = false;  // it stands in another slot
    Ptr<ActiveSkillPanel> bannerCtrl;
  };

  Task WaitTagInfoWindow();
  void Init();
  void AddSkillSlotButton(Slot slot);
  void ChangeSkillListDisp(Slot slot);
  void AddBanner(const SkillChoices::Skill& skill);
  void UpdateSelectFrame() const;
  void AdjustScrollPosition() const;
  void OnSkillSlotButtonClicked(Slot slot);
  void OnActiveSkillButtonClicked(Slot slot) const;
  void OnSkillBannerButtonClicked(std::size_t index);
  Task OnSkillSetButtonClicked();
  Task ChangeSkillRequest();
  Task OnLockButtonClicked();
  void OnMoveBuildupPotentialAction();

  Ref<CommonPartyTag> _tagInfo;
  SkillChoices _saved, _pending;
  std::vector<SkillBanner> _skillBannerList;  // the last one empties the slot

  Layout<TagSkillPanel> _tagInfoController{this, "_tagInfoController"};
  Layout<TabBar> _skillSlotButtonList{this, "_skillSlotButtonList"};
  Layout<ScrollRect> _scrollRect{this, "_scrollRect"};
  Layout<Button> _skillSetButton{this, "_skillSetButton"};
};

}  // namespace velden

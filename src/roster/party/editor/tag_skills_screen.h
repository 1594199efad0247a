// The screen on which the player chooses the active skills of a tag. Nothing is stored before its button is pressed.
#pragma once
#include "engine/ui/input/scroll_rect.h"
#include "frame/kit/tab_bar.h"
#include "frame/scenes/scene_opening.h"
#include "roster/party/editor/skill_choices.h"
#include "roster/party/party_screen.h"
#include "roster/skills/active_skill_panel.h"
#include "roster/skills/tag_skill_panel.h"

namespace velden {

class TagSkillsScreen : public PartyScreen {
 public:
  using Slot = SkillChoices::Slot;
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyRiderSkill";

  // Takes the place of `opener` until it has closed. Always true, even if nothing was changed.
  static TaskOf<bool> Open(Ptr<GameObject> opener, EditorPlace page, Slot slot);

 private:
  struct SkillBanner {
    SkillChoices::Skill skill;
    bool isTaken = false;
    Ptr<ActiveSkillPanel> panel;
  };

  void Init(const EditorPlace& page, Slot slot);
  Task Load();
  void BindControls();
  void AddSlotTab(Slot slot);
  void ListSkillsFor(Slot slot);
  void AddBanner(const SkillChoices::Skill& skill);
  void ShowChoice() const;
  void AdjustScrollPosition() const;
  void OnSlotTabSelected(Slot slot);
  void OnPanelSlotClicked(Slot slot) const;
  void OnSkillBannerButtonClicked(std::size_t index);
  Task OnSkillSetButtonClicked();
  Task SendSkills();
  Task OnLockButtonClicked();
  void GoToPotential();

  EditorPlace _page;  // the build-up leads back to it
  Ref<CommonPartyTag> _tag;
  Slot _slot = Slot::TAG;  // whose skills are listed
  SkillChoices _saved, _pending;
  std::vector<SkillBanner> _banners;  // the last one empties the slot

  Part<TagSkillPanel> _tagPanel{this, "_tagInfoController"};
  Part<TabBar> _slotTabs{this, "_skillSlotButtonList"};
  Part<ScrollRect> _scrollRect{this, "_scrollRect"};
  Part<Button> _skillSetButton{this, "_skillSetButton"};
};

}  // namespace velden

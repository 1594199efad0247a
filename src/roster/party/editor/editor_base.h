// What the editors of quest and raid parties share: a carousel of parties, and the ways from a tag to the screens that
// change it. Set numbers and orders count from 1.
#pragma once
#include "api/party/party.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/tutorial/help_pages.h"
#include "roster/cards/combat_power_number.h"
#include "roster/cards/party_set_panel.h"
#include "roster/party/editor/party_plans.h"
#include "roster/party/party_screen.h"

namespace velden {

enum class EquipAction : std::int32_t;
struct EditorPlace;
struct RidersInUse;
struct SceneOpening;
struct TagPlace;

class PartyEditorBase : public PartyScreen, public PartyPlans {
 public:
  enum class PartyEditType { QUEST, RAID };

  void Setup() override;
  const Ref<CommonPartyInfo>& GetCurrentPartyInfo() const { return _partyList[_currentIndex]; }

  // A shortcut makes no sound.
  void OnClickedRiderButton(std::uint32_t setNo, std::uint32_t order);
  void OnClickedTavrinButton(std::uint32_t setNo, std::uint32_t order);
  void OnClickedCityBlessButton(std::uint32_t setNo, std::uint32_t order);
  void OnClickedActiveSkillButton(std::uint32_t setNo, std::uint32_t order, ActiveSkillSlot slotType, bool isShortcut);
  void OpenPartySkills(bool isShortcut);

 protected:
  virtual void UpdatePartyList() {}  // from the caches
  virtual void SetUpOwnParts() {}
  virtual void BeforeShowing() {}
  virtual void AfterShowing() {}
  virtual void BindOwnButtons() {}
  virtual void RedrawCombatPower() {}
  virtual void RedrawPartyName() {}
  virtual void RedrawPartySkill();
  virtual void OnPartyShown(int /*nowIndex*/, int /*beforeIndex*/) {}
  virtual void AfterVisit(std::uint32_t /*setNo*/, bool /*isUpdated*/) {}
  virtual EnumTutorialFirstViewScene HelpKind() const { return EnumTutorialFirstViewScene::ACTIVE_SKILL_EDIT; }
  virtual Task FillParty(std::uint32_t /*setNo*/) { co_return; }

  void OnPageChanged(int nowIndex, int beforeIndex);
  void OnScreenClosed(std::uint32_t setNo, bool isUpdated);
  void Reopen(const SceneOpening& opening);  // the screen that the player left for another scene
  void RefillCards();                        // also the combat power and the party skill
  void Act(Task action);                     // one at a time; does nothing while another is under way
  Task FillAccessories(std::uint32_t setNo);
  // Sends the changes, if any, and refreshes the caches. It stops at the first failure.
  Task SetAccessories(Ref<CommonPartyInfo> party, AccessoryChanges changes, EquipAction equipAction);

  List<Ref<CommonPartyInfo>> _partyList = List<Ref<CommonPartyInfo>>::Empty();
  int _currentIndex = 0;
  PartyEditType _partyEditType = PartyEditType::QUEST;
  int _copyFromPartyIndex = -1;

  Part<CombatPowerNumber> _combatPower{this, "_combatPower"};
  Part<TextElement> _partyNameText{this, "_partyNameText"};
  Part<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Part<Button> _autoEditButton{this, "_autoEditButton"};

 private:
  Task GenerateCards();
  void BindButtons();
  void BindCardButtons(const PartySetPanel& card);
  String TowerId() const;
  const Ref<CommonPartyTag>& TagAt(std::uint32_t setNo, std::uint32_t order) const;
  TagPlace TagPlaceOf(std::uint32_t setNo, std::uint32_t order) const;
  EditorPlace EditorPlaceAt(std::uint32_t setNo, std::uint32_t order) const;  // for other scenes
  RidersInUse RidersFor(std::uint32_t setNo, std::uint32_t order) const;
  Task Visit(std::uint32_t setNo, TaskOf<bool> screen, bool isShortcut = false);

  Task OpenPassiveSkillList(std::uint32_t setNo, std::uint32_t order);
  Task OpenAccessoryTotalEffect(std::uint32_t setNo, std::uint32_t order);
  Task OpenBuildupMenu(std::uint32_t setNo, std::uint32_t order);
  void OnClickedAccessoryEquipmentButton(std::uint32_t setNo, std::uint32_t order);
  void OnNextPageButtonClicked() const;
  Task OnHowToButtonClicked();
  Task OnAutoEditButtonClicked();

  List<Ptr<PartySetPanel>> _panels = List<Ptr<PartySetPanel>>::Empty();
  StartedTask _action;

  Part<Button> _nextPageButton{this, "_dispChangeButton"}, _howToButton{this, "_howToButton"};
  Part<Button> _partySkillButton{this, "_partySkillButton"}, _partySkillNotSetButton{this, "_partySkillNotSetButton"};
  Part<TextElement> _partySkillNameText{this, "_partySkillNameText"}, _partySkillLevelText{this, "_partySkillLvText"};
};

}  // namespace velden

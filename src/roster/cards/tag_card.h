// The wide card of one tag, over the lists from which a tavrin is picked. Its template is UI/Parts/Prefab/TagCard: as
// wide as its column (950 to 1000) and 460 high. More of its buttons are in tag_card_base.h.
#pragma once
#include "basics/define.h"
#include "roster/cards/tag_card_base.h"

namespace velden {

enum class EnumBattleActiveSkillType : std::int32_t;

// One of the card's four skills.
class TagCardSkill : public Component {
 public:
  void SetSkill(EnumBattleActiveSkillType skillType, const String& skillId) const;
  void Clear() const;

  Layout<Button> _activeSkillButton{this, "_activeSkillButton"};
  Layout<GameObject> _selectedFrame{this, "_selectedFrame"};

 private:
  Layout<GameObject> _emptyCell{this, "_emptyCell"}, _filledCell{this, "_filledCell"};
  Layout<TextElement> _txtName{this, "_txtName"}, _spText{this, "_spText"};
  Layout<AtlasImage> _atlasSkillIcon{this, "_atlasSkillIcon"}, _atlasAttributeIcon{this, "_atlasAttributeIcon"};
};

// Formerly Package011Controller.
class TagCard : public TagCardBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/TagCard";

  // Set before a fill, as TowerId is.
  bool ExcludesCityBless = false, ExcludesAccessories = true, ExcludesRegularTagBonus = false;
  bool MayRenameTavrin = false;  // a compared tag's tavrin can be renamed; the card sends the request
  Action<> OnTavrinRenamed;      // the caches have the new name
  std::uint32_t PageIndex = 0;

  // With a `comparedTag` (the tag itself, or as it was before the choice) it shows the stats, compared with that one's.
  void Set(const Ref<CommonPartyTag>& info, const Ref<CommonPartyTag>& comparedTag);
  void SetTavrinOnly(const Ref<TavrinInfo>& tavrinInfo, std::uint32_t level);  // with its egg and this proficiency
  void SetWithoutRiderStats(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo);  // tavrin: or null
  void Clear();
  void UpdateProfile() const;
  void ShowNextPage();
  bool IsDone() const { return !_waitsForImage || _characterTag->IsDone(); }

  void SetActiveSkillButtonClickedAction(const Action<>& action) const;
  void SetActiveSkillButtonClickedAction(Action<> action, int slot) const;
  void SetActiveSkillButtonsEnabled(bool enabled) const;
  void SetPowerStoneButtonClickedAction(Action<> action) const;
  void ShowSkillCursor(Common::Define::SkillType skillType, bool isSelected) const;
  void SetSkillSelectMode(bool isSelectMode) const;  // without the buttons of blessing and passive skills

  void Created() override;

 private:
  std::uint32_t PageCount() const;
  void ShowCurrentPage() const;
  void SetEmptyPage() const;
  void SetSkillPage() const;
  void SetTagParamPage() const;
  void ShowPercentages(bool areShown) const;
  void SetTavrinPage(const Ref<TavrinInfo>& tavrinInfo, bool isBracketed);
  Ref<CommonAllParameter> TavrinParamOf(const CommonPartyTag& tag) const;
  Task OpenRename();
  Task Rename(Ref<CommonPartyTag> tag, String name);

  Layout<GameObject> _emptyGroup{this, "_emptyGroup"}, _skillPageButtons{this, "_skillPageButtons"};
  Layouts<TagCardSkill> _skillCells{this, "_skillCells", 4};     // by Define::SkillType
  Layouts<TextElement> _percentTexts{this, "_percentTexts", 5};  // the tavrin's percentages beside the stats
  Layout<Button> _tavrinRenameButton{this, "_tavrinRenameButton"};
  // Formerly _powerStonetionButton.
  Optional<Button> _powerStoneButton{this, "_powerStoneButton"};
  Ref<CommonPartyTag> _comparedTag;
  bool _waitsForImage = false;
};

}  // namespace velden

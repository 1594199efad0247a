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

  Part<Button> _activeSkillButton{this, "_activeSkillButton"};
  Part<GameObject> _selectedFrame{this, "_objBlockSelected"};

 private:
  Part<GameObject> _emptyCell{this, "_objBlockEmpty"}, _filledCell{this, "_objBlockActive"};
  Part<TextElement> _skillName{this, "_txtName"}, _spText{this, "_txtBlockSp"};
  Part<AtlasImage> _atlasSkillIcon{this, "_atlasSkillIcon"}, _atlasAttributeIcon{this, "_atlasAttributeIcon"};
};

class TagCard : public TagCardBase {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/TagCard";

  // Set before a fill, as TowerId is.
  bool ExcludesCityBless = false, ExcludesAccessories = true, ExcludesRegularTagBonus = false;
  bool MayRenameTavrin = false;  // the card has a button that renames the tavrin, while it compares tags
  Action<> OnTavrinRenamed;      // is called when the state has the new name
  std::uint32_t PageIndex = 0;

  // Without a `comparedTag` the card has pages. With one, it shows only the stats, in colors that compare the two
  // tavrins.
  void Set(const Ref<CommonPartyTag>& info, const Ref<CommonPartyTag>& comparedTag);
  void SetTavrinOnly(const Ref<TavrinInfo>& tavrinInfo, std::uint32_t proficiencyLevel);
  void SetWithoutRiderStats(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo);  // null: no tavrin
  void Clear();
  void UpdateProfile() const;
  void ShowNextPage();
  bool IsDone() const { return !_waitsForImage || _tagImage->IsDone(); }

  void SetSkillClickedAction(const Action<>& action) const;
  void SetSkillClickedAction(Action<> action, int slot) const;
  void SetActiveSkillButtonsEnabled(bool enabled) const;
  void SetPowerStoneButtonClickedAction(Action<> action) const;
  void ShowSkillCursor(CardSkill skillType, bool isSelected) const;
  void SetSkillSelectMode(bool isSelectMode) const;  // true hides the buttons of the blessing and the passive skills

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

  Part<GameObject> _emptyGroup{this, "_emptyGrp"}, _skillPageButtons{this, "_skillPageButtons"};
  PartList<TagCardSkill> _skillCells{this, "_skillInfo", 4};  // by CardSkill
  PartList<TextElement> _percentTexts{this, "_parText", 5};   // the tavrin's percentages beside the stats
  Part<Button> _tavrinRenameButton{this, "_tavrinRenameButton"};
  OptionalPart<Button> _powerStoneButton{this, "_powerStoneButton"};
  Ref<CommonPartyTag> _comparedTag;
  bool _waitsForImage = false;
};

}  // namespace velden

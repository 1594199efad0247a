// A passive skill as a banner, and the modal with its whole text. The banner is as wide as its column (920 to
// 1000) and as high as its texts: at most 240 while they are shortened, and 120 as the entry that takes a skill
// out.
#pragma once
#include "basics/define.h"
#include "basics/id.h"
#include "frame/input/long_press.h"
#include "frame/sprites/atlas_image.h"
#include "roster/skills/skill_panel.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct EventEffect;
struct MasterBattlePassiveSkillRiderRecord;

struct PartySkillOptions {
  bool showsWholeText = false;
  bool ignoresTouches = false;  // for headers and cards, where the banner is no button
  std::uint32_t effectPageIndex = 0;
  bool hasPageButton = false;  // a skill with several effects gets a button that turns to the next
};

class PassiveSkillPanel : public SkillPanel {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PassiveSkillPanel";
  static constexpr int ShortenedLines = 3;

  // All of these remove the lock and the selection's marks. An id without a row switches the panel off.
  void SetPassiveSkillRider(const String& skillId, bool showsWholeText);
  void SetPassiveSkillRiderCombatPower(const String& skillId, bool showsWholeText);
  void SetPassiveSkillTavrin(const String& skillId, bool showsWholeText);
  void SetPassiveSkillTavrinCombatPower(const String& skillId, bool showsWholeText);
  void SetPassiveSkillTag(TagPassiveKind tagPassiveSkillType, const String& skillId, bool showsWholeText);
  void SetPassiveSkill(PassiveSource type, const String& skillId, bool showsWholeText,
                       TagPassiveKind tagType = TagPassiveKind::IN_FORCE);  // for any of the five types above
  void SetEventEffect(const Ref<EventEffect>& info, bool showsWholeText);
  // `skillId` is of a MasterBattlePassiveSkillPartySet. The second form shows an item in place of the icon.
  void SetPassiveSkillParty(const String& skillId, std::uint32_t level, std::uint32_t maxLevel,
                            PartySkillOptions options);
  void SetPassiveSkillParty(const String& skillId, std::uint32_t level, std::uint32_t maxLevel, EnumItemType itemType,
                            const String& itemId, PartySkillOptions options);
  void ShowWholeTextOf(const PassiveSkillPanel& shortened);  // shows the same skill, locked if the other one is
  void ShowAsRemoval(bool ignoresTouches);                   // the entry that leaves a party without a skill

  void SetSelected(bool isFocused, bool isInUse) const { _selectionMarks->Set(isFocused, isInUse); }
  void ShowOverrideMark(bool isOverride) const { _overrideMark->SetActive(isOverride); }

  Ptr<Button> GetPartySkillDetailButton() const { return _partySkillDetailButton; }  // its owner shows and binds it
  // What the panel shows now. A list compares it before it fills the panel again, and keeps the page for the same
  // skill.
  const String& ShownPartySkillSetId() const { return _shownSkillId; }
  std::uint32_t ShownPartySkillLevel() const { return _partySkillLevel; }
  std::uint32_t ShownEffectPage() const { return _partyOptions.effectPageIndex; }

  void Created() override;

 private:
  void ResetToPlainSkill();
  void ShowItem(bool isShown) const;  // false shows the skill's icon instead
  void SetKind(PassiveSource type, TagPassiveKind tagType) const;
  void SetTexts(const MasterBattlePassiveSkillRiderRecord& record, bool showsWholeText) const;
  void ShowPartySkillPage();
  void OnNextEffectButtonClicked();
  Ptr<GameObject> OpenDetailModal() const override;

  Part<GameObject> _skillContent{this, "_blockBaseObj"}, _removalContent{this, "_blockRemoveBaseObj"};
  Part<TextElement> _conditionCaption{this, "_provisoLabelText"};
  Part<TextElement> _skillLevelText{this, "_partyPassiveSkillLvText"};
  Part<AtlasImage> _skillKindIcon{this, "_atlasSkillType"}, _atlasSkillIcon{this, "_atlasSkillIcon"};
  Part<AnyThumbnail> _itemInsteadOfIcon{this, "_partySkillIconController"};
  Part<GameObject> _eventIcon{this, "_limitedTimeIconObj"};
  Part<GameObject> _combatPowerIcon{this, "_combatPowerIconObj"}, _overrideMark{this, "_overrideObj"};
  Part<GameObject> _tagConditionNote{this, "_exPassiveSkillTagInfoObj"};
  Part<GameObject> _powerConditionNote{this, "_exPassiveSkillCombatInfoObj"};
  Part<Button> _partySkillDetailButton{this, "_detailPartySkillButton"};
  Part<Button> _nextEffectButton{this, "_partySkillEffectChangeButton"};
  Part<LongPressButton> _panelButton{this, "_partyPassiveSkillBtn"};

  PassiveSource _passiveSkillType{};
  TagPassiveKind _tagPassiveSkillType{};
  String _shownSkillId = NoId;
  std::uint32_t _partySkillLevel = 1, _partySkillMaxLevel = 1, _effectPageCount = 1;
  PartySkillOptions _partyOptions;
};

class PassiveSkillModal : public PlainModal {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PassiveSkillModal";
  void Open(const PassiveSkillPanel& shortened);

 private:
  Part<PassiveSkillPanel> _wholePassiveSkill{this, "_passiveSkillBannerCtrl"};
};

}  // namespace velden

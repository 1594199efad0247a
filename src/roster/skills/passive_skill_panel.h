// A passive skill as a banner, and the modal of its whole text. The banner's template is as wide as its column (920 to
// 1000) and as high as its texts: at most 240 while they are shortened, 120 as the entry that takes a skill out.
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
  bool isWhole = false;
  bool isInert = false;  // as on headers and cards
  std::uint32_t effectPageIndex = 0;
  bool hasPageButton = false;  // a skill with several effects gets a button that turns to the next
};

// Formerly UiParts027Controller.
class PassiveSkillPanel : public SkillPanel {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PassiveSkillPanel";
  static constexpr int ShortenedLines = 3;
  using PassiveSkillType = Common::Define::PassiveSkillType;
  using TagPassiveSkillType = Common::Define::TagPassiveSkillType;

  // A fill takes off the lock and the selection's marks. An id without a row switches the panel off.
  void SetPassiveSkillRider(const String& skillId, bool isWhole);
  void SetPassiveSkillRiderCombatPower(const String& skillId, bool isWhole);
  void SetPassiveSkillTavrin(const String& skillId, bool isWhole);
  void SetPassiveSkillTavrinCombatPower(const String& skillId, bool isWhole);
  void SetPassiveSkillTag(TagPassiveSkillType tagPassiveSkillType, const String& skillId, bool isWhole);
  void SetPassiveSkill(PassiveSkillType type, const String& skillId, bool isWhole,
                       TagPassiveSkillType tagType = TagPassiveSkillType::IN_FORCE);  // any of these five
  void SetPassiveSkillLimitedTime(const Ref<EventEffect>& info, bool isWhole);
  // `skillId` is of a MasterBattlePassiveSkillPartySet. The second form shows an item in place of the icon.
  void SetPassiveSkillParty(const String& skillId, std::uint32_t lv, std::uint32_t lvMax, PartySkillOptions options);
  void SetPassiveSkillParty(const String& skillId, std::uint32_t lv, std::uint32_t lvMax, EnumItemType itemType,
                            const String& itemId, PartySkillOptions options);
  void SetWhole(const PassiveSkillPanel& shortened);  // the same skill, with its lock
  void ShowAsRemoval(bool isInert);                   // the entry that leaves a party without one

  void SetSelected(bool isFocused, bool isInUse) const { _selectionMarks->Set(isFocused, isInUse); }
  void ShowOverrideMark(bool isOverride) const { _overrideObj->SetActive(isOverride); }

  Ptr<Button> GetPartySkillDetailButton() const { return _detailPartySkillButton; }  // its owner shows and binds it
  // What it showed last, so that a cell that is refilled keeps its page.
  const String& ShownPartySkillSetId() const { return _setSkillId; }
  std::uint32_t ShownPartySkillLevel() const { return _partyPassiveSkillLv; }
  std::uint32_t ShownEffectPage() const { return _partyOptions.effectPageIndex; }

  void Created() override;

 private:
  void ResetLook();
  void ShowItem(bool isShown) const;  // or the icon
  void SetKind(PassiveSkillType type, TagPassiveSkillType tagType) const;
  void SetTexts(const MasterBattlePassiveSkillRiderRecord& record, bool isWhole) const;
  void ShowPartySkillPage();
  void OnPartySkillEffectChangeButtonClicked();
  Ptr<GameObject> OpenDetailModal() const override;

  Layout<GameObject> _blockBaseObj{this, "_blockBaseObj"}, _blockRemoveBaseObj{this, "_blockRemoveBaseObj"};
  Layout<TextElement> _conditionCaption{this, "_conditionCaption"};
  Layout<TextElement> _partyPassiveSkillLvText{this, "_partyPassiveSkillLvText"};
  Layout<AtlasImage> _atlasSkillType{this, "_atlasSkillType"}, _atlasSkillIcon{this, "_atlasSkillIcon"};
  Layout<AnyThumbnailController> _partySkillIconController{this, "_partySkillIconController"};
  Layout<GameObject> _limitedTimeIconObj{this, "_limitedTimeIconObj"};
  Layout<GameObject> _combatPowerIconObj{this, "_combatPowerIconObj"}, _overrideObj{this, "_overrideObj"};
  Layout<GameObject> _tagConditionNote{this, "_tagConditionNote"};
  Layout<GameObject> _powerConditionNote{this, "_powerConditionNote"};
  Layout<Button> _detailPartySkillButton{this, "_detailPartySkillButton"};
  Layout<Button> _partySkillEffectChangeButton{this, "_partySkillEffectChangeButton"};
  Layout<LongPressButton> _partyPassiveSkillBtn{this, "_partyPassiveSkillBtn"};

  PassiveSkillType _passiveSkillType{};
  TagPassiveSkillType _tagPassiveSkillType{};
  String _setSkillId = NoId;
  std::uint32_t _partyPassiveSkillLv = 1, _partyPassiveSkillLvMax = 1, _partySkillEffectPageCount = 1;
  PartySkillOptions _partyOptions;
};

// Formerly UiParts027ModalController.
class PassiveSkillModal : public UIVeldenModalController {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PassiveSkillModal";
  void Open(const PassiveSkillPanel& shortened);

 private:
  Layout<PassiveSkillPanel> _passiveSkillBannerCtrl{this, "_passiveSkillBannerCtrl"};
};

}  // namespace velden

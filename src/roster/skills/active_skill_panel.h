// An active skill as a banner, and the modal with its whole text. The banner is as wide as its column (920 to
// 1000) and as high as its texts: at most 330 while they are shortened, and 120 as the entry that takes a skill
// out.
#pragma once
#include "basics/id.h"
#include "frame/sprites/atlas_image.h"
#include "roster/skills/skill_panel.h"

namespace velden {

enum class EnumBattleActiveSkillType : std::int32_t;

class ActiveSkillPanel : public SkillPanel {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ActiveSkillPanel";
  static constexpr int ShortenedLines = 2;

  // These remove the lock and all marks. An id without a row switches the panel off.
  void SetSkill(EnumBattleActiveSkillType skillType, const String& skillId, bool showsWholeText);
  void SetTagSkill(const String& skillId, bool showsWholeText);
  void SetRiderSkill(const String& skillId, bool showsWholeText);
  void SetTavrinSkill(const String& skillId, bool showsWholeText);

  void ShowWholeTextOf(const ActiveSkillPanel& shortened);  // shows the same skill, locked if the other one is

  void ShowAsRemoval(bool isRemoval);  // the entry that leaves the slot empty
  bool IsRemoval = false;

  void ShowInUseLabel(bool isShown) const { _selectionMarks->ShowLabel(isShown); }
  void ShowFrame(bool isShown) const { _selectionMarks->ShowFrame(isShown); }
  void SetInUseText(bool isSelected) const { _selectionMarks->SetInUseText(isSelected); }  // "設定中" or "変更前"
  void ShowAsTaken(bool isTaken, const String& reason) const;  // covers the skill, which can't be chosen then
  void SetSkillBannerButtonClickedAction(Action<> action) const;

 private:
  Ptr<GameObject> OpenDetailModal() const override;

  Part<Button> _skillBannerButton{this, "_skillBannerButton"};
  Part<GameObject> _contents{this, "_contentsObj"}, _removalBlock{this, "_contentsRemoveObj"};
  Part<AtlasImage> _skillKindIcon{this, "_atlasSkillTypeIcon"}, _atlasSkillIcon{this, "_atlasSkillIcon"};
  Part<AtlasImage> _atlasAttributeIcon{this, "_atlasAttributeIcon"};
  Part<TextElement> _attributeText{this, "_attributeText"}, _detailText{this, "_detailText"};
  Part<GameObject> _powerBlock{this, "_powerObj"}, _takenCover{this, "_notSelectFilterObj"};
  Part<TextElement> _powerText{this, "_powerText"}, _consumeSpText{this, "_consumeSpText"};
  Part<GameObject> _limitsBlock{this, "_limitsObj"};  // holds the next two
  Part<TextElement> _skillCountText{this, "_skillCountText"}, _cooldownText{this, "_skillCoolTimeText"};
  Part<TextElement> _takenReason{this, "_notSelectText"};
  EnumBattleActiveSkillType _skillType{};
  String _skillId = NoId;
};

class ActiveSkillModal : public PlainModal {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ActiveSkillModal";
  void Open(const ActiveSkillPanel& shortened);

 private:
  Part<ActiveSkillPanel> _wholeActiveSkill{this, "_skillBannerCtrl"};
};

}  // namespace velden

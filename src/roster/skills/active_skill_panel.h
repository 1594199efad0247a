// An active skill as a banner, and the modal of its whole text. The banner's template is as wide as its column (920 to
// 1000) and as high as its texts: at most 330 while they are shortened, 120 as the entry that takes a skill out.
#pragma once
#include "basics/id.h"
#include "frame/sprites/atlas_image.h"
#include "roster/skills/skill_panel.h"

namespace velden {

enum class EnumBattleActiveSkillType : std::int32_t;

// Formerly UiParts026Controller.
class ActiveSkillPanel : public SkillPanel {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ActiveSkillPanel";
  static constexpr int ShortenedLines = 2;

  // A fill takes off the lock, the frames and the filter. An id without a row switches the panel off.
  void SetSkill(EnumBattleActiveSkillType skillType, const String& skillId, bool isWhole);
  void SetTagSkill(const String& skillId, bool isWhole);
  void SetRiderSkill(const String& skillId, bool isWhole);
  void SetTavrinSkill(const String& skillId, bool isWhole);

  void SetWhole(const ActiveSkillPanel& shortened);  // the same skill, with its lock

  void ShowAsRemoval(bool isRemoval);  // the entry that leaves the slot empty
  bool IsRemoval = false;

  void ShowInUseLabel(bool isShown) const { _selectionMarks->ShowLabel(isShown); }
  void ShowFrame(bool isShown) const { _selectionMarks->ShowFrame(isShown); }
  void SetLabel(bool isSelected) const { _selectionMarks->SetLabel(isSelected); }  // "設定中" or "変更前"
  void ShowAsTaken(bool isShown, const String& info) const;
  void SetSkillBannerButtonClickedAction(Action<> action) const;

 private:
  Ptr<GameObject> OpenDetailModal() const override;

  Layout<Button> _skillBannerButton{this, "_skillBannerButton"};
  Layout<GameObject> _contentsObj{this, "_contentsObj"}, _contentsRemoveObj{this, "_contentsRemoveObj"};
  Layout<AtlasImage> _atlasSkillTypeIcon{this, "_atlasSkillTypeIcon"}, _atlasSkillIcon{this, "_atlasSkillIcon"};
  Layout<AtlasImage> _atlasAttributeIcon{this, "_atlasAttributeIcon"};
  Layout<TextElement> _attributeText{this, "_attributeText"}, _detailText{this, "_detailText"};
  Layout<GameObject> _powerObj{this, "_powerObj"}, _notSelectFilterObj{this, "_notSelectFilterObj"};
  Layout<TextElement> _powerText{this, "_powerText"}, _consumeSpText{this, "_consumeSpText"};
  Layout<GameObject> _limitsObj{this, "_limitsObj"};  // around the next two
  Layout<TextElement> _skillCountText{this, "_skillCountText"}, _skillCoolTimeText{this, "_skillCoolTimeText"};
  Layout<TextElement> _notSelectText{this, "_notSelectText"};
  EnumBattleActiveSkillType _skillType{};
  String _skillId = NoId;
};

// Formerly UiParts026ModalController.
class ActiveSkillModal : public UIVeldenModalController {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ActiveSkillModal";
  void Open(const ActiveSkillPanel& shortened);

 private:
  Layout<ActiveSkillPanel> _skillBannerCtrl{this, "_skillBannerCtrl"};
};

}  // namespace velden

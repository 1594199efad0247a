// The windows of an accessory's passive skill: which ones it may draw, and what a batch has brought.
#pragma once
#include "frame/screens/modal.h"
#include "roster/accessories/parts/skill_table.h"

namespace velden {

struct OutputBoxAccessorySkillBulk;

class AccessorySkillListModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessorySkillListModal";
  void Open(const CommonBoxAccessory& accessory);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<AccessorySkillTable> _skillTable{this, "_skillTable"};
};

class AccessorySkillResultModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessorySkillReplaceModal";
  // `batchSize`: how many items were sent. The answer says how many were left over.
  void Open(const OutputBoxAccessorySkillBulk& answer, const String& oldSkill, const CommonAllItem& costItem,
            std::uint32_t batchSize);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CloseByButton() override;

  Part<TextElement> _headText{this, "_headText"};
  Part<TextElement> _oldSkillText{this, "_oldSkillText"}, _newSkillText{this, "_newSkillText"};
  Part<GameObject> _newSkillMark{this, "_skillNewObj"}, _arrow{this, "_arrowObj"};
  Part<AnyThumbnail> _itemThumbnail{this, "_itemThumb"};
  Part<TextElement> _usedCountText{this, "_costNum"}, _returnedCountText{this, "_returnNum"};
};

}  // namespace velden

#include "roster/build_up/select/confirm_modals.h"

#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/layout.h"
#include "frame/screens/confirm_modal.h"
#include "roster/build_up/parts/cost_rows.h"

namespace velden {

class BuildupCostModal : public ConfirmModal {
 protected:
  void AddRows(const BuildupMaterialList& materials) {
    constexpr float MaxHeight = 1000;  // a longer list scrolls
    _scroll->gameObject().SetActive(!materials.empty());
    for (auto& item : materials)
      _itemTemplate.Create(_scroll->content.get())
          ->Set(item.ItemType, item.ItemId, item.ConsumeAmount, item.Amount, item.Amount - item.ConsumeAmount);
    LayoutController::Rebuild(transform());
    _scroll->Get<LayoutElement>()->preferredHeight = std::min(_scroll->content->transform.Size().y, MaxHeight);
  }

  Part<TextElement> _confirmText{this, "_confirmText"};

 private:
  Part<ScrollRect> _scroll{this, "_scroll"};
  Template<CostRow> _itemTemplate{this, "_itemPrefab", CostRow::PREFAB};
};

class LevelUpConfirmModal : public BuildupCostModal {
 public:
  void Init(const BuildupMaterialList& materials, const String& text, bool isSkillChange) {
    if (!text.IsNullOrEmpty()) _confirmText->text = text;
    if (isSkillChange) _titleText->text = "特性変化の確認";
    _attentionNote->SetActive(isSkillChange);
    _costOnlyRow->gameObject().SetActive(isSkillChange && !materials.empty());
    if (!isSkillChange)
      AddRows(materials);
    else if (!materials.empty())
      _costOnlyRow->Set(materials.back().ItemType, materials.back().ItemId, materials.back().ConsumeAmount);
    Open();
  }

 private:
  Part<CostOnlyRow> _costOnlyRow{this, "_wholeCostRow"};
  Part<TextElement> _titleText{this, "_titleText"};
  Part<GameObject> _attentionNote{this, "_attentionObj"};
};

class BuildupConfirmModal : public BuildupCostModal {
 public:
  static constexpr auto UseCommonItemFormat = "{0}不足分は、{1}から使用しています。";

  void Init(BuildupType type, const BuildupMaterialList& materials, const String& commonItemName) {
    struct Lines {
      const char* question;
      const char* ownItem;  // null if no common material makes up for it
    };
    constexpr Lines LinesByType[] = {{"", nullptr},
                                     {"以下の素材を消費して限界突破しますか？", "宝珠"},
                                     {"以下の素材を消費して真・限界突破しますか？", nullptr},
                                     {"以下の素材を消費して潜在能力を開花しますか？", "花鱗"},
                                     {"以下の素材を消費して信頼度をアップしますか？", ""},
                                     {"以下の素材を使用して上限解放しますか？", nullptr}};
    const Lines& lines = LinesByType[static_cast<int>(type)];
    _confirmText->text = lines.question;
    bool usesCommonItem = lines.ownItem && !commonItemName.IsNullOrEmpty();
    _commonItemText->gameObject().SetActive(usesCommonItem);
    if (usesCommonItem) _commonItemText->text = Format(UseCommonItemFormat, lines.ownItem, commonItemName);
    AddRows(materials);
    Open();
  }

 private:
  Part<TextElement> _commonItemText{this, "_commonItemText"};
};

VELDEN_COMPONENT(LevelUpConfirmModal, "BuildupBreedLevelupConfirmController")
VELDEN_COMPONENT(BuildupConfirmModal, "BuildupConfirmModalController")

TaskOf<bool> ConfirmLevelup(BuildupMaterialList materials, String text, bool isSkillChange) {
  return AnswerOf<LevelUpConfirmModal>("UI/Buildup/Prefab/BuildupBreedLevelupConfirm", materials, text, isSkillChange);
}

TaskOf<bool> ConfirmBuildup(BuildupType type, BuildupMaterialList materials, String commonItemName) {
  return AnswerOf<BuildupConfirmModal>("UI/Buildup/Prefab/BuildupConfirmModal", type, materials, commonItemName);
}

}  // namespace velden

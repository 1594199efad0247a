#include "roster/build_up/select/confirm_modals.h"

#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/layout.h"
#include "frame/screens/confirm_modal.h"
#include "roster/build_up/parts/cost_rows.h"

namespace velden {

class BuildupCostModal : public ConfirmModal {
 protected:
  void AddRows(const BuildupItemList& itemList) {
    constexpr float MaxHeight = 1000;  // a longer list scrolls
    _scroll->gameObject().SetActive(!itemList.empty());
    for (auto& item : itemList)
      _itemPrefab.Create(_scroll->content.get())
          ->Set(item.ItemType, item.ItemId, item.ConsumeAmount, item.Amount, item.Amount - item.ConsumeAmount);
    LayoutController::Rebuild(transform());
    _scroll->Get<LayoutElement>()->preferredHeight = std::min(_scroll->content->transform.Size().y, MaxHeight);
  }

  Layout<TextElement> _confirmText{this, "_confirmText"};

 private:
  Layout<ScrollRect> _scroll{this, "_scroll"};
  Template<CostRow> _itemPrefab{this, "_itemPrefab", CostRow::PREFAB};
};

class LevelupConfirmModalController : public BuildupCostModal {
 public:
  void Init(const BuildupItemList& itemList, const String& text, bool isSkillChange) {
    if (!text.IsNullOrEmpty()) _confirmText->text = text;
    if (isSkillChange) _titleText->text = "特性変化の確認";
    _attentionObj->SetActive(isSkillChange);
    _wholeCostRow->gameObject().SetActive(isSkillChange && !itemList.empty());
    if (!isSkillChange)
      AddRows(itemList);
    else if (!itemList.empty())
      _wholeCostRow->Set(itemList.back().ItemType, itemList.back().ItemId, itemList.back().ConsumeAmount);
    Open();
  }

 private:
  Layout<WholeCostRow> _wholeCostRow{this, "_wholeCostRow"};
  Layout<TextElement> _titleText{this, "_titleText"};
  Layout<GameObject> _attentionObj{this, "_attentionObj"};
};

class BuildupConfirmModalController : public BuildupCostModal {
 public:
  static constexpr auto UseCommonItemFormat = "{0}不足分は、{1}から使用しています。";

  void Init(BuildupType type, const BuildupItemList& itemList, const String& commonItemName) {
    struct Lines {
      const char* question;
      const char* ownItem;  // null: no common material makes up for it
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
    AddRows(itemList);
    Open();
  }

 private:
  Layout<TextElement> _commonItemText{this, "_commonItemText"};
};

VELDEN_COMPONENT(LevelupConfirmModalController)
VELDEN_COMPONENT(BuildupConfirmModalController)

TaskOf<bool> ConfirmLevelup(BuildupItemList itemList, String text, bool isSkillChange) {
  return AnswerOf<LevelupConfirmModalController>("UI/Buildup/Prefab/BuildupBreedLevelupConfirm", itemList, text,
                                                 isSkillChange);
}

TaskOf<bool> ConfirmBuildup(BuildupType type, BuildupItemList itemList, String commonItemName) {
  return AnswerOf<BuildupConfirmModalController>("UI/Buildup/Prefab/BuildupConfirmModal", type, itemList,
                                                 commonItemName);
}

}  // namespace velden

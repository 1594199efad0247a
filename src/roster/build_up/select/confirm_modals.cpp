#include "roster/build_up/select/confirm_modals.h"

#include "frame/screens/modal.h"
#include "frame/screens/sub_screen.h"
#include "home/menu/global_menu.h"
#include "sound/se.h"
#include "ui_parts/build_up/cost_rows.h"

namespace velden {

class BuildupCostModal : public VeldenModalBaseController {
 public:
  Action<bool> OnFinishAction;  // once it has closed; true: by its OK button

  void OnModalCloseAction() override {
    if (OnFinishAction) OnFinishAction(_isOk);
    VeldenModalBaseController::OnModalCloseAction();
  }

 protected:
  void AddRows(const BuildupItemList& itemList) {
    for (auto& item : itemList)
      _itemPrefab.Create(_contentObj.get())
          ->Set(item.ItemType, item.ItemId, item.ConsumeAmount, item.Amount, item.Amount - item.ConsumeAmount);
  }
  void Open() {
    PlaySe(Se::SND_SYSTEM_INFOMENU);
    OnClick(_okButton, &BuildupCostModal::OnOkButtonClicked);
    SetCloseButtonAction([modal = Ptr<BuildupCostModal>(this)] { return Close(modal); });
    ModalOpen();
  }

  Layout<TextElement> _confirmText{this, "_confirmText"};

 private:
  void OnOkButtonClicked() {
    if (_isClosing) return;
    PlaySe(Se::SND_SYSTEM_KETTEI);
    _isOk = true;
    GlobalMenuController::Instance()->BackButtonExecute();
  }

  // A way back runs behind the touch blocker, so nothing is pressed until the window has gone.
  static Task Close(Ptr<BuildupCostModal> modal) {
    if (!modal) co_return;
    modal->_isClosing = true;
    if (!modal->_isOk) PlaySe(Se::SND_SYSTEM_CANCEL);
    modal->ModalClose();
    while (modal) co_await NextFrame();
  }

  Layout<Button> _okButton{this, "_okButton"};
  Layout<GameObject> _contentObj{this, "_contentObj"};
  Template<Package097Controller> _itemPrefab{this, "_itemPrefab", Package097Controller::PREFAB};
  bool _isOk = false, _isClosing = false;
};

class BuildupBreedLevelupConfirmController : public BuildupCostModal {
 public:
  void Init(const BuildupItemList& itemList, const String& text, bool allCost) {
    if (!text.IsNullOrEmpty()) _confirmText->text = text;
    _attentionObj->SetActive(allCost);
    _package097AccessoryCtrl->gameObject().SetActive(allCost && !itemList.empty());
    if (!allCost)
      AddRows(itemList);
    else if (!itemList.empty())
      _package097AccessoryCtrl->Set(itemList.back().ItemType, itemList.back().ItemId, itemList.back().ConsumeAmount);
    Open();
  }

 private:
  Layout<Package097AccessoryController> _package097AccessoryCtrl{this, "_package097AccessoryCtrl"};
  Layout<GameObject> _attentionObj{this, "_attentionObj"};
};

class BuildupConfirmModalController : public BuildupCostModal {
 public:
  static constexpr auto USE_COMMON_ITEM_FORMAT = "{0}不足分は、{1}から使用しています。";

  void Init(BuildupBreedType type, const BuildupItemList& itemList, const String& useCommonItemName) {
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
    bool usesCommonItem = lines.ownItem && !useCommonItemName.IsNullOrEmpty();
    _commonItemText->gameObject().SetActive(usesCommonItem);
    if (usesCommonItem) _commonItemText->text = Format(USE_COMMON_ITEM_FORMAT, lines.ownItem, useCommonItemName);
    AddRows(itemList);
    Open();
  }

 private:
  Layout<TextElement> _commonItemText{this, "_commonItemText"};
};

VELDEN_COMPONENT(BuildupBreedLevelupConfirmController)
VELDEN_COMPONENT(BuildupConfirmModalController)

namespace {

template <class Modal, class... Arguments>
TaskOf<bool> AnswerOf(String path, Arguments... arguments) {
  auto isOk = New<bool>(false);
  SubScreen<Modal> modal(path);
  modal->OnFinishAction = [isOk](bool flag) { *isOk = flag; };
  modal->Init(arguments...);
  co_await modal.Closed();
  co_return *isOk;
}

}  // namespace

TaskOf<bool> ConfirmLevelup(BuildupItemList itemList, String text, bool allCost) {
  return AnswerOf<BuildupBreedLevelupConfirmController>("UI/Buildup/Prefab/BuildupBreedLevelupConfirm", itemList, text,
                                                        allCost);
}

TaskOf<bool> ConfirmBuildup(BuildupBreedType type, BuildupItemList itemList, String useCommonItemName) {
  return AnswerOf<BuildupConfirmModalController>("UI/Buildup/Prefab/BuildupConfirmModal", type, itemList,
                                                 useCommonItemName);
}

}  // namespace velden

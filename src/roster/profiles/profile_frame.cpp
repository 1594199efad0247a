#include "roster/profiles/profile_frame.h"

#include "frame/screens/open_list.h"
#include "home/menu/global_menu.h"
#include "sound/se.h"

namespace velden {

void ProfileFrame::SetSortingOrder(std::int32_t sort) const {
  _bgCanvas->sortingOrder = sort + 1;
  _uiCanvas->sortingOrder = sort + 2;
}

void ProfileFrame::OpenFrame() {
  OpenEntry& entry = OpenList::Of(gameObject());
  entry.header = false;
  entry.way = [this] { OnBackButtonClicked(); };
  bool isFooterInReach = GlobalMenuController::Instance()->IsShown() &&
                         _uiCanvas->sortingOrder.value < GlobalMenuController::_RENDER_ORDER;
  _footerRoom->SetActive(isFooterInReach);
  if (!isFooterInReach) _isBtnBackEnable = true;
  _btnBack->gameObject().SetActive(_isBtnBackEnable);
  OnClick(_btnBack, [this] { OpenList::Leave(gameObject()); });
}

void ProfileFrame::CloseFrame() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  gameObject().Destroy();
  if (OnFinishAction) OnFinishAction();
}

void ProfileFrame::ShowWaysBack(bool isShown) const {
  _btnBack->gameObject().SetActive(isShown && _isBtnBackEnable);
  OpenList::Of(gameObject()).footer = isShown ? std::nullopt : std::optional(false);
}

void ProfileFrame::SetPagingInteractable(bool isInteractable) const {
  _leftButton->interactable = isInteractable;
  _rightButton->interactable = isInteractable;
}

void ProfileFrame::StepIndex(std::int32_t step, std::int32_t count) {
  _index += step;
  if (_index < 0) _index = count - 1;
  if (_index >= count) _index = 0;
}

}  // namespace velden

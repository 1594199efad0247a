#include "frame/popups/popup_with_image.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "frame/input/input_locks.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(PopupWithImageController)

bool PopupWithImageController::ShowPages(List<PicturePage> list, Action<> act) {
  _currentPage = 0;
  _inData = list;
  _maxPage = list.Count();
  _actClose = std::move(act);
  if (!_maxPage) return false;

  OnClick(_btnPrevPage, &PopupWithImageController::ChangePrevPage);
  OnClick(_btnNextPage, &PopupWithImageController::ChangeNextPage);
  SetUsualCloseAction();
  StartTask(LoadAndOpen());
  return true;
}

// What it explains can't be left while the pictures load.
Task PopupWithImageController::LoadAndOpen() {
  TouchBlock block;
  auto paths = List<String>::Empty();
  for (const PicturePage& page : _inData) paths.Add(page.ImagePath);
  _spriteList = co_await ResourceLoading::LoadSprites(this, paths);
  FitToTexts();
  ChangePage(_currentPage);
  ModalOpen();
}

// As high as the longest text needs, so that the window stands still while pages turn.
void PopupWithImageController::FitToTexts() {
  constexpr float Margin = 40;
  LayoutController::Rebuild(transform());
  float highest = 0;
  for (const PicturePage& page : _inData) {
    _dispText->text = page.Text;
    highest = std::max(highest, _dispText->PreferredHeight());
  }
  auto& room = _dispText->Get<LayoutElement>()->preferredHeight;
  room = std::min<float>(room, highest + Margin);
}

void PopupWithImageController::ChangePage(std::int32_t page) {
  if (page < 0 || page >= _maxPage) return;
  _currentPage = page;
  _dispTitle->text = _inData[page].Title;
  _dispText->text = _inData[page].Text;
  _dispPageNum->text = Format("{0}/{1}", page + 1, _maxPage);
  _dispImage->sprite = _spriteList[page];
  _dispImage->SetEnabled(bool(_spriteList[page]));
  _paging->SetActive(_maxPage > 1);
  _btnPrevPage->gameObject().SetActive(page > 0);
  _btnNextPage->gameObject().SetActive(page < _maxPage - 1);
}

void PopupWithImageController::ChangePrevPage() { TurnPage(-1); }
void PopupWithImageController::ChangeNextPage() { TurnPage(1); }
void PopupWithImageController::TurnPage(std::int32_t by) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ChangePage(_currentPage + by);
}

void PopupWithImageController::OnModalCloseAction() {
  if (_actClose) _actClose();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden

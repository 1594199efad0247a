#include "frame/popups/picture_pages_modal.h"

#include <algorithm>

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "frame/input/input_locks.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(PicturePagesModal, "PopupWithImageController")

bool PicturePagesModal::ShowPages(List<PicturePage> list, Action<> onClosed) {
  _currentPage = 0;
  _pages = list;
  _pageCount = list.Count();
  _onClosed = std::move(onClosed);
  if (!_pageCount) return false;

  OnClick(_previousPageButton, &PicturePagesModal::ShowPreviousPage);
  OnClick(_nextPageButton, &PicturePagesModal::ShowNextPage);
  SetUsualCloseAction();
  StartTask(LoadAndOpen());
  return true;
}

// Until the pictures are loaded, the player can't leave the screen that they explain.
Task PicturePagesModal::LoadAndOpen() {
  TouchBlock block;
  auto paths = List<String>::Empty();
  for (const PicturePage& page : _pages) paths.Add(page.ImagePath);
  _pictures = co_await ResourceLoading::LoadSprites(this, paths);
  FitToTexts();
  ShowPage(_currentPage);
  ModalOpen();
}

// As high as the longest text needs, so that the window stands still while pages turn.
void PicturePagesModal::FitToTexts() {
  constexpr float Margin = 40;
  LayoutController::Rebuild(transform());
  float highest = 0;
  for (const PicturePage& page : _pages) {
    _text->text = page.Text;
    highest = std::max(highest, _text->PreferredHeight());
  }
  auto& room = _text->Get<LayoutElement>()->preferredHeight;
  room = std::min<float>(room, highest + Margin);
}

void PicturePagesModal::ShowPage(std::int32_t page) {
  if (page < 0 || page >= _pageCount) return;
  _currentPage = page;
  _title->text = _pages[page].Title;
  _text->text = _pages[page].Text;
  _pageNumber->text = Format("{0}/{1}", page + 1, _pageCount);
  _picture->sprite = _pictures[page];
  _picture->SetEnabled(bool(_pictures[page]));
  _paging->SetActive(_pageCount > 1);
  _previousPageButton->gameObject().SetActive(page > 0);
  _nextPageButton->gameObject().SetActive(page < _pageCount - 1);
}

void PicturePagesModal::ShowPreviousPage() { TurnPage(-1); }
void PicturePagesModal::ShowNextPage() { TurnPage(1); }
void PicturePagesModal::TurnPage(std::int32_t distance) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ShowPage(_currentPage + distance);
}

void PicturePagesModal::OnModalCloseAction() {
  if (_onClosed) _onClosed();
  ModalWindow::OnModalCloseAction();
}

}  // namespace velden

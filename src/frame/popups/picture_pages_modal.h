// Explains something on a few pages, each with a title, a text and a picture:
//
//   auto* popup = Templates::Create<PicturePagesModal>("UI/Common/Prefab/PopupWithImage");
//   if (!popup->ShowPages(pages)) popup->gameObject().Destroy();
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "frame/screens/modal.h"

namespace velden {

struct PicturePage {
  String Title, Text, ImagePath;
};

class PicturePagesModal : public ModalWindow {
 public:
  // It opens when all pictures are there. False: there are no pages.
  bool ShowPages(List<PicturePage> list, Action<> onClosed = {});

  void ShowPage(std::int32_t page);  // from 0; others are ignored
  void ShowPreviousPage();
  void ShowNextPage();
  void OnModalCloseAction() override;

 private:
  Task LoadAndOpen();
  void FitToTexts();
  void TurnPage(std::int32_t distance);
  Part<TextElement> _title{this, "_dispTitle"}, _text{this, "_dispText"}, _pageNumber{this, "_dispPageNum"};
  Part<Image> _picture{this, "_dispImage"};
  Part<GameObject> _paging{this, "Paging"};
  Part<Button> _previousPageButton{this, "_btnPrevPage"}, _nextPageButton{this, "_btnNextPage"};
  List<PicturePage> _pages = List<PicturePage>::Empty();
  Array<Ref<Sprite>> _pictures;
  std::int32_t _currentPage = 0, _pageCount = 0;
  Action<> _onClosed;
};

}  // namespace velden

#include "roster/books/picture_books.h"

#include "frame/screens/open_list.h"
#include "roster/books/book_entries.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tavrin_thumbnail.h"
#include "sound/se.h"
#include "state/economy/item_info.h"
#include "state/items_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PictureBookGrid)

void PictureBookGrid::Fill(std::int32_t count, Action<ThumbnailBaseController&, std::int32_t> show) {
  _show = std::move(show);
  Refill(count);
  ResetScrollBarPos();
}

// A book of `entries`, of which the profiles know only those that are `obtained`.
template <class Info, class Thumbnail>
void PictureBookController::Open(const List<Ref<Info>>& entries, const List<Ref<Info>>& obtained,
                                 void (*show)(Thumbnail&, const Ref<Info>&, const Place&)) {
  Action<std::int32_t> onSideButtonClicked = Guard(this, [this, entries, obtained](std::int32_t index) {
    if (index >= 0 && index < obtained.Count()) _verticalController->ScrollTo(entries.IndexOf(obtained[index]));
  });
  _verticalController->Fill(entries.Count(), [=](ThumbnailBaseController& thumbnail, std::int32_t index) {
    Place place{obtained.IndexOf(entries[index]), onSideButtonClicked};
    bool isObtained = place.index >= 0;
    thumbnail.ResetLoading();
    thumbnail.SetLongPressButtonEnable(isObtained);
    thumbnail.SetIsLongPressDetail(false);
    thumbnail.SetIsCloseDetail(!isObtained);
    thumbnail.SetIsClickDetail(isObtained);
    show(static_cast<Thumbnail&>(thumbnail), entries[index], place);
  });

  _countText->text = Format("{0}/{1}", obtained.Count(), entries.Count());
  _countGauge->SetValue(static_cast<float>(obtained.Count()) / static_cast<float>(std::max(entries.Count(), 1)));
  OpenList::Of(gameObject()).way = [this] { Close(); };
}

void PictureBookController::Close() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  gameObject().Destroy();
}

class RiderPictureBookController : public PictureBookController {
  void Setup() override {
    auto entries = BookEntries::CreateRideList();
    Open(entries, VeldenManager::state->roster->riderListNoBox, SetRiderThumbnail);
  }
  static void SetRiderThumbnail(RiderThumbnailController& thumbnail, const Ref<RiderInfo>& rider, const Place& place) {
    thumbnail.SetBookRider(rider, {.isNoInfo = true});
    thumbnail.SetDisable(place.index < 0);
    thumbnail.Pages = {VeldenManager::state->roster->riderListNoBox, place.index, place.onSideButtonClicked};
  }
};
VELDEN_COMPONENT(RiderPictureBookController)

class TavrinPictureBookController : public PictureBookController {
  void Setup() override {
    auto entries = BookEntries::CreateTavrinList();
    Open(entries, VeldenManager::state->roster->tavrinListBook, SetTavrinThumbnail);
  }
  static void SetTavrinThumbnail(TavrinThumbnailController& thumbnail, const Ref<TavrinInfo>& tavrin,
                                 const Place& place) {
    thumbnail.SetTavrinBook(tavrin);
    thumbnail.ShowInformation();
    thumbnail.HideInfoBlock();
    thumbnail.SetCommonIcon(TavrinThumbnailController::CommonIconType::NONE);
    thumbnail.SetLimitedTimeItem(false);
    thumbnail.SetDisable(place.index < 0);
    thumbnail.Pages = {VeldenManager::state->roster->tavrinListBook, place.index, place.onSideButtonClicked};
  }
};
VELDEN_COMPONENT(TavrinPictureBookController)

class MemoryStonePictureBookController : public PictureBookController {
  void Setup() override {
    auto entries = BookEntries::CreateMemoryStoneList();
    Open(entries, VeldenManager::state->items->memoryStoneListBook, SetItemThumbnail);
  }
  static void SetItemThumbnail(ItemThumbnailBaseController& thumbnail, const Ref<ItemInfo>& stone, const Place& place) {
    thumbnail.SetBookItem(stone, ItemPictureBookType::MEMORY_STONE, place.onSideButtonClicked);
  }
};
VELDEN_COMPONENT(MemoryStonePictureBookController)

}  // namespace velden

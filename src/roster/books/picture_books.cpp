#include "roster/books/picture_books.h"

#include "frame/screens/open_list.h"
#include "roster/books/book_entries.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tavrin_thumbnail.h"
#include "sound/se.h"
#include "state/economy/item_info.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(PictureBookGrid)

void PictureBookGrid::Fill(std::int32_t count, Action<ThumbnailBase&, std::int32_t> show) {
  _show = std::move(show);
  Refill(count);
  ScrollToTop();
}

namespace {
bool IsObtained(const RiderInfo& rider) { return rider.Rarity > 0; }
bool IsObtained(const TavrinInfo& tavrin) { return tavrin.Rarity > 0; }
bool IsObtained(const ItemInfo& item) { return item.Amount > 0; }
}  // namespace

template <class Info, class Thumbnail>
void PictureBookScreen::Open(const List<Ref<Info>>& entries,
                             void (*show)(Thumbnail&, const Ref<Info>&, const ProfilePages<Info>&)) {
  auto obtained = List<Ref<Info>>::Empty();
  for (auto& entry : entries)
    if (IsObtained(*entry)) obtained.Add(entry);
  Action<std::int32_t> onSideButtonClicked = Guard(this, [this, entries, obtained](std::int32_t index) {
    if (index >= 0 && index < obtained.Count()) _list->ScrollTo(entries.IndexOf(obtained[index]));
  });
  _list->Fill(entries.Count(), [=](ThumbnailBase& thumbnail, std::int32_t index) {
    ProfilePages<Info> pages{obtained, obtained.IndexOf(entries[index]), onSideButtonClicked};
    bool isObtained = pages.index >= 0;
    thumbnail.ResetLoading();
    thumbnail.EnableLongPress(isObtained);
    thumbnail.SetMayOpenByHold(false);
    thumbnail.SetHasNoDetails(!isObtained);
    thumbnail.SetMayOpenByTap(isObtained);
    show(static_cast<Thumbnail&>(thumbnail), entries[index], pages);
  });

  _countText->text = Format("{0}/{1}", obtained.Count(), entries.Count());
  _countGauge->SetValue(static_cast<float>(obtained.Count()) / static_cast<float>(std::max(entries.Count(), 1)));
  OpenList::EntryOf(gameObject()).back = [this] { Close(); };
}

void PictureBookScreen::Close() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  gameObject().Destroy();
}

class RiderPictureBook : public PictureBookScreen {
  void Setup() override { Open(BookEntries::ListRiders(), SetRiderThumbnail); }
  static void SetRiderThumbnail(RiderThumbnail& thumbnail, const Ref<RiderInfo>& rider,
                                const ProfilePages<RiderInfo>& pages) {
    thumbnail.SetBookRider(rider, {.hidesInfo = true});
    thumbnail.SetDisabled(pages.index < 0);
    thumbnail.Pages = pages;
  }
};
VELDEN_COMPONENT(RiderPictureBook, "RiderPictureBookController")

class TavrinPictureBook : public PictureBookScreen {
  void Setup() override { Open(BookEntries::ListTavrins(), SetTavrinThumbnail); }
  static void SetTavrinThumbnail(TavrinThumbnail& thumbnail, const Ref<TavrinInfo>& tavrin,
                                 const ProfilePages<TavrinInfo>& pages) {
    thumbnail.SetBookTavrin(tavrin);
    thumbnail.ShowInformation();
    thumbnail.HideInfoBlock();
    thumbnail.ShowCornerMark(TavrinThumbnail::CornerMark::NONE);
    thumbnail.SetLimitedTimeItem(false);
    thumbnail.SetDisabled(pages.index < 0);
    thumbnail.Pages = pages;
  }
};
VELDEN_COMPONENT(TavrinPictureBook, "TavrinPictureBookController")

class MemoryStonePictureBook : public PictureBookScreen {
  void Setup() override { Open(BookEntries::ListMemoryStones(), SetItemThumbnail); }
  static void SetItemThumbnail(ItemThumbnail& thumbnail, const Ref<ItemInfo>& stone,
                               const ProfilePages<ItemInfo>& pages) {
    thumbnail.SetBookItem(stone, ItemPictureBookType::MEMORY_STONE, pages);
  }
};
VELDEN_COMPONENT(MemoryStonePictureBook, "MemoryStonePictureBookController")

}  // namespace velden

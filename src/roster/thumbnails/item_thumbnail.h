// The thumbnail of an item of any kind that has an icon. A long press opens its details.
#pragma once
#include "frame/thumbnails/icon_thumbnail.h"
#include "roster/profiles/profile_pages.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct ItemInfo;

VELDEN_ENUM(ItemPictureBookType, NONE, MEMORY_STONE)

struct ItemThumbnailOptions {
  bool showsPlainNumber = false;  // "12", and "0"; else "×12", and nothing for 0
  bool showsHoldings = true;      // its details say how many the player owns
  bool showsType = false;         // "宝珠×12" on a tavrin's gem
  bool showsRarity = true;
  bool operator==(const ItemThumbnailOptions&) const = default;
};

class ItemThumbnail : public AmountThumbnail {
 public:
  // The same item again changes only its amount.
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, ItemThumbnailOptions options = {});
  // An entry of a picture book. With an amount of 0 it is a question mark.
  void SetBookItem(const Ref<ItemInfo>& info, ItemPictureBookType type, const ProfilePages<ItemInfo>& pages);
  void SetAmount(std::uint32_t amount) const;
  void SetBigAmount(bool isBig) { _hasBigAmount = isBig; }  // false puts the amount in the info line
  void SetItemAmountText(bool isShown, const String& amountText) const;

  void OpenDetailModal() override;

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;

 private:
  void OpenBookEntry();

  struct ShownItem {
    EnumItemType itemType{};
    String itemId;
    ItemThumbnailOptions options;
    bool operator==(const ShownItem&) const = default;
  };
  ShownItem _shownItem;
  bool _hasBigAmount = true;
  Ref<ItemInfo> _pictureBookItemInfo;  // null if it is not in a book
  ItemPictureBookType _pictureBookType = ItemPictureBookType::NONE;
  ProfilePages<ItemInfo> _pages;  // the pages of its book
  Part<GameObject> _limitedTimeBlock{this, "_limitedTimeBlock"};
};

}  // namespace velden

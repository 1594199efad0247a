// One reward: as a cell of a list, and as a thumbnail with its amount below.
#pragma once
#include <optional>

#include "engine/ui/text_element.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/views/parts/event_bonus_badge.h"

namespace velden {

struct RewardCellOptions {
  bool isReceived = false;
  bool isFullyGrown = false;
  std::uint32_t dropFactor = 0, pointIncrease = 0;  // a factor of 2 or more, or any increase, colors the amount
  bool isOrder = false, isSpecialPass = false;
  bool isLapResult = false;  // it lives through battles; a rider or an egg opens no profile
};

// The marks appear with the picture.
class RewardCell : public Component {
 public:
  bool IsLoaded = false;

  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardCellOptions options = {});
  void SetList(const List<Ref<ItemInfo>>& itemInfoList, bool isReceived);  // the last one stays visible
  void ShowPointIncrease(std::uint32_t rate) const;
  void ShowDropFactor(bool isActive, std::uint32_t factor) const;
  void SetItemTakesTouches(bool takesTouches) const;
  // These two change only IsLoaded, not what is drawn.
  void MarkAsLoaded() { IsLoaded = true; }
  void MarkAsLoading() { IsLoaded = false; }
  void ShowObject() const { SetObjectsActive(true); }
  void HideObject() const { SetObjectsActive(false); }
  void ResetLoading();

  void Update() override;

 protected:
  void MarkReceived(bool isReceived);

 private:
  struct Marks {
    bool isRare, isReceived;
  };
  void ShowWithPicture(Marks marks);
  void SetObjectsActive(bool isActive) const;

  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailController"};
  Part<GameObject> _rareEffect{this, "_rareEffectObj"}, _receivedMark{this, "_getObj"};
  Part<EventBonusBadge> _eventBonusBadge{this, "_specialEffectController"};
  std::optional<Marks> _waitingMarks;
};

struct RewardAmountOptions {
  bool opensDetails = false;
  bool isOrder = false, isSpecialPass = false;
  bool isLapResult = false;  // also shows riders, eggs and accessories
};

// Invisible until it is set.
class RewardAmount : public Component {
 public:
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardAmountOptions options = {});
  void Show() const;
  void Hide() const;
  void Created() override { Hide(); }

 private:
  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbnailController"};
  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailController"};
  Part<TextElement> _amountText{this, "_amountText"};
};

}  // namespace velden

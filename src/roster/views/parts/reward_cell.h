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
  std::uint32_t rate = 0, increaseRate = 0;  // the amount is colored if rate >= 2 or increaseRate >= 1
  bool isOrder = false, isSpecialPass = false;
  bool isOfLaps = false;  // it lives through battles; a rider or an egg opens no profile
};

// The marks appear with the picture. Formerly UiParts038Controller.
class RewardCell : public Component {
 public:
  bool IsLoaded = false;

  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardCellOptions options = {});
  void SetList(const List<Ref<ItemInfo>>& itemInfoList, bool isReceived);  // the last one stays
  void SetSpecialEffectPointIncrease(std::uint32_t rate) const;
  void SetSpecialEffectDropMagnification(bool isActive, std::uint32_t rate) const;
  void SetItemTakesTouches(bool takesTouches) const;
  // These two change what IsLoaded says, and nothing that is drawn.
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

  Layout<AnyThumbnailController> _anyThumbnail{this, "_anyThumbnail"};
  Layout<GameObject> _rareEffectObj{this, "_rareEffectObj"}, _receivedMark{this, "_receivedMark"};
  Layout<EventBonusBadge> _specialEffectController{this, "_specialEffectController"};
  std::optional<Marks> _waitingMarks;
};

struct RewardAmountOptions {
  bool showsTimesSign = true;
  bool opensDetails = false;
  bool isOrder = false, isSpecialPass = false;
  bool isOfLaps = false;  // then it shows riders, eggs and accessories too
};

// Unseen until it is set. Formerly UIParts022Controller.
class RewardAmount : public Component {
 public:
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardAmountOptions options = {});
  void Show() const;
  void Hide() const;
  void Created() override { Hide(); }

 private:
  Layout<ItemThumbnailController> _itemThumbnailController{this, "_itemThumbnailController"};
  Layout<AnyThumbnailController> _anyThumbnail{this, "_anyThumbnail"};
  Layout<TextElement> _amountText{this, "_amountText"};
};

}  // namespace velden

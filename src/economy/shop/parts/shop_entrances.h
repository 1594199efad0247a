// What the player touches to enter a shop. The templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/count_badge.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

struct ShopInfo;

// ExchangeShopBanner. Hidden until it is set.
class ExchangeShopBanner : public Component {
 public:
  Action<> OnClicked;

  void Set(const Ref<ShopInfo>& shopInfo, const Ref<Sprite>& sprite);  // null: keeps the template's picture
  void RefreshNewMark() const;
  void Show() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 1; }
  void Hide() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }
  void Created() override;

 private:
  Part<Button> _button{this, "_Button"};
  Part<GameObject> _newBadge{this, "_newBadge"}, _remainingTimeBlock{this, "blockRemainingTimeObject"};
  Part<TextElement> _remainingTimeText{this, "_blockRemainingTimeText"}, _dummyText{this, "_dummyText"};
  Ref<ShopInfo> _shopInfo;
};

class ShopMenuButton : public Component {
 public:
  struct Marks {
    bool isNew = false, isLocked = false;
    std::uint32_t count = 0;
  };
  Action<> OnClicked;

  void Set(const String& displayName, Marks marks);
  void SetMarks(Marks marks) const;
  void Created() override;

 private:
  Part<Button> _shopItemButton{this, "_shopItemButton"};
  Part<TextElement> _displayNameText{this, "_displayNameText"};
  Part<GameObject> _lock{this, "_lockObject"};
  Part<CountBadge> _newsBadge{this, "_infoIconController"};
};

}  // namespace velden

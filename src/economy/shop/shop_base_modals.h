// The two modals of every purchase or exchange with the game's own currencies: the confirmation, which sends it, and
// the list of what it gave. Derived modals only show the goods.
//
//   SubScreen<ShopPurchaseConfirmModal> modal(ShopPurchaseConfirmModal::PREFAB);
//   modal->Open("以下の商品を購入しますか？", item);
//   bool isBought = co_await modal.Result();
//
// The screen below it learns what has changed from the state's events.
#pragma once
#include "api/shop/shop.h"
#include "economy/shop/shop_modal.h"
#include "engine/objects/templates.h"
#include "roster/views/parts/quantity_selector.h"
#include "state/economy/shop_item.h"

namespace velden {

class NewBelongings;
enum class EnumShopPurchaseCheckStatus : std::int32_t;
struct AnyCall;
struct RunOutcome;

class ShopFinishedModal : public ShopModal {
 public:
  // `item` holds what was received; from the answer only the flags are read.
  void Open(const String& headerText, const Ref<ShopItem>& item, std::uint32_t amount,
            const CommonShopRewardItems& answer = {});

 protected:
  virtual void ShowGoods(const ShopItem&, std::uint32_t /*amount*/) {}

 private:
  Part<TextElement> _headText{this, "_headText"}, _headSubText{this, "_headSubText"};
  OptionalPart<TextElement> _headSubSpecialText{this, "_headSubSpecialText"};  // where to find level-up rewards
  Part<TextElement> _itemNameText{this, "_itemNameText"};
  Part<GameObject> _overflowNote{this, "_overflowNote"};
};

class ShopConfirmModal : public ShopModal {
 public:
  enum class Deal {
    PURCHASE,
    EXCHANGE,
    CONVERSION,
  };

  Ref<bool> result = New<bool>(false);  // true: something was bought

  void Open(const String& headerText, const Ref<ShopItem>& item);
  void Initialize() override;

 protected:
  virtual void ShowGoods(const ShopItem&) {}            // for a quantity of one
  virtual void ShowAmount(std::uint32_t /*amount*/) {}  // the player has chosen another quantity

  Ref<ShopItem> _item;
  Deal _deal{};
  Part<Button> _confirmButton{this, "_btnConfirm"};

 private:
  Task OnConfirmButtonClicked();
  Task Buy(std::uint32_t amount);
  Task ShowBought(Ref<ShopItem> obtained, std::uint32_t amount, CommonShopRewardItems answer, NewBelongings news);
  Task ShowRefusal(EnumShopPurchaseCheckStatus cause);
  Task FinishAfterFailure(RunOutcome outcome, NewBelongings news);
  Ref<ShopItem> Obtained(const CommonShopRewardItems& rewards) const;
  List<Ref<AnyCall>> ChangedLists() const;
  bool IsGemConversion() const;
  std::uint32_t AvailableCount() const;
  bool LacksOnlyPouchRoom() const;

  Setting<String> _confirmFinishPrefab{this, "_confirmFinishPrefab"};  // its template has a ShopFinishedModal
  Part<QuantitySelector> _quantitySelector{this, "_sliderController"};
  Part<TextElement> _headText{this, "_headText"};
  Part<GameObject> _window{this, "Window"};
};

// Names a pack's login bonus. No screen opens it yet.
class PackBonusModal : public Component {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopItemBonusInfo";
  void Init(const String& bonusId);
  void Created() override;

 private:
  void CloseWith(std::int32_t se);
  Part<TextElement> _text{this, "_text"};
  Part<Button> _cancelButton{this, "_cancelButton"}, _okButton{this, "_okButton"};
};

}  // namespace velden

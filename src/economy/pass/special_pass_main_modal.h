// The passes on sale and those that the player has. OpenSpecialPassSale opens it.
#pragma once
#include "economy/pass/special_pass_seller.h"
#include "frame/lists/vertical_view.h"
#include "state/economy/special_pass_common.h"

namespace velden {

class ShopSpecialPassInfoModalController;

VELDEN_ENUM(SpecialPassSaleData_SaleListType, DEFAULT, SALE, ACTIVE)

struct SpecialPassSaleData {  // one card
  using SaleListType = SpecialPassSaleData_SaleListType;
  std::uint32_t _sortNo = 0;
  SaleListType _saleStatusType{};
  Ref<CommonSpecialPassOnSales> _saleInfo = nullptr;
  Ref<CommonSpecialPassActives> _activeInfo = nullptr;
  Action<> _onPurchaseAction = {};
};

class SpecialPassVerticalViewController : public VerticalViewController<SpecialPassSaleData> {
 public:
  void Set(const List<SpecialPassSaleData>& cards);  // it stays where it is
  using VerticalList::ShowFromIndex;

 private:
  void PrepareCell(GameObject& cell) override;
};

class ShopSpecialPassMainModalController : public SpecialPassSeller {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopSpecialPassMainModal";
  void Open();
  void Initialize() override;

 private:
  using Sales = List<Ref<CommonSpecialPassOnSales>>;
  static Sales OpenSales();
  List<SpecialPassSaleData> CardsFor(const Sales& sales);
  void ShowOffers() override;
  Task OnExchangeShopButtonClicked();

  Layout<GameObject> _blockTitle01{this, "_blockTitle01"},
      _blockTitle02{this, "_blockTitle02"};  // without, with a pass
  Layout<Button> _activeEffectButton{this, "_activeEffectButton"}, _exchangeShopButton{this, "_exchangeShopButton"};
  Layout<SpecialPassVerticalViewController> _verticalViewController{this, "_verticalViewController"};
  Template<ShopSpecialPassInfoModalController> _specialPassInfoModalPrefab{this, "_specialPassInfoModalPrefab",
                                                                           "UI/Shop/Prefab/ShopSpecialPassInfoModal"};
};

}  // namespace velden

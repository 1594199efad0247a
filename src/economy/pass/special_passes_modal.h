// The passes on sale and those that the player has. OpenSpecialPassSale opens it.
#pragma once
#include "economy/pass/special_pass_seller.h"
#include "frame/lists/vertical_list.h"
#include "state/economy/special_pass_common.h"

namespace velden {

class SpecialPassEffectsModal;

struct PassCardEntry {
  VELDEN_ENUM_IN(Kind, WITHOUT_PASS, SALE, HELD)
  std::uint32_t sortNo = 0;
  Kind kind{};
  Ref<CommonSpecialPassOnSale> sale = nullptr;
  Ref<CommonActiveSpecialPass> held = nullptr;
  Action<> onPurchase = {};
};

class SpecialPassList : public VerticalListOf<PassCardEntry> {
 public:
  void Set(const List<PassCardEntry>& cards);  // keeps the scroll position
  using VerticalList::ShowFromIndex;

 private:
  void PrepareCell(GameObject& cell) override;
};

class SpecialPassesModal : public SpecialPassSeller {
 public:
  static constexpr auto PREFAB = "UI/Shop/Prefab/ShopSpecialPassMainModal";
  void Open();
  void Initialize() override;

 private:
  using Sales = List<Ref<CommonSpecialPassOnSale>>;
  static Sales SalesNowOpen();
  List<PassCardEntry> CardsFor(const Sales& sales);
  void ShowOffers() override;
  Task OnExchangeShopButtonClicked();

  Part<GameObject> _titleWithoutPass{this, "_blockTitle01"},
      _titleWithPass{this, "_blockTitle02"};  // for players without and with a pass
  Part<Button> _activeEffectButton{this, "_activeEffectButton"}, _exchangeShopButton{this, "_exchangeShopButton"};
  Part<SpecialPassList> _list{this, "_verticalViewController"};
  Template<SpecialPassEffectsModal> _specialPassInfoModalTemplate{this, "_specialPassInfoModalPrefab",
                                                                  "UI/Shop/Prefab/ShopSpecialPassInfoModal"};
};

}  // namespace velden

#include "economy/pass/special_passes_modal.h"

#include "api/home/home.h"
#include "basics/time_window.h"
#include "economy/pass/special_pass_info_modals.h"
#include "economy/shop/shop_common.h"
#include "frame/tutorial/help_pages.h"
#include "master/passes/special_passes.h"
#include "storage/records/shop_records.h"

namespace velden {

VELDEN_COMPONENT(SpecialPassList, "SpecialPassVerticalViewController")
VELDEN_COMPONENT(SpecialPassesModal, "ShopSpecialPassMainModalController")

namespace {

using CardKind = PassCardEntry::Kind;

class SpecialPassCell : public ListCellOf<PassCardEntry> {
  void ShowItem(const PassCardEntry& entry) override {
    auto* card = Get<PassCard>();
    if (!card) return;
    if (entry.kind == CardKind::SALE)
      card->ShowSale(entry.sale, entry.onPurchase);
    else if (entry.kind == CardKind::HELD)
      card->ShowHeld(*entry.held);
    else
      card->ShowWithoutPass();
  }
};

// There can be no card for a pass that the tables don't know.
bool HasPassRow(const String& passId) { return MasterSpecialPassPass::Instance().ContainsKey(passId); }
std::uint32_t SortNoOf(const String& passId) { return MasterSpecialPassPass::Instance().Get(passId)->SortNo; }

}  // namespace

void SpecialPassList::Set(const List<PassCardEntry>& cards) {
  _itemDataList = cards;
  RefreshItems();
}

void SpecialPassList::PrepareCell(GameObject& cell) { cell.GetOrAdd<SpecialPassCell>(); }

void SpecialPassesModal::Initialize() {
  SpecialPassSeller::Initialize();
  OnClick(_exchangeShopButton, &SpecialPassesModal::OnExchangeShopButtonClicked);
  OnClick(_activeEffectButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _specialPassInfoModalTemplate.Create()->Open();
  });
}

void SpecialPassesModal::Open() {
  ShowOffers();
  SpecialPassCommon::state->LocalData->MarkSalesSeen(SalesNowOpen());
  OpenWith(Se::SND_SYSTEM_WINDOW_OPEN);
  HelpPages::ShowOnce(EnumTutorialFirstViewScene::SPECIAL_PASS);
}

auto SpecialPassesModal::SalesNowOpen() -> Sales {
  auto sales = Sales::Empty();
  for (auto& sale : SpecialPassCommon::state->onSaleSpecialPassesList)
    if (TimeWindow{sale->StartAt, sale->EndAt}.IsOpen() && HasPassRow(sale->SpecialPassId)) sales.Add(sale);
  sales.Sort([](auto& a, auto& b) { return SortNoOf(a->SpecialPassId) > SortNoOf(b->SpecialPassId); });
  return sales;
}

void SpecialPassesModal::ShowOffers() {
  Sales sales = SalesNowOpen();
  bool hasPass = SpecialPassCommon::HeldPasses().Count() > 0;
  _titleWithoutPass->SetActive(!hasPass);
  _titleWithPass->SetActive(hasPass);
  ShowOrbs(/*withFreeOrbs=*/sales.Any([](auto& sale) { return TakesFreeOrbs(*sale); }));
  LayoutController::Rebuild(gameObject().transform);  // the list needs its height
  _list->Set(CardsFor(sales));
}

// First what everybody has, then passes that can be bought, and last those that are sold out or only held.
List<PassCardEntry> SpecialPassesModal::CardsFor(const Sales& sales) {
  List<PassCardEntry> cards{{.kind = CardKind::WITHOUT_PASS}};
  auto rest = List<PassCardEntry>::Empty();
  for (auto& sale : sales) {
    bool isSoldOut = sale->IsStockLimited && !sale->Stock;
    (isSoldOut ? rest : cards)
        .Add({SortNoOf(sale->SpecialPassId), CardKind::SALE, sale, nullptr, PurchaseActionOf(sale)});
  }
  for (auto& held : SpecialPassCommon::HeldPasses()) {
    bool isListed = sales.Any([&](auto& sale) { return sale->SpecialPassId == held->SpecialPassId; });
    if (!isListed && HasPassRow(held->SpecialPassId))
      rest.Add({SortNoOf(held->SpecialPassId), CardKind::HELD, nullptr, held});
  }
  rest.Sort([](auto& a, auto& b) { return a.sortNo > b.sortNo; });
  cards.AddRange(rest);
  return cards;
}

Task SpecialPassesModal::OnExchangeShopButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return ShopCommon::OpenShop(ShopMode::EXCHANGE, {.shopId = "Ver40a_竜騎レア素材交換所"});
}

}  // namespace velden

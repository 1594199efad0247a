// For roads: the way into the shop and to its offers.
#pragma once
#include "client/testing/road.h"
#include "economy/shop/parts/shop_cells.h"
#include "economy/shop/shop_offer_list.h"
#include "engine/app/finder.h"

namespace velden {

class ShopWays : public Road {
 protected:
  // Here windows cover each other. If several elements have the same name, these take the one that a touch reaches.
  GameObject& WaitForFrontmost(const char* target, std::source_location where = std::source_location::current()) {
    GameObject* reached = nullptr;
    auto isReached = [&] {
      for (GameObject* found : FindShown(app->stage.world, target))
        if (WhyNoTouch(*found).IsNull()) reached = found;
      return reached != nullptr;
    };
    WaitUntil(isReached, 60, where);
    return *reached;
  }
  void TouchFrontmost(const char* target, std::source_location where = std::source_location::current()) {
    app->stage.Tap(WaitForFrontmost(target, where));
  }
  void WaitToRead(const char* text, std::source_location where = std::source_location::current()) {
    WaitUntil([&] { return std::ranges::count(app->stage.Texts(), text) > 0; }, 10, where);
  }

  void ReadHelp(const char* button, const char* behind) {  // opens and closes a help page, which must cover `behind`
    TouchFrontmost(button);
    WaitUntil([&] { return !IsTouchable(behind); }, 5);
    Touch("PopupWithImage/_buttonClose");
    WaitFor(behind);
  }

  void StartAtHome(const std::function<void(SandboxPlayer&)>& change = {}) {  // at home, as the seasoned player
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  void OpenShop() {  // from any screen with the footer
    Touch("ショップ");
    WaitFor("期間限定ショップ");
  }
  void OpenShopSection(const char* door) {  // not for the two sections that have screens of their own
    Touch(door);
    WaitForOffers();
  }
  void WaitForOffers() { WaitForFrontmost("ShopMainModal/_btnSpecifiedCommercial"); }
  void CloseShopSection() {
    TouchFrontmost("ShopMainModal/_buttonClose");
    WaitFor("_itemButtonList0");
  }

  // Scrolls the topmost list to the offer with this name, and gives its cell.
  GameObject& OfferCell(const char* name) {
    ShopOfferList* list = nullptr;
    for (auto& root : app->stage.world.roots())
      for (auto* found : root->GetInChildren<ShopOfferList>()) list = found;
    for (int row = 0; list && row < list->CountRows(); ++row) {
      list->ScrollToOffer(row);
      for (auto* cell : list->gameObject().GetInChildren<ListCell>())
        if (cell->_dataIndex == row && TextIn(cell->gameObject(), "_itemNameText") == name) {
          app->stage.Step(2);
          return cell->gameObject();
        }
    }
    throw std::runtime_error(Format("no offer is named {0}", name).str());
  }
  void TouchOffer(const char* name, const char* button = "_confirmButton") {
    WaitForOffers();
    app->stage.Tap(*OfferCell(name).FindDeep(button));
  }
  static String TextIn(GameObject& cell, const char* element) {  // empty while it is hidden
    GameObject* found = cell.FindDeep(element);
    return found->activeSelf() ? found->Get<TextElement>()->text.value : "";
  }
  bool CanBuy(const char* name) { return OfferCell(name).FindDeep("_confirmButton")->Get<Button>()->interactable; }

  void SpoilAnswers(const std::string& endpoint) {  // like BreakCall, but the servers do carry out the call
    app->server.On("api/" + endpoint, [this](const FakeCall& sent) {
      app->server.Answer(sent);
      return FakeAnswer{.status = 400,
                        .body = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})"};
    });
  }

  void ConfirmPurchase() {  // and waits for the list of what it has brought
    Touch("_btnConfirm");
    WaitForFrontmost("閉じる");
  }
  void ClosePurchaseResult() {
    TouchFrontmost("閉じる");
    WaitForOffers();
  }
};

}  // namespace velden

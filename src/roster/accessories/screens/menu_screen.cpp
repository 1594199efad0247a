#include "roster/accessories/screens/menu_screen.h"

#include "frame/popups/questions.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/screens/select_screen.h"
#include "roster/accessories/screens/sell_screen.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryMenuScreen, "AccessoryMenuController")

void AccessoryMenuScreen::Init() {
  using Select = AccessorySelectScreen;
  OnClick(_levelupButton, [this] { return Visit(Select::Open(&gameObject(), Select::SelectMode::LEVELUP)); });
  OnClick(_skillChangeButton, [this] { return Visit(Select::Open(&gameObject(), Select::SelectMode::SKILL_CHANGE)); });
  OnClick(_sellButton, [this] { return Visit(AccessorySellScreen::Open(&gameObject())); });
  _pouchCapacity->OnPlusButtonClicked = Guard(this, [this] { StartTask(Visit(ExpandPouch())); });
  ShowPouch();
}

Task AccessoryMenuScreen::Visit(Task screen) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await std::move(screen);
  ShowPouch();
}

Task AccessoryMenuScreen::ExpandPouch() {
  std::int32_t most = AccessoryCommon::GetAccessoryPouchMaxCapacity();
  if (AccessoryCommon::GetAccessoryPouchCapacity() < most) return OpenPouchOffers({}).IgnoringResult();
  return TellAndWait(
      "装飾品ポーチ　拡張",
      Format("装飾品ポーチの拡張上限に達しているため\n拡張することができません。\nポーチの上限は{0}までです。", most),
      Se::SND_SYSTEM_DECIDE);
}

void AccessoryMenuScreen::ShowPouch() const {
  _pouchCapacity->SetAccessoryCapacity(AccessoryCommon::GetAccessoryAmount(),
                                       AccessoryCommon::GetAccessoryPouchCapacity());
}

}  // namespace velden

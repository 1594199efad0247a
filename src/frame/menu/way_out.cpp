#include "frame/menu/way_out.h"

#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"

namespace velden {

VELDEN_COMPONENT(WayOut)

void WayOut::Created() {
  OnClick(_button, [this] { OpenList::Leave(gameObject()); });
}

void WayOut::LateUpdate() {
  bool isFooterInReach = FooterMenu::Exists() && FooterMenu::Instance()->IsInReachOf(*_button);
  _button->gameObject().SetActive(!isFooterInReach);
  if (_footerRoom) _footerRoom->SetActive(isFooterInReach);
}

void WayOut::Disabled() { _button->gameObject().SetActive(false); }

}  // namespace velden

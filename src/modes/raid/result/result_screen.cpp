#include "modes/raid/result/result_screen.h"

#include "frame/screens/open_list.h"
#include "frame/screens/staging.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

RaidResultScreen::RaidResultScreen() = default;
RaidResultScreen::~RaidResultScreen() = default;

void RaidResultScreen::BindOk() {
  OnClick(_okButton, [this] { return OnOkButtonClicked(); });
  OpenList::EntryOf(gameObject()).back = PressesOneOf({_okButton});
}

void RaidResultScreen::ShowDragon(const Ref<MasterTavrinCategoryRecord>& dragon) {
  if (dragon)
    _dragonSprite.Load(_dragonImage,
                       ResourceCommon::GetTavrinFull2DPath(dragon->ResourceId, dragon->MasterTavrinColorId));
}

void RaidResultScreen::EnableOk() { _okButton->interactable = true; }

}  // namespace velden

#include "modes/raid/result/result_screen.h"

#include "frame/screens/open_list.h"
#include "frame/screens/staging.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

RaidResultScreen::RaidResultScreen() = default;
RaidResultScreen::~RaidResultScreen() = default;

void RaidResultScreen::Begin(const char* name) {
  State = CONTROLLER_STATE::IDLE;
  gameObject().name = name;
  OnClick(_okButton, [this] { OpenList::Leave(gameObject()); });
  OpenList::Of(gameObject());  // below its shows, which take the key first
}

void RaidResultScreen::ShowDragon(const Ref<MasterTavrinCategoryRecord>& dragon) {
  if (dragon)
    _dragonSprite.Load(_dragonImage,
                       ResourceCommon::GetTavrinFull2DPath(dragon->ResourceId, dragon->MasterTavrinColorId));
}

void RaidResultScreen::AwaitOk() {
  _okButton->interactable = true;
  OpenList::Of(gameObject()).way = [self = Ptr<RaidResultScreen>(this)] { return self->OnOkButtonClicked(); };
}

bool RaidResultScreen::IsBackKeyAction() const {
  return _canvasGroup->blocksRaycasts && _okButton->IsActive() && _okButton->interactable;
}

}  // namespace velden

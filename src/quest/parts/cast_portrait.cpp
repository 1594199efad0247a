#include "quest/parts/cast_portrait.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CastPortrait)

void CastPortrait::Set(const String& personId) {
  _personId = personId;
  _riderCanvas->alpha = 0;
  _riderNameFrame->SetActive(false);
  if (!IsId(personId)) return;
  auto person = MasterRiderCategory::Instance().Get(personId);
  if (!person) return;
  _face.Load(_riderImage, ResourceCommon::GetRiderFaceIconPath(person), Guard(this, [this, person] {
               if (person->Id != _personId) return;  // the portrait has been emptied meanwhile
               _riderCanvas->alpha = 1;
               _riderNameFrame->SetActive(true);
               _riderNameText->text = person->DisplayName;
             }));
}

}  // namespace velden

#include "quest/parts/cast_portrait.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CastPortrait)

void CastPortrait::Set(const String& mstRiderCategoryId) {
  _riderCategoryId = mstRiderCategoryId;
  _riderCanvas->alpha = 0;
  _riderNameFrameObj->SetActive(false);
  if (!IsId(mstRiderCategoryId)) return;
  auto rider = MasterRiderCategory::Instance().Get(mstRiderCategoryId);
  if (!rider) return;
  _face.Load(_riderImg, ResourceCommon::GetRiderFaceIconPath(rider), Guard(this, [this, rider] {
               if (rider->Id != _riderCategoryId) return;  // it was emptied meanwhile
               _riderCanvas->alpha = 1;
               _riderNameFrameObj->SetActive(true);
               _riderNameText->text = rider->DisplayName;
             }));
}

}  // namespace velden

#include "roster/thumbnails/tag_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(TagThumbnail, "TagThumbnailController")

void TagThumbnail::Request(Shown shown, const Rider& rider, const Tavrin& tavrin) {
  _shown = shown;
  _riderCategoryRecord = rider && !rider->ResourceId.IsNullOrEmpty() ? rider : nullptr;
  _tavrinCategoryRecord = tavrin && tavrin->ResourceId != "0" ? tavrin : nullptr;
  for (auto* image :
       {&_rider, &_tavrin, &_tavrinHead, &_versatileNormalRider, &_versatileNormalTavrin, &_versatileMiniTavrin})
    (*image)->gameObject().SetActive(false);
  HideRarityIcon();
  HideTowerBg();
  if (_riderCategoryRecord || _tavrinCategoryRecord) {
    ShowBg();
    RequestLook();
  } else {
    SetFocus(false, false);
    CompleteLook({});
    ShowWithoutLoading();
  }
}

TagThumbnail::Look TagThumbnail::FindLook() const {
  using enum EnumTavrinTagDisplayType;
  if (!_tavrinCategoryRecord) return {};
  String rider = _riderCategoryRecord ? ResourceCommon::GetRiderIconPath(_riderCategoryRecord) : String();
  String tavrin = ResourceCommon::GetTavrinIconPath(_tavrinCategoryRecord);
  bool isSaddled = _riderCategoryRecord || _shown == Shown::TAG;
  String saddled = isSaddled ? ResourceCommon::GetRideOnTavrinIconPath(_tavrinCategoryRecord) : String();

  auto display = MasterTavrinUiDisplayType::Instance().Get(_tavrinCategoryRecord->UiDisplayType);
  switch (display ? static_cast<EnumTavrinTagDisplayType>(display->TagDisplayType) : NONE) {
    case NONE:
    case NORMAL:
      return {{{_rider, rider}, {_tavrin, tavrin}, {_tavrinHead, saddled}}};
    case SHAKE:
      return {{{_versatileNormalRider, rider}, {_versatileNormalTavrin, tavrin}}};
    case SHAKE_SMALL:
      return {{{_versatileNormalRider, rider}, {_versatileMiniTavrin, tavrin}}};
    default:
      return {};
  }
}

void TagThumbnail::CompleteLook(const Look&) {
  HideInfoBlock();
  HideBg();
}

}  // namespace velden

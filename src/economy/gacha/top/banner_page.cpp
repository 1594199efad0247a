#include "economy/gacha/top/banner_page.h"

#include "economy/gacha/gacha_common.h"
#include "economy/gacha/rider_pictures.h"
#include "engine/objects/templates.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(GachaBannerPage, "GachaBannerNode")

Task GachaBannerPage::Set(String gachaId) {
  _nameText->text = GachaCommon::GetGachaName(gachaId);
  List<String> paths{_isMain ? GachaCommon::GetGachaMainBannerPath(gachaId)
                             : GachaCommon::GetGachaTopBannerPath(gachaId)};
  auto names = List<String>::Empty();  // from left to right
  for (auto& rider : GachaCommon::FeaturedRidersOf(gachaId)) {
    if (paths.Count() > _figures.Count()) break;
    paths.Add(_isMain ? RiderPortraitPath(rider.riderId) : RiderBustPath(rider.riderId));
    names.Insert(names.Count() == 1 ? 0 : names.Count(), RiderNameWithStars(rider.riderId));
  }
  ArrangeFigures(paths.Count() - 1);
  if (_isMain) {
    _featuredText->text = String::Join("　", names.ToArray());
    _lockBlock->SetActive(GachaCommon::IsLocked(gachaId));
    _lockText->text = GachaCommon::GetGachaLockMessage(gachaId);
  }

  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _banner->sprite = sprites[0];
  for (int i = 1; i < sprites.Length(); ++i) _figures[i - 1]->sprite = sprites[i];
}

// The template places three riders, the second at the left. Two stand side by side.
void GachaBannerPage::ArrangeFigures(int count) const {
  constexpr float PairOffset = 195;
  for (int i = 0; i < _figures.Count(); ++i) _figures[i]->gameObject().SetActive(i < count);
  if (count != 2) return;
  Transform &first = _figures[0]->transform(), &second = _figures[1]->transform();
  first.anchoredPosition.x = PairOffset;
  second.anchoredPosition = {-PairOffset, first.anchoredPosition.y};
  second.SetSize(first.Size());
}

}  // namespace velden

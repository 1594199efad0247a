#include "roster/cards/tag_image.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/exclusive_mark.h"
#include "state/quest/event_effects.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(TagImage)

void TagImage::Set(const String& riderId, const String& speciesId, bool darkensRider) {
  auto rider = LookOfRider(riderId);
  auto tavrin = MasterTavrinCategory::Instance().Find(speciesId);
  gameObject().SetActive(rider || tavrin);
  _riderImageBlock->SetActive(true);
  _tavrinFaceBlock->SetActive(false);
  _riderBlackFadeImage->SetActive(rider && darkensRider);
  if (!rider) _riderImage->gameObject().SetActive(false);
  _tavrinLongPressButton->SetActive(tavrin != nullptr);

  std::vector<Picture> pictures;
  if (rider) pictures.push_back({_riderImage, ResourceCommon::GetRiderFaceIconPath(rider)});
  if (tavrin) pictures.push_back({_tavrinImage, ResourceCommon::GetTavrinIconPath(tavrin)});
  Load(pictures);
}

void TagImage::SetUnits(const String& riderId, const String& tavrinId) {
  auto rider = MasterRider::Instance().Find(riderId);
  auto tavrin = MasterTavrin::Instance().Find(tavrinId);
  Set(riderId, tavrin ? tavrin->MasterTavrinCategoryId : NoId);
  SetRarityBg(rider ? rider->MasterRiderRarityId : 0);
  ShowEventMarks(riderId, tavrinId);
}

void TagImage::SetTavrinOnly(const String& speciesId, bool showsEgg, std::uint32_t proficiencyLevel) {
  auto tavrin = MasterTavrinCategory::Instance().Find(speciesId);
  gameObject().SetActive(true);
  _riderImageBlock->SetActive(false);
  _tavrinLongPressButton->SetActive(false);
  _tavrinFaceBlock->SetActive(true);
  if (!tavrin) _tavrinFaceImage->gameObject().SetActive(false);
  if (!tavrin || !showsEgg) _tavrinFaceEggImage->gameObject().SetActive(false);
  if (_proficiencyLevel) {
    _proficiencyLevel->gameObject().SetActive(proficiencyLevel != 0);
    _proficiencyLevel->SetTavrinProficiencyLevel(proficiencyLevel);
  }

  std::vector<Picture> pictures;
  if (tavrin) pictures.push_back({_tavrinFaceImage, ResourceCommon::GetTavrinFacePath(tavrin)});
  if (tavrin && showsEgg) pictures.push_back({_tavrinFaceEggImage, ResourceCommon::GetTavrinEggIconPath(tavrin)});
  Load(pictures);
}

// Loads with callbacks, because a task would end when the object is switched off.
void TagImage::Load(const std::vector<Picture>& pictures) {
  int fill = ++_fillCount;
  _picturesLoading = static_cast<int>(pictures.size());
  if (pictures.empty()) Show();
  for (const Picture& picture : pictures)
    ResourceLoading::FetchSprite(picture.path, Guard(this, [this, fill, image = picture.image](Ref<Sprite> sprite) {
                                   if (fill != _fillCount) return;
                                   image->SetSprite(sprite);
                                   image->gameObject().SetActive(sprite != nullptr);
                                   if (--_picturesLoading == 0) Show();
                                 }));
}

void TagImage::SetRarityBg(std::uint32_t riderRarity) const {
  bool hasBackground = riderRarity >= 3 && riderRarity <= 6;
  if (hasBackground) _riderRarityImage->SetSpriteName(Format("bg_rare{0:D2}", riderRarity));
  _riderRarityImage->gameObject().SetActive(hasBackground);
}

void TagImage::ShowRiderEventMark(bool isShown) const { ShowMarkAlone(_eventMark.get(), isShown); }

void TagImage::ShowTagTavrinEventMark(bool isShown) const { ShowMarkAlone(_tagTavrinEventMark.get(), isShown); }

void TagImage::ShowTavrinEventMark(bool isShown) const { ShowMarkAlone(_tavrinEventMark.get(), isShown); }

void TagImage::ShowEventMarks(const String& riderId, const String& tavrinId) const {
  ShowRiderEventMark(IsId(riderId) && EventEffects::RidersWithEffects().Contains(riderId));
  bool hasTavrinEffect = IsId(tavrinId) && EventEffects::TavrinsWithEffects().Contains(tavrinId);
  ShowTagTavrinEventMark(hasTavrinEffect);
  ShowTavrinEventMark(hasTavrinEffect);
}

}  // namespace velden

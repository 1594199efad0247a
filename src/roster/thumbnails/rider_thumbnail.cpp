#include "roster/thumbnails/rider_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "roster/profiles/character_profile_screen.h"
#include "state/quest/event_effects.h"
#include "state/roster/roster.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(RiderThumbnail, "RiderThumbnailController")

void RiderThumbnail::Set(const String& masterRiderId, const Category& riderCategoryRecord,
                         RiderThumbnailOptions options) {
  Request(Shown::RIDER, masterRiderId, riderCategoryRecord, options);
}

void RiderThumbnail::SetCategory(const Category& riderCategoryRecord, RiderThumbnailOptions options) {
  Request(Shown::CATEGORY, riderCategoryRecord ? riderCategoryRecord->Id : String(""), riderCategoryRecord, options);
}

void RiderThumbnail::SetPicture(const Category& riderCategoryRecord, RiderThumbnailOptions options) {
  Request(Shown::PICTURE, riderCategoryRecord->ResourceId, riderCategoryRecord, options);
}

void RiderThumbnail::SetBookRider(const Ref<RiderInfo>& riderInfo, RiderThumbnailOptions options) {
  _riderInfo = riderInfo;
  Request(Shown::BOOK_ENTRY, riderInfo->Rider, MasterRiderCategory::Instance().Get(riderInfo->MasterRiderCategoryId),
          options);
}

void RiderThumbnail::Request(Shown shown, const String& id, const Category& category, RiderThumbnailOptions options) {
  _shown = shown;
  _id = id;
  _category = category;
  _options = options;
  _showsEventMark = shown == Shown::RIDER;
  if (shown != Shown::CATEGORY) SetBgHidden(options.hidesBg);
  if (options.hidesInfo) HideInfoBlock();
  RequestLook();
}

RiderThumbnail::Look RiderThumbnail::FindLook() const {
  if (_id.IsNullOrEmpty()) return {{{_icon, String()}}};
  bool isEdition = _shown == Shown::RIDER || _shown == Shown::BOOK_ENTRY;
  Category person = isEdition ? LookOfRider(_id) : nullptr;
  if (!person) person = _category;
  Look look{{{_icon, person ? ResourceCommon::GetRiderIconPath(person) : String()}}};
  if (!isEdition) return look;
  auto rider = MasterRider::Instance().Find(_id);
  if (auto rarity = rider ? MasterRiderRarity::Instance().Get(rider->MasterRiderRarityId) : nullptr) {
    look.rarity = rarity->Id;
    look.rarityText = rarity->DisplayName;
  }
  return look;
}

void RiderThumbnail::CompleteLook(const Look& look) {
  ShowAttribute(_category ? _category->Attribute : 0);
  switch (_shown) {
    case Shown::RIDER:
      ShowRarity(_hidesInformation ? 0 : look.rarity, look.rarityText);
      if (!_options.keepsListeners) OfferDetails();
      break;
    case Shown::CATEGORY:
      ShowRarity(0, "");
      break;
    case Shown::PICTURE:
      if (!_id.IsNullOrEmpty()) SetBgWithoutRarity();
      break;
    case Shown::BOOK_ENTRY:
      CompleteBookLook(look);
      break;
  }
  if (_showsEventMark) RefreshEventMark();
}

void RiderThumbnail::CompleteBookLook(const Look& look) {
  if (!_id.IsNullOrEmpty() && _riderInfo->Rarity == 0) {
    _icon->gameObject().SetActive(false);
    SetDisabled(false);
  }
  if (_riderInfo->Rarity == 0 || _hidesInformation) {
    SetUnknownBg();
    HideRarityIcon();
  } else {
    ShowRarity(look.rarity, look.rarityText);
  }
  if (!_options.keepsListeners) OfferOnlyDetails();
}

void RiderThumbnail::HideInformation() {
  _hidesInformation = true;
  HideRarityIcon();
  HideInfoBlock();
  HideBg();
}

void RiderThumbnail::ShowInformation() {
  _hidesInformation = false;
  ShowRarityIcon();
  ShowBg();
}

void RiderThumbnail::ShowPotentialFlower(PotentialFlower type) const {
  _firstFlowerIcon->SetActive(type == PotentialFlower::BY_OWN_SCALES);
  _secondFlowerIcon->SetActive(type == PotentialFlower::BY_ALL_SCALES);
}

void RiderThumbnail::RefreshEventMark() const {
  ShowEventMark(_showsEventMark && EventEffects::RidersWithEffects().Contains(_id));
}

void RiderThumbnail::OpenDetailModal() {
  CharacterProfileScreen* profile = CreateProfile();
  if (!profile) return;
  if (_options.isPickup) {
    profile->SetPickupRider(_id,
                            {.isFullyGrown = _options.isFullyGrown, .unloadsAfterwards = _options.unloadsAfterwards});
  } else if (_options.isUnowned) {
    profile->SetUnownedRider(_id);
  } else if (_shown == Shown::BOOK_ENTRY) {
    profile->SetBookRider(_id, Pages);
  } else {
    profile->SetRider(_id, Pages);
  }
}

}  // namespace velden

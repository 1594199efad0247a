#include "roster/thumbnails/rider_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "roster/profiles/character_profile.h"
#include "state/quest/event_effects.h"
#include "state/roster/roster.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(RiderThumbnailController)

void RiderThumbnailController::Set(const String& masterRiderId, const Category& riderCategoryRecord,
                                   RiderThumbnailOptions options) {
  Request(LOAD_TYPE::TYPE_ID, masterRiderId, riderCategoryRecord, options);
}

void RiderThumbnailController::SetCategory(const Category& riderCategoryRecord, RiderThumbnailOptions options) {
  Request(LOAD_TYPE::TYPE_CATEGORY_ID, riderCategoryRecord ? riderCategoryRecord->Id : String(""), riderCategoryRecord,
          options);
}

void RiderThumbnailController::SetPicture(const Category& riderCategoryRecord, RiderThumbnailOptions options) {
  Request(LOAD_TYPE::TYPE_PICTURE, riderCategoryRecord->ResourceId, riderCategoryRecord, options);
}

void RiderThumbnailController::SetBookRider(const Ref<RiderInfo>& riderInfo, RiderThumbnailOptions options) {
  _riderInfo = riderInfo;
  Request(LOAD_TYPE::TYPE_BOOK_INFO, riderInfo->Rider,
          MasterRiderCategory::Instance().Get(riderInfo->MasterRiderCategoryId), options);
}

void RiderThumbnailController::Request(LOAD_TYPE loadType, const String& id, const Category& category,
                                       RiderThumbnailOptions options) {
  _loadType = loadType;
  _id = id;
  _category = category;
  _options = options;
  _showsEventMark = loadType == LOAD_TYPE::TYPE_ID;
  if (loadType != LOAD_TYPE::TYPE_CATEGORY_ID) SetBlank(options.blank);
  if (options.hidesInfo) HideInfoBlock();
  RequestLook();
}

RiderThumbnailController::Look RiderThumbnailController::FindLook() const {
  if (_id.IsNullOrEmpty()) return {{{_iconImg, String()}}};
  bool isEdition = _loadType == LOAD_TYPE::TYPE_ID || _loadType == LOAD_TYPE::TYPE_BOOK_INFO;
  Category person = isEdition ? LookOfRider(_id) : nullptr;
  if (!person) person = _category;
  Look look{{{_iconImg, person ? ResourceCommon::GetRiderIconPath(person) : String()}}};
  if (!isEdition) return look;
  auto rider = MasterRider::Instance().Find(_id);
  if (auto rarity = rider ? MasterRiderRarity::Instance().Get(rider->MasterRiderRarityId) : nullptr) {
    look.rarity = rarity->Id;
    look.rarityText = rarity->DisplayName;
  }
  return look;
}

void RiderThumbnailController::CompleteLook(const Look& look) {
  ShowAttribute(_category ? _category->Attribute : 0);
  switch (_loadType) {
    case LOAD_TYPE::TYPE_ID:
      ShowRarity(_forceHideInfo ? 0 : look.rarity, look.rarityText);
      if (!_options.keepsListeners) OfferDetails(false);
      break;
    case LOAD_TYPE::TYPE_CATEGORY_ID:
      ShowRarity(0, "");
      break;
    case LOAD_TYPE::TYPE_PICTURE:
      if (!_id.IsNullOrEmpty()) SetCategoryBg();
      break;
    case LOAD_TYPE::TYPE_BOOK_INFO:
      CompleteBookLook(look);
      break;
  }
  if (_showsEventMark) RefreshEventMark();
}

void RiderThumbnailController::CompleteBookLook(const Look& look) {
  if (!_id.IsNullOrEmpty() && _riderInfo->Rarity == 0) {
    _iconImg->gameObject().SetActive(false);
    SetDisabled(false);
  }
  if (_riderInfo->Rarity == 0 || _forceHideInfo) {
    SetUnknownBg();
    HideRarityIcon();
  } else {
    ShowRarity(look.rarity, look.rarityText);
  }
  if (!_options.keepsListeners) OfferDetails(true);
}

void RiderThumbnailController::HideInformation() {
  _forceHideInfo = true;
  HideRarityIcon();
  HideInfoBlock();
  HideBg();
}

void RiderThumbnailController::ShowInformation() {
  _forceHideInfo = false;
  ShowRarityIcon();
  ShowBg();
}

void RiderThumbnailController::ShowFlower(Flower type) const {
  _blockFlowerIcon1->SetActive(type == Flower::BY_OWN_SCALES);
  _blockFlowerIcon2->SetActive(type == Flower::BY_ALL_SCALES);
}

void RiderThumbnailController::RefreshEventMark() const {
  ShowEventMark(_showsEventMark && EventEffects::RidersWithEffects().Contains(_id));
}

void RiderThumbnailController::OpenDetailModal() {
  CharacterProfileController* profile = CreateProfile();
  if (!profile) return;
  if (_options.isPickup) {
    profile->SetPickupRider(_id,
                            {.isFullyGrown = _options.isFullyGrown, .unloadsAfterwards = _options.unloadsAfterwards});
  } else if (_options.isUnowned) {
    profile->SetUnownedRider(_id);
  } else if (_loadType == LOAD_TYPE::TYPE_BOOK_INFO) {
    profile->SetBookRider(_id, Pages);
  } else {
    profile->SetRider(_id, Pages);
  }
}

}  // namespace velden

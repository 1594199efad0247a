/*
 * Fills a tag's profile from master data: the rider's name and level as text, and the pair's
 * picture from their two category ids.
 */
#include "ui_parts/party/tag_profile.h"

#include "frame/helpers/utility.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/party/party_common.h"
#include "roster/roster.h"

namespace velden {

VELDEN_COMPONENT(UiParts019Controller)
VELDEN_COMPONENT(UiParts012Controller)

void UiParts019Controller::Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>&) const {
  // Without a rider or a category the texts stay as they were.
  auto category = riderInfo ? MasterRiderCategory::Instance().Get(riderInfo->MasterRiderCategoryId) : nullptr;
  if (!category) return;
  _nameText->text = PartyCommon::GetRiderName(category->DisplayName, category->ByName);
  _levelText->text = Format("Lv.{0}/{1}", riderInfo->Level, riderInfo->MaxLevel);
}

void UiParts012Controller::Set(const String& riderCategoryId, const String& tavrinCategoryId) {
  // One missing id is enough to hide the picture, since it is made from both categories.
  bool isTag = Utility::CheckExistIDValue(riderCategoryId) && Utility::CheckExistIDValue(tavrinCategoryId);
  _picture->gameObject().SetActive(isTag);
  if (isTag)
    _picture->CreateThumbnailTagFromResourceId(MasterRiderCategory::Instance().Get(riderCategoryId),
                                               MasterTavrinCategory::Instance().Get(tavrinCategoryId));
  // Set with or without a picture, so that waiting for it ends in both cases.
  IsDone = true;
}

}  // namespace velden

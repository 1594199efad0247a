#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

struct MasterRiderCategoryRecord;

struct RiderThumbnailOptions {
  bool blank = false;  // without a background
  bool isUpdate = false;
  bool isNoInfo = false;
  bool isGachaNoBoxRider = false, isGachaPickupRider = false;  // the player doesn't own it
  bool isLvMax = false;
  std::int32_t sortingOrder = 160;  // of its profile
  bool isBtnBackEnable = false, isForceResourceUnload = false;
};

class RiderThumbnailController : public IconThumbnailController {
 public:
  Action<> OnProfileOpenAction, OnFinishAction;
  void Set(const String& masterRiderId, const Ref<MasterRiderCategoryRecord>& riderCategoryRecord,
           RiderThumbnailOptions options);
  void SetByResourceId(const Ref<MasterRiderCategoryRecord>& riderCategoryRecord, RiderThumbnailOptions options);
  void HideInfomation();

 protected:
  Look FindLook() const override;

 private:
  void SetCategory(const Ref<MasterRiderCategoryRecord>& riderCategoryRecord, RiderThumbnailOptions options);
  String _id;  // null: of the category alone
  Ref<MasterRiderCategoryRecord> _category;
  RiderThumbnailOptions _options;
  bool _forceHideInfo = false;
};

}  // namespace velden

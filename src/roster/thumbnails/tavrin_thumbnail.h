#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

class TavrinThumbnailController : public IconThumbnailController {
 public:
  void SetByResourceId(const Ref<MasterTavrinCategoryRecord>& tavrinCategoryRecord, bool blank);
  void HideInfomation() const;

 protected:
  Look FindLook() const override;

 private:
  Ref<MasterTavrinCategoryRecord> _category;
};

// A rider on its tavrin.
class TagThumbnailController : public IconThumbnailController {
 public:
  void SetByResourceId(const Ref<MasterRiderCategoryRecord>& riderCategoryRecord,
                       const Ref<MasterTavrinCategoryRecord>& tavrinCategoryRecord);

 protected:
  Look FindLook() const override;

 private:
  Ref<MasterRiderCategoryRecord> _rider;
  Ref<MasterTavrinCategoryRecord> _tavrin;
  Layout<AtlasImage> _tavrinImg{this, "_tavrinImg"};
};

}  // namespace velden

#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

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

}  // namespace velden

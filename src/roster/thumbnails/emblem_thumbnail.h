#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

class EmblemThumbnailController : public IconThumbnailController {
 public:
  void Set(const String& id, bool isCloseDetail);

 protected:
  Look FindLook() const override;

 private:
  String _emblemId;
  Layout<TextElement> _emblemText{this, "_emblemText"};
};

}  // namespace velden

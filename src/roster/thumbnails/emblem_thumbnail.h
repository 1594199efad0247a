// An emblem among rewards. A tap or a long press opens its details.
#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

class EmblemThumbnail : public IconThumbnail {
 public:
  void Set(const String& id, bool hasNoDetails);
  Action<> OnThumbnailClicked;  // set it before Set; only called if the thumbnail opens no details

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;
  void OpenDetailModal() override;

 private:
  String _emblemId;
};

}  // namespace velden

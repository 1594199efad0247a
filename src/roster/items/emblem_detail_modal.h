// The details of an emblem.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/emblem_thumbnail.h"

namespace velden {

class EmblemDetailModal : public ModalWindow {
 public:
  void Open(const String& emblemId);

  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<EmblemThumbnail> _emblemPicture{this, "_emblemCtrl"};
  Part<TextElement> _emblemExplainText{this, "_emblemExplainTxt"}, _emblemNameText{this, "_emblemNameTxt"};
};

}  // namespace velden

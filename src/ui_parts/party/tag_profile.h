// Who is in a tag: its two rows of names and levels, and its picture.
// TODO: the rider's and the tavrin's rows with all their modes, and the picture's own images and marks.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/thumbnails/all_thumbnail.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

class UiParts019Controller : public Component {
 public:
  void Set(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo) const;

 private:
  Layout<TextElement> _nameText{this, "_nameText"}, _levelText{this, "_levelText"};
};

class UiParts012Controller : public Component {
 public:
  bool IsDone = false;
  void Set(const String& riderCategoryId, const String& tavrinCategoryId);
  void SetLimitedTimePassiveSkill(bool isRider, bool isTavrin) const { _limitedMark->SetActive(isRider || isTavrin); }

 private:
  Layout<AllThumbnailController> _picture{this, "_picture"};
  Layout<GameObject> _limitedMark{this, "_limitedMark"};
};

}  // namespace velden

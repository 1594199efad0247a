// The thumbnail of a rider with its tavrin, in the layout that the tavrin's display type asks for.
#pragma once
#include "frame/thumbnails/icon_thumbnail.h"

namespace velden {

struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

// Without a tavrin it shows nothing, but still counts as done.
class TagThumbnail : public IconThumbnail {
 public:
  using Rider = Ref<MasterRiderCategoryRecord>;
  using Tavrin = Ref<MasterTavrinCategoryRecord>;
  enum class Shown { TAG, PICTURE };

  void Set(const Rider& rider, const Tavrin& tavrin) { Request(Shown::TAG, rider, tavrin); }
  // The same, but a tavrin without a rider is not shown saddled.
  void SetPicture(const Rider& rider, const Tavrin& tavrin) { Request(Shown::PICTURE, rider, tavrin); }
  void SetBgHidden(bool isHidden) const { isHidden ? HideBg() : ShowBg(); }
  void ShowTowerBg() const { _towerBackground->SetActive(true); }
  void HideTowerBg() const { _towerBackground->SetActive(false); }
  void ShowOrderMark(bool) override {}
  void ShowPassMark(bool) override {}

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;

 private:
  void Request(Shown shown, const Rider& rider, const Tavrin& tavrin);

  Shown _shown = Shown::TAG;
  Rider _riderCategoryRecord;  // null if the tag has none, like the next one
  Tavrin _tavrinCategoryRecord;
  Part<AtlasImage> _rider{this, "_rider"}, _tavrin{this, "_tavrin"}, _tavrinHead{this, "_tavrinHead"};
  Part<AtlasImage> _versatileNormalRider{this, "_versatileNormalRider"};
  Part<AtlasImage> _versatileNormalTavrin{this, "_versatileNormalTavrin"};
  Part<AtlasImage> _versatileMiniTavrin{this, "_versatileMiniTavrin"};
  Part<GameObject> _towerBackground{this, "_towerBg"};
};

}  // namespace velden

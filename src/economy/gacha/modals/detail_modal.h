// A banner's description, under its picture if it has one.
#pragma once
#include "frame/screens/modal.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

struct MasterGachaDetailRecord;

class GachaDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaDetailModal";
  void Open(const MasterGachaDetailRecord& record);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<GameObject> _bannerBlock{this, "_blockBanner"};  // keeps the picture's place while it loads
  Part<AtlasImage> _bannerImage{this, "_bannerImage"};
  Part<TextElement> _detailText{this, "_detailText"};
  LatestSprite _banner;
};

}  // namespace velden

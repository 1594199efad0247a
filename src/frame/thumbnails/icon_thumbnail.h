// The bases of the thumbnails that only have to say which pictures they show.
#pragma once
#include "frame/thumbnails/thumbnail_base.h"

namespace velden {

// A thumbnail of pictures that are loaded by their paths, with a rarity and the marks of an order and a special pass.
class IconThumbnail : public ThumbnailBase {
 public:
  bool IsDone = false;  // the latest request is shown
  void ShowOrderMark(bool isActive) override;
  void ShowPassMark(bool isActive) override;

 protected:
  struct Look {
    std::vector<std::pair<Ptr<AtlasImage>, String>> pictures;  // images with their pictures' paths; empty: hidden
    std::uint32_t rarity = 0;                                  // 0: it has none
    String rarityText = {};
  };
  virtual Look FindLook() const = 0;
  virtual void CompleteLook(const Look& look);  // when its pictures are loaded: shows the rarity, offers details
  void RequestLook();                           // loads it, in place of whatever is still loading
  void ShowWithoutLoading();
  void ShowRarity(std::uint32_t rarity, const String& rarityText) const;
  void BeginLoad() override;

  Part<AtlasImage> _icon{this, "_iconImg"};
  OptionalPart<GameObject> _orderMark{this, "_orderMark"};
  OptionalPart<GameObject> _passMark{this, "_passMark"};  // for the special pass

 private:
  Task LoadLook(Look look);
};

// An icon thumbnail that also shows an amount.
class AmountThumbnail : public IconThumbnail {
 public:
  void SetItemAmountColor(Color color) const { _itemAmount->color = color; }

 protected:
  void ShowAmount(std::uint32_t amount, const char* prefix = "×") const;  // nothing for 0
  Part<TextElement> _itemAmount{this, "_itemAmount"};
};

}  // namespace velden

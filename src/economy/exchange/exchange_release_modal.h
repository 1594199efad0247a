// Tells the player what a quest has unlocked at an exchange.
#pragma once
#include "frame/screens/modal.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct CommonQuestShopReleaseCatalog;
struct ShopItem;

class ExchangeReleaseModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ExchangeReleaseModal";
  static Task Open(Ref<ShopItem> offer);
  static Task Tell(Ref<CommonQuestShopReleaseCatalog> release);  // says nothing if that exchange isn't open

 private:
  void Show(const ShopItem& offer);

  Part<AnyThumbnail> _thumbnail{this, "_thumbnail"};
  Part<TextElement> _nameText{this, "_nameText"};
};

}  // namespace velden

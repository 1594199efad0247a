#include "frame/thumbnails/icon_thumbnail.h"

#include "engine/objects/world.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void IconThumbnail::ShowOrderMark(bool isActive) {
  if (_orderMark) _orderMark->SetActive(isActive);
}
void IconThumbnail::ShowPassMark(bool isActive) {
  if (_passMark) _passMark->SetActive(isActive);
}

void IconThumbnail::RequestLook() {
  IsDone = false;
  ResetLoading();  // stops the previous request
  RequestLoad();
}

void IconThumbnail::BeginLoad() { StartLoading(LoadLook(FindLook())); }

Task IconThumbnail::LoadLook(Look look) {
  std::erase_if(look.pictures, [](auto& picture) {
    picture.first->gameObject().SetActive(!picture.second.IsNullOrEmpty());
    return picture.second.IsNullOrEmpty();
  });
  auto paths = List<String>::Empty();
  for (auto& [image, path] : look.pictures) paths.Add(path);
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths, lifeSpan);
  for (int i = 0; i < sprites.Length(); ++i)
    if (auto& image = look.pictures[i].first) image->SetSprite(sprites[i]);
  CompleteLook(look);
  IsDone = true;
  FinishLoading();
}

void IconThumbnail::CompleteLook(const Look& look) {
  ShowRarity(look.rarity, look.rarityText);
  OfferOnlyDetails();
}

void IconThumbnail::ShowWithoutLoading() {
  ResetLoading();
  IsDone = true;
  FinishLoading();
}

void IconThumbnail::ShowRarity(std::uint32_t rarity, const String& rarityText) const {
  if (rarity == 0) {
    SetBgWithoutRarity();
    HideRarityIcon();
  } else {
    SetRarityBg(rarity);
    SetRarityIcon(rarity, rarityText);
    ShowRarityIcon();
  }
}

void AmountThumbnail::ShowAmount(std::uint32_t amount, const char* prefix) const {
  _itemAmount->gameObject().SetActive(amount > 0);
  if (amount > 0) _itemAmount->text = Format("{0}{1}", prefix, amount);
}

}  // namespace velden

#include "economy/gacha/result/result_modals.h"

#include "api/box/items.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/parts/result_card.h"
#include "economy/gacha/rider_pictures.h"
#include "engine/objects/log.h"
#include "master/enums/items.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"

namespace velden {

class BonusItemCell : public Component {
 public:
  // What it was turned into is shown with the amount that was drawn.
  void Set(const CommonBoxReceivedItem& result) {
    using enum EnumItemType;
    auto* converted = result.ConvertedToArray.Find([](auto& content) { return content->ItemType != 0; });
    auto type = static_cast<EnumItemType>(converted ? (*converted)->ItemType : result.ItemType);
    const String& id = converted ? (*converted)->ItemId : result.ItemId;
    _anyThumbnail->SetFitted(type, id, result.Amount,
                             {.isUnowned = true, .showsType = type == TAVRIN_EGG || type == TAVRIN_GEM});
    _nameText->text = ResourceCommon::GetItemName(type, id);
    if (type != RIDER_COMMON_GEM) ShowRarityGlow(*_effect, RarityOfPrize(type, id));
    _newImage->SetActive(result.IsNew);
  }

 private:
  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailController"};
  Part<GameObject> _effect{this, "_effectObject"}, _newImage{this, "_newImage"};
  Part<TextElement> _nameText{this, "_nameText"};
};

VELDEN_COMPONENT(BonusItemCell, "BonusItemData")
VELDEN_COMPONENT(DrawnBonusItemsModal, "GachaBonusItemPopup")
VELDEN_COMPONENT(ZuvePointRateRiseModal, "GachaZuvePointRateUpPopup")

void DrawnBonusItemsModal::Open() {
  auto results = GachaCommon::FindOrCreate()->GachaBonusResultList;
  if (results.Count() > BonusItemMax) Log::Error("おまけ表示行数足りません");
  for (int i = 0; i < std::min(results.Count(), BonusItemMax); ++i) {
    GameObject* row = _bonusItemRows[i / (BonusItemMax / BonusRows)];
    row->SetActive(true);
    _cell.Create(row)->Get<BonusItemCell>()->Set(*results[i]);
  }
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_LOGIN_BONUS);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void ZuvePointRateRiseModal::Open(std::uint32_t last, std::uint32_t now, std::uint32_t point) {
  _lastRate->text = Format("{0}%", last);
  _nowRate->text = Format("{0}%", now);
  _zuvePoint->text = ToText(point);
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

}  // namespace velden

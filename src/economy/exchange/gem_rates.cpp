#include "economy/exchange/gem_rates.h"

#include "master/riders/rider_items.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"

namespace velden {
namespace {

template <class Owners, class Rates>
std::optional<ItemInfo> MedalsByRate(const String& masterId) {
  auto owner = Owners::Instance().Find(masterId);
  auto rate = owner ? RowOf<Rates>(owner->GemMedalExchange) : nullptr;
  if (!rate) return std::nullopt;
  return ItemInfo(EnumItemType::GEM_MEDAL, rate->MasterGemMedalId, rate->Amount);
}

}  // namespace

std::optional<ItemInfo> MedalsForGem(EnumItemType itemType, const String& masterId) {
  if (itemType == EnumItemType::RIDER_GEM) return MedalsByRate<MasterRider, MasterRiderGemMedalExchange>(masterId);
  if (itemType == EnumItemType::TAVRIN_GEM) return MedalsByRate<MasterTavrin, MasterTavrinGemMedalExchange>(masterId);
  return std::nullopt;
}

}  // namespace velden

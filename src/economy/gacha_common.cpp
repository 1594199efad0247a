#include "economy/gacha_common.h"

#include "api/gacha/gacha.h"
#include "frame/state/velden_manager.h"
#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "storage/local_records.h"

namespace velden {
namespace {

bool IsFiveStarRider(const Ref<CommonGachaConvertParams>& result) {
  auto converted = static_cast<EnumItemType>(result->ConvertItemType);
  if (converted != EnumItemType::NONE && converted != EnumItemType::RIDER) return false;
  auto& riders = MasterRider::Instance();
  if (result->ItemId.IsNull() || !riders.ContainsKey(result->ItemId)) return false;
  return riders.Get(result->ItemId)->MasterRiderRarityId == 5;
}

}  // namespace

void GachaCommon::SetupGachaProbList(const Array<Ref<CommonGachaProb>>& list) {
  GachaProbList.Clear();
  GachaProbList.AddRange(list);
}

void GachaCommon::SetupGachaResultList(const Array<Ref<CommonGachaConvertParams>>& list) {
  GachaResultList.Clear();
  GachaResultList.AddRange(list);
  if (!VeldenManager::GachaReviewCheck() || !list.Any(IsFiveStarRider)) return;
  Log::Debug("★5ライダーGet!!!");
  LocalGachaReviewData review;
  review.Load();
  review.isGacha5Get = true;
  review.Save();
}

void GachaCommon::SetupGachaBonusResultList(const Array<Ref<CommonBoxConvertParams>>& list) {
  GachaBonusResultList.Clear();
  GachaBonusResultList.AddRange(list);
}

}  // namespace velden

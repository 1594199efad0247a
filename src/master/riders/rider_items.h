// Common items that replace a rider's own gems and scales, and what the shop gives for them.
#pragma once
#include "master/link.h"

namespace velden {

struct MasterItemGemMedal;
struct MasterRiderRarity;

struct MasterRiderCommonGemRecord {
  String Id;
  String DisplayName;
  std::uint32_t Rarity{};  // of the riders that it is for; of two rows the first one counts
  String Description;
  std::uint32_t MaxAmount{};
  String ThumbnailId;
  std::uint32_t RecordSerialNo{};
  MasterRiderRarity& RarityTable() const { return TableOf<MasterRiderRarity>(); }
};
struct MasterRiderCommonGem : Table<MasterRiderCommonGem, &MasterRiderCommonGemRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
};

// Scales and the other gems have tables of the same columns.
using MasterRiderCommonScaleRecord = MasterRiderCommonGemRecord;
struct MasterRiderCommonScale : Table<MasterRiderCommonScale, &MasterRiderCommonScaleRecord::Id> {};
using MasterRiderSecretCommonGemRecord = MasterRiderCommonGemRecord;
struct MasterRiderSecretCommonGem : Table<MasterRiderSecretCommonGem, &MasterRiderSecretCommonGemRecord::Id> {};
using MasterRiderPhantomCommonGemRecord = MasterRiderCommonGemRecord;
struct MasterRiderPhantomCommonGem : Table<MasterRiderPhantomCommonGem, &MasterRiderPhantomCommonGemRecord::Id> {};
using MasterRiderTrueLimitBreakCommonGemRecord = MasterRiderCommonGemRecord;
struct MasterRiderTrueLimitBreakCommonGem
    : Table<MasterRiderTrueLimitBreakCommonGem, &MasterRiderTrueLimitBreakCommonGemRecord::Id> {};

struct MasterRiderGemMedalExchangeRecord {
  String Id;
  VELDEN_LINK(MasterGemMedalId, MasterItemGemMedal)
  std::uint32_t Amount{};  // for one gem
};
struct MasterRiderGemMedalExchange : Table<MasterRiderGemMedalExchange, &MasterRiderGemMedalExchangeRecord::Id> {};

using MasterRiderScaleMedalExchangeRecord = MasterRiderGemMedalExchangeRecord;
struct MasterRiderScaleMedalExchange : Table<MasterRiderScaleMedalExchange, &MasterRiderScaleMedalExchangeRecord::Id> {
};
using MasterRiderTrueLimitBreakGemMedalExchangeRecord = MasterRiderGemMedalExchangeRecord;
struct MasterRiderTrueLimitBreakGemMedalExchange
    : Table<MasterRiderTrueLimitBreakGemMedalExchange, &MasterRiderTrueLimitBreakGemMedalExchangeRecord::Id> {};

}  // namespace velden

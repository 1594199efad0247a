// The draw options of a banner, whichever table its type keeps them in.
#pragma once
#include <array>

#include "master/gacha/gacha_banners.h"

namespace velden {

struct CommonGachaInfo;
struct CommonGachaOption;

struct GachaOptionRow {
  String Id, DisplayName, RatesTitle, CommentText;
  std::uint32_t DrawCount = 0;
  std::uint32_t PaymentType = 0;  // EnumItemType
  String PaymentId;
  std::uint32_t Price = 0;
  std::uint32_t LimitNum = 0;  // 0: no limit
  EnumGachaLimitReset LimitReset = EnumGachaLimitReset::NONE;

  static Ref<GachaOptionRow> Of(const MasterGachaRecord& gacha, const String& paramId);  // null: none
};

bool IsStepUp(const MasterGachaRecord& gacha);
std::array<String, 10> OptionColumnsOf(const MasterGachaRecord& gacha);  // the unused ones too

// What the servers offer now, in the order of the columns. A step-up banner has one step at a time: the first offer.
List<Ref<CommonGachaOption>> OffersOf(const MasterGachaRecord& gacha, const CommonGachaInfo& banner);

}  // namespace velden

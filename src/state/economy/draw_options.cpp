#include "state/economy/draw_options.h"

#include "api/gacha/gacha.h"
#include "basics/id.h"
#include "engine/objects/log.h"
#include "engine/values/find_by_id.h"

namespace velden {
namespace {

template <class Options>
Ref<GachaOptionRow> OptionIn(const String& paramId) {
  auto row = Options::Instance().Get(paramId);
  if (!row) return nullptr;
  auto option = New<GachaOptionRow>(row->Id, row->DisplayName, row->RatesTitle, row->CommentText, row->DrawCount,
                                    row->PaymentType, row->PaymentId, row->Price);
  if constexpr (requires { row->LimitNum; }) option->LimitNum = row->LimitNum;
  if constexpr (requires { row->LimitReset; }) option->LimitReset = static_cast<EnumGachaLimitReset>(row->LimitReset);
  return option;
}

}  // namespace

bool IsStepUp(const MasterGachaRecord& gacha) { return static_cast<EnumGachaType>(gacha.Type) == EnumGachaType::STEP; }

Ref<GachaOptionRow> GachaOptionRow::Of(const MasterGachaRecord& gacha, const String& paramId) {
  switch (static_cast<EnumGachaType>(gacha.Type)) {
    case EnumGachaType::NORMAL:
      return OptionIn<MasterGachaParamNormal>(paramId);
    case EnumGachaType::STEP:
      return OptionIn<MasterGachaParamStep>(paramId);
    case EnumGachaType::RETRY:
      return OptionIn<MasterGachaParamRetry>(paramId);
    default:
      Log::Error("Gacha Type Not Found !!!");
      return nullptr;
  }
}

std::array<String, 10> OptionColumnsOf(const MasterGachaRecord& gacha) {
  return {gacha.Gacha1, gacha.Gacha2, gacha.Gacha3, gacha.Gacha4, gacha.Gacha5,
          gacha.Gacha6, gacha.Gacha7, gacha.Gacha8, gacha.Gacha9, gacha.Gacha10};
}

List<Ref<CommonGachaOption>> OffersOf(const MasterGachaRecord& gacha, const CommonGachaInfo& banner) {
  auto offers = List<Ref<CommonGachaOption>>::Empty();
  if (banner.OptionsArray.IsNullOrEmpty()) return offers;
  for (const String& id : OptionColumnsOf(gacha)) {
    if (!IsId(id)) continue;
    auto offer = FindById(banner.OptionsArray, &CommonGachaOption::GachaOptionId, id);
    if (!offer || (IsStepUp(gacha) && offer != banner.OptionsArray[0])) continue;
    offers.Add(offer);
    if (IsStepUp(gacha)) break;  // another step may have the same draw
  }
  return offers;
}

}  // namespace velden

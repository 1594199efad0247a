// The servers' rates of a banner, as the tabs of the rates popup.
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/gacha/gacha_request.h"
#include "economy/gacha/gacha_common.h"
#include "engine/values/find_by_id.h"
#include "frame/popups/loading_disp.h"
#include "state/economy/draw_options.h"

namespace velden {
namespace {

OptionRates TabOfOption(const MasterGachaRecord& gacha, const CommonGachaProbParam& rates) {
  auto option = GachaOptionRow::Of(gacha, rates.GachaParamId);
  OptionRates tab{gacha.Id, rates.GachaParamId, option ? option->ProvisionRateName : ""};
  for (auto& table : rates.DetailsArray) {
    auto hasItsName = [&](const RateTable& other) { return other._tabName == table->TableName; };
    if (!tab.Tables.Any(hasItsName))
      tab.Tables.Add({gacha.Id, rates.GachaParamId, table->TableId, table->TableName, gacha.ProbMessage,
                      table->RarityDetailsArray});
  }
  for (auto& frame : rates.BonusArray) {
    auto isSame = [&](const BonusFrame& other) { return other.FrameIndex == frame->FrameIndex; };
    if (!tab.BonusFrames.Any(isSame)) tab.BonusFrames.Add({frame->FrameIndex, gacha.ProbMessage, frame->ItemsArray});
  }
  return tab;
}

}  // namespace

TaskOf<List<OptionRates>> GachaCommon::FetchRates(String gachaId) {
  LoadingHold loading;
  auto rates = co_await Send(GachaRequest::Rates(gachaId));
  if (!rates) co_return nullptr;
  auto banner = FindById(rates->ResultArray, &CommonGachaProb::MasterGachaId, gachaId);
  co_return banner ? TabsOf(*banner) : List<OptionRates>::Empty();
}

List<OptionRates> GachaCommon::TabsOf(const CommonGachaProb& rates) {
  auto tabs = List<OptionRates>::Empty();
  auto gacha = MasterGacha::Instance().Get(rates.MasterGachaId);
  for (auto& option : rates.ParamArray) tabs.Add(TabOfOption(*gacha, *option));
  return tabs;
}

}  // namespace velden

// The servers' rates of a banner, as the tabs of the rates popup.
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/gacha/gacha_request.h"
#include "economy/gacha/gacha_common.h"
#include "engine/values/find_by_id.h"
#include "frame/popups/loading_holds.h"
#include "state/economy/draw_options.h"

namespace velden {
namespace {

OptionRates RatesOfOption(const MasterGachaRecord& gacha, const CommonGachaOptionRates& rates) {
  auto option = GachaOptionRow::Of(gacha, rates.GachaOptionId);
  OptionRates tab{gacha.Id, rates.GachaOptionId, option ? option->RatesTitle : ""};
  for (auto& table : rates.DetailsArray) {
    auto hasItsName = [&](const RateTable& other) { return other.tabName == table->TableName; };
    if (!tab.tables.Any(hasItsName))
      tab.tables.Add({gacha.Id, rates.GachaOptionId, table->TableId, table->TableName, gacha.ProbMessage,
                      table->RarityDetailsArray});
  }
  for (auto& frame : rates.BonusArray) {
    auto isSame = [&](const BonusFrame& other) { return other.frameIndex == frame->FrameNumber; };
    if (!tab.bonusFrames.Any(isSame)) tab.bonusFrames.Add({frame->FrameNumber, gacha.ProbMessage, frame->ItemsArray});
  }
  return tab;
}

}  // namespace

TaskOf<List<OptionRates>> GachaCommon::FetchRates(String gachaId) {
  LoadingHold loading;
  auto rates = co_await Send(GachaRequest::Rates(gachaId));
  if (!rates) co_return nullptr;
  auto banner = FindById(rates->ResultArray, &CommonGachaRates::MasterGachaId, gachaId);
  co_return banner ? RatesByOption(*banner) : List<OptionRates>::Empty();
}

List<OptionRates> GachaCommon::RatesByOption(const CommonGachaRates& rates) {
  auto tabs = List<OptionRates>::Empty();
  auto gacha = MasterGacha::Instance().Get(rates.MasterGachaId);
  for (auto& option : rates.OptionsArray) tabs.Add(RatesOfOption(*gacha, *option));
  return tabs;
}

}  // namespace velden

// The servers' rates of a banner, as the tabs of the rates popup.
#include "api/gacha/gacha.h"
#include "economy/gacha/draw_options.h"
#include "economy/gacha/gacha_common.h"
#include "engine/objects/log.h"

namespace velden {
namespace {

void AddUnlessNamedAlready(const List<GachaProbData>& tables, const GachaProbData& table) {
  if (!tables.Any([&](const GachaProbData& other) { return other._tabName == table._tabName; })) tables.Add(table);
}

GachaProbTabData TabOfOption(const MasterGachaRecord& gacha, const CommonGachaProbParam& rates) {
  auto option = GachaOptionRow::Of(gacha, rates.GachaParamId);
  GachaProbTabData tab{gacha.Id, rates.GachaParamId, option ? option->ProvisionRateName : ""};
  for (auto& table : rates.DetailsArray)
    AddUnlessNamedAlready(tab.GachaProbDataList, {gacha.Id, rates.GachaParamId, table->TableId, table->TableName,
                                                  gacha.ProbMessage, table->RarityDetailsArray});
  for (auto& frame : rates.AppendixArray) {
    auto isSame = [&](const GachaAppendixData& other) { return other.FrameIndex == frame->FrameIndex; };
    if (!tab.GachaAppendixDataList.Any(isSame))
      tab.GachaAppendixDataList.Add({frame->FrameIndex, gacha.ProbMessage, frame->ItemsArray});
  }
  return tab;
}

}  // namespace

List<GachaProbTabData> GachaCommon::GetGachaProbTabDataList(const String& gachaId) const {
  auto tabs = List<GachaProbTabData>::Empty();
  auto* rates = GachaProbList.Find([&](auto& banner) { return banner->MasterGachaId == gachaId; });
  if (!rates) {
    Log::Warning(Format("指定されたガチャID：{0}がガチャ提供割合リストに存在していません！！！", gachaId));
    return tabs;
  }
  auto gacha = MasterGacha::Instance().Get(gachaId);
  for (auto& option : (*rates)->ParamArray) tabs.Add(TabOfOption(*gacha, *option));
  return tabs;
}

List<GachaProbData> GachaCommon::GetGachaProbDataList(const String& gachaId) const {
  constexpr int MostTables = 8;
  auto tables = List<GachaProbData>::Empty();
  for (auto& tab : GetGachaProbTabDataList(gachaId))
    for (auto& table : tab.GachaProbDataList)
      if (tables.Count() < MostTables) AddUnlessNamedAlready(tables, table);
  return tables;
}

}  // namespace velden

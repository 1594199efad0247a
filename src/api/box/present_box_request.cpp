#include "api/box/present_box_request.h"

#include "api/box/items.h"
#include "api/box/presents.h"
#include "frame/state/velden_manager.h"
#include "home/present_box/present_box_info.h"
#include "net/answer_check.h"

namespace velden {
namespace {

// Leaves the box without results and without an error.
template <class Output>
PresentBoxListInfo& RefillPresentBox(const Ref<Output>& answer) {
  CheckWhole(answer);
  PresentBoxListInfo& box = *VeldenManager::state->presentBoxListInfo;
  box.ResultItemsArray.Clear();
  box.ReceivablesArray.Clear();
  for (auto& present : answer->ReceivablesArray) box.ReceivablesArray.Add(New<PresentBoxReceivables>(*present));
  box.HistoriesArray.Clear();
  for (auto& present : answer->HistoriesArray) box.HistoriesArray.Add(New<PresentBoxHistories>(*present));
  box.HasError = false;
  return box;
}

auto FinishedPresentOpen(const char* logLine) {
  return [logLine](const auto& answer) {
    PresentBoxListInfo& box = RefillPresentBox(answer);
    for (auto& result : answer->ResultItemsArray) {
      const CommonBoxConvertParams& item = *result->ItemInfo;
      box.ResultItemsArray.Add(New<PresentBoxResultItems>(
          item.ItemId, item.ItemType, item.Amount, item.IsNew, result->Message, answer->ReceivedAt,
          List<Ref<CommonBoxConvertContent>>(item.ConvertContentListArray)));
    }
    box.HasError = answer->HasError;
    Log::Debug(logLine);
  };
}

}  // namespace

Ref<RequestTask> PresentBoxRequest::PresentBoxListRequest() const {
  return MakeBareRequest<InputBoxPresentList, OutputBoxPresentList>([](auto answer) {
    RefillPresentBox(answer);
    Log::Debug("プレゼントボックスリスト取得成功");
  });
}
Ref<RequestTask> PresentBoxRequest::PresentBoxListOpenRequest(const List<String>& boxPresentIdsArray) const {
  return MakeRequest<OutputBoxPresentListOpen>(InputBoxPresentListOpen{boxPresentIdsArray.ToArray()},
                                               FinishedPresentOpen("プレゼントボックスオープン取得成功"));
}
Ref<RequestTask> PresentBoxRequest::PresentBoxFullOpenRequest() const {
  return MakeBareRequest<InputBoxPresentFullOpen, OutputBoxPresentFullOpen>(
      FinishedPresentOpen("プレゼントボックス全オープン取得成功"));
}

}  // namespace velden

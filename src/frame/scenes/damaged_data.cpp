#include "frame/scenes/damaged_data.h"

#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "storage/download/damaged_download_mark.h"

namespace velden {

Task DamagedData::LeaveForRepair() {
  DamagedDownloadMark::Set();  // needed if a file can be read but lacks something
  co_await TellAndLeave("ダウンロードデータエラー",
                        Format("ダウンロードデータが破損している可能性があります。\n{0}\n\n"
                               "修復後も改善されない場合は、\nお問い合わせいただけますようお願いいたします。",
                               Advice),
                        [] { LoadScene(nullptr, SceneName::MaintenanceCheck); },
                        {.okText = "タイトル", .isError = true});
}

TaskOf<bool> DamagedData::OfferRepair(String title, String text) {
  DamagedDownloadMark::Set();
  bool leaves =
      co_await AskYesNo(title, text, {.yesText = "タイトルへ", .noText = "閉じる", .noSe = Se::SND_SYSTEM_DECIDE});
  if (leaves) LoadScene(nullptr, SceneName::MaintenanceCheck);
  co_return leaves;
}

}  // namespace velden

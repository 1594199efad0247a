#include "boot/download/download_utility.h"

#include <cmath>

#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "storage/download/data_download_manager.h"

namespace velden {

float DataDownloadUtility_ProgressInfo::Percent() const {
  if (!FileCount) return 0;
  return std::clamp(DownloadedCount / static_cast<float>(FileCount) * 100, 0.0f, 100.0f);
}

auto DataDownloadUtility::ProgressOf(Ptr<DataDownloadManager> assetManager, Ptr<DataDownloadManager> masterManager)
    -> ProgressInfo {
  ProgressInfo info;
  for (auto& manager : {assetManager, masterManager}) {
    if (!manager) continue;
    info.FileCount += std::max(manager->fileCount, 0);
    info.DownloadedCount += static_cast<float>(std::max(manager->fetchedCount, 0));
  }
  return info.FileCount < 1 ? ProgressInfo() : info;
}

String DataDownloadUtility::PercentText(float progress) { return Format("{0:F1}%", progress); }

auto DataDownloadUtility::RoundSize(std::uint64_t byteSize) -> Size {
  constexpr const char* Units[] = {"B", "KB", "MB"};
  auto size = static_cast<float>(byteSize);
  int unit = 0;
  for (; unit < 2 && size / 1024 > 1; ++unit) size /= 1024;
  return {ToText(static_cast<std::int64_t>(std::ceil(size))), Units[unit]};
}

String DataDownloadUtility::SizeText(std::uint64_t byteSize) {
  Size size = RoundSize(byteSize);
  return size.number + size.unit;
}

TaskOf<bool> DataDownloadUtility::ShowErrorPopup(Ref<DownloadError> errorInfo) {
  const NetworkError& error = errorInfo->networkError;
  bool leadsToTitle = error.offer == DownloadError::TITLE;
  String message = Format("{0}\n\nエラーコード: {1}", error.message, error.code);
  if (leadsToTitle)
    message +=
        " \n頻繁に発生する場合は\nタイトル画面の「メニュー」から\n「ゲームデータ再ダウンロード」を\n試していただけます"
        "ようお願い致します。";
  LoadingPause question;
  auto popup = Popup::Ok(error.name, message, {.okText = leadsToTitle ? "タイトル" : "リトライ"});
  if (co_await AnswerTo(std::move(popup)) != PopupAnswer::YES) co_return false;
  if (leadsToTitle) LoadScene(nullptr, SceneName::MaintenanceCheck);
  co_return !leadsToTitle;
}

}  // namespace velden

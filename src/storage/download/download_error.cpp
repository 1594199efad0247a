#include "storage/download/download_error.h"

#include "engine/objects/log.h"
#include "storage/download/download_lists.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

struct ErrorText {
  DownloadErrorCode first, last;
  const char *title, *message;
  ErrorOffer offer;
};
constexpr ErrorText ErrorTexts[] = {
    {DownloadErrorCode::CONNECTION_ERROR, DownloadErrorCode::CONNECTION_OTHER_ERROR, "通信エラー",
     "通信に失敗しました。通信環境のよいところで再度お試しください。", DownloadError::RETRY},
    {DownloadErrorCode::SERVER_ACCESS, DownloadErrorCode::SERVER_ACCESS, "通信エラー",
     "通信に失敗しました。通信環境のよいところで再度お試しください。", DownloadError::RETRY},
    {DownloadErrorCode::FILE_OPEN, DownloadErrorCode::FILE_WRITE, SaveFailure::Title, SaveFailure::Text,
     DownloadError::TITLE},
    {DownloadErrorCode::LOW_DISK_SPACE, DownloadErrorCode::LOW_DISK_SPACE, "容量不足", DownloadError::FullDisk,
     DownloadError::TITLE},
    {DownloadErrorCode::FILE_DIGEST, DownloadErrorCode::FILE_SIZE, "ダウンロード失敗",
     "データのダウンロードに失敗しました。", DownloadError::RETRY},
    {DownloadErrorCode::NO_LIST_INFO, DownloadErrorCode::NO_LIST, "ダウンロード失敗",
     "ダウンロード情報の取得に失敗しました。", DownloadError::RETRY},
    {DownloadErrorCode::LIST_NOT_OPENED, DownloadErrorCode::LIST_NOT_READ, "ロードエラー",
     "ダウンロード情報のロードに失敗しました。", DownloadError::RETRY},
    {DownloadErrorCode::TOTAL_DIGEST, DownloadErrorCode::TOTAL_DIGEST, "ダウンロード失敗",
     "データのダウンロードに失敗しました。", DownloadError::TITLE},
};
constexpr ErrorText AnyOther{DownloadErrorCode::NO_ERROR, DownloadErrorCode::MAX_ERROR_CODE, "ダウンロード失敗",
                             "一部のデータをダウンロードできませんでした。", DownloadError::RETRY};

}  // namespace

DownloadError::DownloadError(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place,
                             const String& title, const String& message)
    : networkError{static_cast<std::int32_t>(code), title, message, RETRY} {
  Log::Debug(Format("DL_Error: file={0} place={1}", file ? file->File : "null", place));
}

DownloadError::DownloadError(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place,
                             const String& title, const std::exception& exception)
    : DownloadError(file, code, place, title, String(exception.what())) {}

Ref<DownloadError> DownloadError::Of(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place) {
  const ErrorText* text = &AnyOther;
  for (auto& one : ErrorTexts)
    if (code >= one.first && code <= one.last) text = &one;
  auto error = New<DownloadError>(file, code, place, String(text->title), String(text->message));
  error->networkError.offer = text->offer;
  return error;
}

bool DownloadError::IsNetworkError() const {
  return (Code() >= DownloadErrorCode::CONNECTION && Code() <= DownloadErrorCode::CONNECTION_OTHER_ERROR) ||
         Code() == DownloadErrorCode::SERVER_ACCESS;
}

}  // namespace velden

#include "storage/download/download_error.h"

#include "engine/objects/log.h"
#include "storage/download/download_lists.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using CODE = DownloadError::ERROR_CODE;

struct ErrorText {
  CODE first, last;
  const char *title, *message;
  ErrorOffer offer;
};
constexpr ErrorText ErrorTexts[] = {
    {CODE::CONNECTION_ERROR, CODE::CONNECTION_OTHER_ERROR, "通信エラー",
     "通信に失敗しました。通信環境のよいところで再度お試しください。", DownloadError::RETRY},
    {CODE::SERVER_ACCESS, CODE::SERVER_ACCESS, "通信エラー",
     "通信に失敗しました。通信環境のよいところで再度お試しください。", DownloadError::RETRY},
    {CODE::FILE_OPEN, CODE::FILE_WRITE, SaveFailure::Title, SaveFailure::Text, DownloadError::TITLE},
    {CODE::LOW_DISK_SPACE, CODE::LOW_DISK_SPACE, "容量不足", DownloadError::FullDisk, DownloadError::TITLE},
    {CODE::FILE_DIGEST, CODE::FILE_SIZE, "ダウンロード失敗", "データのダウンロードに失敗しました。",
     DownloadError::RETRY},
    {CODE::NO_LIST_INFO, CODE::NO_LIST, "ダウンロード失敗", "ダウンロード情報の取得に失敗しました。",
     DownloadError::RETRY},
    {CODE::LIST_NOT_OPENED, CODE::LIST_NOT_READ, "ロードエラー", "ダウンロード情報のロードに失敗しました。",
     DownloadError::RETRY},
    {CODE::TOTAL_DIGEST, CODE::TOTAL_DIGEST, "ダウンロード失敗", "データのダウンロードに失敗しました。",
     DownloadError::TITLE},
};
constexpr ErrorText AnyOther{CODE::NO_ERROR, CODE::MAX_ERROR_CODE, "ダウンロード失敗",
                             "一部のデータをダウンロードできませんでした。", DownloadError::RETRY};

}  // namespace

DownloadError::DownloadError(const Ref<ListedFile>& file, ERROR_CODE code, PLACE place, const String& title,
                             const String& message)
    : networkError{static_cast<std::int32_t>(code), title, message, RETRY} {
  Log::Debug(Format("DL_Error: file={0} place={1}", file ? file->File : "null", place));
}

DownloadError::DownloadError(const Ref<ListedFile>& file, ERROR_CODE code, PLACE place, const String& title,
                             const std::exception& exception)
    : DownloadError(file, code, place, title, String(exception.what())) {}

Ref<DownloadError> DownloadError::Of(const Ref<ListedFile>& file, ERROR_CODE code, PLACE place) {
  const ErrorText* text = &AnyOther;
  for (auto& one : ErrorTexts)
    if (code >= one.first && code <= one.last) text = &one;
  auto error = New<DownloadError>(file, code, place, String(text->title), String(text->message));
  error->networkError.offer = text->offer;
  return error;
}

bool DownloadError::IsNetworkError() const {
  return (Code() >= CODE::CONNECTION && Code() <= CODE::CONNECTION_OTHER_ERROR) || Code() == CODE::SERVER_ACCESS;
}

}  // namespace velden

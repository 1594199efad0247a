#include "storage/download/download_error.h"

#include "engine/objects/log.h"
#include "storage/download/download_lists.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using CODE = DLErrorInfo::ERROR_CODE;

struct ErrorText {
  CODE first, last;
  const char *title, *message;
  ErrorOffer offer;
};
constexpr ErrorText ErrorTexts[] = {
    {CODE::CONNECTION_ERROR, CODE::CONNECTION_OTHER_ERROR, "通信エラー",
     "通信に失敗しました。通信環境のよいところで再度お試しください。", DLErrorInfo::RETRY},
    {CODE::SERVER_ACCESS, CODE::SERVER_ACCESS, "通信エラー",
     "通信に失敗しました。通信環境のよいところで再度お試しください。", DLErrorInfo::RETRY},
    {CODE::FILE_OPEN, CODE::FILE_WRITE, SaveFailure::Title, SaveFailure::Text, DLErrorInfo::TITLE},
    {CODE::LOW_DISK_SPACE, CODE::LOW_DISK_SPACE, "容量不足", DLErrorInfo::FullDisk, DLErrorInfo::TITLE},
    {CODE::FILE_CRC, CODE::FILE_SIZE, "ダウンロード失敗", "データのダウンロードに失敗しました。", DLErrorInfo::RETRY},
    {CODE::NO_DLLIST_INFO, CODE::NO_DLLIST, "ダウンロード失敗", "ダウンロード情報の取得に失敗しました。",
     DLErrorInfo::RETRY},
    {CODE::DLLIST_OPEN_FAIL, CODE::DLLIST_READ_FAIL, "ロードエラー", "ダウンロード情報のロードに失敗しました。",
     DLErrorInfo::RETRY},
    {CODE::FILE_TOTAL_CRC, CODE::FILE_TOTAL_CRC, "ダウンロード失敗", "データのダウンロードに失敗しました。",
     DLErrorInfo::TITLE},
};
constexpr ErrorText AnyOther{CODE::NO_ERROR, CODE::MAX_ERROR_CODE, "ダウンロード失敗",
                             "一部のデータをダウンロードできませんでした。", DLErrorInfo::RETRY};

}  // namespace

DLErrorInfo::DLErrorInfo(const Ref<DLFileData>& a_data, ERROR_CODE a_code, PLACE a_place, const String& a_title,
                         const String& a_message)
    : networkError{static_cast<std::int32_t>(a_code), a_title, a_message, RETRY} {
  Log::Debug(Format("DL_Error: file={0} place={1}", a_data ? a_data->File : "null", a_place));
}

DLErrorInfo::DLErrorInfo(const Ref<DLFileData>& a_data, ERROR_CODE a_code, PLACE a_place, const String& a_title,
                         const std::exception& a_exception)
    : DLErrorInfo(a_data, a_code, a_place, a_title, String(a_exception.what())) {}

Ref<DLErrorInfo> DLErrorInfo::Of(const Ref<DLFileData>& a_data, ERROR_CODE a_code, PLACE a_place) {
  const ErrorText* text = &AnyOther;
  for (auto& one : ErrorTexts)
    if (a_code >= one.first && a_code <= one.last) text = &one;
  auto error = New<DLErrorInfo>(a_data, a_code, a_place, String(text->title), String(text->message));
  error->networkError.offer = text->offer;
  return error;
}

bool DLErrorInfo::IsNetworkError() const {
  return (Code() >= CODE::CONNECTION && Code() <= CODE::CONNECTION_OTHER_ERROR) || Code() == CODE::SERVER_ACCESS;
}

}  // namespace velden

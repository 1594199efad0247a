// Why a download failed. It is shown like a failed request, with its own codes.
#pragma once
#include "net/network_error.h"

namespace velden {

struct ListedFile;

VELDEN_ENUM(DownloadErrorCode, NO_ERROR = 0, CONNECTION = 1000, CONNECTION_ERROR, CONNECTION_ABORT, CONNECTION_TIMEOUT,
            CONNECTION_REQUEST_TIMEOUT, CONNECTION_OTHER_ERROR, CONNECTION_MASTER_DATA, CONNECTION_ERROR_MAX = 1999,
            SERVER_ACCESS = 2000, SERVER_ACCESS_ERROR_MAX = 2999, MEMORY_ACCESS = 3000, FILE_OPEN, FILE_WRITE,
            MEMORY_ACCESS_ERROR_MAX = 3999, LOW_DISK_SPACE = 4000, LOW_DISK_SPACE_ERROR_MAX = 4999, OTHER = 6000,
            FILE_DIGEST, FILE_SIZE, NO_LIST_INFO, NO_LIST, LIST_NOT_OPENED, LIST_NOT_READ, NO_MASTER_DATA, TOTAL_DIGEST,
            REDOWNLOAD_MAX, OTHER_ERROR_MAX = 6999, MAX_ERROR_CODE = 7000)
VELDEN_ENUM(DownloadStage, ASSETS = 100, ASSET_FILE, ASSET_LIST, TABLES, TABLE_FILE, TABLE_LIST, OTHER)

struct DownloadError {
  static constexpr auto FullDisk =
      "データを保存するための空き容量が不足しています。\n空き容量を増やしてから、もう一度お試しください。";
  static constexpr auto RestartAdvice =
      "お手数ですが、端末を再起動して、\nもう一度お試しください。\n\nそれでも直らないときは、\nお問い合わせください。";
  static constexpr auto TITLE = ErrorOffer::TITLE, RETRY = ErrorOffer::RETRY;  // where the popup can lead
  NetworkError networkError;

  // The file and the place are for the log. The player can try again.
  DownloadError(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place, const String& title,
                const String& message);
  DownloadError(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place, const String& title,
                const std::exception& exception);
  // With the texts and the action that belong to its code.
  static Ref<DownloadError> Of(const Ref<ListedFile>& file, DownloadErrorCode code, DownloadStage place);

  DownloadErrorCode Code() const { return static_cast<DownloadErrorCode>(networkError.code); }
  bool IsNetworkError() const;
};

}  // namespace velden

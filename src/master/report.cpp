#include "master/report.h"

#include "master/loading.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"

namespace velden {

void ReportMasterError(LogRequest_FREE_LOG_ID id, const String& text) {
  *MasterLoading::hasErrors = true;
  WebRequestManager::SendLogs({LogRequest::KpiClientFreeLog(id, text)});
}

}  // namespace velden

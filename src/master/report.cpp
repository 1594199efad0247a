#include "master/report.h"

#include "master/loading.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"

namespace velden {

void ReportMasterError(FreeLogKind id, const String& text) {
  *MasterLoading::hasErrors = true;
  WebRequestManager::SendLogs({LogRequest::KpiClientFreeLog(id, text)});
}

}  // namespace velden

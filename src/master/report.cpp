#include "master/report.h"

#include "frame/velden_manager.h"

namespace velden {

void ReportMasterError(MasterError, const String&) { VeldenManager::IsMasterError() = true; }

}  // namespace velden

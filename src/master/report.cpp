#include "master/report.h"

#include "engine/objects/log.h"
#include "frame/velden_manager.h"

namespace velden {

void ReportMissingKey(const String& text) {
  VeldenManager::state->IsMasterError = true;
  Log::Error(text);
}

void ReportMasterProblem(const String& text) {
  VeldenManager::state->IsMasterError = true;
  Log::Error(text);
}

}  // namespace velden

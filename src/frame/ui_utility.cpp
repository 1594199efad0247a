#include "frame/ui_utility.h"

#include "engine/objects/world.h"
#include "net/log_request.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {

void UiUtility::HomeKpiLogTransition(LogRequest_HOME_TRANSITION homeTransition) {
  if (World::Current().activeScene().name == "Home")
    WebRequestManager::LogOrderExecute({LogRequest::KpiTransition(homeTransition, {})});
}

}  // namespace velden

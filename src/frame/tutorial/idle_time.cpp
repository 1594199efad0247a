#include "frame/tutorial/idle_time.h"

#include <algorithm>

#include "engine/platform/worker.h"
#include "frame/popups/loading_holds.h"
#include "net/web_request_manager.h"

namespace velden {

float IdleSecondsOfFrame() {
  constexpr float LongestFrame = 0.1f;
  const WebRequestState& web = *WebRequestManager::state;
  bool isAsking = web.orderedRun || web.runningDownloads > 0;
  bool isLoading =
      Worker::IsBusy() || LoadingIndicators::IsMiniLoadingShown() || LoadingIndicators::IsCenterLoadingShown();
  return isAsking || isLoading ? 0 : std::min(World::Current().unscaledDeltaTime, LongestFrame);
}

}  // namespace velden

// How roads get through a quest's result.
#include "client/testing/road.h"

namespace velden {

void Road::PageThroughResult() {
  WaitUntil([this] { return app->stage.world.activeScene().name.str().ends_with("Result"); });
  WaitUntil([this] {
    for (const char* target : {"閉じる", "_btnSkip", "_okButton", "_skipButton"})
      if (IsTouchable(target)) app->stage.Tap(target);
    return IsTouchable("クエスト一覧") || IsTouchable("_arenaButton");
  });
}

}  // namespace velden

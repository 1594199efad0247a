// The way through a quest's result.
#include "client/testing/road.h"

namespace velden {

void Road::PageThroughResult() {
  WaitForScene("QuestResult");
  WaitUntil([&] {
    for (const char* target : {"閉じる", "_btnSkip", "_okButton", "BattleResult(Clone)/_skipButton"})
      if (IsTouchable(target)) app->stage.Tap(target);
    return IsTouchable("クエスト一覧");
  });
}

}  // namespace velden

// Where something can't be read that the game needs: the title compares all that was downloaded with what is published,
// and fetches again what differs. The player is told so, and led there.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

struct DamagedData {
  static constexpr auto Advice = "タイトル画面から再開すると、\n破損したデータを自動的に修復します。";

  static Task LeaveForRepair();  // where the game can't go on
  // Where it can: the player chooses. True: he is on the way to the title.
  static TaskOf<bool> OfferRepair(String title, String text);
};

}  // namespace velden

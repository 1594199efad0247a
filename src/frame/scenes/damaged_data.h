// For data that the game needs but can't read. The player is told, and led to the title, which compares all downloads
// with what is published, and fetches again what differs.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/string.h"

namespace velden {

struct DamagedData {
  static constexpr auto Advice = "タイトル画面から再開すると、\n破損したデータを自動的に修復します。";

  static Task LeaveForRepair();  // if the game can't go on
  // If it can, the player chooses. True: he is on the way to the title.
  static TaskOf<bool> OfferRepair(String title, String text);
};

}  // namespace velden

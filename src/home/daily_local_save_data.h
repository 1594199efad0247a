// Whom the player liked today.
#pragma once

namespace velden {

struct DailyLocalSaveData {
  static void Delete();
};

}  // namespace velden

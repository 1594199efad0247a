// Who leads a quest's enemies: the strongest of the last wave.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct MasterTavrinCategoryRecord;

struct LeadingEnemy {
  Ref<MasterTavrinCategoryRecord> species;  // null: the tables have none
  String backgroundId;                      // of the MasterBattleBackground where it waits

  static LeadingEnemy Of(const String& blockSetId);
};

}  // namespace velden

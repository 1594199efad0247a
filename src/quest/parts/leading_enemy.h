// Who leads a quest's enemies: the strongest of the last wave.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct MasterTavrinCategoryRecord;

struct LeadingEnemy {
  Ref<MasterTavrinCategoryRecord> kind;  // null: the tables have none
  String place;                          // where it waits, a MasterBattleBackground

  static LeadingEnemy Of(const String& blockSetId);
};

}  // namespace velden

// The leader of a quest's enemies: the strongest one of the last wave.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct MasterTavrinCategoryRecord;

struct LeadingEnemy {
  Ref<MasterTavrinCategoryRecord> species;  // null: the tables have none
  String backgroundId;                      // the MasterBattleBackground that it stands in front of

  static LeadingEnemy Of(const String& blockSetId);
};

}  // namespace velden

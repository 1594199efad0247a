// Which missions the player has seen, so that they lose their new mark for good. Daily and weekly ones never have one.
#pragma once
#include "storage/records/home_records.h"

namespace velden {

enum class EnumGameMissionType : std::int32_t;

class SeenMissionIds {
 public:
  SeenMissionIds() { Load(); }

  bool IsSeen(EnumGameMissionType type, const String& id) const;  // true: it is not new
  bool MarkAsSeen(EnumGameMissionType type, const String& id);    // true: it was new. Doesn't save.
  void Save() const;
  void Load();
  void Forget(EnumGameMissionType type);  // all of that type are new again

 private:
  List<String> SeenOf(EnumGameMissionType type) const;  // null: the type has no list
  GameMissionNotifyLocalData _saveData;
};

}  // namespace velden

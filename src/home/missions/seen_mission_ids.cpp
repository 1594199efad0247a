#include "home/missions/seen_mission_ids.h"

#include "master/missions/mission_kinds.h"
#include "storage/local_record.h"

namespace velden {

List<String> SeenMissionIds::SeenOf(EnumGameMissionType type) const {
  auto* seen = _saveData.SeenIdsByType.Find(static_cast<std::uint32_t>(type));
  return seen ? *seen : nullptr;
}

bool SeenMissionIds::IsSeen(EnumGameMissionType type, const String& id) const {
  if (type == EnumGameMissionType::DAILY || type == EnumGameMissionType::WEEKLY) return true;
  List<String> seen = SeenOf(type);
  return !seen.IsNull() && seen.Contains(id);
}

bool SeenMissionIds::MarkAsSeen(EnumGameMissionType type, const String& id) {
  if (IsSeen(type, id)) return false;
  List<String>& seen = _saveData.SeenIdsByType[static_cast<std::uint32_t>(type)];
  if (seen.IsNull()) seen = List<String>::Empty();
  seen.Add(id);
  return true;
}

void SeenMissionIds::Save() const { SaveLocal(_saveData); }

void SeenMissionIds::Load() {
  LoadLocal(_saveData);
  _saveData.CreatedTime = 0;
  if (_saveData.SeenIdsByType.IsNull()) _saveData.SeenIdsByType = Dictionary<std::uint32_t, List<String>>::Empty();
}

void SeenMissionIds::Forget(EnumGameMissionType type) {
  List<String> seen = SeenOf(type);
  if (seen.IsNull()) return;
  seen.Clear();
  Save();
}

}  // namespace velden

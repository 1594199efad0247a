#include "modes/tower/climber_place.h"

#include "api/shared/refill.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"

namespace velden {

auto ClimberPlace::Create(const CommonTowerTopClimber& entry) -> Ref<ClimberPlace> {
  return New<ClimberPlace>(ClimberPlace{.IsTaken = true,
                                        .Rank = entry.Rank,
                                        .ClimbedAt = entry.ClimbedAt,
                                        .UserId = entry.UserId,
                                        .PlayerName = entry.PlayerName,
                                        .UserLevel = entry.UserLevel,
                                        .MasterEmblemId = entry.MasterEmblemId,
                                        .RiderCategoryId = entry.RiderCategoryId,
                                        .TavrinId = entry.TavrinId});
}

auto ClimberPlace::CreateList(const OutputTowerTopClimber& answer) -> List<Ref<ClimberPlace>> {
  auto cells = List<Ref<ClimberPlace>>::Empty();
  Refill(cells, answer.RankingListArray, Create);
  while (cells.Count() < ShownPlaces)
    cells.Add(New<ClimberPlace>(ClimberPlace{.Rank = static_cast<std::uint32_t>(cells.Count() + 1)}));
  return cells;
}

auto ClimberPlace::CreateOwn(const OutputTowerTopClimber& answer, const String& userId) -> Ref<ClimberPlace> {
  bool isListed = answer.RankingListArray.Any([&](auto& entry) { return entry->UserId == userId; });
  return isListed && answer.OwnEntryArray.Count() ? Create(*answer.OwnEntryArray[0]) : nullptr;
}

}  // namespace velden

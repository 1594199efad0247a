#include "modes/tower/top_climber_info.h"

#include "api/shared/refill.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"

namespace velden {

auto TopClimber::Create(const CommonTowerTopClimberListContent& entry) -> Ref<Cell> {
  return New<Cell>(Cell{.IsTaken = true,
                        .Rank = entry.Rank,
                        .ClimbedAt = entry.ClimbedAt,
                        .UserId = entry.UserId,
                        .PlayerName = entry.PlayerName,
                        .UserLevel = entry.UserLevel,
                        .MasterEmblemId = entry.MasterEmblemId,
                        .RiderCategoryId = entry.RiderCategoryId,
                        .TavrinId = entry.TavrinId});
}

auto TopClimber::CreateList(const OutputTowerTopClimber& answer) -> List<Ref<Cell>> {
  auto cells = List<Ref<Cell>>::Empty();
  Refill(cells, answer.RankingListArray, Create);
  while (cells.Count() < ShownPlaces) cells.Add(New<Cell>(Cell{.Rank = static_cast<std::uint32_t>(cells.Count() + 1)}));
  return cells;
}

auto TopClimber::CreateOwn(const OutputTowerTopClimber& answer, const String& userId) -> Ref<Cell> {
  bool isListed = answer.RankingListArray.Any([&](auto& entry) { return entry->UserId == userId; });
  return isListed && answer.MyInfoArray.Count() ? Create(*answer.MyInfoArray[0]) : nullptr;
}

}  // namespace velden

#include "modes/tower/top_climber.h"

#include "api/shared/refill.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"

namespace velden {

auto TopClimber::Create(const CommonTowerTopClimberListContent& entry) -> Ref<TopClimber> {
  return New<TopClimber>(TopClimber{.IsTaken = true,
                                    .Rank = entry.Rank,
                                    .ClimbedAt = entry.ClimbedAt,
                                    .UserId = entry.UserId,
                                    .PlayerName = entry.PlayerName,
                                    .UserLevel = entry.UserLevel,
                                    .MasterEmblemId = entry.MasterEmblemId,
                                    .RiderCategoryId = entry.RiderCategoryId,
                                    .TavrinId = entry.TavrinId});
}

auto TopClimber::CreateList(const OutputTowerTopClimber& answer) -> List<Ref<TopClimber>> {
  auto cells = List<Ref<TopClimber>>::Empty();
  Refill(cells, answer.RankingListArray, Create);
  while (cells.Count() < ShownPlaces)
    cells.Add(New<TopClimber>(TopClimber{.Rank = static_cast<std::uint32_t>(cells.Count() + 1)}));
  return cells;
}

auto TopClimber::CreateOwn(const OutputTowerTopClimber& answer, const String& userId) -> Ref<TopClimber> {
  bool isListed = answer.RankingListArray.Any([&](auto& entry) { return entry->UserId == userId; });
  return isListed && answer.MyInfoArray.Count() ? Create(*answer.MyInfoArray[0]) : nullptr;
}

}  // namespace velden

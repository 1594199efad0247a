#include "economy/zuve/zuve_point_expiry.h"

#include "basics/game_day.h"
#include "basics/utility.h"
#include "storage/local_record.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

WarnedZuvePoints LoadWarnings() {
  WarnedZuvePoints warned;
  LoadLocal(warned);
  if (warned.WarnedEndDates.IsNull()) warned.WarnedEndDates = Dictionary<String, std::uint32_t>::Empty();
  return warned;
}

bool LacksAny(const WarnedZuvePoints& warned, const ZuvePointExpiry::Pools& pools) {
  return pools.Any([&](auto& pool) {
    auto* endDate = warned.WarnedEndDates.Find(pool->ZuvePointId);
    return !endDate || *endDate != pool->ValidUntil;
  });
}

}  // namespace

ZuvePointExpiry::Pools ZuvePointExpiry::EndingSoon() {
  Pools pools = ZuvePointCommon::GetPools();
  if (pools.IsNull()) return Pools::Empty();
  std::uint64_t now = Utility::GetServerTimeNow();
  pools.RemoveAll([now](auto& pool) {
    bool endsSoon = now < pool->ValidUntil && pool->ValidUntil <= now + WarningDays * SecondsOfADay;
    return !endsSoon || pool->Amount == 0 || !ZuvePointCommon::IsLimited(pool->ZuvePointId);
  });
  return pools;
}

bool ZuvePointExpiry::IsWarningDue(const Pools& pools) { return LacksAny(LoadWarnings(), pools); }

void ZuvePointExpiry::NoteAsWarned(const Pools& pools) {
  WarnedZuvePoints warned = LoadWarnings();
  if (!LacksAny(warned, pools)) return;
  for (auto& pool : pools) warned.WarnedEndDates[pool->ZuvePointId] = pool->ValidUntil;
  SaveLocal(warned);
}

}  // namespace velden

// What the device remembers of the passes, so that each is promoted at the right moments only.
#include "api/home/home.h"
#include "frame/helpers/game_day.h"
#include "frame/helpers/utility.h"
#include "storage/local_record.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

auto IsPass(const String& id) {
  return [id](const auto& pass) { return pass->SpecialPassId == id; };
}

template <class Pass>
void DropNils(List<Ref<Pass>>& passes) {
  if (passes.IsNull()) passes = List<Ref<Pass>>::Empty();
  passes.RemoveAll([](auto& pass) { return !pass; });
}

void DropAllNils(SpecialPassLocalData& data) {
  DropNils(data.AdditionalPurchasePopDisplayedList);
  DropNils(data.ActiveSpecialPassesList);
  DropNils(data.ExpiredSpecialPassesList);
  DropNils(data.DisplayedOnSaleSpecialPassList);
}

}  // namespace

void SpecialPassLocalData::Reset() {
  *this = {.IsHomeSceneFirstTransition = true};
  DropAllNils(*this);
}

void SpecialPassLocalData::Load() {
  Reset();
  LoadLocal(*this);
  DropAllNils(*this);
}

void SpecialPassLocalData::Save() const { SaveLocal(*this); }

void SpecialPassLocalData::Update(const List<Ref<CommonSpecialPassOnSales>>& salesList,
                                  const List<Ref<CommonSpecialPassActives>>& activeList) {
  std::uint64_t now = Utility::GetServerTimeNow();
  bool changed = false;
  for (auto& active : activeList) {
    auto isSame = IsPass(active->SpecialPassId);
    auto* known = ActiveSpecialPassesList.Find(isSame);
    if (known && (*known)->End == active->End) continue;
    if (known) {  // extended
      (*known)->End = active->End;
      AdditionalPurchasePopDisplayedList.RemoveAll(isSame);
    } else {
      ActiveSpecialPassesList.Add(New<CommonSpecialPassActives>(*active));
      ExpiredSpecialPassesList.RemoveAll(isSame);
    }
    changed = true;
  }

  for (int i = ActiveSpecialPassesList.Count() - 1; i >= 0; --i) {
    Ref<CommonSpecialPassActives> pass = ActiveSpecialPassesList[i];
    if (pass->End >= now) continue;
    if (!ExpiredSpecialPassesList.Any(IsPass(pass->SpecialPassId))) ExpiredSpecialPassesList.Add(pass);
    ActiveSpecialPassesList.RemoveAt(i);
    changed = true;
  }
  auto isOffSale = [&](auto& pass) { return !salesList.Any(IsPass(pass->SpecialPassId)); };
  if (ExpiredSpecialPassesList.RemoveAll(isOffSale) > 0) changed = true;

  if (GameDayOf(now) != GameDayOf(TodayDateTime)) {
    TodayDateTime = now;
    AdditionalPurchasePopDisplayedList.RemoveAll([&](auto& pass) { return pass->End < now; });
    changed = true;
  }
  if (changed) Save();
}

}  // namespace velden

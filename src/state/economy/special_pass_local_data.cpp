// What the device remembers of the passes, so that each is promoted only at the right moments.
#include "api/home/home.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "master/passes/special_passes.h"
#include "storage/local_record.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

auto IsPass(const String& id) {
  return [id](const auto& pass) { return pass->SpecialPassId == id; };
}

bool IsOnOffer(const CommonSpecialPassOnSale& pass) {
  return pass.CanBuy && TimeWindow{pass.StartAt, pass.EndAt}.IsOpen();
}

std::uint32_t PriceOf(const CommonSpecialPassOnSale& pass) {
  auto row = MasterSpecialPassPass::Instance().Find(pass.SpecialPassId);
  return row ? row->OrbPrice : UINT32_MAX;
}

template <class Pass>
void DropNils(List<Ref<Pass>>& passes) {
  if (passes.IsNull()) passes = List<Ref<Pass>>::Empty();
  passes.RemoveAll([](auto& pass) { return !pass; });
}

void DropAllNils(SpecialPassLocalData& data) {
  DropNils(data.OfferedExtensionList);
  DropNils(data.ActiveSpecialPassesList);
  DropNils(data.ExpiredSpecialPassesList);
  DropNils(data.SeenSalesList);
}

}  // namespace

void SpecialPassLocalData::Reset() {
  *this = {.IsFirstHomeVisit = true};
  DropAllNils(*this);
}

void SpecialPassLocalData::Load() {
  Reset();
  LoadLocal(*this);
  DropAllNils(*this);
}

void SpecialPassLocalData::Save() const { SaveLocal(*this); }

void SpecialPassLocalData::Update(const List<Ref<CommonSpecialPassOnSale>>& salesList,
                                  const List<Ref<CommonActiveSpecialPass>>& activeList) {
  std::uint64_t now = Utility::GetServerTimeNow();
  bool changed = false;
  for (auto& active : activeList) {
    auto isSame = IsPass(active->SpecialPassId);
    auto* known = ActiveSpecialPassesList.Find(isSame);
    if (known && (*known)->End == active->End) continue;
    if (known) {  // extended
      (*known)->End = active->End;
      OfferedExtensionList.RemoveAll(isSame);
    } else {
      ActiveSpecialPassesList.Add(New<CommonActiveSpecialPass>(*active));
      ExpiredSpecialPassesList.RemoveAll(isSame);
    }
    changed = true;
  }

  for (int i = ActiveSpecialPassesList.Count() - 1; i >= 0; --i) {
    Ref<CommonActiveSpecialPass> pass = ActiveSpecialPassesList[i];
    if (pass->End >= now) continue;
    if (!ExpiredSpecialPassesList.Any(IsPass(pass->SpecialPassId))) ExpiredSpecialPassesList.Add(pass);
    ActiveSpecialPassesList.RemoveAt(i);
    changed = true;
  }
  auto isOffSale = [&](auto& pass) { return !salesList.Any(IsPass(pass->SpecialPassId)); };
  if (ExpiredSpecialPassesList.RemoveAll(isOffSale) > 0) changed = true;

  if (!GameDay::Of(now).Contains(DayBegunAt)) {
    DayBegunAt = now;
    OfferedExtensionList.RemoveAll([&](auto& pass) { return pass->End < now; });
    changed = true;
  }
  if (changed) Save();
}

// ---- offers at home

bool SpecialPassLocalData::HasNewSales(const Sales& salesList) const {
  return salesList.Any([this](auto& pass) {
    return TimeWindow{pass->StartAt, pass->EndAt}.IsOpen() && !SeenSalesList.Any(IsPass(pass->SpecialPassId));
  });
}

SpecialPassLocalData::Sales SpecialPassLocalData::PassesToExtend(
    const Sales& salesList, const List<Ref<CommonActiveSpecialPass>>& activeList) const {
  std::uint64_t now = Utility::GetServerTimeNow();
  Sales offers = Sales::Empty();
  for (auto& active : activeList) {
    bool endsSoon = now <= active->End && active->End - now <= ExtensionOfferDaysLeft * SecondsOfADay;
    if (!endsSoon || OfferedExtensionList.Any(IsPass(active->SpecialPassId))) continue;
    auto* pass = salesList.Find(IsPass(active->SpecialPassId));
    if (pass && IsOnOffer(**pass)) offers.Add(*pass);
  }
  return offers;
}

SpecialPassLocalData::Sales SpecialPassLocalData::ExpiredPassesToOffer(const Sales& salesList) const {
  Sales offers = Sales::Empty();
  for (auto& expired : ExpiredSpecialPassesList) {
    auto* pass = salesList.Find(IsPass(expired->SpecialPassId));
    if (pass && (*pass)->CanBuy) offers.Add(*pass);
  }
  return offers;
}

Ref<CommonSpecialPassOnSale> SpecialPassLocalData::PassToPromote(const Sales& salesList) const {
  bool isDue = Utility::GetServerTimeNow() >= PromotionLastShownAt + PromotionIntervalDays * SecondsOfADay;
  if (IsFirstHomeVisit || IsPurchased || !isDue || PromotionShownCount >= MaxPromotions) return nullptr;
  Ref<CommonSpecialPassOnSale> cheapest;
  for (auto& pass : salesList)
    if (IsOnOffer(*pass) && PriceOf(*pass) < (cheapest ? PriceOf(*cheapest) : UINT32_MAX)) cheapest = pass;
  return cheapest;
}

void SpecialPassLocalData::EndFirstVisit() {
  if (!std::exchange(IsFirstHomeVisit, false)) return;
  PromotionShownCount = 0;
  PromotionLastShownAt = Utility::GetServerTimeNow();
  Save();
}

void SpecialPassLocalData::MarkExtensionOffered(const Ref<CommonActiveSpecialPass>& displayedInfo) {
  if (!displayedInfo) return;
  OfferedExtensionList.Add(New<CommonActiveSpecialPass>(*displayedInfo));
  Save();
}

void SpecialPassLocalData::MarkExpiredOffered(const String& specialPassId) {
  if (ExpiredSpecialPassesList.RemoveAll(IsPass(specialPassId)) > 0) Save();
}

void SpecialPassLocalData::MarkSalesSeen(const Sales& salesList) {
  if (salesList.All([this](auto& pass) { return SeenSalesList.Any(IsPass(pass->SpecialPassId)); })) return;
  SeenSalesList = Sales(salesList.ToArray());
  Save();
}

void SpecialPassLocalData::MarkPurchased() {
  if (!std::exchange(IsPurchased, true)) Save();
}

void SpecialPassLocalData::MarkPromoted() {
  PromotionShownCount = std::min(PromotionShownCount + 1, MaxPromotions);
  PromotionLastShownAt = Utility::GetServerTimeNow();
  Save();
}

}  // namespace velden

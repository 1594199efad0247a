#include "state/economy/special_pass_common.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/known_ids.h"
#include "api/shared/refill.h"
#include "basics/game_day.h"
#include "basics/utility.h"
#include "engine/values/find_by_id.h"
#include "master/passes/special_passes.h"
#include "master/rows_or_none.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

using PassContents = SpecialPassCommon::Contents;

bool HasEnded(const CommonActiveSpecialPass& pass) {
  return TimeWindow{.end = pass.End}.HasEnded(Utility::GetServerTimeNow());
}

template <class SomeTable>
List<Ref<typename SomeTable::Record>> RowsByIdx(const String& id) {
  auto rows = RowsOrNone<SomeTable>(id);
  rows.Sort([](auto& a, auto& b) { return a->Idx < b->Idx; });
  return rows;
}

Ref<MasterSpecialPassEffectContentsRecord> FirstEffect(const PassContents& contents, EnumSpecialPassEffectType type) {
  return FindById(contents, &MasterSpecialPassEffectContentsRecord::EffectType, static_cast<std::uint32_t>(type));
}

bool IsOnSaleWith(const CommonSpecialPassOnSale& sale, EnumSpecialPassEffectType type) {
  return TimeWindow{sale.StartAt, sale.EndAt}.IsOpen() &&
         FirstEffect(SpecialPassCommon::ContentsOfPass(sale.SpecialPassId), type);
}

}  // namespace

constinit Global<SpecialPassState> SpecialPassCommon::state;

SpecialPassState::SpecialPassState()
    : specialPassEffects(New<CommonSpecialPassEffects>()),
      activeSpecialPassesList(List<Ref<CommonActiveSpecialPass>>::Empty()),
      onSaleSpecialPassesList(List<Ref<CommonSpecialPassOnSale>>::Empty()),
      LocalData(New<SpecialPassLocalData>()) {
  LocalData->Reset();
}

void SpecialPassCommon::Init() { state->LocalData->Load(); }

void SpecialPassCommon::SetSpecialPassInfo(const OutputSpecialPassInfo& info) {
  *state->specialPassEffects = *info.SpecialPassEffects;
  auto known = []<class Pass>(const Array<Ref<Pass>>& passes) {
    return WithoutGone<MasterSpecialPassPass>(passes, &Pass::SpecialPassId);
  };
  Refill(state->activeSpecialPassesList, known(info.ActiveSpecialPassesArray));
  Refill(state->onSaleSpecialPassesList, known(info.OnSaleSpecialPassesArray));
  state->LocalData->Update(state->onSaleSpecialPassesList, state->activeSpecialPassesList);
  VeldenManager::state->onBelongings.Invoke();
}

bool SpecialPassCommon::IsDiscountPassOnSale() {
  return state->onSaleSpecialPassesList.Any(
      [](auto& sale) { return IsOnSaleWith(*sale, EnumSpecialPassEffectType::ZUVE_POINT_SHOP_DISCOUNT); });
}

bool SpecialPassCommon::IsNewSkipPassOnSale() {
  return state->onSaleSpecialPassesList.Any([](auto& sale) {
    return !FindActive(sale->SpecialPassId) && IsOnSaleWith(*sale, EnumSpecialPassEffectType::QUEST_SKIP_NUM_ADD);
  });
}

PassContents SpecialPassCommon::ContentsWithoutPass() {
  auto row = MasterSpecialPassDefaultEffect::Instance().Get("デフォルト効果");
  return row ? RowsByIdx<MasterSpecialPassEffectContents>(row->SpecialPassEffect) : PassContents::Empty();
}

PassContents SpecialPassCommon::ContentsOfPass(const String& passId) {
  auto pass = MasterSpecialPassPass::Instance().Find(passId);
  return pass ? RowsByIdx<MasterSpecialPassEffectContents>(pass->SpecialPassEffect) : PassContents::Empty();
}

CommonSpecialPassEffects SpecialPassCommon::EffectsOf(const Contents& contents) {
  using enum EnumSpecialPassEffectType;
  auto valueOf = [&](EnumSpecialPassEffectType type) {
    auto effect = FirstEffect(contents, type);
    return effect ? effect->EffectValue : 0;
  };
  return {.RewardRate = valueOf(REWARD_UP),
          .ProficiencyRate = valueOf(PROFICIENCY_UP),
          .ZuvePointDiscountRate = valueOf(ZUVE_POINT_SHOP_DISCOUNT),
          .MaxSkipCount = valueOf(QUEST_SKIP_NUM_ADD),
          .HasUnlimitedSkips = valueOf(QUEST_SKIP_NO_LIMIT) != 0};
}

CommonSpecialPassEffects SpecialPassCommon::EffectsInForce() {
  using Effects = CommonSpecialPassEffects;
  Effects effects = *state->specialPassEffects;
  for (auto& pass : state->activeSpecialPassesList) {
    if (!HasEnded(*pass)) continue;
    Effects ended = EffectsOf(ContentsOfPass(pass->SpecialPassId));
    for (auto value :
         {&Effects::RewardRate, &Effects::ProficiencyRate, &Effects::ZuvePointDiscountRate, &Effects::MaxSkipCount})
      effects.*value -= std::min(effects.*value, ended.*value);
    effects.HasUnlimitedSkips &= effects.UnlimitedUntil >= Utility::GetServerTimeNow();
  }
  return effects;
}

List<Ref<ItemSetRecord>> SpecialPassCommon::PresentsOf(const Contents& contents) {
  auto effect = FirstEffect(contents, EnumSpecialPassEffectType::EVERY_DAY_PRESENT);
  return RowsByIdx<MasterSpecialPassRewardItem>(effect ? effect->RewardItem : "");
}

List<Ref<ItemSetRecord>> SpecialPassCommon::DailyPresents() {
  auto presents = List<Ref<ItemSetRecord>>::Empty();
  for (auto& active : HeldPasses()) presents.AddRange(PresentsOf(ContentsOfPass(active->SpecialPassId)));
  presents.AddRange(PresentsOf(ContentsWithoutPass()));
  return presents;
}

List<Ref<CommonActiveSpecialPass>> SpecialPassCommon::HeldPasses() {
  List<Ref<CommonActiveSpecialPass>> held(state->activeSpecialPassesList.ToArray());
  held.RemoveAll([](auto& pass) { return HasEnded(*pass); });
  return held;
}

Ref<CommonActiveSpecialPass> SpecialPassCommon::FindActive(const String& passId) {
  return FindById(HeldPasses(), &CommonActiveSpecialPass::SpecialPassId, passId);
}

Ref<CommonSpecialPassOnSale> SpecialPassCommon::FindSale(const String& passId) {
  return FindById(state->onSaleSpecialPassesList, &CommonSpecialPassOnSale::SpecialPassId, passId);
}

TimeWindow SpecialPassCommon::SaleWindowOf(const String& passId) {
  auto sale = FindSale(passId);
  return sale ? TimeWindow{sale->StartAt, sale->EndAt} : TimeWindow::Closed();
}

String SpecialPassCommon::UntilText(std::uint64_t end) {
  return Utility::ToDateTime(end).ToString(Utility::DateTimeFormat) + " まで";
}

// For a new pass, the day of the purchase is the first.
std::uint64_t SpecialPassCommon::EndOfTerm(std::uint64_t now, std::uint64_t heldUntil, std::uint32_t days) {
  return GameDay::Of(heldUntil ? heldUntil + 1 : now).PlusDays(static_cast<int>(days) - 1).end;
}

std::uint32_t SpecialPassCommon::DiscountedPrice(std::uint32_t baseAmount) {
  return Discounted(baseAmount, EffectsInForce().ZuvePointDiscountRate);
}

std::uint32_t SpecialPassCommon::Discounted(std::uint32_t baseAmount, std::uint32_t discountRate) {
  if (discountRate >= Rate::Whole) return 1;
  return Rate::WithDiscount(discountRate).CeilOf(baseAmount);
}

static const OnSavesDeleted passes(SpecialPassCommon::Init);

}  // namespace velden

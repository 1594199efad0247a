#include "economy/special_pass_common.h"

#include <cmath>

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/refill.h"
#include "economy/special_pass_main_modal.h"
#include "frame/helpers/define.h"
#include "frame/helpers/utility.h"
#include "frame/input/input_locks.h"
#include "master/passes/special_passes.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/records/shop_records.h"

namespace velden {

namespace {

using PassContents = List<Ref<MasterSpecialPassEffectContentsRecord>>;

const CommonSpecialPassEffects& EffectsInForce() { return *SpecialPassCommon::state->specialPassEffects; }

template <class SomeTable>
List<Ref<typename SomeTable::Record>> RowsOrNone(const String& id) {
  auto& table = SomeTable::Instance();
  if (!Utility::CheckExistIDValue(id) || !table.ContainsKey(id)) return List<Ref<typename SomeTable::Record>>::Empty();
  auto rows = table.FindAll(id, [](auto&) { return true; });
  rows.Sort([](auto& a, auto& b) { return a->Idx < b->Idx; });
  return rows;
}

PassContents ContentsOfPass(const String& passId) {
  auto pass = MasterSpecialPassPass::Instance().Get(passId);
  return pass ? RowsOrNone<MasterSpecialPassEffectContents>(pass->SpecialPassEffect) : PassContents::Empty();
}

Ref<MasterSpecialPassEffectContentsRecord> FirstEffect(const PassContents& contents, EnumSpecialPassEffectType type) {
  auto* found = contents.Find([type](auto& effect) { return effect->EffectType == static_cast<std::uint32_t>(type); });
  return found ? *found : nullptr;
}

bool IsOnSaleWith(const CommonSpecialPassOnSales& sale, EnumSpecialPassEffectType type) {
  return Utility::CheckInTime(sale.StartAt, sale.EndAt) && FirstEffect(ContentsOfPass(sale.SpecialPassId), type);
}

// Held by the task that creates the sale modal, so that the flag is cleared also when that task is cut off.
struct SaleDialogUse {
  SaleDialogUse() { SpecialPassCommon::state->_dialogUseFlag = true; }
  SaleDialogUse(const SaleDialogUse&) = delete;
  ~SaleDialogUse() { SpecialPassCommon::state->_dialogUseFlag = false; }
};

}  // namespace

constinit Global<SpecialPassState> SpecialPassCommon::state;

SpecialPassState::SpecialPassState()
    : specialPassEffects(New<CommonSpecialPassEffects>()),
      activeSpecialPassesList(List<Ref<CommonSpecialPassActives>>::Empty()),
      onSaleSpecialPassesList(List<Ref<CommonSpecialPassOnSales>>::Empty()),
      LocalData(New<SpecialPassLocalData>()) {
  LocalData->Reset();
}

void SpecialPassCommon::Init() { state->LocalData->Load(); }

void SpecialPassCommon::SetSpecialPassInfo(const OutputSpecialPassInfo& info) {
  *state->specialPassEffects = *info.SpecialPassEffects;
  Refill(state->activeSpecialPassesList, info.ActiveSpecialPassesArray);
  Refill(state->onSaleSpecialPassesList, info.OnSaleSpecialPassesArray);
  state->LocalData->Update(state->onSaleSpecialPassesList, state->activeSpecialPassesList);
}

Task SpecialPassCommon::CreateSaleDialog(std::int32_t order, Action<> onRefresh, Action<bool> onDestroy) {
  if (state->_dialogUseFlag) co_return;
  TouchBlock block;
  SaleDialogUse use;
  if (!state->_specialPassSalePrefab)
    co_await Utility::ResourceLoadCoroutine<TemplateFile>(
        "UI/Shop/Prefab/ShopSpecialPassMainModal", [](Ref<TemplateFile> file) { state->_specialPassSalePrefab = file; },
        ResLifeSpanSetting::GENERALLY);
  if (!state->_specialPassSalePrefab) {  // the opener must not wait for a modal that never comes
    if (onDestroy) onDestroy(false);
    co_return;
  }
  auto* modal = Templates::Create<ShopSpecialPassMainModalController>(*state->_specialPassSalePrefab);
  modal->OnRefreshAction = onRefresh;
  modal->OnDestroyAction = onDestroy;
  modal->Set(order);
}

bool SpecialPassCommon::IsOnSaleZuvePointDiscountSpecialPass() {
  return state->onSaleSpecialPassesList.Any(
      [](auto& sale) { return IsOnSaleWith(*sale, EnumSpecialPassEffectType::ZUVE_POINT_SHOP_DISCOUNT); });
}

bool SpecialPassCommon::IsOnSaleQuestSkipNewSpecialPass() {
  return state->onSaleSpecialPassesList.Any([](auto& sale) {
    auto isSame = [&](auto& active) { return active->SpecialPassId == sale->SpecialPassId; };
    return !state->activeSpecialPassesList.Any(isSame) &&
           IsOnSaleWith(*sale, EnumSpecialPassEffectType::QUEST_SKIP_NUM_ADD);
  });
}

PassContents SpecialPassCommon::GetSpecialPassDefaultEffectContents() {
  auto row = MasterSpecialPassDefaultEffect::Instance().Get("デフォルト効果");
  return row ? RowsOrNone<MasterSpecialPassEffectContents>(row->SpecialPassEffect) : PassContents::Empty();
}

List<Ref<ItemSetRecord>> SpecialPassCommon::GetActiveEveryDayPresentList() {
  auto presents = List<Ref<ItemSetRecord>>::Empty();
  auto addPresentsOf = [&](const PassContents& contents) {
    if (auto effect = FirstEffect(contents, EnumSpecialPassEffectType::EVERY_DAY_PRESENT))
      presents.AddRange(RowsOrNone<MasterSpecialPassRewardItem>(effect->RewardItem));
  };
  for (auto& active : state->activeSpecialPassesList) addPresentsOf(ContentsOfPass(active->SpecialPassId));
  addPresentsOf(GetSpecialPassDefaultEffectContents());
  return presents;
}

float SpecialPassCommon::CnvRewardUpRateForDisp(std::uint32_t value) {
  return (Common::Define::RATE_10000 + static_cast<float>(value)) / Common::Define::RATE_10000;
}
float SpecialPassCommon::CnvZuvePointDiscountForDisp(std::uint32_t value) {
  return static_cast<float>(value * 100) / Common::Define::RATE_10000;
}

bool SpecialPassCommon::IsActiveRewardUp() { return IsRewardUp(EffectsInForce().RewardRate); }
bool SpecialPassCommon::IsActiveProficiencyUp() { return IsProficiencyUp(EffectsInForce().ProficiencyRate); }
bool SpecialPassCommon::IsActiveZuvePointDiscount() {
  return IsZuvePointDiscount(EffectsInForce().ZuvePointDiscountRate);
}
float SpecialPassCommon::GetActiveRewardUpRateForDisp() { return CnvRewardUpRateForDisp(EffectsInForce().RewardRate); }
float SpecialPassCommon::GetActiveProficiencyUpRateForDisp() {
  return CnvProficiencyUpRateForDisp(EffectsInForce().ProficiencyRate);
}
float SpecialPassCommon::GetActiveZuvePointDiscountRateForDisp() {
  return CnvZuvePointDiscountForDisp(EffectsInForce().ZuvePointDiscountRate);
}

std::uint32_t SpecialPassCommon::CalcZuvePointConsumeAmount(std::uint32_t baseAmount) {
  constexpr float Whole = Common::Define::RATE_10000;
  if (!IsActiveZuvePointDiscount()) return baseAmount;
  auto discount = static_cast<float>(EffectsInForce().ZuvePointDiscountRate);
  if (discount >= Whole) return 1;
  return static_cast<std::uint32_t>(std::ceil((Whole - discount) * static_cast<float>(baseAmount) / Whole));
}

}  // namespace velden

#include "roster/build_up/ladder/ladders.h"

#include "api/tutorial/tutorial_twin.h"
#include "master/enums/items.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_talk.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/system/tutorial.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster/stat_math.h"
#include "state/roster/table_lookups.h"
#include "state/roster/true_limit_break_stages.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using enum StepStatus;
using enum BuildupType;
using Bit = ShortageBit;
using ItemType = EnumItemType;

// ---- what the kinds share

template <class Constants, class Name>
BuildupItem NamedItem(ItemType type, Name name) {
  auto row = Constants::Instance().Get(static_cast<std::uint32_t>(name));
  return {type, row ? row->ValueText : String()};
}

BuildupItem KurelItem() { return NamedItem<MasterDefine>(ItemType::CURRENCY, EnumDefine::ITEM_KUREL_ID); }

template <class CommonItems>
BuildupItem CommonItemOf(ItemType type, std::uint32_t rarity) {
  auto row = CommonItems::Instance().FirstWhere([&](auto& item) { return item.Rarity == rarity; });
  return {type, row ? row->Id : String()};
}

template <class Row>
void AddExtraCosts(BuildupStep& step, const Row& row, std::uint32_t sortNumber) {
  step.Costs.push_back(
      {{static_cast<ItemType>(row.ItemType1), row.ItemId1}, row.Amount1, Bit::LIMIT_BREAK_1, sortNumber});
  step.Costs.push_back(
      {{static_cast<ItemType>(row.ItemType2), row.ItemId2}, row.Amount2, Bit::LIMIT_BREAK_2, sortNumber});
}

CommonAllParameter Difference(CommonAllParameter after, const CommonAllParameter& before) {
  for (auto& kind : stat_math::StatKinds) after.*kind.value -= before.*kind.value;
  return after;
}

// A rider or a tavrin, as far as levels and limit breaks go.
struct Growing {
  String id;
  bool isTavrin = false;
  std::uint32_t level = 0, cap = 0;
  std::uint32_t normalCap = 0;  // the last one without true limit breaks
  std::uint32_t ceiling = 0;    // the last cap that can be reached now
  std::uint32_t top = 0;        // the last one with all true limit breaks that are open

  static Growing Of(const Ref<RiderInfo>& rider) {
    return {.id = rider->Rider,
            .level = rider->Level,
            .cap = rider->MaxLevel,
            .normalCap = GrowthRules::NormalRiderCeiling(rider->Rider),
            .ceiling = GrowthRules::RiderCeiling(rider),
            .top = GrowthRules::HighestRiderCeiling(rider->Rider)};
  }
  static Growing Of(const Ref<TavrinInfo>& tavrin) {
    return {.id = tavrin->Tavrin,
            .isTavrin = true,
            .level = tavrin->Level,
            .cap = tavrin->MaxLevel,
            .normalCap = GrowthRules::NormalTavrinCeiling(tavrin->Tavrin),
            .ceiling = GrowthRules::TavrinCeiling(tavrin),
            .top = GrowthRules::HighestTavrinCeiling(tavrin->Tavrin)};
  }

  CommonAllParameter StatsAt(std::uint32_t atLevel) const {
    if (isTavrin) return *UnitStats::TavrinStats(id, atLevel, /*excludesProficiency=*/false);
    return *UnitStats::RiderStats(id, atLevel, /*excludesTrust=*/true);
  }
};

// ---- levels

StepStatus StatusOfLevel(const Growing& unit, std::uint32_t level) {
  if (level <= unit.level) return MASTERED;
  if (level > unit.ceiling) return LOCK_TRUE_LIMIT_BREAK;
  return level > unit.cap ? LOCK_LIMIT_BREAK : SELECTABLE;
}

template <class LevelCosts, class LevelRewards>
BuildupLadder LevelLadder(const Growing& unit, const String& costsId, const String& rewardsId, EnumDefine itemName) {
  BuildupItem item = NamedItem<MasterDefine>(ItemType::MISC, itemName), kurel = KurelItem();
  std::vector<BuildupStep> steps;
  for (std::uint32_t level = 2; level <= unit.top; ++level) {
    auto row = LevelCosts::Instance().Get(costsId, level);
    if (!row) {
      Log::Debug(Format("Generate{0}LevelupParam Data LevelDataNotFoundError-{0}Id=[{1}] Level=[{2}] ",
                        unit.isTavrin ? "Tavrin" : "Rider", unit.id, level));
      continue;
    }
    BuildupStep step{.Type = LEVELUP,
                     .UnitId = unit.id,
                     .IsTavrin = unit.isTavrin,
                     .Level = level,
                     .Status = StatusOfLevel(unit, level),
                     .Costs = {{item, row->BuildupAmount, Bit::BUILDUP, 0}, {kurel, row->KurelAmount, Bit::KUREL, 1}},
                     .Gains = Difference(unit.StatsAt(level), unit.StatsAt(level - 1))};
    for (auto& reward : LevelRewards::Instance().GetListOrNone(rewardsId))
      if (reward.Level == level && !step.Reward)
        step.Reward = New<CommonAllItem>(reward.ItemType, reward.ItemId, reward.Amount);
    steps.push_back(std::move(step));
  }
  return BuildupLadder(std::move(steps), {}, {BuildupItem{}, item, kurel});
}

// ---- limit breaks

struct Gems {
  BuildupItem own, common;
};

// The steps of a unit's limit breaks, while they are gathered.
class CapSteps {
 public:
  CapSteps(const Growing& unit, std::initializer_list<Gems> kinds) : _unit(unit) {
    for (const Gems& gems : kinds) {
      _materials.AddOnce(gems.common, 0, true);
      _materials.AddOnce(gems.own, 1);
    }
    _materials.AddOnce(KurelItem(), 2);
  }

  template <class Row>
  void Add(const Row& row, const Gems& gems, std::uint32_t gemAmount) {
    BuildupStep step{
        .Type = LIMIT_BREAK,
        .UnitId = _unit.id,
        .IsTavrin = _unit.isTavrin,
        .Level = row.MaxLv,
        .Status = StatusOf(row.MaxLv),
        .Costs = {{gems.own, gemAmount, Bit::GEM, 1, gems.common}, {KurelItem(), row.KurelAmount, Bit::KUREL, 2}}};
    AddExtraCosts(step, row, 3);
    _steps.push_back(std::move(step));
  }

  BuildupLadder Ladder(const Gems& shown) const {
    return BuildupLadder(_steps, _materials, {shown.common, shown.own, KurelItem(), ExtraItem()});
  }

 private:
  BuildupItem ExtraItem() const {  // what some of the caps in reach cost besides; one without a type: nothing
    for (const BuildupStep& step : _steps)
      for (const BuildupCost& cost : step.Costs)
        if (step.Status == SELECTABLE && cost.shortageBit == Bit::LIMIT_BREAK_1 && cost.amount) return cost.item;
    return {};
  }
  StepStatus StatusOf(std::uint32_t cap) const {
    if (cap > _unit.ceiling) return LOCK_TRUE_LIMIT_BREAK;
    return cap <= _unit.cap ? MASTERED : SELECTABLE;
  }

  Growing _unit;
  BuildupMaterials _materials;
  std::vector<BuildupStep> _steps;
};

// The rows of the caps above `after` and up to `last`, rising.
template <class Caps>
auto CapRows(const String& id, std::uint32_t after, std::uint32_t last) {
  auto rows = GroupOrderedBy<Caps>(id, &Caps::Record::MaxLv);
  std::erase_if(rows, [&](auto* row) { return row->MaxLv <= after || row->MaxLv > last; });
  return rows;
}

BuildupLadder RiderLimitBreakLadder(const Ref<RiderInfo>& rider, const MasterRiderRecord& record) {
  using enum EnumItemType;
  Growing unit = Growing::Of(rider);
  std::uint32_t rarity = record.MasterRiderRarityId;
  Gems normal{{RIDER_GEM, unit.id}, CommonItemOf<MasterRiderCommonGem>(RIDER_COMMON_GEM, rarity)};
  Gems trueGems{{RIDER_TRUE_GEM, unit.id},
                CommonItemOf<MasterRiderTrueLimitBreakCommonGem>(RIDER_TRUE_COMMON_GEM, rarity)};
  Gems secret{{RIDER_SECRET_GEM, unit.id}, CommonItemOf<MasterRiderSecretCommonGem>(RIDER_SECRET_COMMON_GEM, rarity)};
  Gems phantom{{RIDER_PHANTOM_GEM, unit.id},
               CommonItemOf<MasterRiderPhantomCommonGem>(RIDER_PHANTOM_COMMON_GEM, rarity)};

  CapSteps steps(unit, {normal, trueGems, secret, phantom});
  std::uint32_t firstCap = MasterRiderRarity::Instance().Get(rider->Rarity)->InitMaxLevel;
  for (auto* row : CapRows<MasterRiderLimitBreak>(record.MasterRiderLimitBreakId, firstCap, unit.normalCap))
    steps.Add(*row, normal, row->GemAmount);
  if (!GrowthRules::HasRiderTrueBreaks(unit.id)) return steps.Ladder(normal);

  Gems shown = normal;
  String laterCaps = RowOf<MasterRiderTrueLimitBreakInfo>(unit.id)->MasterRiderTrueLimitBreakAfterTableId;
  for (auto* row : CapRows<MasterRiderTrueLimitBreakAfterTable>(laterCaps, unit.normalCap, unit.top)) {
    auto [gems, amount] = row->PhantomGemAmount  ? std::pair(phantom, row->PhantomGemAmount)
                          : row->SecretGemAmount ? std::pair(secret, row->SecretGemAmount)
                                                 : std::pair(trueGems, row->GemAmount);
    steps.Add(*row, gems, amount);
    if (row->MaxLv == unit.ceiling) shown = gems;
  }
  return steps.Ladder(shown);
}

BuildupLadder TavrinLimitBreakLadder(const Ref<TavrinInfo>& tavrin, const MasterTavrinRecord& record) {
  using enum EnumItemType;
  Growing unit = Growing::Of(tavrin);
  std::uint32_t rarity = record.MasterTavrinRarityId;
  Gems normal{{TAVRIN_GEM, unit.id}, CommonItemOf<MasterTavrinCommonGem>(TAVRIN_COMMON_GEM, rarity)};
  Gems trueGems{{TAVRIN_TRUE_GEM, unit.id},
                CommonItemOf<MasterTavrinTrueLimitBreakCommonGem>(TAVRIN_TRUE_COMMON_GEM, rarity)};

  CapSteps steps(unit, {normal, trueGems});
  std::uint32_t firstCap = MasterTavrinRarity::Instance().Get(tavrin->Rarity)->InitMaxLevel;
  for (auto* row : CapRows<MasterTavrinLimitBreak>(record.MasterTavrinLimitBreakId, firstCap, unit.normalCap))
    steps.Add(*row, normal, row->GemAmount);
  if (GrowthRules::HasTavrinTrueBreaks(unit.id)) {
    String laterCaps = RowOf<MasterTavrinTrueLimitBreakInfo>(unit.id)->MasterTavrinTrueLimitBreakAfterTableId;
    for (auto* row : CapRows<MasterTavrinTrueLimitBreakAfterTable>(laterCaps, unit.normalCap, unit.top))
      steps.Add(*row, trueGems, row->GemAmount);
  }
  return steps.Ladder(GrowthRules::IsReadyForTrueBreaks(tavrin) ? trueGems : normal);
}

BuildupLadder TrueLimitBreakLadder(const RiderInfo& rider) {
  auto stages = TrueLimitBreakStages::OfRider(rider.Rider);
  if (!stages.HasFirst()) return {};
  auto baseRow = MasterRiderTrueLimitBreakBaseItem::Instance().Get(rider.Rarity);
  BuildupItem base{static_cast<ItemType>(baseRow->ItemType), baseRow->ItemId}, kurel = KurelItem();

  std::vector<BuildupStep> steps;
  std::uint32_t ceilingBelow = GrowthRules::NormalRiderCeiling(rider.Rider);
  for (const String& stage : {stages.first, stages.upper}) {
    if (stage.IsNull()) continue;
    for (auto& row : MasterRiderTrueLimitBreakCondition::Instance().GetListOrNone(stage)) {
      BuildupStep step{.Type = TRUE_LIMIT_BREAK,
                       .UnitId = rider.Rider,
                       .Level = row.LimitLv,
                       .StartLevel = std::exchange(ceilingBelow, row.LimitLv) + 1,
                       .Costs = {{base, row.BaseAmount, Bit::BASE, 0}, {kurel, row.KurelAmount, Bit::KUREL, 1}},
                       .TrueBreakCount = row.TrueBreakCount,
                       .CapNeeded = row.NeedLimitLv};
      AddExtraCosts(step, row, 2);
      if (row.NeedLimitLv > rider.MaxLevel)
        step.Status = LOCK_TRUE_LIMIT_BREAK;
      else if (rider.TrueBreakCount >= row.TrueBreakCount)
        step.Status = MASTERED;
      steps.push_back(std::move(step));
    }
  }
  return BuildupLadder(std::move(steps), {}, {BuildupItem{}, base, kurel});
}

// ---- potential and trust

BuildupLadder PotentialLadder(const RiderInfo& rider, const MasterRiderRecord& record) {
  BuildupItem own{ItemType::RIDER_SCALE, rider.Rider};
  BuildupItem common = CommonItemOf<MasterRiderCommonScale>(ItemType::RIDER_COMMON_SCALE, record.MasterRiderRarityId);
  auto& table = MasterRiderPotentialTable::Instance();
  std::uint32_t top = Highest(table.Records(), &MasterRiderPotentialTableRecord::Level);

  std::vector<BuildupStep> steps;
  for (std::uint32_t level = 2; level <= top; ++level) {
    auto row = table.Get(level);
    if (!row) continue;
    auto effects = MasterRiderPotentialEffect::Instance().GetListOrNone(row->Effect);
    steps.push_back({.Type = POTENTIAL,
                     .UnitId = rider.Rider,
                     .Level = level,
                     .Status = level <= rider.PotentialLevel ? MASTERED : SELECTABLE,
                     .Costs = {{own, row->ScaleAmount, Bit::BUILDUP, 1, common}},
                     .Gains = Difference(stat_math::StatsOf(row), stat_math::StatsOf(table.Get(level - 1))),
                     .PotentialEffect = effects.Count() > 0 ? effects[0] : nullptr});
  }
  return BuildupLadder(std::move(steps), {}, {BuildupItem{}, common, own});
}

bool AddsSpecialVoice(const String& trustCategoryId, std::uint32_t trustLevel) {
  auto isHeardThere = [&](auto& talk) { return talk.RiderCategoryId == trustCategoryId && talk.TrustLv == trustLevel; };
  return trustLevel > ConstantOf(EnumConfig::TRUST_LEVEL_1ST_LIMIT) &&
         std::ranges::any_of(MasterRiderTalk::Instance().Records(), isHeardThere);
}

BuildupLadder TrustLadder(const RiderInfo& rider) {
  constexpr std::uint32_t GiftSortNumber = 11, KurelSortNumber = 12;
  String category = GrowthRules::TrustCategoryIdOf(rider.MasterRiderCategoryId);
  std::uint32_t top = GrowthRules::TrustCap(rider.MasterRiderCategoryId);
  BuildupItem gift{ItemType::TRUST_GIFT, category}, firstFixedItem;
  BuildupItem commonGift = NamedItem<MasterConfig>(ItemType::COMMON_TRUST_GIFT, EnumConfig::COMMON_TRUST_GIFT_ID);

  std::vector<BuildupStep> steps;
  String trustId = RowOf<MasterRiderCategory>(category)->TrustId;
  for (auto* row : GroupOrderedBy<MasterRiderTrust>(trustId, &MasterRiderTrustRecord::TrustLevel)) {
    if (row->TrustLevel < 2 || row->TrustLevel > top) continue;
    BuildupStep step{.Type = TRUST,
                     .UnitId = rider.Rider,
                     .Level = row->TrustLevel,
                     .Status = row->TrustLevel <= rider.Trust ? MASTERED : SELECTABLE,
                     .Gains = stat_math::StatsOf(*row),
                     .BringsSpecialVoice = AddsSpecialVoice(category, row->TrustLevel)};
    std::uint32_t gifts = 0;
    for (auto& fixedCost : MasterRiderTrustFix::Instance().GetListOrNone(row->LevelUpFixTable)) {
      BuildupItem item{static_cast<ItemType>(fixedCost.ItemType), fixedCost.ItemId};
      if (!firstFixedItem.IsSet()) firstFixedItem = item;
      step.Costs.push_back({item, fixedCost.Amount, Bit::BUILDUP, fixedCost.Num});
      gifts += fixedCost.GiftItemAmount;
    }
    step.Costs.push_back({gift, gifts, Bit::TRUST_GIFT, GiftSortNumber, commonGift});
    step.Costs.push_back({KurelItem(), row->LevelUpKurel, Bit::KUREL, KurelSortNumber});
    steps.push_back(std::move(step));
  }
  bool showsGifts = GrowthRules::IsTrustLimitReleased(rider.MasterRiderCategoryId);
  return BuildupLadder(std::move(steps), {},
                       showsGifts ? BuildupLadder::Slots{firstFixedItem, commonGift, gift, KurelItem()}
                                  : BuildupLadder::Slots{BuildupItem{}, BuildupItem{}, firstFixedItem, KurelItem()});
}

// ---- proficiency

bool CostsOtherItems(const BuildupStep& one, const BuildupStep& other) {
  return !std::ranges::equal(one.Costs, other.Costs, {}, &BuildupCost::item, &BuildupCost::item);
}

// The highest level at which an open step may start: one level above the cap for each step that is reached, or that
// costs the same materials as the next one.
std::uint32_t LastOpenStart(const std::vector<BuildupStep>& steps, std::uint32_t cap) {
  auto next = std::ranges::find(steps, cap + 1, &BuildupStep::StartLevel);
  if (next == steps.end()) return cap;
  auto counts = [&](auto& step) { return step.Level <= cap || !CostsOtherItems(step, *next); };
  return cap + static_cast<std::uint32_t>(std::ranges::count_if(steps, counts));
}

}  // namespace

BuildupLadder RiderLadder(BuildupType type, const Ref<RiderInfo>& rider) {
  auto record = MasterRider::Instance().Get(rider->Rider);
  switch (type) {
    case LEVELUP:
      return LevelLadder<MasterRiderLevelExp, MasterRiderLevelReward>(Growing::Of(rider), record->MasterRiderLevelExpId,
                                                                      record->MasterRiderLevelRewardId,
                                                                      EnumDefine::ITEM_RIDER_LEVEL_UP_ID);
    case LIMIT_BREAK:
      return RiderLimitBreakLadder(rider, *record);
    case TRUE_LIMIT_BREAK:
      return TrueLimitBreakLadder(*rider);
    case POTENTIAL:
      return PotentialLadder(*rider, *record);
    case TRUST:
      return TrustLadder(*rider);
    default:
      return {};
  }
}

BuildupLadder TavrinLadder(BuildupType type, const Ref<TavrinInfo>& tavrin) {
  auto record = MasterTavrin::Instance().Get(tavrin->Tavrin);
  if (type == LIMIT_BREAK) return TavrinLimitBreakLadder(tavrin, *record);
  if (type != LEVELUP) return {};
  return LevelLadder<MasterTavrinLevelExp, MasterTavrinLevelReward>(Growing::Of(tavrin), record->MasterTavrinLevelExpId,
                                                                    record->MasterTavrinLevelRewardId,
                                                                    EnumDefine::ITEM_TAVRIN_LEVEL_UP_ID);
}

BuildupLadder ProficiencyLadder(const String& tavrinCategoryId) {
  String capsId = MasterTavrinCategory::Instance().Get(tavrinCategoryId)->MasterTavrinProficiencyLimitBreakId;
  std::vector<BuildupStep> steps;
  std::uint32_t below = GrowthRules::LastCommonProficiencyCap();
  for (auto* row :
       GroupOrderedBy<MasterTavrinProficiencyLimitBreak>(capsId, &MasterTavrinProficiencyLimitBreakRecord::MaxLv)) {
    steps.push_back({.Type = PROFICIENCY_LIMIT_BREAK,
                     .UnitId = tavrinCategoryId,
                     .Level = row->MaxLv,
                     .StartLevel = std::exchange(below, row->MaxLv) + 1});
    AddExtraCosts(steps.back(), *row, 0);
  }

  std::uint32_t cap = GrowthRules::ProficiencyCapOf(tavrinCategoryId);
  std::uint32_t lastOpenStart = LastOpenStart(steps, cap);
  for (BuildupStep& step : steps) {
    if (step.StartLevel > lastOpenStart)
      step.Status = LOCK_PROFICIENCY_LIMIT_BREAK;
    else if (step.Level <= cap)
      step.Status = MASTERED;
  }
  return BuildupLadder(std::move(steps));
}

// The guide points at the player's first rider.
bool IsFirstGiftDue() {
  auto& riders = VeldenManager::state->roster->riderList;
  return !HasCompleted(EnumTutorialForcedOperation::TRUST_LEVEL_UP) && riders.Count() > 0 &&
         std::ranges::count(RiderLadder(TRUST, riders[0]).Steps(), SELECTABLE, &BuildupStep::Status) > 0;
}

List<Ref<RiderInfo>> RidersSharingTrust(const RiderInfo& rider) {
  const String& category = rider.MasterRiderCategoryId;
  String trustCategory = GrowthRules::TrustCategoryIdOf(category);
  auto sharing = List<Ref<RiderInfo>>::Empty();
  for (auto& other : VeldenManager::state->roster->riderList) {
    const String& otherCategory = other->MasterRiderCategoryId;
    String otherTrustCategory = GrowthRules::TrustCategoryIdOf(otherCategory);
    bool shares =
        otherTrustCategory == trustCategory || otherTrustCategory == category || otherCategory == trustCategory;
    if (shares && !sharing.Any([&](auto& taken) { return taken->MasterRiderCategoryId == otherCategory; }))
      sharing.Add(other);
  }
  return sharing;
}

}  // namespace velden

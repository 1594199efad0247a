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
BuildupItem ItemOfConstant(ItemType type, Name name) {
  auto row = Constants::Instance().Get(static_cast<std::uint32_t>(name));
  return {type, row ? row->ValueText : String()};
}

BuildupItem KurelItem() { return ItemOfConstant<MasterDefine>(ItemType::CURRENCY, EnumDefine::ITEM_KUREL_ID); }

template <class CommonItems>
BuildupItem CommonItemOf(ItemType type, std::uint32_t rarity) {
  auto row = CommonItems::Instance().FirstWhere([&](auto& item) { return item.Rarity == rarity; });
  return {type, row ? row->Id : String()};
}

template <class Row>
void AddExtraCosts(BuildupStep& step, const Row& row, std::uint32_t sortNumber) {
  step.Costs.push_back(
      {{static_cast<ItemType>(row.ItemType1), row.ItemId1}, row.Amount1, Bit::EXTRA_ITEM_1, sortNumber});
  step.Costs.push_back(
      {{static_cast<ItemType>(row.ItemType2), row.ItemId2}, row.Amount2, Bit::EXTRA_ITEM_2, sortNumber});
}

CommonAllParameter Difference(CommonAllParameter after, const CommonAllParameter& before) {
  for (auto& kind : stat_math::StatKinds) after.*kind.value -= before.*kind.value;
  return after;
}

// A rider or a tavrin, with what levels and limit breaks need.
struct GrowthState {
  String id;
  bool isTavrin = false;
  std::uint32_t level = 0, cap = 0;
  // The highest cap without true limit breaks, the present one, and the one with all true limit breaks that are open.
  std::uint32_t normalCeiling = 0, ceiling = 0, highestCeiling = 0;

  static GrowthState Of(const Ref<RiderInfo>& rider) {
    return {.id = rider->Rider,
            .level = rider->Level,
            .cap = rider->MaxLevel,
            .normalCeiling = GrowthRules::NormalRiderCeiling(rider->Rider),
            .ceiling = GrowthRules::RiderCeiling(rider),
            .highestCeiling = GrowthRules::HighestRiderCeiling(rider->Rider)};
  }
  static GrowthState Of(const Ref<TavrinInfo>& tavrin) {
    return {.id = tavrin->Tavrin,
            .isTavrin = true,
            .level = tavrin->Level,
            .cap = tavrin->MaxLevel,
            .normalCeiling = GrowthRules::NormalTavrinCeiling(tavrin->Tavrin),
            .ceiling = GrowthRules::TavrinCeiling(tavrin),
            .highestCeiling = GrowthRules::HighestTavrinCeiling(tavrin->Tavrin)};
  }

  CommonAllParameter StatsAt(std::uint32_t atLevel) const {
    if (isTavrin) return *UnitStats::TavrinStats(id, atLevel, /*excludesProficiency=*/false);
    return *UnitStats::RiderStats(id, atLevel, /*excludesTrust=*/true);
  }
};

// ---- levels

StepStatus StatusOfLevel(const GrowthState& unit, std::uint32_t level) {
  if (level <= unit.level) return REACHED;
  if (level > unit.ceiling) return ABOVE_CEILING;
  return level > unit.cap ? ABOVE_CAP : SELECTABLE;
}

template <class LevelCosts, class LevelRewards>
BuildupLadder LevelLadder(const GrowthState& unit, const String& costsId, const String& rewardsId,
                          EnumDefine itemConstant) {
  BuildupItem item = ItemOfConstant<MasterDefine>(ItemType::MISC, itemConstant), kurel = KurelItem();
  std::vector<BuildupStep> steps;
  for (std::uint32_t level = 2; level <= unit.highestCeiling; ++level) {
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
                     .Costs = {{item, row->BuildupAmount, Bit::MAIN_ITEM, 0}, {kurel, row->KurelAmount, Bit::KUREL, 1}},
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

// Collects the steps of a unit's limit breaks.
class LimitBreakSteps {
 public:
  LimitBreakSteps(const GrowthState& unit, std::initializer_list<Gems> gemKinds) : _unit(unit) {
    for (const Gems& gems : gemKinds) {
      _materials.AddIfNew(gems.common, 0, /*isCommon=*/true);
      _materials.AddIfNew(gems.own, 1);
    }
    _materials.AddIfNew(KurelItem(), 2);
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
  // What some of the caps in reach cost besides gems and kurel. Not set if they cost nothing else.
  BuildupItem ExtraItem() const {
    for (const BuildupStep& step : _steps)
      for (const BuildupCost& cost : step.Costs)
        if (step.Status == SELECTABLE && cost.BitWhenShort == Bit::EXTRA_ITEM_1 && cost.Amount) return cost.Item;
    return {};
  }
  StepStatus StatusOf(std::uint32_t cap) const {
    if (cap > _unit.ceiling) return ABOVE_CEILING;
    return cap <= _unit.cap ? REACHED : SELECTABLE;
  }

  GrowthState _unit;
  BuildupMaterials _materials;
  std::vector<BuildupStep> _steps;
};

// The rows of the caps above `reached` and up to `highest`, in rising order.
template <class Caps>
auto CapRows(const String& id, std::uint32_t reached, std::uint32_t highest) {
  auto rows = GroupOrderedBy<Caps>(id, &Caps::Record::MaxLv);
  std::erase_if(rows, [&](auto* row) { return row->MaxLv <= reached || row->MaxLv > highest; });
  return rows;
}

BuildupLadder RiderLimitBreakLadder(const Ref<RiderInfo>& rider, const MasterRiderRecord& record) {
  using enum EnumItemType;
  GrowthState unit = GrowthState::Of(rider);
  std::uint32_t rarity = record.MasterRiderRarityId;
  Gems normal{{RIDER_GEM, unit.id}, CommonItemOf<MasterRiderCommonGem>(RIDER_COMMON_GEM, rarity)};
  Gems trueGems{{RIDER_TRUE_GEM, unit.id},
                CommonItemOf<MasterRiderTrueLimitBreakCommonGem>(RIDER_TRUE_COMMON_GEM, rarity)};
  Gems secret{{RIDER_SECRET_GEM, unit.id}, CommonItemOf<MasterRiderSecretCommonGem>(RIDER_SECRET_COMMON_GEM, rarity)};
  Gems phantom{{RIDER_PHANTOM_GEM, unit.id},
               CommonItemOf<MasterRiderPhantomCommonGem>(RIDER_PHANTOM_COMMON_GEM, rarity)};

  LimitBreakSteps steps(unit, {normal, trueGems, secret, phantom});
  std::uint32_t firstCap = MasterRiderRarity::Instance().Get(rider->Rarity)->InitMaxLevel;
  for (auto* row : CapRows<MasterRiderLimitBreak>(record.MasterRiderLimitBreakId, firstCap, unit.normalCeiling))
    steps.Add(*row, normal, row->GemAmount);
  if (!GrowthRules::HasRiderTrueBreaks(unit.id)) return steps.Ladder(normal);

  Gems shown = normal;
  String trueCapsId = RowOf<MasterRiderTrueLimitBreakInfo>(unit.id)->MasterRiderTrueLimitBreakAfterTableId;
  for (auto* row : CapRows<MasterRiderTrueLimitBreakAfterTable>(trueCapsId, unit.normalCeiling, unit.highestCeiling)) {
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
  GrowthState unit = GrowthState::Of(tavrin);
  std::uint32_t rarity = record.MasterTavrinRarityId;
  Gems normal{{TAVRIN_GEM, unit.id}, CommonItemOf<MasterTavrinCommonGem>(TAVRIN_COMMON_GEM, rarity)};
  Gems trueGems{{TAVRIN_TRUE_GEM, unit.id},
                CommonItemOf<MasterTavrinTrueLimitBreakCommonGem>(TAVRIN_TRUE_COMMON_GEM, rarity)};

  LimitBreakSteps steps(unit, {normal, trueGems});
  std::uint32_t firstCap = MasterTavrinRarity::Instance().Get(tavrin->Rarity)->InitMaxLevel;
  for (auto* row : CapRows<MasterTavrinLimitBreak>(record.MasterTavrinLimitBreakId, firstCap, unit.normalCeiling))
    steps.Add(*row, normal, row->GemAmount);
  if (GrowthRules::HasTavrinTrueBreaks(unit.id)) {
    String trueCapsId = RowOf<MasterTavrinTrueLimitBreakInfo>(unit.id)->MasterTavrinTrueLimitBreakAfterTableId;
    for (auto* row : CapRows<MasterTavrinTrueLimitBreakAfterTable>(trueCapsId, unit.normalCeiling, unit.highestCeiling))
      steps.Add(*row, trueGems, row->GemAmount);
  }
  return steps.Ladder(GrowthRules::CanBeginTrueBreaks(tavrin) ? trueGems : normal);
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
                       .Costs = {{base, row.BaseAmount, Bit::BASE_ITEM, 0}, {kurel, row.KurelAmount, Bit::KUREL, 1}},
                       .TrueBreakCount = row.TrueBreakCount,
                       .CapNeeded = row.NeedLimitLv};
      AddExtraCosts(step, row, 2);
      if (row.NeedLimitLv > rider.MaxLevel)
        step.Status = ABOVE_CEILING;
      else if (rider.TrueBreakCount >= row.TrueBreakCount)
        step.Status = REACHED;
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
                     .Status = level <= rider.PotentialLevel ? REACHED : SELECTABLE,
                     .Costs = {{own, row->ScaleAmount, Bit::MAIN_ITEM, 1, common}},
                     .Gains = Difference(stat_math::StatsOf(row), stat_math::StatsOf(table.Get(level - 1))),
                     .PotentialEffect = effects.Count() > 0 ? effects[0] : nullptr});
  }
  return BuildupLadder(std::move(steps), {}, {BuildupItem{}, common, own});
}

bool AddsSpecialVoice(const String& trustPersonId, std::uint32_t trustLevel) {
  auto isHeardThere = [&](auto& talk) { return talk.RiderCategoryId == trustPersonId && talk.TrustLv == trustLevel; };
  return trustLevel > ConstantOf(EnumConfig::TRUST_LEVEL_1ST_LIMIT) &&
         std::ranges::any_of(MasterRiderTalk::Instance().Records(), isHeardThere);
}

BuildupLadder TrustLadder(const RiderInfo& rider) {
  constexpr std::uint32_t GiftSortNumber = 11, KurelSortNumber = 12;
  String trustPerson = GrowthRules::TrustPersonOf(rider.MasterRiderCategoryId);
  std::uint32_t top = GrowthRules::TrustCap(rider.MasterRiderCategoryId);
  BuildupItem gift{ItemType::TRUST_GIFT, trustPerson}, firstFixedItem;
  BuildupItem commonGift = ItemOfConstant<MasterConfig>(ItemType::COMMON_TRUST_GIFT, EnumConfig::COMMON_TRUST_GIFT_ID);

  std::vector<BuildupStep> steps;
  String trustId = RowOf<MasterRiderCategory>(trustPerson)->TrustId;
  for (auto* row : GroupOrderedBy<MasterRiderTrust>(trustId, &MasterRiderTrustRecord::TrustLevel)) {
    if (row->TrustLevel < 2 || row->TrustLevel > top) continue;
    BuildupStep step{.Type = TRUST,
                     .UnitId = rider.Rider,
                     .Level = row->TrustLevel,
                     .Status = row->TrustLevel <= rider.Trust ? REACHED : SELECTABLE,
                     .Gains = stat_math::StatsOf(*row),
                     .BringsSpecialVoice = AddsSpecialVoice(trustPerson, row->TrustLevel)};
    std::uint32_t gifts = 0;
    for (auto& fixedCost : MasterRiderTrustFix::Instance().GetListOrNone(row->LevelUpFixTable)) {
      BuildupItem item{static_cast<ItemType>(fixedCost.ItemType), fixedCost.ItemId};
      if (!firstFixedItem.IsSet()) firstFixedItem = item;
      step.Costs.push_back({item, fixedCost.Amount, Bit::MAIN_ITEM, fixedCost.Num});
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
  return !std::ranges::equal(one.Costs, other.Costs, {}, &BuildupCost::Item, &BuildupCost::Item);
}

// The next steps above the cap are open, as long as they cost the same items as the first of them. Returns the level at
// which the last of these starts, as each step raises the cap by one level.
std::uint32_t LastOpenStartLevel(const std::vector<BuildupStep>& steps, std::uint32_t cap) {
  auto next = std::ranges::find(steps, cap + 1, &BuildupStep::StartLevel);
  auto end = std::find_if(next, steps.end(), [&](auto& step) { return CostsOtherItems(step, *next); });
  return cap + static_cast<std::uint32_t>(end - next);
}

}  // namespace

BuildupLadder RiderLadder(BuildupType type, const Ref<RiderInfo>& rider) {
  auto record = MasterRider::Instance().Get(rider->Rider);
  switch (type) {
    case LEVELUP:
      return LevelLadder<MasterRiderLevelExp, MasterRiderLevelReward>(
          GrowthState::Of(rider), record->MasterRiderLevelExpId, record->MasterRiderLevelRewardId,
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
  return LevelLadder<MasterTavrinLevelExp, MasterTavrinLevelReward>(
      GrowthState::Of(tavrin), record->MasterTavrinLevelExpId, record->MasterTavrinLevelRewardId,
      EnumDefine::ITEM_TAVRIN_LEVEL_UP_ID);
}

BuildupLadder ProficiencyLadder(const String& speciesId) {
  String capsId = MasterTavrinCategory::Instance().Get(speciesId)->MasterTavrinProficiencyLimitBreakId;
  std::vector<BuildupStep> steps;
  std::uint32_t capBelow = GrowthRules::LastCommonProficiencyCap();
  for (auto* row :
       GroupOrderedBy<MasterTavrinProficiencyLimitBreak>(capsId, &MasterTavrinProficiencyLimitBreakRecord::MaxLv)) {
    steps.push_back({.Type = PROFICIENCY_LIMIT_BREAK,
                     .UnitId = speciesId,
                     .Level = row->MaxLv,
                     .StartLevel = std::exchange(capBelow, row->MaxLv) + 1});
    AddExtraCosts(steps.back(), *row, 0);
  }

  std::uint32_t cap = GrowthRules::ProficiencyCapOf(speciesId);
  std::uint32_t lastOpenStartLevel = LastOpenStartLevel(steps, cap);
  for (BuildupStep& step : steps) {
    if (step.StartLevel > lastOpenStartLevel)
      step.Status = NEEDS_EARLIER_STEP;
    else if (step.Level <= cap)
      step.Status = REACHED;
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
  const String& person = rider.MasterRiderCategoryId;
  String trustPerson = GrowthRules::TrustPersonOf(person);
  auto sharers = List<Ref<RiderInfo>>::Empty();
  for (auto& other : VeldenManager::state->roster->riderList) {
    const String& otherPerson = other->MasterRiderCategoryId;
    String otherTrustPerson = GrowthRules::TrustPersonOf(otherPerson);
    bool sharesTrust = otherTrustPerson == trustPerson || otherTrustPerson == person || otherPerson == trustPerson;
    if (sharesTrust && !sharers.Any([&](auto& listed) { return listed->MasterRiderCategoryId == otherPerson; }))
      sharers.Add(other);
  }
  return sharers;
}

}  // namespace velden

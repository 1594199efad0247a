#include "modes/raid/dragon_rows.h"

#include "api/shared/item.h"
#include "api/tower/raid_groups.h"
#include "basics/id.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "master/raid/guardian_dragons.h"
#include "master/raid/raid_rewards.h"
#include "master/tavrins/tavrins.h"
#include "state/modes/tower_floors.h"

namespace velden {

Ref<MasterRaidGuardianDragonRecord> DragonRowOf(const CommonRaidBossInfo& boss) {
  auto steps = MasterRaidGuardianDragon::Instance().GetListOrNone(boss.MasterRaidBossId);
  auto row = TowerFloors::DragonAtLevel(boss.MasterRaidBossId, boss.RaidBossLevel);
  return row || !steps.Count() ? row : steps[0];
}

Ref<MasterTavrinCategoryRecord> SpeciesOfDragon(const CommonRaidBossInfo& boss) {
  auto row = TowerFloors::DragonAtLevel(boss.MasterRaidBossId, boss.RaidBossLevel);
  return row ? MasterTavrinCategory::Instance().Find(row->TavrinCategory) : nullptr;
}

Array<Ref<CommonAllItem>> DefeatRewardsOf(const CommonRaidBossInfo& boss) {
  auto rewards = List<Ref<CommonAllItem>>::Empty();
  for (auto& row : MasterRaidGuardianDragonDefeatRewardSet::Instance().GetListOrNone(boss.DefeatRewardSetId))
    if (IsId(row.Id)) rewards.Add(New<CommonAllItem>(row.ItemType, row.ItemId, row.Amount));
  return rewards.ToArray();
}

void FillHpGauge(Slider& gauge, TextElement& text, std::uint32_t now, std::uint32_t max) {
  gauge.minValue = 0;
  gauge.maxValue = static_cast<float>(max);
  gauge.SetValue(static_cast<float>(now));
  text.text = Format("{0}/{1}", now, max);
}

}  // namespace velden

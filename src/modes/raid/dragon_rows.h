// What the tables say of a guardian dragon that the servers have named.
#pragma once
#include "engine/values/containers.h"

namespace velden {

class Slider;
class TextElement;
struct CommonAllItem;
struct CommonRaidBossInfo;
struct MasterRaidGuardianDragonRecord;
struct MasterTavrinCategoryRecord;

// The row for the growth step that the dragon's level has reached, or else the first. Null: there is no such dragon.
Ref<MasterRaidGuardianDragonRecord> DragonRowOf(const CommonRaidBossInfo& boss);
Ref<MasterTavrinCategoryRecord> SpeciesOfDragon(const CommonRaidBossInfo& boss);  // its name and picture; null: unknown
Array<Ref<CommonAllItem>> DefeatRewardsOf(const CommonRaidBossInfo& boss);        // for each member of its group

void FillHpGauge(Slider& gauge, TextElement& text, std::uint32_t now, std::uint32_t max);

}  // namespace velden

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

// The step of its growth that its level has reached; below the first one, that. Null: there is no such dragon.
Ref<MasterRaidGuardianDragonRecord> DragonRowOf(const CommonRaidBossInfo& boss);
Ref<MasterTavrinCategoryRecord> KindOfDragon(const CommonRaidBossInfo& boss);  // its name and look; null: unknown
Array<Ref<CommonAllItem>> DefeatRewardsOf(const CommonRaidBossInfo& boss);     // of each member of its group

void ShowHp(Slider& gauge, TextElement& text, std::uint32_t now, std::uint32_t max);

}  // namespace velden

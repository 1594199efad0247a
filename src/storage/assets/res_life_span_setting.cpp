#include "storage/assets/res_life_span_setting.h"

namespace velden {

namespace {
struct LifeSpanNames {
  using F = ResLifeSpanSetting;
  Dictionary<String, std::uint64_t> table{{"Logo", F::LOGO},
                                          {"Title", F::TITLE},
                                          {"Home", F::HOME},
                                          {"QuestStory", F::QUEST_STORY},
                                          {"QuestCommon", F::QUEST_COMMON},
                                          {"Battle", F::BATTLE},
                                          {"PresentBox", F::PRESENT_BOX},
                                          {"Shop", F::SHOP},
                                          {"List", F::LIST},
                                          {"Party", F::PARTY},
                                          {"BuildUp", F::BUILDUP},
                                          {"Gacha", F::GACHA},
                                          {"Option", F::OPTION},
                                          {"RiderWait", F::RIDER_WAIT},
                                          {"Profile", F::PROFILE},
                                          {"QuestExplore", F::QUEST_EXPLORE},
                                          {"QuestGuildup", F::QUEST_BUILDUP},  // sic
                                          {"BattleArena", F::BATTLE_ARENA},
                                          {"Resident", F::RESIDENT}};
};
constinit Global<LifeSpanNames> lifeSpanNames;
}  // namespace

Dictionary<String, std::uint64_t>& ResLifeSpanSetting::FlagNameTable() { return lifeSpanNames->table; }

}  // namespace velden

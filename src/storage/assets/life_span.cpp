#include "storage/assets/life_span.h"

namespace velden {

namespace {
struct LifeSpanNames {
  using F = LifeSpan;
  Dictionary<String, std::uint64_t> table{{"Arena", F::ARENA},   {"Battle", F::BATTLE}, {"Disaster", F::DISASTER},
                                          {"Gacha", F::GACHA},   {"Home", F::HOME},     {"Loading", F::LOADING},
                                          {"Logo", F::LOGO},     {"Menu", F::MENU},     {"Quest", F::QUEST},
                                          {"Roster", F::ROSTER}, {"Shop", F::SHOP},     {"Title", F::TITLE},
                                          {"Tower", F::TOWER}};
};
constinit Global<LifeSpanNames> lifeSpanNames;
}  // namespace

Dictionary<String, std::uint64_t>& LifeSpan::FlagsByFolder() { return lifeSpanNames->table; }

}  // namespace velden

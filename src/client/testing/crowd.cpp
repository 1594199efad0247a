#include "client/testing/crowd.h"

#include "api/box/box_cache.h"
#include "master/accessories/accessories.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "roster/accessories/accessory_common.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class Table>
List<Ref<void>> CopyOfRows() {
  auto rows = List<Ref<void>>::Empty();
  for (auto& row : Table::Instance().Records()) rows.Add(New<typename Table::Record>(row));
  return rows;
}

// Copies `sources` in turn until there are `count` of them. A copy's id ends with its number.
template <class Table, class Adjust>
void AddCopies(const List<String>& sources, int count, Adjust adjust) {
  auto rows = CopyOfRows<Table>();
  for (int number = sources.Count(); number < count; ++number) {
    auto copy = New<typename Table::Record>(*Table::Instance().Get(sources[number % sources.Count()]));
    copy->Id += ToText(number);
    adjust(*copy, number);
    rows.Add(copy);
  }
  FillTable(Table::Instance(), rows.ToArray());
}

template <class Table>
List<String> ColumnOfPlayableRows(String Table::Record::* column) {
  auto values = List<String>::Empty();
  for (auto& row : Table::Instance().Records())
    if (!row.EnemyFlag) values.Add(row.*column);
  return values;
}

template <class Units, class Categories>
void AddKinds(String Units::Record::* category, int count) {
  AddCopies<Categories>(ColumnOfPlayableRows<Units>(category), count, [](auto& row, int number) {
    row.DisplayName += ToText(number);
    row.SortString += ToText(number);
    row.SortNumber = 1000 + number;
  });
  AddCopies<Units>(ColumnOfPlayableRows<Units>(&Units::Record::Id), count, [&](auto& row, int number) {
    row.DisplayName += ToText(number);
    row.*category += ToText(number);
  });
}

// The highest level of a unit is looked up under the unit's own id.
template <class Units, class Levels>
void AddLevels(String Units::Record::* levelsId) {
  using Record = typename Levels::Record;
  auto rows = CopyOfRows<Levels>();
  for (auto& unit : Units::Instance().Records()) {
    if (Levels::Instance().ContainsKey(unit.Id)) continue;
    for (Record row : Levels::Instance().GetListOrNone(unit.*levelsId)) {
      row.Id = unit.Id;
      rows.Add(New<Record>(row));
    }
  }
  FillTable(Levels::Instance(), rows.ToArray());
}

void AddCrowdRows(int tavrinKinds) {
  AddKinds<MasterRider, MasterRiderCategory>(&MasterRiderRecord::MasterRiderCategoryId, CrowdRiderCount);
  AddKinds<MasterTavrin, MasterTavrinCategory>(&MasterTavrinRecord::MasterTavrinCategoryId, tavrinKinds);
  AddLevels<MasterRider, MasterRiderLevelEffect>(&MasterRiderRecord::MasterRiderLevelEffectId);
  AddLevels<MasterTavrin, MasterTavrinLevelEffect>(&MasterTavrinRecord::MasterTavrinLevelEffectId);
}

void AddRidersAndTavrins(SandboxPlayer& player) {
  using namespace sandbox;
  for (const String& id : ColumnOfPlayableRows<MasterRider>(&MasterRiderRecord::Id)) {
    if (FindById(player.riders, &Rider::id, id)) continue;
    std::uint32_t cap =
        MasterRiderRarity::Instance().Get(MasterRider::Instance().Get(id)->MasterRiderRarityId)->InitMaxLevel;
    Append(player.riders, {id, 1 + player.Draw(cap), cap, 1 + player.Draw(10), 1 + player.Draw(5)});
  }
  List<String> kinds = ColumnOfPlayableRows<MasterTavrin>(&MasterTavrinRecord::Id);
  for (int turn = 0; player.tavrins.Count() < CrowdTavrinCount; ++turn) {
    String owner = PersonOf(*player.riders[turn % player.riders.Count()]);
    const String& kind = kinds[player.Draw(kinds.Count())];
    if (FindTavrin(player, owner, kind)) continue;
    Tavrin& tavrin = AddTavrin(player, owner, kind);
    tavrin.level = 1 + player.Draw(tavrin.maxLevel);
  }
  for (const String& kind : kinds) player.Give({{EnumItemType::TAVRIN_EGG, kind, 1 + player.Draw(9)}});
}

void FillStable(SandboxPlayer& player, const String& owner) {
  using namespace sandbox;
  int added = 0;
  for (const String& kind : ColumnOfPlayableRows<MasterTavrin>(&MasterTavrinRecord::Id)) {
    if (FindTavrin(player, owner, kind)) continue;
    Tavrin& tavrin = AddTavrin(player, owner, kind);
    tavrin.slot = 0;
    tavrin.level = 1 + player.Draw(tavrin.maxLevel);
    if (++added == CrowdTavrinCount) return;
  }
}

void AddAccessories(SandboxPlayer& player) {
  using namespace sandbox;
  auto kinds = MasterAccessory::Instance().Records();
  while (player.accessories.Count() < CrowdAccessoryCount) {
    auto kind = kinds[static_cast<int>(player.Draw(kinds.Count()))];
    std::uint32_t cap = AccessoryCommon::GetAccessoryLevelMax(New<CommonBoxAccessory>(kind->Id, kind->Id));
    Append(player.accessories,
           {player.NewId(ConstantTextOf(EnumDefine::ACCESSORY_UNIQUE_ID_HEADER)), kind->Id,
            DrawAccessorySkill(player, kind->Id), Now() - player.Draw(1'000'000), 1 + player.Draw(cap)});
  }
}

}  // namespace

void AddCrowd(SandboxPlayer& player, const String& stableOwner) {
  int tavrinKinds = CrowdRiderCount + (stableOwner.IsNull() ? 0 : CrowdTavrinCount);
  AddCrowdRows(tavrinKinds);
  {
    sandbox::ServerSide side;
    AddCrowdRows(tavrinKinds);
    AddRidersAndTavrins(player);
    if (!stableOwner.IsNull()) FillStable(player, stableOwner);
    AddAccessories(player);
  }
  ShowRosterToClient(player);
}

void ShowRosterToClient(const SandboxPlayer& player) {
  std::optional<sandbox::ServerSide> side(std::in_place);
  auto riders = sandbox::RiderViews(player);
  auto proficiencies = sandbox::ProficiencyViews(player);
  auto stocks = sandbox::StockViews(player);
  auto accessories = sandbox::AccessoryViews(player);
  side.reset();

  ReplaceRiders(riders);
  VeldenManager::state->roster->tavrinProficiencyList.Clear();
  VeldenManager::state->roster->tavrinProficiencyList.AddRange(TavrinProficiencyInfo::CreateAll(proficiencies));
  ReplaceStocks(stocks);
  ReplaceAccessories(accessories);
}

}  // namespace velden

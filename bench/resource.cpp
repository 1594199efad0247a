// A great roster: "user/resource" decoded and applied, and the combat power of every tag that it can form. For each
// rider there are four tavrins and four accessories; every rider is of a kind of its own, and the tavrins are of a kind
// for every two riders. With 500 riders each shall take under 8 ms, and the time shall grow linearly.
#include "api/user/resource.h"

#include <benchmark/benchmark.h>

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/user/user_request.h"
#include "engine/assets/content.h"
#include "master/accessories/accessories.h"
#include "master/loading.h"
#include "master/riders/riders.h"
#include "master/table_define.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int PerRider = 4;

// As many copies of the table's first row, each changed by `rename`.
template <class T, class Rename>
void Multiply(int count, Rename rename) {
  auto rows = Array<Ref<void>>::OfLength(count);
  for (int i = 0; i < count; ++i) {
    auto row = New<typename T::Record>(*T::Instance().Records()[0]);
    rename(*row, i);
    rows[i] = row;
  }
  FillTable(T::Instance(), rows);
}

String Person(int i) { return Format("person{0:D4}", i); }
String Beast(int i) { return Format("beast{0:D4}", i); }
String Trinket(int i) { return Format("accessory-00000000-{0:D8}", i); }

class GreatRoster {
 public:
  explicit GreatRoster(std::int64_t riders) : _riders(static_cast<int>(riders)), _beasts(_riders / 2) {
    LoadTables();
    _answer = Encode(Answer());
    _request = UserRequest().Resources({.BoxRider = true, .TavrinProficiency = true});
  }
  void Apply() const { _request->Callback(_answer); }

  // Each carries four accessories.
  std::vector<Ref<CommonPartyTag>> Tags() const {
    std::vector<Ref<CommonPartyTag>> tags;
    for (auto& rider : VeldenManager::state->roster->riderList) {
      for (auto& tavrin : VeldenManager::state->roster->tavrinDict.At(rider->MasterRiderCategoryId)) {
        auto tag = PartyRecords::CreatePartyTagInfo(1, rider, tavrin);
        tag->AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::OfLength(PerRider);
        for (int slot = 0; slot < PerRider; ++slot) {
          int accessory = (static_cast<int>(tags.size()) * 7 + slot * 131) % (_riders * PerRider);
          tag->AccessoryArray[slot] = New<CommonBoxAccessorySlot>(Trinket(accessory), slot + 1u);
        }
        tags.push_back(tag);
      }
    }
    return tags;
  }

 private:
  void LoadTables() const {
    for (const TableEntry* entry : AllTables())
      if (Content::Read("master/" + std::string(entry->shape->name) + ".txt")) FillFromContent(entry->Instance());
    Multiply<MasterRiderCategory>(_riders, [](auto& row, int i) { row.Id = Person(i); });
    Multiply<MasterRider>(_riders, [](auto& row, int i) {
      row.Id = "rider_" + Person(i);
      row.MasterRiderCategoryId = Person(i);
    });
    Multiply<MasterTavrinCategory>(_beasts, [](auto& row, int i) { row.Id = Beast(i); });
    Multiply<MasterTavrin>(_beasts, [](auto& row, int i) {
      row.Id = "★3_" + Beast(i);
      row.MasterTavrinCategoryId = Beast(i);
    });
  }

  Ref<OutputUserResource> Answer() const {
    auto riders = List<Ref<CommonBoxRider>>::Empty();
    auto stocks = List<Ref<CommonBoxRiderTavrin>>::Empty();
    auto accessories = List<Ref<CommonBoxAccessory>>::Empty();
    auto proficiencies = List<Ref<CommonProficiencyTavrinProficiency>>::Empty();
    String accessoryKind = MasterAccessory::Instance().Records()[0]->Id;
    for (int i = 0; i < _riders; ++i) {
      riders.Add(New<CommonBoxRider>(Person(i), 3u, "rider_" + Person(i), 47u, 50u, 5u, 0u, 2u,
                                     New<CommonAllParameter>(1200u, 300u, 250u, 200u, 99u),
                                     New<CommonRiderCombatPower>(2000u, "★3_" + Beast(0), 3000u)));
      auto tavrins = Array<Ref<CommonBoxTavrin>>::OfLength(PerRider);
      for (int slot = 0; slot < PerRider; ++slot) {
        String beast = Beast((i * PerRider + slot) % _beasts);
        tavrins[slot] = New<CommonBoxTavrin>(slot + 1u, "", Person(i), beast, 3u, "★3_" + beast, 37u, 50u);
        accessories.Add(New<CommonBoxAccessory>(Trinket(i * PerRider + slot), accessoryKind, 2u, "なし", false, 100u,
                                                1'700'000'000u, Array<Ref<CommonPartyEquipedPartyAccessory>>::Empty()));
      }
      stocks.Add(New<CommonBoxRiderTavrin>(Person(i), tavrins));
    }
    for (int i = 0; i < _beasts; ++i) proficiencies.Add(New<CommonProficiencyTavrinProficiency>(Beast(i), 20u, 500u));

    auto answer = New<OutputUserResource>();
    answer->HeaderArray = {New<CommonResourceHeader>()};
    answer->BoxRiderArray = {riders.ToArray()};
    answer->BoxRiderStockTavrinsArray = stocks.ToArray();
    answer->BoxItemArray = answer->BoxItemArray.Empty();
    answer->BoxEggArray = answer->BoxEggArray.Empty();
    answer->BoxCityBlessArray = answer->BoxCityBlessArray.Empty();
    answer->BoxEmblemArray = answer->BoxEmblemArray.Empty();
    answer->BoxAccessoryArray = {accessories.ToArray()};
    answer->TavrinProficiencyInfo = New<CommonProficiencyTavrinInfo>(proficiencies.ToArray());
    return answer;
  }

  World _world;
  int _riders, _beasts;
  std::string _answer;
  Ref<AnyCall> _request;
};

void Finish(benchmark::State& state) {
  state.SetComplexityN(state.range(0));
  if (*MasterLoading::hasErrors) state.SkipWithError("a table lacks a row");
}

void DecodeAndApply(benchmark::State& state) {
  GreatRoster roster(state.range(0));
  for (auto _ : state) roster.Apply();
  state.counters["accessories"] = VeldenManager::state->roster->accessoryList.Count();
  Finish(state);
}

void CombatPowerOfAllTags(benchmark::State& state) {
  GreatRoster roster(state.range(0));
  roster.Apply();
  auto tags = roster.Tags();
  for (auto _ : state)
    for (auto& tag : tags) benchmark::DoNotOptimize(UnitStats::GetTagCombatPower(tag));
  state.counters["tags"] = static_cast<double>(tags.size());
  state.counters["power"] = UnitStats::GetTagCombatPower(tags.back());
  Finish(state);
}

void BySize(benchmark::internal::Benchmark* run) {
  run->Arg(125)->Arg(250)->Arg(500)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond)->Complexity();
}
BENCHMARK(DecodeAndApply)->Apply(BySize);
BENCHMARK(CombatPowerOfAllTags)->Apply(BySize);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();

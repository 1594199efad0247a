// A large roster: "user/resource" decoded and applied, and the combat power of every tag that it can form. For each
// rider there are four tavrins and four accessories. Every rider is another person, and there are half as many species
// of tavrins. With 500 riders each shall take under 8 ms, and the time shall grow linearly.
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
#include "api/user/resource.h"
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

constexpr int ItemsPerRider = 4;

// Fills a table with so many copies of its first row, each changed by `rename`.
template <class T, class Rename>
void FillWithCopies(int count, Rename rename) {
  auto rows = Array<Ref<void>>::OfLength(count);
  for (int i = 0; i < count; ++i) {
    auto row = New<typename T::Record>(*T::Instance().Records()[0]);
    rename(*row, i);
    rows[i] = row;
  }
  FillTable(T::Instance(), rows);
}

String PersonId(int i) { return Format("person{0:D4}", i); }
String SpeciesId(int i) { return Format("beast{0:D4}", i); }
String AccessoryId(int i) { return Format("accessory-00000000-{0:D8}", i); }

class LargeRoster {
 public:
  explicit LargeRoster(std::int64_t riders) : _riderCount(static_cast<int>(riders)), _speciesCount(_riderCount / 2) {
    LoadTables();
    _answer = Encode(MakeAnswer());
    _request = UserRequest::Resources({.BoxRider = true, .TavrinProficiency = true});
  }
  void Apply() const { _request->callback(_answer); }

  // Each carries four accessories.
  std::vector<Ref<CommonPartyTag>> Tags() const {
    std::vector<Ref<CommonPartyTag>> tags;
    for (auto& rider : VeldenManager::state->roster->riderList) {
      for (auto& tavrin : VeldenManager::state->roster->tavrinsByPerson.At(rider->MasterRiderCategoryId)) {
        auto tag = PartyRecords::CreatePartyTagInfo(1, rider, tavrin);
        tag->AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::OfLength(ItemsPerRider);
        for (int slot = 0; slot < ItemsPerRider; ++slot) {
          int accessory = (static_cast<int>(tags.size()) * 7 + slot * 131) % (_riderCount * ItemsPerRider);
          tag->AccessoryArray[slot] = New<CommonBoxAccessorySlot>(AccessoryId(accessory), slot + 1u);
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
    FillWithCopies<MasterRiderCategory>(_riderCount, [](auto& row, int i) { row.Id = PersonId(i); });
    FillWithCopies<MasterRider>(_riderCount, [](auto& row, int i) {
      row.Id = "rider_" + PersonId(i);
      row.MasterRiderCategoryId = PersonId(i);
    });
    FillWithCopies<MasterTavrinCategory>(_speciesCount, [](auto& row, int i) { row.Id = SpeciesId(i); });
    FillWithCopies<MasterTavrin>(_speciesCount, [](auto& row, int i) {
      row.Id = "★3_" + SpeciesId(i);
      row.MasterTavrinCategoryId = SpeciesId(i);
    });
  }

  Ref<OutputUserResource> MakeAnswer() const {
    auto riders = List<Ref<CommonBoxRider>>::Empty();
    auto stocks = List<Ref<CommonBoxTavrinsOfRider>>::Empty();
    auto accessories = List<Ref<CommonBoxAccessory>>::Empty();
    auto proficiencies = List<Ref<CommonSpeciesProficiency>>::Empty();
    String accessoryKind = MasterAccessory::Instance().Records()[0]->Id;
    for (int i = 0; i < _riderCount; ++i) {
      riders.Add(New<CommonBoxRider>(PersonId(i), 3u, "rider_" + PersonId(i), 47u, 50u, 5u, 0u, 2u,
                                     New<CommonAllParameter>(1200u, 300u, 250u, 200u, 99u),
                                     New<CommonRiderCombatPower>(2000u, "★3_" + SpeciesId(0), 3000u)));
      auto tavrins = Array<Ref<CommonBoxTavrin>>::OfLength(ItemsPerRider);
      for (int slot = 0; slot < ItemsPerRider; ++slot) {
        String speciesId = SpeciesId((i * ItemsPerRider + slot) % _speciesCount);
        tavrins[slot] = New<CommonBoxTavrin>(slot + 1u, "", PersonId(i), speciesId, 3u, "★3_" + speciesId, 37u, 50u);
        accessories.Add(New<CommonBoxAccessory>(AccessoryId(i * ItemsPerRider + slot), accessoryKind, 2u, "なし", false,
                                                100u, 1'700'000'000u,
                                                Array<Ref<CommonPartyEquippedPartyAccessory>>::Empty()));
      }
      stocks.Add(New<CommonBoxTavrinsOfRider>(PersonId(i), tavrins));
    }
    for (int i = 0; i < _speciesCount; ++i) proficiencies.Add(New<CommonSpeciesProficiency>(SpeciesId(i), 20u, 500u));

    auto answer = New<OutputUserResource>();
    answer->HeaderArray = {New<CommonResourceHeader>()};
    answer->BoxRiderArray = {riders.ToArray()};
    answer->BoxRiderStockTavrinsArray = stocks.ToArray();
    answer->BoxItemArray = answer->BoxItemArray.Empty();
    answer->BoxEggArray = answer->BoxEggArray.Empty();
    answer->BoxCityBlessArray = answer->BoxCityBlessArray.Empty();
    answer->BoxEmblemArray = answer->BoxEmblemArray.Empty();
    answer->BoxAccessoryArray = {accessories.ToArray()};
    answer->TavrinProficiencyInfo = New<CommonSpeciesProficiencies>(proficiencies.ToArray());
    return answer;
  }

  World _world;
  int _riderCount, _speciesCount;
  std::string _answer;
  Ref<AnyCall> _request;
};

void NoteSizeAndErrors(benchmark::State& state) {
  state.SetComplexityN(state.range(0));
  if (*MasterLoading::hasErrors) state.SkipWithError("a table lacks a row");
}

void DecodeAndApply(benchmark::State& state) {
  LargeRoster roster(state.range(0));
  for (auto _ : state) roster.Apply();
  state.counters["accessories"] = VeldenManager::state->roster->accessoryList.Count();
  NoteSizeAndErrors(state);
}

void CombatPowerOfAllTags(benchmark::State& state) {
  LargeRoster roster(state.range(0));
  roster.Apply();
  auto tags = roster.Tags();
  for (auto _ : state)
    for (auto& tag : tags) benchmark::DoNotOptimize(UnitStats::GetTagCombatPower(tag));
  state.counters["tags"] = static_cast<double>(tags.size());
  state.counters["power"] = UnitStats::GetTagCombatPower(tags.back());
  NoteSizeAndErrors(state);
}

void ForSeveralSizes(benchmark::internal::Benchmark* run) {
  run->Arg(125)->Arg(250)->Arg(500)->Arg(1000)->Arg(2000)->Unit(benchmark::kMillisecond)->Complexity();
}
BENCHMARK(DecodeAndApply)->Apply(ForSeveralSizes);
BENCHMARK(CombatPowerOfAllTags)->Apply(ForSeveralSizes);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();

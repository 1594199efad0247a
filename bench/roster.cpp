// The roster's lists with 500 riders, 2,000 tavrins and 2,000 accessories, up to the list of what to draw. To open,
// sort or filter is the work of the longest frame until the list shows its pictures, that of the workers included. A
// scrolling frame moves the list as a fast flick does.
#include "sandbox/player/roster.h"

#include <algorithm>
#include <cstdio>
#include <thread>

#include "bench/processor_time.h"
#include "engine/draw/draw_list.h"
#include "engine/ui/canvas.h"
#include "frame/helpers/define.h"
#include "frame/state/velden_manager.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/auto_set.h"
#include "roster/owned.h"
#include "roster/party/editor/party_plans.h"
#include "roster/party/editor/quest_editor.h"
#include "roster/party/party_records.h"
#include "roster/testing/list_stage.h"
#include "roster/thumbnails/accessory_thumbnail_list.h"
#include "roster/thumbnails/egg_thumbnail_list.h"
#include "roster/thumbnails/rider_thumbnail_list.h"
#include "roster/thumbnails/tavrin_thumbnail_list.h"
#include "roster/views/sorting/rider_sorts.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

using enum SortType;

struct ListUnderTest {
  ThumbnailGrid* grid;
  const SortAndFilter* setting;
  Action<> show;  // sorts, filters and fills
};

double Median(std::vector<double> times) {
  std::ranges::sort(times);
  return times[times.size() / 2];
}

void Frame(ListStage& stage) {
  static DrawList drawn;
  stage.Step();
  Interface::Draw(drawn, 1080, 1920);
}

// `work` happens in the first frame.
double LongestFrame(ListStage& stage, const ListUnderTest& list, const Action<>& work) {
  double longest = Milliseconds([&] {
    work();
    Frame(stage);
  });
  do longest = std::max(longest, Milliseconds([&] { Frame(stage); }));
  while (!list.grid->IsLoaded());
  return longest;
}

std::vector<double> ScrollFrames(ListStage& stage, ThumbnailGrid& grid) {
  constexpr int Frames = 400;
  constexpr float Flick = 60;  // units a frame: 15 rows a second
  std::vector<double> frames;
  grid.ResetScrollBarPos();
  for (int frame = 0; frame < Frames; ++frame) {
    grid._scrollRect().content->transform.anchoredPosition.y += Flick;
    frames.push_back(Milliseconds([&] { Frame(stage); }));
  }
  std::ranges::sort(frames);
  return frames;
}

void Measure(ListStage& stage, const char* name, std::initializer_list<SortType> keys,
             const Func<ListUnderTest>& create) {
  constexpr int Rounds = 5;
  ListUnderTest list{};
  std::vector<double> openings;
  for (int round = 0; round < Rounds; ++round) {
    for (auto& child : stage.body->children()) child->Destroy();
    stage.Step();
    openings.push_back(LongestFrame(stage, list, [&] {
      list = create();
      list.show();
    }));
  }
  auto choose = [&](SortType key, bool isFiltered) {
    SortAndFilter::Filters filters = list.setting->GetFilterList();
    for (int i = 0; i < filters.Count(); ++i) filters[i]->Value = isFiltered && i == 1;
    list.setting->SaveSortAndFilter(key, filters);
    std::vector<double> times;
    for (int round = 0; round < Rounds; ++round) times.push_back(LongestFrame(stage, list, list.show));
    return Median(times);
  };
  double filtering = choose(*keys.begin(), true), sorting = 0;
  for (SortType key : keys) sorting = std::max(sorting, choose(key, false));
  std::vector<double> frames = ScrollFrames(stage, *list.grid);
  std::printf(
      "%4d %-12s open %5.1f ms (%5.1f the first time)  slowest sort %5.1f  filter %5.1f  scroll %.2f (99%%: %.2f)\n",
      list.grid->Count(), name, Median(openings), openings.front(), sorting, filtering, Median(frames),
      frames[frames.size() * 99 / 100]);
}

// All that the client works out for it: tags, skills, blessing, party skill and accessories.
void MeasureAutomaticParty() {
  constexpr int Rounds = 9;
  CommonPartyInfo party{.TagListArray = Array<Ref<CommonPartyTag>>::OfLength(Common::Define::PARTY_TAG_MAX)};
  int changedSlots = 0;
  auto edit = [&] {
    auto tags = PartyPlans::ChooseStrongestTags();
    PartyPlans::GeneratePartyAutoEditInfo(EnumPartyType::QUEST, 1, tags);
    for (std::uint32_t i = 0; i < tags.size(); ++i) {  // as the answer brings them
      Ref<RiderInfo> rider = Owned::Rider(tags[i].RiderId);
      auto slots = List<Ref<CommonBoxAccessorySlot>>::Empty();
      for (auto& slot : MasterAccessorySlotFrame::Instance().Records())
        slots.Add(New<CommonBoxAccessorySlot>("なし", slot.SlotNo));
      party.TagListArray[i] =
          PartyRecords::CreatePartyTagInfo(i + 1, rider, Owned::Tavrin(rider->MasterRiderCategoryId, tags[i].TavrinId));
      party.TagListArray[i]->AccessoryArray = slots.ToArray();
    }
    changedSlots = 0;
    for (auto& changes : AccessoryAutoSet::ChangesOfParty(party)) changedSlots += changes.Count();
  };
  std::vector<double> times;
  for (int round = 0; round < Rounds; ++round) times.push_back(Milliseconds(edit));
  std::printf("The automatic party, of %d riders and %d accessories: %.1f ms for %d slots (the goal: 50 ms)\n",
              VeldenManager::state->riderList.Count(), VeldenManager::state->accessoryList.Count(), Median(times),
              changedSlots);
}

void MeasurePartyEditor(ListStage& stage) {
  constexpr int Frames = 200;
  auto parties = List<Ref<CommonPartyInfo>>::Empty();
  {
    sandbox::ServerSide side;
    for (auto& party : stage.player.parties)
      if (party->type == static_cast<std::uint32_t>(EnumPartyType::QUEST))
        parties.Add(sandbox::PartyView(stage.player, *party));
  }
  VeldenManager::state->partyList = parties;
  ContentFirstViewTutorial::ForceAlreayReadContentFirstViewTutorialSave(EnumTutorialFirstViewScene::ACTIVE_SKILL_EDIT);
  for (auto& child : stage.body->children()) child->Destroy();
  stage.Step();

  double longest = 0;
  double opening = Milliseconds([&] {
    auto* editor = Templates::Create<PartyEditController>(PartyEditController::PREFAB);
    while (!editor->IsSetup) {
      longest = std::max(longest, Milliseconds([&] { stage.Step(); }));
      std::this_thread::sleep_for(std::chrono::milliseconds(16));  // workers decode the atlases meanwhile
    }
  });
  std::vector<double> frames;
  for (int frame = 0; frame < Frames; ++frame) frames.push_back(Milliseconds([&] { stage.Step(); }));
  std::printf("The editor of %d parties: %.1f ms to open, %.1f ms in its longest frame; then %.2f ms a frame\n",
              parties.Count(), opening, longest, Median(frames));
}

void MeasureLists() {
  ListStage stage;
  Crowd(stage.player);
  TagToBe tag{stage.AllRiders()[0], 1};
  std::printf("The goals: 16 ms to open, sort or filter; 1 ms a scrolling frame.\n");

  Measure(stage, "riders", {SORT_LEVEL, SORT_NAME, SORT_HP, SORT_CP}, [&] {
    auto* list = &stage.Create<RiderThumbnailListController>("RiderThumbnailList");
    auto riders = New<SortedRiders>(SortedRiders::Use::PARTY);
    riders->Set(stage.AllRiders());
    list->SetDispEdit(true);
    return ListUnderTest{list, riders.get(), [=] {
                           list->SetSortInfo(riders->GetSortType());
                           list->SetRiderList(riders->Shown());
                         }};
  });
  Measure(stage, "tavrins", {SORT_LEVEL, SORT_NAME, SORT_FIREREG, SORT_ATKSCALE, SORT_TAGCP}, [&] {
    auto* list = &stage.Create<TavrinThumbnailListController>("TavrinThumbnailList");
    auto tavrins = New<SortedList<Ref<TavrinInfo>>>(SortedStableTavrins(tag));
    tavrins->Set(stage.AllTavrins());
    list->CommonIconType = TavrinThumbnailController::CommonIconType::TAG_PASSIVE_SKILL;
    return ListUnderTest{list, tavrins.get(), [=] {
                           list->SetSortInfo(tag.order, tag.rider, tavrins->GetSortType());
                           list->SetTavrinList(tavrins->Shown(), false, true);
                         }};
  });
  Measure(stage, "eggs", {SORT_EGGCNT, SORT_NAME, SORT_ATKSCALE, SORT_TAGCP}, [&] {
    auto* list = &stage.Create<EggThumbnailDataListController>("EggThumbnailList");
    auto eggs = New<SortedList<Ref<EggDetailInfo>>>(SortedEggs(tag));
    eggs->Set(stage.AllEggs());
    return ListUnderTest{list, eggs.get(), [=] {
                           list->SetSortInfo(tag.order, tag.rider, eggs->GetSortType());
                           list->SetEggDetailList(eggs->Shown());
                         }};
  });
  Measure(stage, "accessories", {SORT_RARITY, SORT_CREATE_AT, SORT_ATK, SORT_CP}, [&] {
    auto* list = &stage.Create<AccessoryThumbnailListController>("AccessoryThumbnailList");
    list->LevelMaxSelectDisable = true;
    list->Init(List<Ref<AccessoryData>>::Empty());
    return ListUnderTest{&list->Grid(), &list->Setting(),
                         [=] { list->Init(AccessoryCommon::CreateAccessoryDataList()); }};
  });
  MeasureAutomaticParty();
  MeasurePartyEditor(stage);
}

}  // namespace
}  // namespace velden

int main() { velden::MeasureLists(); }

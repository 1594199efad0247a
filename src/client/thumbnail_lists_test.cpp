#include <gmock/gmock.h>

#include "api/box/riders.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "client/testing/list_stage.h"
#include "master/accessories/accessories.h"
#include "master/enums/skills.h"
#include "master/items/memory_stones.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "roster/profiles/character_profile_screen.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/thumbnails/egg_thumbnail.h"
#include "roster/thumbnails/egg_thumbnail_list.h"
#include "roster/thumbnails/rider_thumbnail_list.h"
#include "roster/thumbnails/tavrin_slot_grid.h"
#include "roster/thumbnails/tavrin_thumbnail_list.h"
#include "roster/views/sorting/rider_sorts.h"
#include "state/modes/tower_stats.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum SortType;

class ThumbnailListsTest : public testing::Test {
 protected:
  RiderThumbnailList& Riders() { return stage.Create<RiderThumbnailList>("RiderThumbnailList"); }
  TavrinThumbnailList& Tavrins() { return stage.Create<TavrinThumbnailList>("TavrinThumbnailList"); }
  void Load(const ThumbnailGrid& grid) {
    stage.Step(2);
    stage.WaitUntil([&] { return grid.IsLoaded(); });
    stage.Step(2);
  }
  static bool Shows(const Component& thumbnail, const char* part) {
    return thumbnail.gameObject().FindDeep(part)->activeInHierarchy();
  }
  static std::string TextOf(const Component& thumbnail, const char* part = "_mainInfoText") {
    return Shows(thumbnail, part) ? thumbnail.gameObject().FindDeep(part)->Get<TextElement>()->text.value.str() : "";
  }
  static AtlasImage& ImageOf(const Component& thumbnail, const char* part = "_iconImg") {
    return *thumbnail.gameObject().FindDeep(part)->Get<AtlasImage>();
  }
  static bool IsGray(const Component& thumbnail) { return ImageOf(thumbnail).isGray; }
  bool OpensProfile(const Component& thumbnail) {
    stage.Hold(thumbnail, 1.2);
    GameObject* profile = stage.world.Find("ThumbnailDetailModal");
    bool isOpen = profile && profile->Get<CharacterProfileScreen>();
    if (profile) profile->Destroy();
    stage.Wait(0.5);
    return isOpen;
  }
  ListStage stage;
};

TEST_F(ThumbnailListsTest, RidersAreMarkedByTheirUse) {
  auto& list = Riders();
  list.SetRidersInUse({"rider_aoi", "rider_ren"}, "編成中");
  list.SetGrayRiders({"rider_gaku"});
  list.SetRiderList(stage.AllRiders(), 2, "rider_aoi");
  EXPECT_FALSE(list.IsDone);
  Load(list);
  EXPECT_TRUE(list.IsDone);
  stage.Look("thumbnails_riders");
  auto at = [&](int index) -> ThumbnailBase& { return *list.ThumbnailAt(index); };
  EXPECT_EQ(TextOf(at(0), "_subInfoText"), "はずす");
  EXPECT_TRUE(Shows(at(0), "_editBadgeObject") && !IsGray(at(0)));
  EXPECT_TRUE(Shows(at(1), "_editBadgeObject") && IsGray(at(1)) && !Shows(at(1), "_subInfoText"));
  EXPECT_TRUE(at(2).IsFocused && !IsGray(at(2)));
  EXPECT_TRUE(IsGray(at(3)) && !Shows(at(3), "_editBadgeObject"));

  list.SetRidersInUse({"rider_ren"}, "観測中");
  list.SetRiderList(stage.AllRiders());
  Load(list);
  EXPECT_EQ(TextOf(at(1), "_subInfoText"), "観測中");
  EXPECT_FALSE(Shows(at(1), "_editBadgeObject") || Shows(at(0), "_subInfoText") || at(2).IsFocused);
}

TEST_F(ThumbnailListsTest, ARiderShowsTheValueThatItIsSortedBy) {
  auto mio = Owned::Rider("rider_mio");
  SetRowText(MasterRider::Instance().Get("rider_mio")->DisplayName, "あいうえおかきく");
  auto& list = Riders();
  for (auto& [key, text] : std::initializer_list<std::pair<SortType, String>>{
           {SORT_RARITY, "Lv.61"},
           {SORT_POWER, Format("戦{0}", mio->CombatPower->RiderCombatPower)},
           {SORT_HP, Format("HP{0}", mio->Param->Vitality)},
           {SORT_SPD, Format("速{0}", mio->Param->Speed)},
           {SORT_TRUST_LEVEL, Format("信頼度:2/{0}", mio->MaxTrust)},
           {SORT_TRUST_ATK, Format("攻+{0}", UnitStats::TrustStats("mio", 2)->Attack)},
           {SORT_POTENTIAL_LEVEL, "潜在能力:4"},
           {SORT_POTENTIAL_INT, Format("賢+{0}", UnitStats::PotentialStats(4)->Intelligence)},
           {SORT_NAME, "あいうえおか…"}}) {
    list.SetSortInfo(key);
    list.SetRiderList({mio});
    EXPECT_EQ(TextOf(*list.ThumbnailAt(0)), text.str());
  }
  list.SetSortInfo(SORT_RARITY);
  list.SetRiderList({mio}, -1, "なし", true);
  EXPECT_EQ(TextOf(*list.ThumbnailAt(0)), "潜在能力:4");
  list.SetCategoryRiderList({mio});
  EXPECT_THAT(TextOf(*list.ThumbnailAt(0)), testing::StartsWith("信頼度:2/"));
}

TEST_F(ThumbnailListsTest, AShorterFillDuringALoadIsShownAndReleasesTheTouches) {
  auto& list = Riders();
  std::vector<int> taps;
  list.OnThumbnailClick = [&](int index) { taps.push_back(index); };
  list.SetCategoryRiderList(stage.AllRiders());
  stage.Step();
  ASSERT_FALSE(list.IsDone);
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown());
  list.SetCategoryRiderList({Owned::Rider("rider_mio"), Owned::Rider("rider_gaku")}, 1);
  stage.WaitUntil([&] { return list.IsDone; });
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown());
  EXPECT_THAT(ImageOf(*list.ThumbnailAt(0)).spriteName().str(),
              testing::EndsWith(MasterRiderCategory::Instance().Get("mio")->ResourceId.str()));
  stage.Step(2);
  stage.Tap(*list.ThumbnailAt(1));
  EXPECT_THAT(taps, ElementsAre(1));
  EXPECT_FALSE(OpensProfile(*list.ThumbnailAt(1)));

  list.SetCategoryRiderList(stage.AllRiders());
  list.gameObject().SetActive(false);
  EXPECT_FALSE(LoadingIndicators::IsMiniLoadingShown()) << "a hidden list blocks nothing";
}

TEST_F(ThumbnailListsTest, AFillThatEndsLeavesARequestItsTouchBlock) {
  auto& list = Riders();
  list.SetRiderList(stage.AllRiders());
  LoadingHold request;
  stage.WaitUntil([&] { return list.IsDone; });
  EXPECT_TRUE(LoadingIndicators::IsMiniLoadingShown());
}

// The tower "hoshimi" favors water by a fifth.
TEST_F(ThumbnailListsTest, InATowerTheValuesAreRated) {
  auto ren = Owned::Rider("rider_ren");
  auto rated = TowerStats::RiderStats("hoshimi", ren->Rider, ren->Level, ren->Trust, ren->PotentialLevel);
  ASSERT_GT(rated->Attack, ren->Param->Attack);
  auto& riders = Riders();
  riders.TowerId = "hoshimi";
  for (auto& [key, text] : {std::pair(SORT_ATK, Format("攻{0}", rated->Attack)),
                            std::pair(SORT_POWER, Format("戦{0}", UnitStats::GetCombatPower(*rated)))}) {
    riders.SetSortInfo(key);
    riders.SetRiderList({ren});
    EXPECT_EQ(TextOf(*riders.ThumbnailAt(0)), text.str());
  }

  auto& tavrins = Tavrins();
  auto& eggs = stage.Create<EggThumbnailList>("EggThumbnailList");
  auto numbersIn = [&](const char* towerId, SortType key) {
    tavrins.TowerId = eggs.TowerId = towerId;
    tavrins.SetSortInfo(1, ren, key);
    tavrins.SetTavrinList({Owned::Tavrin("ren", "★3_shizuku")}, /*hasNoDetails=*/true, /*showsSortValue=*/true);
    eggs.SetSortInfo(1, ren, key);
    eggs.SetEggDetailList({New<EggStack>("shizuku", "★3_shizuku", 3u, 1u)});
    auto numberOf = [](const std::string& text) { return std::stoi(text.substr(text.find_first_of("0123456789"))); };
    return std::pair(numberOf(TextOf(*tavrins.ThumbnailAt(0))), numberOf(TextOf(*eggs.ThumbnailAt(0))));
  };
  for (SortType key : {SORT_TAG_POWER, SORT_HP_PERCENT}) {
    auto plain = numbersIn("なし", key), inTower = numbersIn("hoshimi", key);
    EXPECT_GT(inTower.first, plain.first);
    EXPECT_GT(inTower.second, plain.second);
  }
}

TEST_F(ThumbnailListsTest, ACrowdScrollsThroughAFewThumbnails) {
  AddCrowd(stage.player);
  auto riders = stage.AllRiders();
  ASSERT_EQ(riders.Count(), CrowdRiderCount);
  auto& list = Riders();
  std::vector<int> taps;
  list.OnThumbnailClick = [&](int index) { taps.push_back(index); };
  list.SetCategoryRiderList(riders, 401);
  stage.WaitUntil([&] { return list.IsDone; });
  stage.Look("thumbnails_crowd");
  EXPECT_LT(list.gameObject().GetInChildren<ThumbnailBase>().size(), 60u);
  EXPECT_TRUE(list.ThumbnailAt(401)->IsFocused);
  stage.Tap(*list.ThumbnailAt(401));
  EXPECT_THAT(taps, ElementsAre(401));

  list.SetRiderList(riders, 1);
  list.ScrollToTop();
  Load(list);
  stage.Drag(list, {0, 1400});
  stage.Wait(3);
  EXPECT_FALSE(list.ThumbnailAt(1));
  EXPECT_THAT(taps, ElementsAre(401)) << "a drag is no tap";
  for (int index = 0; index < riders.Count(); ++index) {
    auto thumbnail = list.ThumbnailAt(index);
    if (!thumbnail) continue;
    EXPECT_EQ(TextOf(*thumbnail), Format("Lv.{0}", riders[index]->Level).str());
    EXPECT_FALSE(thumbnail->IsFocused);
  }
  list.ScrollTo(1);
  EXPECT_TRUE(list.ThumbnailAt(1)->IsFocused);

  list.ScrollTo(CrowdRiderCount - 1);
  list.SetRiderList(List<Ref<RiderInfo>>(List<Ref<RiderInfo>>::Items(riders.data(), riders.data() + 60)));
  Load(list);
  stage.Tap(*list.ThumbnailAt(59));
  EXPECT_THAT(taps, ElementsAre(401, 59));
}

TEST_F(ThumbnailListsTest, WhoSortsAnewSeesTheFirst) {
  AddCrowd(stage.player);
  SortedRiders riders(SortedRiders::Use::PARTY);
  riders.Set(stage.AllRiders());
  auto* bar = Templates::Create<SortBar>("UI/Sorting/Prefab/SortBar", stage.body);
  auto& list = Riders();
  bar->Bind(riders, [&] { list.SetRiderList(riders.Shown()); }, list.gameObject());
  Load(list);
  auto choose = [&](const char* sort) {
    list.ScrollTo(100);
    stage.Tap("_sortButton");
    stage.Wait(1);
    if (sort) stage.Tap(sort);
    stage.Tap("_buttonClose");
    stage.Wait(1);
    Load(list);
  };
  choose(nullptr);
  EXPECT_TRUE(list.ThumbnailAt(100)) << "nothing has changed";
  choose("Window/戦力");
  EXPECT_TRUE(list.ThumbnailAt(0));
}

TEST_F(ThumbnailListsTest, ALongPressHandsTheListToTheProfileAlsoOnAGrayThumbnail) {
  auto& list = Tavrins();
  auto tavrins = stage.AllTavrins();
  std::vector<int> held;
  list.OnProfileOpening = [&](int index) { held.push_back(index); };
  list.SetGrayTavrins({tavrins[1]->Tavrin});
  for (int fill = 0; fill < 2; ++fill) {
    list.SetTavrinList(tavrins, false, false);
    Load(list);
  }
  EXPECT_EQ(TextOf(*list.ThumbnailAt(1)), "");
  EXPECT_TRUE(IsGray(*list.ThumbnailAt(1)));
  EXPECT_TRUE(OpensProfile(*list.ThumbnailAt(1)));
  EXPECT_THAT(held, ElementsAre(1));
  EXPECT_EQ(static_cast<TavrinThumbnail&>(*list.ThumbnailAt(1)).Pages.entries[1], tavrins[1]);

  list.SetTavrinList(tavrins, true, false);
  Load(list);
  EXPECT_FALSE(OpensProfile(*list.ThumbnailAt(0)));
}

TEST_F(ThumbnailListsTest, TavrinsShowTheirValuesAndTagSkills) {
  constexpr auto Tag = EnumBattlePassiveSkillTypeTavrin::TAG;
  auto aoi = Owned::Rider("rider_aoi");
  auto homura = Owned::Tavrin("aoi", "★3_homura");
  auto power = UnitStats::GetTagCombatPower(PartyRecords::CreatePartyTagInfo(1, aoi, homura), true, true);
  auto& list = Tavrins();
  for (auto& [key, text] :
       std::initializer_list<std::pair<SortType, String>>{{SORT_LEVEL, "Lv.30"},
                                                          {SORT_TAG_POWER, Format("戦{0}", power)},
                                                          {SORT_DEF_PERCENT, Format("防+{0}%", homura->Param->Defense)},
                                                          {SORT_THUNDER_RESISTANCE, "耐雷:0%"},
                                                          {SORT_NAME, "ホムラ"},
                                                          {SORT_TAVRIN_PROFICIENCY, ""}}) {
    list.SetSortInfo(1, aoi, key);
    list.SetTavrinList({homura}, false, true);
    EXPECT_EQ(TextOf(*list.ThumbnailAt(0)), text.str());
    EXPECT_EQ(Shows(*list.ThumbnailAt(0), "_tavrinProficiencyObj"), key == SORT_TAVRIN_PROFICIENCY);
  }

  auto icon = [&] {
    list.SetTavrinList(stage.AllTavrins(), false, true);
    auto& thumbnail = *list.ThumbnailAt(0);
    return Shows(thumbnail, "_commonIcon") ? ImageOf(thumbnail, "_commonIcon").spriteName().str() : "";
  };
  homura->Level = homura->MaxLevel;
  list.SetSortInfo(1, aoi, SORT_FIRE_RESISTANCE);
  list.CornerMark = TavrinThumbnail::CornerMark::TAG_PASSIVE_SKILL;
  EXPECT_EQ(icon(), "");
  list.AllTagSkills = SkillLists::GetAllTavrinPassiveSkillList(homura->Tavrin, false, Tag);
  EXPECT_EQ(icon(), "ico_tokusei_info02");
  list.LearnedTagSkills = list.AllTagSkills;
  EXPECT_EQ(icon(), "ico_tokusei_info01");
  Load(list);
  stage.Look("thumbnails_tavrins");

  Owned::Proficiency("shizuku")->IsTransferFree = true;
  list.CornerMark = TavrinThumbnail::CornerMark::TRANSFER_FREE;
  list.SetSortInfo(0, nullptr, SORT_ID);
  list.SetTavrinProficiencyList({Owned::Proficiency("homura"), Owned::Proficiency("shizuku")});
  Load(list);
  stage.Look("thumbnails_proficiencies");
  EXPECT_TRUE(Shows(*list.ThumbnailAt(0), "_tavrinProficiencyObj") && !Shows(*list.ThumbnailAt(0), "_commonIcon"));
  EXPECT_EQ(ImageOf(*list.ThumbnailAt(1), "_commonIcon").spriteName(), "ico_transfer_free");

  list.SetCategoryTavrinList({stage.AllTavrins()[0]});
  Load(list);
  EXPECT_FALSE(Shows(*list.ThumbnailAt(0), "_tavrinProficiencyObj") || OpensProfile(*list.ThumbnailAt(0)));
}

TEST_F(ThumbnailListsTest, ARidersSlotsKnowWhoIsBusy) {
  using Map = TavrinSlotGrid;
  auto& map = stage.Create<Map>("TavrinThumbnailMap");
  List<Ref<TavrinInfo>> slots(VeldenManager::state->roster->tavrinsByPerson["suzu"].ToArray());
  ASSERT_EQ(slots.Count(), 4);
  while (slots.Count() < 10) slots.Add(Map::BlankSlot());
  std::vector<int> taps;
  map.OnThumbnailClick = [&](int index) { taps.push_back(index); };
  map.CurrentTavrinInfo = slots[0];
  map.ObservingTavrinIds = {slots[0]->Tavrin, slots[1]->Tavrin};
  map.FavoriteTavrinId = slots[2]->Tavrin;
  map.SetTavrinList(slots);
  map.ShowPlusSign(4, true);
  map.SetFocus(4, true);
  map.SetFocus(3, true);
  stage.WaitUntil([&] { return map.IsDone(); });
  stage.Look("thumbnails_slots");
  auto at = [&](int index) -> ThumbnailBase& { return *map.ThumbnailAt(index); };
  EXPECT_TRUE(Shows(at(0), "_editBadgeObject") && IsGray(at(0)) && !Shows(at(0), "_subInfoText"));
  EXPECT_EQ(TextOf(at(1), "_subInfoText"), "観測隊設定中");
  EXPECT_EQ(TextOf(at(2), "_subInfoText"), "ホーム設定中");
  EXPECT_TRUE(at(3).IsFocused && !at(4).IsFocused);
  EXPECT_FALSE(map.IsNothingSelectable());
  EXPECT_FALSE(OpensProfile(at(5)));

  map.CurrentTavrinInfo = Map::BlankSlot();
  map.PartyTavrinIds = {slots[3]->Tavrin};
  map.SetTavrinList(slots);
  EXPECT_TRUE(map.IsNothingSelectable());
  map.ClickFirstBlank();
  EXPECT_THAT(taps, ElementsAre(4));
}

TEST_F(ThumbnailListsTest, EggsShowTheirNumberOrWhatWouldHatch) {
  auto& list = stage.Create<EggThumbnailList>("EggThumbnailList");
  auto eggs = stage.AllEggs();
  list.AllTagSkills =
      SkillLists::GetAllTavrinPassiveSkillList(eggs[0]->MasterTavrinId, false, EnumBattlePassiveSkillTypeTavrin::TAG);
  list.SetSortInfo(1, Owned::Rider("rider_aoi"), SORT_EGG_COUNT);
  list.SetEggDetailList(eggs);
  Load(list);
  stage.Look("thumbnails_eggs");
  EXPECT_EQ(TextOf(*list.ThumbnailAt(0)), Format("×{0}", eggs[0]->Amount).str());
  EXPECT_TRUE(Shows(*list.ThumbnailAt(0), "_tagPassiveSkillIcon"));
  EXPECT_TRUE(OpensProfile(*list.ThumbnailAt(2)));
  EXPECT_EQ(static_cast<EggThumbnail&>(*list.ThumbnailAt(2)).Pages.entries[2], eggs[2]);

  list.SetSortInfo(1, Owned::Rider("rider_aoi"), SORT_HP_PERCENT);
  list.SetEggDetailList(eggs);
  EXPECT_EQ(TextOf(*list.ThumbnailAt(0)),
            Format("HP+{0}%", UnitStats::TavrinStats(eggs[0]->MasterTavrinId, 1, false)->Vitality).str());
  list.SetEggDetailList(List<Ref<EggStack>>::Empty());
  EXPECT_THAT(list.gameObject().GetInChildren<ThumbnailBase>(), IsEmpty());
}

// A missing sprite fails the look.
TEST_F(ThumbnailListsTest, AllThatCanBeOwnedHasAPicture) {
  using enum EnumItemType;
  GameObject* grid = nullptr;
  auto add = [&] { return grid->NewChild("Holder")->Add<AnyThumbnail>(); };
  auto look = [&](const char* name, const auto& fill) {
    grid = Templates::Create("UI/Kit/Grid", stage.body);
    fill();
    stage.Wait(1);
    stage.Look(name);
    grid->Destroy();
  };
  look("thumbnails_riders", [&] {
    for (auto& rider : MasterRider::Instance().Records())
      if (!rider.EnemyFlag) add()->SetFitted(RIDER, rider.Id, 1);
  });
  look("thumbnails_tavrins", [&] {
    for (auto& tavrin : MasterTavrin::Instance().Records())
      if (!tavrin.EnemyFlag)
        Templates::Create<TavrinThumbnail>("UI/Thumbnail/Prefab/TavrinThumbnail", grid)
            ->Set(tavrin.Id, tavrin.MasterTavrinCategoryId, tavrin.MasterTavrinRarityId);
  });
  look("thumbnails_eggs", [&] {
    for (auto& tavrin : MasterTavrin::Instance().Records())
      if (!tavrin.EnemyFlag) add()->SetFitted(TAVRIN_EGG, tavrin.Id, 3);
  });
  look("thumbnails_items", [&] {
    for (auto& accessory : MasterAccessory::Instance().Records()) add()->SetFitted(ACCESSORY, accessory.Id, 1);
    for (auto& stone : MasterItemMemoryStone::Instance().Records()) add()->SetFitted(MEMORY_STONE, stone.Id, 1);
  });
}

}  // namespace
}  // namespace velden

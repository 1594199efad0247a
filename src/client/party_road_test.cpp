// A seasoned player forms, copies, renames and fills parties, sets their skills, and takes one into battle.
#include <gmock/gmock.h>

#include <map>
#include <set>

#include "api/party/party.h"
#include "client/testing/belongings.h"
#include "client/testing/party_ways.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/unit_player.h"
#include "engine/app/finder.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/player_text.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "roster/build_up/parts/step_row.h"
#include "roster/party/pickers/rider_picker_screen.h"
#include "sound/audio_access.h"
#include "sound/players/sound_player.h"
#include "state/missions_state.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;

class PartyRoad : public PartyWays {
 protected:
  void SetUp() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
  }
  sandbox::Party& Stored(int setNo) { return *app->server.game.player.parties[setNo - 1]; }
  static const CommonPartyInfo& Cached(int setNo) { return *VeldenManager::state->roster->partyList[setNo - 1]; }

  // All that a party has on the servers, with a line for each tag.
  std::vector<std::string> Contents(int setNo) {
    std::vector<std::string> lines{Stored(setNo).partySkill.str()};
    for (auto& tag : Stored(setNo).tags) {
      String line = String::Join(" ", {tag->rider, tag->tavrin, tag->riderSkill, tag->tavrinSkill1, tag->tavrinSkill2,
                                       tag->tagSkill, tag->cityBless});
      for (auto& skill : tag->freeSkills) line += " " + skill->SkillId;
      auto worn = tag->accessories.ToArray();
      worn.Sort([](auto& a, auto& b) { return a->SlotNo < b->SlotNo; });
      for (auto& slot : worn) line += Format(" {0}:{1}", slot->SlotNo, slot->AccessoryId);
      lines.push_back(line.str());
    }
    return lines;
  }
  std::string ShownPower() const { return app->stage.TextOf("_combatPowerText").Replace(",", "").str(); }
  static std::string PowerOf(int setNo) {
    return std::to_string(UnitStats::GetCombatPower(Cached(setNo).TagListArray));
  }

  void EditAutomatically() {
    Touch("_autoEditButton");
    Touch("はい");
  }
  void Paste() {
    Touch("PartyEdit/_pasteButton");
    Touch("PartyPasteModal/_pasteButton");
    WaitUntil([&] { return FindShown(app->stage.world, "PartyPasteModal").empty(); });
    app->stage.Step(2);
    WaitUntil([] { return !TouchCover::IsUp(); });
  }
  void Rename(const char* name) {
    Touch("_nameChangeButton");
    WaitFor("_inputField");
    Write("_inputField", name);
    Touch("_changeButton");
  }
  void TouchBanner(int index) {
    WaitFor("タッグ技");
    auto banners = FindShown(app->stage.world, "_scrollRect/ActiveSkillPanel");
    app->stage.Get<ScrollRect>("PartyRiderSkill/_scrollRect").SetVerticalNormalizedPosition(index < 2 ? 1 : 0);
    app->stage.Step();
    app->stage.Tap(*banners.at(index));
  }
  void ExpectAtRest() {
    WaitForPartyEditor();
    app->stage.Step(2);
    EXPECT_EQ(OpenList::Names(), "");
    EXPECT_FALSE(TouchCover::IsUp());
  }
};

TEST_F(PartyRoad, ATagIsFormedChangedAndEmptied) {
  OpenPartyEditor();
  Look("party_edit");
  Touch("_dispChangeButton");
  Look("party_edit_stats");
  ShowParty(4);
  EXPECT_EQ(VeldenManager::state->roster->selectedPartyNo, 3u) << "an empty party is passed over";
  EXPECT_FALSE(IsTouchable("_copyButton"));
  Look("party_edit_empty");

  TouchOnTagCard(1, "_emptyButton");
  TouchRider("rider_suzu");
  Look("party_rider_picker");
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(1);
  Look("party_tavrin_picker");
  Touch("PartyTavrinList/_okButton");
  WaitUntil([&] { return app->stage.IsShown("属性耐性"); });
  app->stage.PressBack();
  app->stage.Wait(1);
  Look("party_tag_formed");
  Audio::RequestedSounds().Clear();
  CloseTagFormation();
  ExpectAtRest();
  EXPECT_FALSE(Audio::RequestedSounds().Contains("SeSystemRequest 2")) << "nothing was canceled";
  EXPECT_EQ(Stored(4).tags[0]->rider, "rider_suzu");
  EXPECT_EQ(Stored(4).tags[0]->tavrin, "★4_iwao");
  EXPECT_EQ(ShownPower(), PowerOf(4));
  EXPECT_EQ(VeldenManager::state->roster->selectedPartyNo, 4u);

  TouchOnTagCard(2, "_emptyButton");
  TouchRider("rider_suzu");
  EXPECT_FALSE(IsTouchable("PartyRiderList/_okButton")) << "she stands in the first tag";
  app->stage.PressBack();

  TouchOnTagCard(1, "_tavrinLongPressButton");
  TouchTavrinSlot(1);
  EXPECT_FALSE(IsTouchable("PartyTavrinList/_okButton")) << "it is the tag's own";
  TouchTavrinSlot(0);
  SetRowText(MasterTavrinCategory::Instance().Get("hayate")->UiDisplayType, "shake");
  Touch("PartyTavrinList/_okButton");
  WaitUntil([&] { return app->stage.IsShown("VersatileTagFormation"); });
  CloseTagFormation();
  EXPECT_EQ(Stored(4).tags[0]->tavrin, "★4_hayate");

  Touch("_copyButton");
  TouchOnTagCard(1, "_riderLongPressButton");
  TouchRider("rider_suzu");
  Touch("PartyRiderList/_okButton");
  ExpectAtRest();
  EXPECT_EQ(Stored(4).tags[0]->rider, "なし");
  EXPECT_EQ(ShownPower(), "0");
  EXPECT_FALSE(app->stage.IsShown("コピー元"));
  Touch("LeftButton");
  EXPECT_FALSE(IsTouchable("_autoEditButton")) << "another party slides in";
  WaitFor("_autoEditButton");
  EXPECT_FALSE(IsTouchable("_pasteButton")) << "the copied party is empty by now";
}

TEST_F(PartyRoad, APartyIsFilledAutomaticallyCopiedAndRenamed) {
  OpenPartyEditor();
  std::uint32_t before = UnitStats::GetCombatPower(Cached(1).TagListArray);
  Touch("_autoEditButton");
  Look("party_auto_question");
  Touch("はい");
  WaitUntil([&] { return CountCalls("api/box/accessory/set") == 3; });
  ExpectAtRest();
  EXPECT_EQ(Stored(1).tags[0]->rider, "rider_mio");
  EXPECT_EQ(Stored(1).partySkill, "morning_wind");
  EXPECT_GT(UnitStats::GetCombatPower(Cached(1).TagListArray), before);
  EXPECT_EQ(ShownPower(), PowerOf(1));

  EXPECT_FALSE(IsTouchable("_pasteButton"));
  Touch("_copyButton");
  Look("party_edit_filled");
  EXPECT_TRUE(app->stage.IsShown("コピー元"));
  ShowParty(4);
  Touch("_pasteButton");
  Look("party_paste");
  app->stage.PressBack();
  Paste();
  ExpectAtRest();
  EXPECT_EQ(Contents(4), Contents(1));
  EXPECT_EQ(ShownPower(), PowerOf(1));

  int accessoryCalls = CountCalls("api/box/accessory/set"), refreshes = CountCalls("api/user/resource");
  Paste();
  ExpectAtRest();
  EXPECT_EQ(CountCalls("api/party/set/bulk"), 3);
  EXPECT_EQ(CountCalls("api/box/accessory/set"), accessoryCalls) << "they are the same already";
  EXPECT_EQ(CountCalls("api/user/resource"), refreshes);

  Rename("風の精鋭");
  WaitUntil([&] { return app->stage.TextOf("_partyNameText") == "風の精鋭"; });
  EXPECT_EQ(Stored(4).name, "風の精鋭");

  Start();
  ArriveAtHome();
  OpenPartyEditor();
  EXPECT_EQ(app->stage.TextOf("_partyNameText"), "風の精鋭");
}

TEST_F(PartyRoad, SkillsAreSetAndTheBattleHasWhatTheEditorShowed) {
  TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_H");
  Touch("_partyEditButton");
  ShowParty(4);
  FormTag(1, "rider_mio", 0);
  EditAutomatically();
  WaitUntil([&] { return CountCalls("api/box/accessory/set") == 3; });

  TouchOnTagCard(1, "_skillEditButton");
  WaitFor("ライダー技");
  EXPECT_FALSE(IsTouchable("_skillSetButton"));
  Touch("_skillSlotButtonList/ライダー技");
  TouchBanner(1);
  Look("party_skills");
  Touch("_skillSlotButtonList/自由技枠１");
  EXPECT_THAT(app->stage.Texts(), Contains("タッグ技で選択中です"));
  Look("party_skills_free_slot");
  Touch("_skillSetButton");
  ExpectAtRest();
  EXPECT_EQ(Stored(4).tags[0]->riderSkill, "mio_pure_sound");

  Touch("_dispChangeButton");
  app->stage.Step();
  String attack = app->stage.TextOf(*OnTagCard(1, "_atkText").Find("value"));
  String hp = app->stage.TextOf(*OnTagCard(1, "_hpText").Find("value"));
  app->stage.PressBack();
  StartOpenedQuest();
  WaitUntil([] { return BattleCommon::Battle && BattleCommon::Battle->units.PlayerList.Count() == 3; });
  UnitPlayer& leader = *BattleCommon::Battle->units.PlayerList[0];
  EXPECT_EQ(app->server.game.player.run->partySetNo, 4u);
  for (auto [type, shown] : {std::pair(BASE_PARAM_TYPE::ATTACK, attack), std::pair(BASE_PARAM_TYPE::MAX_HP, hp)}) {
    BattleUnitParam stat = *leader.GetBaseParam(type);
    stat.ResetParam();  // without what its passive skills add
    EXPECT_EQ(std::to_string(stat.GetParam()), shown.str());
  }
  EXPECT_TRUE(std::ranges::any_of(leader.ActiveSkills, [](auto& skill) { return skill->Id == "mio_pure_sound"; }));
}

TEST_F(PartyRoad, ALockedSkillSlotLeadsToThePotentialAndBackToTheSkills) {
  OpenPartyEditor();
  Touch("_copyButton");
  TouchOnTagCard(2, "_skillEditButton");
  Touch("自由技枠２/_lockIconObj");
  Touch("_moveBuildupButton");
  WaitForScene("Buildup");
  WaitFor("_backButton");
  app->stage.Wait(1);
  Look("party_skills_potential");
  EXPECT_TRUE(app->stage.IsShown("_riderInfoPotentialController"));
  EXPECT_FALSE(app->stage.IsShown("_tavrinInfoController"));
  EXPECT_FALSE(app->stage.Find("_itemTableController").GetInChildren<BuildupStepRow>().empty());
  app->stage.PressBack();
  WaitFor("_skillSlotButtonList/タッグ技");
  EXPECT_THAT(app->stage.Texts(), Contains("レン"));
  app->stage.PressBack();
  ExpectAtRest();
  EXPECT_TRUE(app->stage.IsShown("コピー元"));

  app->stage.Hold(OnTagCard(1, "_riderLongPressButton"), 1.5);
  WaitFor("BuildupMenuModal/_buttonClose");
  app->stage.PressBack();
  ShowParty(2);
  ExpectAtRest();
}

TEST_F(PartyRoad, AccessoriesAreReachedFromACardAndTheEditorComesBack) {
  OpenPartyEditor();
  ShowParty(2);
  TouchOnTagCard(3, "_accessoryEquipmentButtonPage1");
  WaitForScene("Buildup");
  WaitFor("_partyButton");
  app->stage.Wait(1);
  app->stage.PressBack();
  ExpectAtRest();
  EXPECT_EQ(app->stage.TextOf("_partyNameText"), "パーティ2");
}

TEST_F(PartyRoad, TheRiderPickerServesEachBuildup) {
  for (auto [entry, look] : {std::pair("_trustBuildupButton", "party_picker_trust"),
                             std::pair("_riderPotentialButton", "party_picker_potential")}) {
    Touch("_buildupButton");
    Touch(entry);
    TouchRider("rider_suzu");
    Look(look);
    Touch("PartyRiderList/_okButton");
    WaitUntil([&] { return app->stage.IsShown("_parameterCanvas"); });
    app->stage.Wait(1);
    app->stage.PressBack();
    WaitFor("PartyRiderList/_okButton");
    app->stage.PressBack();
    WaitFor(entry);
    Touch("_homeButton");
    SettleAtHome();
  }
}

TEST_F(PartyRoad, TheFirstVisitIsExplainedAndASwipeChoosesTheNextParty) {
  LocalSaveManager::Delete("contentFirstViewTutorial.dat");
  Touch("_partyButton");
  WaitUntil([&] { return app->stage.IsShown("パーティを組む"); });
  app->stage.Wait(1);
  Look("party_explained");
  app->stage.PressBack();

  app->stage.Drag(OnTagCard(3, "_riderLongPressButton"), {-600, 0});
  WaitFor("_copyButton");
  ExpectAtRest();
  EXPECT_EQ(app->stage.TextOf("_partyNameText"), "パーティ2");
  EXPECT_EQ(UserLocalData::Load()->PartySetNo, 2u);
}

TEST_F(PartyRoad, TheJumpToABlessingOpensThatOfTheFirstTag) {
  LoadScene(nullptr, "Party", {.page = ScenePage::PARTY_BLESS, .isInHistory = true});
  WaitFor("BlessSelect/_helpButton");
  EXPECT_THAT(app->stage.Texts(), Contains("パーティ1：タッグ1"));
  app->stage.PressBack();
  ExpectAtRest();
}

TEST_F(PartyRoad, SortAndFiltersAreRememberedAfterARestart) {
  // The player's riders of three and four stars, in the order of the Japanese syllabary: all, or those with this
  // tavrin.
  auto inSyllabary = [this](const char* tavrin = nullptr) {
    const SandboxPlayer& player = app->server.game.player;
    std::map<std::string, std::string> sorted;
    for (auto& rider : player.riders) {
      auto row = MasterRider::Instance().Get(rider->id);
      auto hasTavrin = [&](auto& held) { return held->owner == row->MasterRiderCategoryId && held->id == tavrin; };
      if (row->MasterRiderRarityId > 4 || (tavrin && !player.tavrins.Any(hasTavrin))) continue;
      sorted[MasterRiderCategory::Instance().Get(row->MasterRiderCategoryId)->SortString.str()] = rider->id.str();
    }
    std::vector<std::string> ids;
    for (auto& [name, id] : sorted) ids.push_back(id);
    return ids;
  };

  OpenPartyEditor();
  TouchOnTagCard(1, "_riderLongPressButton");
  std::vector<std::string> everybody = ListedRiders();
  EXPECT_EQ(std::ssize(everybody), app->server.game.player.riders.Count());
  EXPECT_TRUE(std::ranges::is_sorted(everybody, std::greater(), [](auto& id) {
    return MasterRider::Instance().Get(String(id))->MasterRiderRarityId;
  }));
  TouchRider("rider_gaku");
  Touch("_sortButton");
  WaitFor("五十音順");
  auto& choices = app->stage.Get<ScrollRect>("PartySortModal");
  choices.SetVerticalNormalizedPosition(0);
  Look("party_rider_filters");
  choices.SetVerticalNormalizedPosition(1);
  Touch("五十音順");
  Touch("Window/★4");
  Touch("Window/★3");
  Touch("_buttonClose");
  EXPECT_EQ(ListedRiders(), inSyllabary());
  EXPECT_TRUE(IsTouchable("_okButton"));

  Touch("_tavrinFilterButton");
  WaitFor("_decideButton");
  std::set<std::tuple<int, std::uint32_t, std::string>> kinds;  // in the modal's order
  for (auto& held : app->server.game.player.tavrins) {
    auto row = MasterTavrin::Instance().Get(held->id);
    auto number = MasterTavrinCategory::Instance().Get(row->MasterTavrinCategoryId)->SortNumber;
    kinds.emplace(-static_cast<int>(row->MasterTavrinRarityId), number, held->id.str());
  }
  auto hayate = std::ranges::find(kinds, "★4_hayate", [](auto& kind) { return std::get<2>(kind); });
  auto cells = FindShown(app->stage.world, "TavrinFilterModal/TavrinThumbnail");
  app->stage.Tap(*cells.at(std::distance(kinds.begin(), hayate)));
  Look("party_tavrin_filter");
  Touch("_decideButton");
  EXPECT_EQ(ListedRiders(), inSyllabary("★4_hayate"));
  EXPECT_FALSE(IsTouchable("_okButton")) << "the chosen rider is no longer listed";

  Start();
  ArriveAtHome();
  OpenPartyEditor();
  TouchOnTagCard(1, "_riderLongPressButton");
  EXPECT_EQ(ListedRiders(), inSyllabary("★4_hayate"));
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"五十音順", "ON", "★4 ハヤテ"}));
  Look("party_rider_picker_filtered");
  for (const char* ending : {"TavrinFilterModal/_buttonClose", "_decideButton"}) {
    EXPECT_EQ(ListedRiders(), inSyllabary("★4_hayate"));
    Touch("_tavrinFilterButton");
    Touch("_resetButton");
    Touch(ending);
  }
  EXPECT_EQ(ListedRiders(), inSyllabary());
}

TEST_F(PartyRoad, TavrinsThatAreNotInUseGoToTheStable) {
  OpenPartyEditor();
  TouchOnTagCard(1, "_tavrinLongPressButton");
  Touch("_stableButton");
  TouchTavrinSlot(0);
  EXPECT_FALSE(IsTouchable("_sendButton"));
  TouchTavrinSlot(1);
  TouchTavrinSlot(2);
  Look("party_send_to_stable");
  BreakCall("box/rider/tavrin/send_stable");
  Touch("_sendButton");
  Touch("OK");
  MendCall("box/rider/tavrin/send_stable");
  Touch("_sendButton");
  WaitUntil([&] { return app->stage.IsShown("預けられるタヴリンが居ません"); });
  EXPECT_EQ(VeldenManager::state->roster->tavrinsByPerson.At("aoi").Count(), 1);
  app->stage.PressBack();
  WaitFor("_stableButton");
  app->stage.PressBack();
  ExpectAtRest();
}

TEST_F(PartyRoad, AHatchedTavrinJoinsTheTagAtOnce) {
  OpenPartyEditor();
  TouchOnTagCard(1, "_tavrinLongPressButton");
  Touch("_welcomeButton");
  WaitFor("_eggThumbnailDataListController");
  app->stage.Wait(0.2);
  app->stage.Tap(app->stage.Get<ThumbnailGrid>("_eggThumbnailDataListController").ThumbnailAt(0)->gameObject());
  Touch("孵化する");
  Touch("はい");
  WaitUntil([&] { return app->stage.IsShown("タッグに設定しますか？"); });
  Touch("はい");
  CloseTagFormation();
  ExpectAtRest();
  EXPECT_EQ(Cached(1).TagListArray[0]->Tavrin->Level, 1u);
  EXPECT_EQ(Stored(1).tags[0]->tavrin, VeldenManager::state->roster->tavrinsByPerson.At("aoi")[3]->Tavrin);
}

TaskOf<bool> Taken() { co_return true; }

TEST_F(PartyRoad, APickerHandsItsTagToAnOpenerThatKeepsItsOwn) {
  OpenPartyEditor();
  auto* opener = app->stage.world.Create<Component>("Opener");
  std::vector<std::string> handed;
  for (const char* rider : {"rider_aoi", "rider_gaku"}) {
    auto take = [&](const PickedTag& tag) {
      handed.push_back(tag.rider ? Format("{0} {1}", tag.rider->Rider, tag.tavrin->Tavrin).str() : "nobody");
      return Taken();
    };
    TagPick pick{.use = TagPick::Use::TEAM, .carryOut = take};
    opener->StartTask(RiderPickerScreen::Open({}, pick, {.current = "rider_aoi"}).IgnoringResult());
    TouchRider(rider);
    Touch("PartyRiderList/_okButton");
    if (String(rider) != "rider_aoi") {
      TouchTavrinSlot(0);
      Touch("PartyTavrinList/_okButton");
    }
    ExpectAtRest();
  }
  EXPECT_THAT(handed, ElementsAre("nobody", "rider_gaku ★4_iwao"));
  EXPECT_EQ(CountCalls("api/party/set"), 0);
}

TEST_F(PartyRoad, TheFavoriteTagIsChosenFromTheMenu) {
  VeldenManager::state->favoriteTag->RiderCategoryId = "なし";
  OpenMenu();
  Touch("_favoriteTagButton");
  WaitFor("_tavrinFilterButton");
  EXPECT_FALSE(IsTouchable("PartyRiderList/_okButton")) << "nobody is the favorite";
  TouchRider("rider_mio");
  Look("party_favorite_rider");
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(5);
  TouchTavrinSlot(1);
  Look("party_favorite_tavrin");
  BreakCall("user/set/favorite_tag");
  Touch("PartyTavrinList/_okButton");
  Touch("OK");
  EXPECT_NE(VeldenManager::state->favoriteTag->RiderCategoryId, "mio");
  MendCall("user/set/favorite_tag");
  LoseAnswerAndCancel("user/set/favorite_tag",
                      [this] { Touch("PartyTavrinList/_okButton"); });  // it is set all the same
  WaitUntil([&] { return app->stage.IsShown("変更完了"); });
  Touch("OK");
  WaitFor("_helpButton");
  EXPECT_EQ(app->server.game.player.favoriteRider, "mio");
  EXPECT_EQ(VeldenManager::state->favoriteTag->TavrinId, "★5_yoru");
  EXPECT_TRUE(VeldenManager::state->missions->isGreetingDue);
}

TEST_F(PartyRoad, RefusedRequestsChangeNothingAndLeaveAWayOn) {
  OpenPartyEditor();
  EditAutomatically();
  WaitUntil([&] { return CountCalls("api/box/accessory/set") == 3; });
  Touch("_copyButton");
  ShowParty(4);
  auto empty = Contents(4);
  for (const char* call : {"party/set/bulk", "party/set/party", "party/set/tag"}) BreakCall(call);

  EditAutomatically();
  Touch("OK");
  ExpectAtRest();
  Paste();
  Touch("OK");
  ExpectAtRest();
  EXPECT_EQ(CountCalls("api/box/accessory/set"), 3);
  Rename("届かない名前");
  Touch("OK");
  ExpectAtRest();
  EXPECT_EQ(app->stage.TextOf("_partyNameText"), "パーティ4");

  TouchOnTagCard(1, "_emptyButton");
  TouchRider("rider_aoi");
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(0);
  Touch("PartyTavrinList/_okButton");
  Touch("OK");
  WaitFor("PartyTavrinList/_okButton");
  EXPECT_FALSE(app->stage.IsShown("タッグ結成！"));
  app->stage.PressBack();
  WaitFor("PartyRiderList/_okButton");
  app->stage.PressBack();
  ExpectAtRest();
  EXPECT_EQ(Contents(4), empty);
  EXPECT_EQ(VeldenManager::state->roster->selectedPartyNo, 3u);

  MendCall("party/set/bulk");
  BreakCall("box/accessory/set");
  EditAutomatically();
  Touch("OK");
  ExpectAtRest();
  EXPECT_NE(ShownPower(), "0") << "the party itself was taken";
  EXPECT_EQ(ShownPower(), PowerOf(4));
}

TEST_F(PartyRoad, AnEditWhoseAnswerWasLostIsShownAsItWasMade) {
  auto expectTruth = [this] {
    ExpectAtRest();
    EXPECT_EQ(WrongBelongings(app->server.game), "");
    EXPECT_EQ(ShownPower(), PowerOf(4));
  };
  OpenPartyEditor();
  ShowParty(4);
  LoseAnswerAndCancel("party/set/bulk", [this] { EditAutomatically(); });
  expectTruth();
  EXPECT_NE(ShownPower(), "0");
  LoseAnswerAndCancel("party/set/party", [this] { Rename("風の精鋭"); });
  expectTruth();
  EXPECT_EQ(app->stage.TextOf("_partyNameText"), "風の精鋭");

  TouchOnTagCard(1, "_skillEditButton");
  WaitFor("ライダー技");
  Touch("_skillSlotButtonList/ライダー技");
  TouchBanner(0);
  LoseAnswerAndCancel("party/set/active_skills", [this] { Touch("_skillSetButton"); });
  expectTruth();
  TouchOnTagCard(1, "_tavrinLongPressButton");
  TouchTavrinSlot(0);
  if (!IsTouchable("PartyTavrinList/_okButton")) TouchTavrinSlot(1);  // the tag has it already
  LoseAnswerAndCancel("party/set/tag", [this] { Touch("PartyTavrinList/_okButton"); });
  CloseTagFormation();
  expectTruth();
}

TEST_F(PartyRoad, AccessoriesThatWereSetBeforeAFailureAreShown) {
  OpenPartyEditor();
  app->server.On("api/box/accessory/set", [this](const FakeCall& sent) {
    constexpr auto Error = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})";
    FakeAnswer refusal{.status = 400, .body = Error};
    return Stored(1).tags[0]->accessories.Count() == 0 ? app->server.Answer(sent) : refusal;
  });
  EditAutomatically();
  Touch("OK");
  ExpectAtRest();
  ASSERT_EQ(Stored(1).tags[0]->accessories.Count(), 4);
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"4/4", "0/3"}));
  EXPECT_EQ(ShownPower(), PowerOf(1));

  for (int page = 0; page < 2; ++page) Touch("_dispChangeButton");
  Look("party_edit_accessories");
}

TEST_F(PartyRoad, ARidersVoicesAreKeptOnlyWhileHisTavrinIsPicked) {
  OpenPartyEditor();
  TouchOnTagCard(1, "_tavrinLongPressButton");
  WaitFor("_stableButton");
  auto voices = app->stage.Get<SoundPlayer>("PartyTavrinList").GetAudioResource();
  ASSERT_TRUE(voices);
  String bundle = ResourceLoading::GetBundleName(voices->path);
  EXPECT_TRUE(ResourceLoading::IsBundleLoaded(bundle));
  app->stage.PressBack();
  ExpectAtRest();
  EXPECT_FALSE(ResourceLoading::IsBundleLoaded(bundle));
}

TEST_F(PartyRoad, NamesAreNeverMarkup) {
  VeldenManager::state->roster->partyList[0]->Name = "<b>風</b>";
  OpenPartyEditor();
  EXPECT_EQ(app->stage.TextOf("_partyNameText"), PlainText("<b>風</b>"));
  Touch("_copyButton");
  ShowParty(2);
  Touch("_pasteButton");
  WaitFor("PartyPasteModal/_pasteButton");
  EXPECT_EQ(app->stage.TextOf("_copyFromPartyNameText"), PlainText("<b>風</b>"));
}

}  // namespace
}  // namespace velden

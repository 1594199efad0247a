#include "api/user/user_request.h"

#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/gacha/gacha.h"
#include "api/gacha/gacha_calls.h"
#include "api/gacha/gacha_request.h"
#include "api/mission/missions.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "api/shared/word_check.h"
#include "api/testing/box_game.h"
#include "api/tutorial/tutorial_steps.h"
#include "api/user/item_store.h"
#include "api/user/profile.h"
#include "engine/platform/platform.h"
#include "master/enums/items.h"
#include "master/system/constants.h"
#include "state/adjust_sdk_manager.h"
#include "state/holdings.h"
#include "state/home/notification_manager.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/quests_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"

namespace velden {
namespace {

using namespace std::string_literals;

class UserRequestTest : public testing::Test, protected BoxGame {
 protected:
  template <class Output>
  static void Answer(const Ref<AnyCall>& request, const Output& answer) {
    request->callback(Encode(New<Output>(answer)));
  }
  static OutputUserResource Nothing() {
    OutputUserResource answer;
    [](auto&... arrays) { ((arrays = std::remove_reference_t<decltype(arrays)>::Empty()), ...); }(
        answer.HeaderArray, answer.BoxRiderArray, answer.BoxRiderStockTavrinsArray, answer.BoxItemArray,
        answer.BoxEggArray, answer.BoxCityBlessArray, answer.BoxEmblemArray, answer.BoxAccessoryArray);
    return answer;
  }
  UserRequest requests;
};

TEST_F(UserRequestTest, AsksForPartsThatGoTogether) {
  auto request = requests.Resources({.BoxItem = true, .TavrinProficiency = true});
  EXPECT_EQ(request->body, "\x9B\xC2\xC3\xC3\xC2\xC2\xC2\xC2\xC2\xC3\xC3\xC2");
}

TEST_F(UserRequestTest, BringsThePlayersBelongingsUpToDate) {
  state.roster->eggList.Add(New<EggInfo>());
  state.roster->tavrinsByPerson["gone"] = {};
  state.missions->newPresentCount = 9;
  OutputUserResource answer = Nothing();
  answer.HeaderArray = {
      New<CommonResourceHeader>(CommonResourceHeader{.Level = 7, .Stamina = 20, .MaxCombatPower = 5})};
  answer.BoxRiderArray = {{BoxRider("aoi_5"), BoxRider("gone"), BoxRider("ren_4")}};
  answer.BoxRiderStockTavrinsArray = {New<CommonBoxTavrinsOfRider>(
      "aoi", Array<Ref<CommonBoxTavrin>>{New<CommonBoxTavrin>(2u, "ポチ", "aoi", "homura", 3u, "homura_3"),
                                         New<CommonBoxTavrin>(3u, "", "aoi", "gone", 3u, "gone")})};
  answer.TavrinProficiencyInfo = New<CommonSpeciesProficiencies>(Array<Ref<CommonSpeciesProficiency>>{
      New<CommonSpeciesProficiency>("homura"), New<CommonSpeciesProficiency>("shizuku")});
  answer.NewPresentCount = 3;
  Answer(requests.Resources({.Header = true, .BoxRider = true, .TavrinProficiency = true}), answer);
  EXPECT_EQ(state.level, 7);
  EXPECT_EQ(state.questStaminaAtLastRecovery, 20);
  EXPECT_EQ(state.roster->riderList[1]->Rider, "ren_4");
  ASSERT_EQ(state.roster->tavrinsByPerson.Count(), 1);
  EXPECT_EQ(state.roster->tavrinsByPerson.At("aoi")[0]->NickName, "ポチ");
  EXPECT_EQ(state.roster->tavrinProficiencyList[0]->MasterTavrinCategoryId, "shizuku");
  EXPECT_EQ(state.missions->newPresentCount, 9) << "nobody asked for it";
  EXPECT_EQ(state.roster->eggList.Count(), 1);

  answer = Nothing();
  answer.BoxEggArray = {{New<CommonBoxEggInfo>(
      "homura", Array<Ref<CommonBoxEgg>>{New<CommonBoxEgg>("homura_3", 3u, 1u), New<CommonBoxEgg>("gone", 4u, 1u)})}};
  Answer(requests.Resources({.BoxEgg = true}), answer);
  ASSERT_EQ(state.roster->eggList.Count(), 1);
  EXPECT_EQ(state.roster->eggList[0]->EggsArray.Count(), 1) << "nobody can hatch what no table knows";

  answer = Nothing();
  answer.BoxEggArray = {Array<Ref<CommonBoxEggInfo>>::Empty()};
  answer.QuestOrderInfo = New<CommonQuestOrderSummary>(2u, true);
  Answer(requests.Resources({.BoxEgg = true, .QuestOrder = true}), answer);
  EXPECT_EQ(state.roster->eggList.Count(), 0);
  EXPECT_EQ(state.quests->receivableOrderCount, 2);
  EXPECT_EQ(state.roster->riderList.Count(), 2);
}

TEST_F(UserRequestTest, ABrokenAnswerLeavesTheBelongingsAsTheyWere) {
  auto request =
      requests.Resources({.BoxItem = true, .GameMissionInfo = true, .TavrinProficiency = true, .QuestOrder = true});
  auto answer = Filled(OutputUserResource{.HeaderArray = {New<CommonResourceHeader>(7u)},
                                          .BoxRiderArray = {{BoxRider("aoi_5")}},
                                          .BoxRiderStockTavrinsArray = {BoxStock("aoi", {"homura_3"})},
                                          .BoxItemArray = {New<CommonResourceItems>()},
                                          .BoxEggArray = {{New<CommonBoxEggInfo>("homura")}},
                                          .BoxAccessoryArray = {{New<CommonBoxAccessory>("a", "ring")}}});
  ExpectWholeOrNothing(request, answer, [&] { return state.level; });
  answer->BoxRiderStockTavrinsArray = {BoxStock("aoi", {}), BoxStock("aoi", {})};
  EXPECT_THROW(Answer(request, *answer), BrokenData);
  EXPECT_EQ(state.level, 0);
  answer->BoxRiderStockTavrinsArray[1] = BoxStock("ren", {});
  Answer(request, *answer);
  EXPECT_EQ(state.roster->accessoryList.Count(), 1);
}

TEST_F(UserRequestTest, ItemsReplaceAllOrOnlyTheirOwnTypes) {
  // Of all types none: 37 empty arrays.
  CommonResourceItems items = *Decode<CommonResourceItems>("\xDC\x00\x25"s + std::string(37, '\x90'));
  items.GemMedalsArray = {New<CommonBoxGemMedal>("medal", 5u)};
  items.StaminaItemsArray = {New<CommonBoxStaminaItem>("bread", 2u)};
  state.items->amountsByType[EnumItemType::FAKE] = {{"x", 1u}};
  ReplaceItems(CheckedHoldings(items));
  EXPECT_EQ(state.items->amountsByType.Count(), 37);
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::STAMINA, "bread"), 2);

  items.GemMedalsArray = Array<Ref<CommonBoxGemMedal>>::Empty();
  items.StaminaItemsArray = {New<CommonBoxStaminaItem>("rice", 1u)};
  ReplaceSomeItems(CheckedHoldings(items));
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::GEM_MEDAL, "medal"), 5);
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::STAMINA, "bread"), 0);
}

// A draw's own answer doesn't list orbs if none are left. The next answer does.
TEST_F(UserRequestTest, TheLastPaidOrbsThatADrawSpendsAreReported) {
  world.Create<AdjustSDKManager>("AdjustSDKManager")->_consumePaidOrbToken = "orbs";
  state.tutorialStep = TutorialComplete;
  state.items->amountsByType[EnumItemType::ORB] = {{"1--2", 300u}};
  auto draw = GachaRequest::Draw("summer", "once");
  auto belongings = requests.Resources({.BoxItem = true});
  velden::Answer(draw, Filled(OutputGachaExecute{}));
  OutputUserResource answer = Nothing();
  answer.BoxItemArray = {Filled(CommonResourceItems())};
  Answer(belongings, answer);
  EXPECT_EQ(Holdings::AllOrbs(), 0);
  auto& events = Platform::Current().attribution.events;
  ASSERT_EQ(events.size(), 1);
  EXPECT_EQ(events[0].parameters[0].second, "300");
}

TEST_F(UserRequestTest, TakesTheNameAsTheServerLeftIt) {
  auto rename = UserRequest::Rename("ばか");
  Answer(rename, OutputUserSetName{New<CommonAllWordCheckResult>(Array<std::int32_t>{4}, "**")});
  EXPECT_EQ(state._playerName, "**");
  EXPECT_EQ(rename.Answer()->CheckResult->ErrorsArray.Count(), 1);
  ExpectWholeOrNothing(UserRequest::Rename("x"), Filled(OutputUserSetName{New<CommonAllWordCheckResult>(nullptr, "x")}),
                       [&] { return state._playerName; });
}

TEST_F(UserRequestTest, StaminaIsToldAndMovesTheNoticeThatItIsFull) {
  FillTable<MasterConfig>(
      {New<MasterConfigRecord>(static_cast<std::uint32_t>(EnumConfig::STAMINA_RECOVER_TIME_UNIT), 300u)});
  SetServerTime(1120);
  auto& notices = Platform::Current().push.notices;
  int changes = 0;
  state.onBelongings.Add([&] { ++changes; });
  NotificationManager::Instance();
  Answer(requests.Resources({}), Nothing());
  EXPECT_EQ(changes, 0);

  OutputUserResource answer = Nothing();
  answer.HeaderArray = {New<CommonResourceHeader>(8u, 0u, 3u, 60u, 1000u)};
  Answer(requests.Resources({.Header = true}), answer);
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(notices.size(), 1);

  Answer(requests.BuyStaminaWithOrbs(1), OutputUserStaminaBuy{New<CommonUserLevelAndStamina>(8u, 0u, 60u, 50u, 1000u)});
  EXPECT_EQ(state.questStaminaAtLastRecovery, 50);
  ASSERT_EQ(notices.size(), 1);
  EXPECT_EQ(notices[0].notice.fireTime - DateTime::Now().unixSeconds, 10 * 300 - 120);

  Answer(requests.UseStaminaItem("bread", 1),
         OutputUserStaminaItemUse{New<CommonUserLevelAndStamina>(8u, 0u, 60u, 60u, 1120u)});
  EXPECT_EQ(notices.size(), 0);
}

TEST_F(UserRequestTest, AFavoriteThatNoTableKnowsIsNone) {
  auto request = requests.FavoriteTag();
  Answer(request, OutputUserFavoriteTag{"", "なし"});
  Answer(request, OutputUserFavoriteTag{"aoi", "homura_3"});
  EXPECT_EQ(state.favoriteTag->TavrinId, "homura_3");
  Answer(request, OutputUserFavoriteTag{"aoi", "unknown"});
  EXPECT_EQ(state.favoriteTag->RiderCategoryId, "aoi");
  EXPECT_EQ(state.favoriteTag->TavrinId, "なし");
  Answer(request, OutputUserFavoriteTag{"unknown", "homura_3"});
  EXPECT_FALSE(IsId(state.favoriteTag->RiderCategoryId));
}

}  // namespace
}  // namespace velden

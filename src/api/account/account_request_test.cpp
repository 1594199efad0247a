#include "api/account/account_request.h"

#include <gmock/gmock.h>

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "api/party/party.h"
#include "api/quest/battle_rewards.h"
#include "api/ranking/combat_power.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/system/system.h"
#include "api/tower/raid.h"
#include "basics/utility.h"
#include "master/enums/items.h"
#include "net/web_request_manager.h"
#include "state/economy/released_offers.h"
#include "state/economy/special_pass_common.h"
#include "state/home/notification_manager.h"
#include "state/home_state.h"
#include "state/items_state.h"
#include "state/modes/disaster.h"
#include "state/modes/observation_manager.h"
#include "state/modes/season_pass_standing.h"
#include "state/modes/tower_common.h"
#include "state/quest/story_release_notices.h"
#include "state/roster_state.h"
#include "state/shops_state.h"
#include "state/sort_filter_manager.h"
#include "state/testing/game.h"
#include "state/user_local_data.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"
#include "storage/records/shop_records.h"

namespace velden {
namespace {

using testing::ElementsAre;

class AccountRequestTest : public testing::Test, protected Game {
 protected:
  template <class Output>
  void Answer(const Ref<AnyCall>& request, Output answer) {
    request->callback(Encode(New<Output>(std::move(answer))));
  }
  std::vector<std::string> Topics() {
    world.Frame(0);
    world.Frame(0);
    std::vector<std::string> all;
    for (auto& topic : platform.push.topics) all.push_back(topic.str());
    return all;
  }
  Platform& platform = Platform::Current();
  AccountRequest requests;
};

TEST_F(AccountRequestTest, RegistersAndLogsIn) {
  platform.device.graphics = "Mali";
  EXPECT_EQ(Ref<AnyCall>(AccountRequest::AskAboutMaintenance())->body, "\x91\xA0");
  auto registration = requests.Register();
  EXPECT_EQ(registration->body, "\x91\xA4Mali");
  Answer<OutputUserRegister>(registration, {"player0F", "secret"});
  EXPECT_EQ(LocalSaveManager::Load("account.dat"), "\x92\xA8player0F\xA6secret");
  EXPECT_EQ(Ref<AnyCall>(AccountRequest::AskAboutMaintenance())->body, "\x91\xA8player0F");

  state.contentRelease = {{"加護", 0}, {"闘技場", 2}};
  state.userWarnings.Add(New<CommonUserWarning>("old"));
  auto login = AccountRequest::LogInAs(LoadAccount());
  EXPECT_EQ(login->endpoint, "user/login");
  EXPECT_EQ(login->body, "\x93\xA8player0F\xA6secret\xA4Mali");
  Answer<OutputUserLogin>(login, {"token",
                                  "player0F",
                                  "G1",
                                  "アオイ",
                                  {New<CommonAllContentRelease>("加護", 1u), New<CommonAllContentRelease>("加護", 2u)},
                                  7,
                                  {3, 4},
                                  {New<CommonUserWarning>("m1"), New<CommonUserWarning>("m2")},
                                  New<CommonCombatPowerGroupRankingInfo>()});
  EXPECT_EQ(WebRequestManager::state->accessToken, "token");
  EXPECT_EQ(VeldenManager::playerName(), "アオイ");
  EXPECT_EQ(state.contentRelease["加護"] + state.contentRelease["闘技場"], 4);
  EXPECT_FALSE(state.home->showsSpecialBanners);
  EXPECT_EQ(state.completedOperations.Count(), 2);

  auto read = requests.MarkWarningsAsRead();
  EXPECT_EQ(read->body, "\x91\x92\xA2m1\xA2m2");
  Answer<OutputUserMessageRead>(read, {});
  EXPECT_EQ(state.userWarnings.Count(), 0);
  EXPECT_EQ(requests.MarkWarningsAsRead()->body, "\x91\x90");
}

TEST_F(AccountRequestTest, SubscribesToThePlayersTopicOnceThePhoneHasAToken) {
  auto notifications = NotificationManager::Instance();
  platform.push.topics = {"/topics/globalProduction", "/topics/globalProduction_3", "/topics/globalProduction_f"};
  notifications->SetUserId("player0F");
  notifications->SubscribeToTopic(true);
  EXPECT_EQ(platform.push.topics.size(), 3);  // the token comes with the next frame
  world.Frame(0);
  EXPECT_THAT(Topics(), ElementsAre("/topics/globalProduction_f"));
  notifications->SubscribeToTopic(false);
  EXPECT_THAT(Topics(), ElementsAre("/topics/globalProduction"));
}

TEST_F(AccountRequestTest, TakesOverAnAccount) {
  SaveAccount(New<StoredAccount>("old3", "x"));
  SaveLocal(OptionLocalData{.VolumeBGM = -7});
  UserLocalData::Save(New<UserLocalData>(UserLocalData{.SpeedType = 2, .ScrollChapterIndex = 4}));
  platform.push.topics = {"/topics/globalProduction_3", "/topics/globalProduction_4"};
  auto away = New<ObservationTeam>();
  away->Setup(0, New<CommonObservationTeam>(
                     CommonObservationTeam{.MasterObservationId = "forest",
                                           .EndAt = Utility::GetServerTimeNow() + 60,
                                           .State = static_cast<std::uint32_t>(EnumObservationState::STARTED)}));
  ObservationManager::Instance()->Teams.Add(away);
  NotificationManager::Instance()->Refresh();
  ASSERT_EQ(platform.push.notices.size(), 1);

  state.roster->selectedPartyNo = 7;
  state.roster->raidPartyList.Add(New<CommonPartyInfo>());
  state.storyReleases->MarkChapterTold(3);
  state.storyReleases->Save();
  state.items->amountsByType[EnumItemType::ORB] = Dictionary<String, std::uint32_t>::Empty();
  state.shops->releasedOffers->AddAndSave({New<CommonQuestShopReleaseCatalog>()});
  auto filters = SortFilterManager::Instance();
  filters->SetSettingData(KeptSorting::SELECT_RIDER, New<SortFilterSettingData>());
  SpecialPassCommon::state->LocalData->MarkPurchased();
  TowerCommon::state->ChosenSupportParty = New<CommonRaidSupportParty>();
  Disaster::state->ShownEventId = "old";
  *state.shops->seasonPassInfo = {"season_1", 9, 5, true};
  state.totalPowerBeforeGrowth = 1;
  state.totalPowerAfterGrowth = 2;
  Answer<OutputUserMigrationExecute>(requests.TakeOverAccount("word", "CODE"), {"new4", "y"});
  EXPECT_THAT(Topics(), ElementsAre("/topics/globalProduction_4"));
  NotificationManager::Instance()->Refresh();
  EXPECT_EQ(platform.push.notices.size(), 0) << "the team was the other account's";
  EXPECT_EQ(LoadAccount()->UserId, "new4");

  EXPECT_EQ(state.roster->selectedPartyNo, 1);
  EXPECT_EQ(state.roster->raidPartyList.Count(), 0);
  EXPECT_EQ(LoadLocal<OptionLocalData>()->VolumeBGM, -7);
  auto battles = UserLocalData::Load();
  EXPECT_TRUE(battles->SpeedType == 2 && battles->PartySetNo == 1);
  EXPECT_GT(battles->ScrollChapterIndex, 1000) << "the map opens at the newest chapter";
  EXPECT_FALSE(state.storyReleases->WasChapterTold(3));
  EXPECT_EQ(state.items->amountsByType.Count(), 0) << "nothing of them was spent";
  EXPECT_EQ(state.shops->releasedOffers->EntryCount(), 0);
  EXPECT_TRUE(filters->GetSettingData(KeptSorting::SELECT_RIDER));
  EXPECT_FALSE(SpecialPassCommon::state->LocalData->IsPurchased);
  EXPECT_FALSE(TowerCommon::state->ChosenSupportParty);
  EXPECT_EQ(Disaster::state->ShownEventId, "");
  EXPECT_TRUE(state.shops->seasonPassInfo->SeasonPassId.IsNull()) << "the pass is asked for again";
  EXPECT_EQ(state.totalPowerAfterGrowth, 0u) << "home's ranking button would glow";
}

}  // namespace
}  // namespace velden

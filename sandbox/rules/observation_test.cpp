#include "master/system/observation.h"

#include <gmock/gmock.h>

#include "api/box/tavrin_request.h"
#include "api/observation/observation_requests.h"
#include "api/shared/shared.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/roster.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

using enum EnumObservationState;
using testing::ElementsAre;
using testing::IsSupersetOf;

class ObservationRules : public SandboxTest {
 protected:
  static constexpr auto Meadow = "area_meadow", Forest = "area_forest", Ruins = "area_ruins";
  static constexpr std::uint32_t Hour = 3600;

  ObservationRules() {
    LogIn(SeasonedPlayer());
    Change([](SandboxPlayer& changed) { changed.observations.Clear(); });
  }
  void Change(const std::function<void(SandboxPlayer&)>& change) { server.game.Change(change); }

  // Each rider goes with the first of his tavrins; "" leaves a slot empty.
  Ref<RequestTask> SetParty(const char* place, const std::vector<std::string>& riders) const {
    ObservationSetParty call;
    call.SetObservationId(place);
    for (const std::string& rider : riders) {
      auto tavrin = FindById(player.tavrins, &sandbox::Tavrin::owner, String(rider));
      call.AddTag(rider.empty() ? New<CommonObservationTag>("なし", "なし")
                                : New<CommonObservationTag>("rider_" + String(rider), tavrin ? tavrin->id : "★5_yoru"));
    }
    return call.ObservationSetPartyRequest();
  }
  template <class Builder>
  static Builder On(const char* place, std::uint32_t tickets = 0) {
    Builder call;
    call.SetObservationId(place);
    if constexpr (requires { call.SetShortcutAmount(0); }) call.SetShortcutAmount(tickets);
    return call;
  }
  static Ref<RequestTask> Start(const char* place, std::uint32_t tickets = 0) {
    return On<ObservationStart>(place, tickets).ObservationStartRequest();
  }
  static Ref<RequestTask> Shorten(const char* place, std::uint32_t tickets) {
    return On<ObservationShortcut>(place, tickets).ObservationShortcutRequest();
  }
  static Ref<RequestTask> End(const char* place) { return On<ObservationEnd>(place).ObservationEndRequest(); }
  static Ref<RequestTask> Retire(const char* place) { return On<ObservationRetire>(place).ObservationRetireRequest(); }

  EnumObservationState StateOf(const char* place) {
    ObservationRequest list;
    EXPECT_TRUE(Send({list.ObservationListRequest()}));
    auto team =
        FindById(list.ObservationList()->ObservationListArray, &CommonObservationInfo::MasterObservationId, place);
    return static_cast<EnumObservationState>(team->State);
  }
  std::uint32_t Deeds(sandbox::Deed deed, const char* place = "なし") const {
    return sandbox::DeedCount(player, deed, place, sandbox::Period::EVER);
  }
  std::uint32_t Tickets() const { return player.AmountOf(EnumItemType::MISC, "observation_ticket"); }
  std::uint32_t Kurel() const { return player.AmountOf(EnumItemType::CURRENCY, "クレル"); }
};

TEST_F(ObservationRules, ATeamGoesOnceItIsFullAndPaidForAndBringsItsRewardsOnce) {
  auto& place = *MasterObservation::Instance().Get(Meadow);
  ASSERT_EQ(StateOf(Meadow), NOT_STARTED);
  ASSERT_TRUE(Send({SetParty(Meadow, {"aoi", "", "mio"})}));
  EXPECT_NE(RefusalOf(Start(Meadow)), 0) << "a slot is empty";
  ASSERT_TRUE(Send({SetParty(Meadow, {"aoi", "ren", "mio"})}));
  std::uint32_t before = Kurel(), startsBefore = Deeds(sandbox::Deed::OBSERVATION_START);
  ASSERT_TRUE(Send({Start(Meadow)}));
  EXPECT_EQ(Kurel(), before - place.ConsumeAmount);
  EXPECT_EQ(StateOf(Meadow), STARTED);
  for (auto& call : {Start(Meadow), End(Meadow), SetParty(Meadow, {"", "", ""})}) EXPECT_NE(RefusalOf(call), 0);

  Pass(place.Time * 60 - 1);
  EXPECT_EQ(StateOf(Meadow), STARTED);
  Pass(1);
  EXPECT_EQ(StateOf(Meadow), RETURN_OK);
  EXPECT_NE(RefusalOf(Retire(Meadow)), 0) << "its rewards would be lost";
  std::uint32_t gems = player.AmountOf(EnumItemType::RIDER_GEM, "rider_aoi");
  ASSERT_TRUE(Send({End(Meadow)}));
  EXPECT_EQ(player.AmountOf(EnumItemType::RIDER_GEM, "rider_aoi"), gems + 1);
  EXPECT_EQ(StateOf(Meadow), NOT_STARTED);
  EXPECT_NE(RefusalOf(End(Meadow)), 0);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_START), startsBefore + 1);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_RETURN), 1u);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_START_TARGET, Meadow), 1u);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_RETURN_TARGET, Meadow), 1u);
  EXPECT_TRUE(Send({Start(Meadow)})) << "its members are still set";
}

TEST_F(ObservationRules, TicketsAreTakenOnlyAsFarAsTheyAreNeeded) {
  ASSERT_TRUE(Send({SetParty(Forest, {"aoi", "ren", "mio"}), Start(Forest)}));
  std::uint32_t before = Tickets(), minutes = MasterObservation::Instance().Get(Forest)->Time;
  auto tickets = [&](std::uint32_t amount) {
    auto call = On<ObservationShortcut>(Forest, amount);
    EXPECT_TRUE(Send({call.ObservationShortcutRequest()}));
    return call.ObservationShortcutInfo()->UseTicketAmount;
  };
  EXPECT_NE(RefusalOf(Shorten(Forest, 0)), 0);
  EXPECT_EQ(tickets(1), 1u);
  EXPECT_EQ(StateOf(Forest), STARTED);
  std::uint32_t rest = (minutes * 60 + Hour - 1) / Hour - 1;
  EXPECT_EQ(tickets(rest + 3), rest);
  EXPECT_EQ(StateOf(Forest), RETURN_OK);
  EXPECT_EQ(tickets(1), 0u);
  EXPECT_EQ(Tickets(), before - 1 - rest);

  ASSERT_TRUE(Send({End(Forest), Start(Forest, 99)}));
  EXPECT_EQ(StateOf(Forest), RETURN_OK) << "sent and brought home at once";
  EXPECT_EQ(Tickets(), before - 2 * (1 + rest));

  ASSERT_TRUE(Send({End(Forest)}));
  Change([&](SandboxPlayer& poor) { poor.Take({{EnumItemType::MISC, "observation_ticket", Tickets()}}); });
  std::uint32_t kurel = Kurel();
  EXPECT_NE(RefusalOf(Start(Forest, 1)), 0);
  EXPECT_EQ(Kurel(), kurel) << "nothing is paid for a refusal";
}

TEST_F(ObservationRules, NobodyStandsInTwoTeamsAndTavrinsOfATeamStayWithTheirRiders) {
  ASSERT_TRUE(Send({SetParty(Meadow, {"gaku", "ren", "mio"})}));
  EXPECT_NE(RefusalOf(SetParty(Forest, {"aoi", "ren", ""})), 0);
  EXPECT_NE(RefusalOf(SetParty(Forest, {"aoi", "aoi", ""})), 0);
  EXPECT_NE(RefusalOf(SetParty(Forest, {"kuro", "", ""})), 0) << "not owned";

  Change([](SandboxPlayer& changed) { changed.Give({{EnumItemType::RIDER, "rider_aoi_5"}}); });
  auto aoi = [&](const char* place, const char* edition, const char* tavrin, int slot) {
    ObservationSetParty call;
    call.SetObservationId(place);
    for (int i = 0; i < slot; ++i) call.AddTag(New<CommonObservationTag>("rider_aoi", "★3_homura"));
    call.AddTag(New<CommonObservationTag>(edition, tavrin));
    return RefusalOf(call.ObservationSetPartyRequest());
  };
  EXPECT_NE(aoi(Forest, "rider_aoi_5", "★3_shizuku", 1), 0) << "two editions in one team";
  EXPECT_EQ(aoi(Forest, "rider_aoi", "★3_homura", 0), 0);
  EXPECT_NE(aoi(Ruins, "rider_aoi_5", "★3_homura", 0), 0) << "her tavrin is in the forest's team";
  EXPECT_EQ(aoi(Ruins, "rider_aoi_5", "★3_shizuku", 0), 0);

  auto tavrin = FindById(player.tavrins, &sandbox::Tavrin::owner, "gaku");
  EXPECT_NE(RefusalOf(TavrinRequest::MoveToStable("gaku", {tavrin->slot})), 0);
  EXPECT_NE(RefusalOf(TavrinRequest::Transfer("gaku", tavrin->id, "aoi")), 0);
  ASSERT_TRUE(Send({SetParty(Meadow, {"", "", ""})}));
  EXPECT_TRUE(Send({TavrinRequest::MoveToStable("gaku", {tavrin->slot})}));
}

TEST_F(ObservationRules, AllThatCanGoAndBePaidForGoTogetherAndBringOneListOfRewards) {
  ASSERT_TRUE(Send({SetParty(Meadow, {"aoi", "ren", "mio"}), SetParty(Forest, {"gaku", "suzu", "dan"}),
                    SetParty(Ruins, {"toki", "hina", "sayo"})}));
  Change([&](SandboxPlayer& poor) { poor.Take({sandbox::Kurel(Kurel() - 500)}); });  // too little for the ruins
  ObservationAllStart start;
  start.SetObservationIdList({Ruins, Forest, Meadow});
  ASSERT_TRUE(Send({start.ObservationAllStartRequest()}));
  std::vector<String> gone;
  for (auto& team : start.ObservationAllStartInfo()->EndAtListArray) gone.push_back(team->MasterObservationId);
  EXPECT_THAT(gone, ElementsAre(Forest, Meadow));
  EXPECT_EQ(Kurel(), 100u);
  EXPECT_NE(RefusalOf(start.ObservationAllStartRequest()), 0) << "none is left that could go";

  Pass(12 * Hour);
  ObservationAllEnd end;
  end.SetObservationIdList({Meadow, Forest, Ruins});
  EXPECT_NE(RefusalOf(end.ObservationAllEndRequest()), 0) << "one never left";
  end.SetObservationIdList({Meadow, Forest});
  ASSERT_TRUE(Send({end.ObservationAllEndRequest()}));
  std::vector<String> received;
  for (auto& item : end.ObservationAllEndInfo()->RewardItemsArray) received.push_back(item->ItemId);
  EXPECT_EQ(std::ranges::count(received, "クレル"), 1) << "of both places together";
  EXPECT_THAT(received, IsSupersetOf({String("rider_aoi"), String("rider_dan")}));
  EXPECT_EQ(StateOf(Forest), NOT_STARTED);
}

}  // namespace
}  // namespace velden

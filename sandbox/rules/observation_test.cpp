#include "master/system/observation.h"

#include <gmock/gmock.h>

#include "api/box/tavrin_request.h"
#include "api/observation/observation_requests.h"
#include "api/shared/item.h"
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
  using Party = Array<Ref<CommonObservationTag>>;

  ObservationRules() {
    LogIn(SeasonedPlayer());
    Change([](SandboxPlayer& changed) { changed.observations.Clear(); });
  }
  void Change(const std::function<void(SandboxPlayer&)>& change) { server.game.Change(change); }

  // Each rider goes with the first of his tavrins; "" leaves a slot empty.
  Ref<AnyCall> SetParty(const char* place, const std::vector<std::string>& riders) const {
    Party party{Nobody(), Nobody(), Nobody()};
    for (int slot = 0; const std::string& rider : riders) {
      auto tavrin = FindById(player.tavrins, &sandbox::Tavrin::owner, String(rider));
      if (!rider.empty())
        party[slot] = New<CommonObservationTag>("rider_" + String(rider), tavrin ? tavrin->id : String("★5_yoru"));
      ++slot;
    }
    return ObservationRequest::SetParty(place, party);
  }
  static Ref<CommonObservationTag> Nobody() { return New<CommonObservationTag>("なし", "なし"); }
  static Ref<AnyCall> Start(const char* place, std::uint32_t tickets = 0) {
    return ObservationRequest::Start(place, tickets);
  }
  static Ref<AnyCall> End(const char* place) { return ObservationRequest::Collect(place); }
  static Ref<AnyCall> CallBack(const char* place) { return ObservationRequest::CallBack(place); }

  EnumObservationState StateOf(const char* place) {
    Call<OutputObservationList> list(InputObservationList{});
    EXPECT_TRUE(Send({list}));
    auto team = FindById(list.Answer()->ObservationListArray, &CommonObservationTeam::MasterObservationId, place);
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

  LetPass(place.Time * 60 - 1);
  EXPECT_EQ(StateOf(Meadow), STARTED);
  LetPass(1);
  EXPECT_EQ(StateOf(Meadow), HAS_RETURNED);
  EXPECT_NE(RefusalOf(CallBack(Meadow)), 0) << "its rewards would be lost";
  ASSERT_TRUE(Send({End(Meadow)}));
  EXPECT_EQ(StateOf(Meadow), NOT_STARTED);
  EXPECT_NE(RefusalOf(End(Meadow)), 0);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_START), startsBefore + 1);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_RETURN), 1u);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_START_TARGET, Meadow), 1u);
  EXPECT_EQ(Deeds(sandbox::Deed::OBSERVATION_RETURN_TARGET, Meadow), 1u);
  EXPECT_TRUE(Send({Start(Meadow)})) << "its members are still set";
}

TEST_F(ObservationRules, RidersFindTheirGemsOnLongTripsOnly) {
  auto gems = [this] { return player.AmountOf(EnumItemType::RIDER_GEM, "rider_aoi"); };
  for (auto [place, found] : {std::pair(Meadow, 0u), {"area_spring", 0u}, {"area_nest", 1u}, {Ruins, 1u}}) {
    Change([](SandboxPlayer& changed) { changed.observations.Clear(); });
    std::uint32_t before = gems();
    ASSERT_TRUE(Send({SetParty(place, {"aoi", "ren", "mio"}), Start(place)}));
    LetPass(12 * Hour);
    ASSERT_TRUE(Send({End(place)}));
    EXPECT_EQ(gems() - before, found) << place;
  }
}

TEST_F(ObservationRules, TicketsAreTakenOnlyAsFarAsTheyAreNeeded) {
  ASSERT_TRUE(Send({SetParty(Forest, {"aoi", "ren", "mio"}), Start(Forest)}));
  std::uint32_t before = Tickets(), minutes = MasterObservation::Instance().Get(Forest)->Time;
  auto tickets = [&](std::uint32_t amount) {
    auto call = ObservationRequest::Shorten(Forest, amount);
    EXPECT_TRUE(Send({call}));
    return call.Answer()->SpentTickets;
  };
  EXPECT_NE(RefusalOf(ObservationRequest::Shorten(Forest, 0)), 0);
  EXPECT_EQ(tickets(1), 1u);
  EXPECT_EQ(StateOf(Forest), STARTED);
  std::uint32_t rest = (minutes * 60 + Hour - 1) / Hour - 1;
  EXPECT_EQ(tickets(rest + 3), rest);
  EXPECT_EQ(StateOf(Forest), HAS_RETURNED);
  EXPECT_EQ(tickets(1), 0u);
  EXPECT_EQ(Tickets(), before - 1 - rest);

  ASSERT_TRUE(Send({End(Forest), Start(Forest, 99)}));
  EXPECT_EQ(StateOf(Forest), HAS_RETURNED) << "sent and brought home at once";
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
    Party party{Nobody(), Nobody(), Nobody()};
    for (int i = 0; i < slot; ++i) party[i] = New<CommonObservationTag>("rider_aoi", "★3_homura");
    party[slot] = New<CommonObservationTag>(edition, tavrin);
    return RefusalOf(ObservationRequest::SetParty(place, party));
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
  auto start = ObservationRequest::StartAll({Ruins, Forest, Meadow});
  ASSERT_TRUE(Send({start}));
  std::vector<String> gone;
  for (auto& team : start.Answer()->EndAtListArray) gone.push_back(team->MasterObservationId);
  EXPECT_THAT(gone, ElementsAre(Forest, Meadow));
  EXPECT_EQ(Kurel(), 100u);
  EXPECT_NE(RefusalOf(start), 0) << "none is left that could go";

  LetPass(12 * Hour);
  EXPECT_NE(RefusalOf(ObservationRequest::CollectAll({Meadow, Forest, Ruins})), 0) << "one never left";
  auto end = ObservationRequest::CollectAll({Meadow, Forest});
  ASSERT_TRUE(Send({end}));
  std::vector<String> received;
  for (auto& item : end.Answer()->RewardItemsArray) received.push_back(item->ItemId);
  EXPECT_EQ(std::ranges::count(received, "クレル"), 1) << "of both places together";
  EXPECT_THAT(received, IsSupersetOf({String("tavrin_snack"), String("rider_book")}));
  EXPECT_EQ(StateOf(Forest), NOT_STARTED);
}

}  // namespace
}  // namespace velden

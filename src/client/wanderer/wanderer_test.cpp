#include "client/wanderer/wanderer.h"

#include <gmock/gmock.h>

#include "api/tower/tower_calls.h"
#include "api/user/user_request.h"
#include "client/wanderer/ledger.h"
#include "engine/app/finder.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/text_element.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/screens/open_list.h"
#include "master/loading.h"
#include "net/codec/codec.h"
#include "net/web_request_manager.h"
#include "sandbox/testing/sandbox_test.h"
#include "sound/testing/test_sounds.h"
#include "state/quest/quest_manager.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

void ExpectNoFault(const WalkPlan& plan) {
  Walk walk = Wander(plan);
  EXPECT_TRUE(walk.faults.empty()) << walk.FaultReport();
}
TEST(Wanderer, MeetsNoFaultAsASeasonedPlayer) { ExpectNoFault({.seed = 1, .touches = 150}); }
TEST(Wanderer, MeetsNoFaultAsANewPlayer) { ExpectNoFault({.seed = 2, .touches = 80}); }

TEST(Wanderer, PlaysTheSameAgain) {
  WalkPlan plan{.seed = 3, .touches = 60};
  Walk first = Wander(plan);
  EXPECT_GT(first.seenScreens.size(), 5);
  EXPECT_EQ(Wander(plan).steps, first.steps);
}

// Takes a short walk, and plants the fault before the second touch at home, when the watches know the place. Some walks
// leave home too soon to find it, so the first walk that finds `awaited` counts.
std::string FaultsAfter(const Action<Stage&>& plant, const char* awaited = "seed", std::uint32_t seed = 5) {
  int touchesAtHome = 0;
  auto atHome = [&](Stage& stage) {
    if (stage.world.activeScene().name != "Home") return;
    auto footer = FindShown(stage.world, "_partyButton");
    if (footer.empty() || !WhyNoTouch(*footer.front()).IsNull()) return;
    if (++touchesAtHome == 2) plant(stage);
  };
  std::string faults = Wander({.seed = seed, .touches = 60, .longestStay = 20, .beforeTouch = atHome}).FaultReport();
  bool isFound = faults.find(awaited) != faults.npos;
  return isFound || seed == 13 ? faults : FaultsAfter(plant, awaited, seed + 2);
}

TEST(Wanderer, FindsASoundThatOutlivesItsSceneAndAMixThatIsNotTheScenes) {
  std::optional<MixHold> mix;
  std::string faults = FaultsAfter([&](Stage&) {
    mix.emplace(AudioMixerManager::SNAPSHOT_TYPE::GACHA_DEMO, 0.f);
    auto& player = PlayerWith<SoundPlayer>(ToneTable(R"({"elements": [{}]})", R"({"reqNo": 1, "free00": 1})"));
    player.gameObject().KeepAcrossScenes();
    player.Request(1);
  });
  EXPECT_THAT(faults, HasSubstr("has the mix gc_Demo"));
  EXPECT_THAT(faults, HasSubstr("of the scene before sounds on in"));
}

TEST(Wanderer, FindsAnExceptionAndAMissingRow) {
  std::string faults = FaultsAfter([](Stage& stage) {
    stage.world.Post([] { throw std::runtime_error("planted"); });
    *MasterLoading::hasErrors = true;
  });
  EXPECT_THAT(faults, HasSubstr("seed 5: callback: planted"));
  EXPECT_THAT(faults, HasSubstr("a table or a row is missing"));
  EXPECT_THAT(faults, HasSubstr("[Home] ")) << "the last steps are told";
}

TEST(Wanderer, FindsThatNothingCanBeTouched) {
  auto block = [](Stage& stage) {
    stage.world.atEnd.push_back([] { InputDispatcher::SetEnabled(false); });
    stage.Step();
  };
  EXPECT_THAT(FaultsAfter(block), HasSubstr("nothing can be touched for two minutes in Home"));
}

TEST(Wanderer, FindsAScreenThatCannotBeLeft) {
  auto openForever = [](Stage&) {
    Templates::Create(Templates::Parse("Forever", R"({
      "rect": "stretch",
      "components": {"Canvas": {"sortingOrder": 1000000}, "Image": {"color": "night"}, "Button": {}}
    })"))
        ->KeepAcrossScenes();
  };
  EXPECT_THAT(FaultsAfter(openForever), HasSubstr("nothing leads away from "));
}

TEST(Wanderer, FindsAWindowThatTheKeyDoesNotLeaveAndThatTakesTheFooterAlong) {
  auto greedyWindow = [](Stage&) {
    auto* window = Templates::Create(Templates::Parse("Greedy", R"({
      "rect": "stretch",
      "components": {"Canvas": {"sortingOrder": 1000}, "Image": {"color": "night"}, "Button": {}}
    })"));
    OpenList::EntryOf(*window);
    window->Get<Button>()->onClick.Add([window] {
      FooterMenu::Instance()->Hide();
      window->Destroy();
    });
  };
  std::string faults = FaultsAfter(greedyWindow, "the footer");
  EXPECT_THAT(faults, HasSubstr("the back key does nothing in [Home] HomeScene Greedy"));
  EXPECT_THAT(faults, HasSubstr("comes back in Home with the footer 0, not 1, after "));
}

TEST(Wanderer, FindsAWrongHeaderAndATextThatDoesNotFit) {
  std::string faults = FaultsAfter(
      [](Stage& stage) {
        stage.world.atEnd.push_back([&stage] {
          for (GameObject* orbs : FindShown(stage.world, "_orbValueText"))
            orbs->Get<TextElement>()->text = std::string(80, '8');
        });
      },
      "the header's");
  EXPECT_THAT(faults, HasSubstr("the header's _orbValueText shows 888"));
  EXPECT_THAT(faults, HasSubstr("doesn't fit"));
}

Task BuyStaminaTwice() {
  UserRequest user;
  List<Ref<AnyCall>> calls{user.BuyStaminaWithOrbs(1), user.BuyStaminaWithOrbs(1)};
  EXPECT_TRUE(co_await WebRequestManager::RunInOrder(calls));
}

TEST(Wanderer, FindsBelongingsThatTheClientDoesNotKnow) {
  auto forget = [](Stage& stage) {
    stage.world.atEnd.push_back([] {
      for (auto& rider : VeldenManager::state->roster->riderList) rider->Level = 999;
    });
  };
  EXPECT_THAT(FaultsAfter(forget), HasSubstr(" as 999, not "));
}

TEST(Wanderer, FindsAPaymentWithoutGoodsAndGoodsWithoutAPayment) {
  auto playerWith = [](std::uint32_t kurel, std::uint32_t gems) {
    SandboxPlayer player;
    player.items = {New<sandbox::Item>(EnumItemType::CURRENCY, "クレル", kurel),
                    New<sandbox::Item>(EnumItemType::RIDER_GEM, "rider_aoi", gems)};
    return player;
  };
  Ledger ledger;
  FakeCall buy{.method = "POST", .path = "api/buy", .body = "a gem"};
  ledger.Book(buy, playerWith(50, 0), playerWith(40, 1));
  EXPECT_THAT(ledger.faults, IsEmpty());
  ledger.Book(buy, playerWith(40, 1), playerWith(30, 2));
  EXPECT_THAT(std::exchange(ledger.faults, {}), ElementsAre("paid twice for one confirmation: api/buy"));

  ledger.NoteConfirmation();
  ledger.Book(buy, playerWith(30, 2), playerWith(20, 2));
  EXPECT_THAT(std::exchange(ledger.faults, {}), ElementsAre("paid for nothing: api/buy"));
  ledger.Book(buy, playerWith(20, 2), playerWith(20, 3));
  EXPECT_THAT(ledger.faults, ElementsAre("got without a payment: api/buy"));
}

TEST(Wanderer, KnowsWhichStepsOfAClimbAreFree) {
  Stage stage;
  auto climber = [](std::uint32_t progress, std::uint32_t stamina, std::uint32_t finds) {
    SandboxPlayer player;
    player.towers = {New<sandbox::TowerRun>("tower", /*floor=*/3, progress)};
    player.items = {New<sandbox::Item>(EnumItemType::CURRENCY, "クレル", finds)};
    player.stamina = stamina;
    return player;
  };
  Ledger ledger;
  FakeCall walk{.method = "POST", .path = InputTowerEnd::Endpoint, .body = Encode(New<InputTowerEnd>("tower", 1))};
  ledger.Book(walk, climber(2000, 5, 0), climber(4000, 4, 1));
  ledger.NoteConfirmation();
  ledger.Book(walk, climber(10000, 4, 1), climber(0, 4, 9));
  EXPECT_THAT(ledger.faults, IsEmpty()) << "the goal";
  ledger.Book(walk, climber(4000, 4, 9), climber(6000, 4, 10));
  EXPECT_THAT(ledger.faults, ElementsAre(HasSubstr("got without a payment")));
}

class WanderersBooks : public SandboxTest {};

TEST_F(WanderersBooks, StaminaThatHasComeBackHidesNoPayment) {
  Ledger ledger;
  server.OnOthers([&](const FakeCall& call) { return ledger.Answer(server, call, /*willArrive=*/true); });
  LogIn(SeasonedPlayer());
  auto current = QuestManager::Create();
  auto play = [&] {
    ledger.NoteConfirmation();
    current->QuestCategory = EnumQuestCategory::STORY_QUEST;
    current->QuestId = "第1章_バトルクエスト_1_N";
    EXPECT_TRUE(Send({QuestRequest::StartOrdinaryBattle(current->QuestCategory, current->QuestId, false, false)}));
    EXPECT_TRUE(Send({QuestRequest::EndOrdinaryBattle(0, 0, 0, {"★3_homura"}, {})}));
  };
  play();
  server.game.Change([](SandboxPlayer& tired) { tired.TakeStamina(tired.Stamina().amount); });
  LetPass(45 * 3600);
  play();
  EXPECT_THAT(ledger.faults, IsEmpty());
}

TEST(Wanderer, FindsASecondPayment) {
  auto buyTwice = [](Stage& stage) {
    Component* header = GameHeader::Instance().get();
    header->StartTask(BuyStaminaTwice());
    stage.Wait(1);
  };
  EXPECT_THAT(FaultsAfter(buyTwice), HasSubstr("paid twice for one confirmation: api/user/stamina"));
}

}  // namespace
}  // namespace velden

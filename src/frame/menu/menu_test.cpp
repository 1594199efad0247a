// The footer, the header, the back key, and screens opened from another.
#include <gmock/gmock.h>

#include "api/tutorial/tutorial_steps.h"
#include "basics/utility.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/menu/menu_news.h"
#include "frame/menu/six_button_footer.h"
#include "frame/popups/popup.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/modal.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "frame/testing/game_stage.h"
#include "frame/unused/ui_helpers.h"
#include "master/enums/items.h"
#include "master/quests/daily_quests.h"
#include "master/quests/event_quests.h"
#include "master/system/constants.h"
#include "master/system/content_release.h"
#include "master/system/home.h"
#include "master/system/user.h"
#include "master/testing/fill_table.h"
#include "state/items_state.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/shops_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

class MenuTest : public testing::Test {
 protected:
  MenuTest() {
    stage.world.startedAt = 1'790'000'000'000;
    state.tutorialStep = TutorialComplete;
    SceneHistory::state->changedAt = DateTime::Now();
    menu = FooterMenu::Instance();
    menu->Show();
    stage.Step(3);
  }
  void Enter(const char* scene) {
    stage.world.LoadScene(scene);
    stage.Step(2);
  }
  void Arrive(const char* scene) {
    stage.WaitUntil([&] { return stage.Scene() == scene; });
    FadeInOut::Instance()->UncoverAtOnce();
    stage.Step(2);
  }
  std::string Usable() const {  // by the first letters of back, home, quest, party, upbringing, gacha, shop and menu
    std::string letters;
    const char* names[] = {"_backButton",    "_homeButton",  "_questButton", "_partyButton",
                           "_buildupButton", "_gachaButton", "_shopButton",  "_hamburgerButton"};
    for (int i = 0; i < 8; ++i)
      if (stage.Get<Selectable>(names[i]).interactable) letters += "bhqpugsm"[i];
    return letters;
  }

  GameStage stage{"Party"};
  VeldenState& state = *VeldenManager::state;
  Ptr<FooterMenu> menu;
};

TEST_F(MenuTest, EachSceneLocksItsButtons) {
  const struct {
    const char* scene;
    std::uint32_t step;
    const char* usable;
  } cases[] = {{"Home", 100000, "pugs"},       {"Shop", 100000, "bhqpugsm"}, {"GachaResult", 100000, "b"},
               {"OptionSetting", 100000, "b"}, {"Gacha", 11900, ""},         {"Gacha", 10600, "bhqpugsm"}};
  for (auto& each : cases) {
    state.tutorialStep = each.step;
    Enter(each.scene);
    EXPECT_EQ(Usable(), each.usable) << each.scene << each.step;
  }
  menu->SetPressable(FooterTarget::TYPE_GACHA, false);
  EXPECT_EQ(Usable(), "bhqpusm");
}

TEST_F(MenuTest, AButtonLeadsToItsSceneAndTheBackKeyReturns) {
  stage.Tap("_shopButton");
  Arrive("Shop");
  stage.PressBack();
  Arrive("Party");

  stage.world.scenePath = [](const String&) { return String(); };  // no scene exists any more
  stage.Tap("_gachaButton");
  stage.Wait(1);
  EXPECT_EQ(stage.Scene(), "Party");
  EXPECT_FALSE(FadeInOut::Instance()->IsFadingOrCovered() || TouchCover::IsUp());
  EXPECT_EQ(SceneHistory::state->history.size(), 0u);
}

TEST_F(MenuTest, WithoutTheFooterOnlyASceneWithAWayBackIsLeft) {
  auto& scenes = *SceneHistory::state;
  for (const char* scene : {"GachaPerformance", "Battle", "BattleArenaResult", "TowerParty"}) {
    for (bool isWayBack : {false, true}) {
      Enter("Party");
      scenes.history.clear();
      if (!isWayBack) scenes.history.push_back({"Party"});  // it was once left for another
      LoadScene(menu, scene, {.isInHistory = isWayBack});
      Arrive(scene);
      menu->Hide();
      stage.Step();
      stage.PressBack();
      stage.Wait(1);
      EXPECT_EQ(stage.Scene(), isWayBack ? "Party" : scene);
      FadeInOut::Instance()->UncoverAtOnce();
    }
  }
}

Task LeaveSlowly(Ptr<GameObject> window, Ref<int> runs) {
  ++*runs;
  co_await Seconds(0.5f);
  window->Destroy();
}

TEST_F(MenuTest, OneWayBackRunsAtATime) {
  auto runs = New<int>(0);
  auto open = [this](const char* name, WayBack way) { OpenList::EntryOf(*stage.canvas->NewChild(name)).back = way; };
  for (const char* name : {"Lower", "Upper"})
    open(name, [this, name, runs] { return LeaveSlowly(stage.canvas->Find(name), runs); });
  {
    BackKeyBlock hold;
    stage.PressBack();
    EXPECT_EQ(*runs, 0);
  }
  stage.PressBack();
  OpenList::GoBack();
  EXPECT_EQ(*runs, 1);
  stage.Wait(1);
  EXPECT_EQ(OpenList::Names(), "Lower");
  stage.PressBack();
  EXPECT_EQ(*runs, 2);
  stage.Wait(1);

  open("Broken", [] { throw std::runtime_error("it can't be left"); });
  for (int i = 0; i < 2; ++i) {
    stage.PressBack();
    stage.ExpectLog(LogKind::EXCEPTION, "");
  }
  stage.canvas->Find("Broken")->Destroy();
  stage.PressBack();
  Arrive("Home");
}

TEST_F(MenuTest, TheBackKeyClosesTheExpandedMenuFirst) {
  Templates::Create("UI/Kit/GameScreen", stage.canvas)->FindDeep("_titleText")->Get<TextElement>()->text = "編成";
  state.shops->freeDrawsEndAt = UINT64_MAX;
  menu->EnableButtonsFor("Party");
  stage.Look("footer");
  stage.Tap("_hamburgerButton");
  stage.Wait(0.5);
  for (const char* name : {"_battleArenaButton", "_dodevoDidivaDisasterButton", "_towerRaidButton", "_noEventNotice"}) {
    GameObject& object = *menu->gameObject().FindDeep(name);
    EXPECT_EQ(object.activeSelf(), object.name == "_noEventNotice");
    object.SetActive(!object.activeSelf());
    if (auto* button = object.Get<FooterMenuButton>()) button->SetPressable(true);
  }
  stage.Look("footer_expanded");
  auto* window = Templates::Create<PlainModal>("UI/Kit/Modal");  // as the header opens one
  window->Open(6);
  stage.Wait(0.5);
  stage.PressBack();
  stage.Wait(0.5);
  EXPECT_FALSE(stage.world.FindOne<PlainModal>());
  EXPECT_TRUE(stage.IsShown("_blockEvent"));
  stage.PressBack();
  stage.Wait(0.5);
  EXPECT_FALSE(stage.IsShown("_blockEvent"));
  EXPECT_EQ(stage.Scene(), "Party");
}

TEST_F(MenuTest, TheClosedMenuShowsThatATournamentWaitsAndTheOpenOneWhenTheNextBegins) {
  constexpr std::uint64_t Now = 1'790'000'000, Day = 24 * 60 * 60;
  state.contentRelease["闘技場"] = 1;
  FillTable<MasterContentRelease>("Id\n闘技場");
  auto entry = New<QuestListEntry>();
  for (std::uint64_t start : {Now + 9 * Day, Now + 2 * Day, Now - 30 * Day}) {
    auto node = New<QuestNodeInfo>();
    node->NodeInfo->StartDate = start;
    node->NodeInfo->EndDate = start + Day;
    node->NodeInfo->PlaysLeft = 5;
    entry->NodeList.Add(node);
  }
  state.quests->battleArenaQuestList.Add(entry);
  menu->EnableButtonsFor("Party");
  EXPECT_FALSE(stage.IsShown("_hiddenNews"));
  stage.Tap("_hamburgerButton");
  stage.Wait(0.5);
  stage.Look("footer_between_events");
  String start = DateTime{static_cast<std::int64_t>(Now + 2 * Day)}.ToString("M/d H:mm");
  EXPECT_THAT(stage.TextOf("_noEventNotice").str(), testing::HasSubstr("次の闘技大会：" + start.str() + "から"));
  stage.PressBack();
  stage.Wait(0.5);

  constexpr std::int64_t Milliseconds = std::int64_t{2 * Day} * 1000;
  stage.world.startedAt += Milliseconds;  // on the same screen
  stage.Tap("_hamburgerButton");
  stage.Wait(0.5);
  EXPECT_TRUE(stage.IsShown("_battleArenaButton"));
  EXPECT_FALSE(stage.IsShown("_noEventNotice"));
  stage.PressBack();
  stage.Wait(0.5);
  stage.world.startedAt -= Milliseconds;

  entry->NodeList[2]->NodeInfo->EndDate = Now + Day;
  menu->EnableButtonsFor("Party");
  stage.Step(2);
  stage.Look("footer_with_hidden_news");
  EXPECT_TRUE(stage.IsShown("_hiddenNews"));
  menu->EnableButtonsFor("GachaResult");
  EXPECT_FALSE(stage.IsShown("_hiddenNews")) << "the menu can't be opened";
}

TEST_F(MenuTest, AnEventCallsOnItsLastDayWhilePlaysAreLeft) {
  constexpr std::uint64_t Now = 1'790'000'000, Day = 24 * 60 * 60;
  state.contentRelease["龍天災"] = 1;
  FillTable<MasterContentRelease>("Id\n龍天災");
  FillTable<MasterQuestEventNode>("Id | HasPlayCount\nhunt | 1");
  auto node = New<QuestNodeInfo>();
  node->QuestCategory = EnumQuestCategory::EVENT_QUEST;
  node->CommonQuestInfos.Add(New<CommonQuestInfo>());
  auto entry = New<QuestListEntry>();
  entry->NodeList.Add(node);
  state.quests->eventQuestList.Add(entry);
  auto lasting = New<QuestListEntry>();
  lasting->NodeList.Add(New<QuestNodeInfo>());
  *lasting->NodeList[0]->NodeInfo = {.Id = "lasting", .StartDate = Now - Day, .EndDate = Now + 9 * Day, .PlaysLeft = 1};
  for (auto& disaster : {lasting, entry}) state.quests->disasterQuestList.Add(disaster);
  struct Case {
    std::uint64_t end;
    std::uint32_t plays;
    bool calls;
  };
  for (auto [end, plays, calls] : {Case{Now + Day, 1, true},
                                   {Now + Day, 0, false},
                                   {Now + 2 * Day, 1, false},
                                   {Now - 1, 1, false},
                                   {0, 1, false}}) {
    *node->NodeInfo = {.Id = "hunt", .StartDate = Now - Day, .EndDate = end, .PlaysLeft = plays};
    EXPECT_EQ(MenuNews::HasQuestNews(), calls) << end << " " << plays;
    EXPECT_EQ(MenuNews::HasDisasterNews(), calls) << end << " " << plays;
  }
}

TEST_F(MenuTest, DailyQuestsCallWhereStaminaIsFull) {
  FillTable<MasterQuestDailyNode>("Id | HasPlayCount\ngarden | 1");
  auto node = New<QuestNodeInfo>();
  node->QuestCategory = EnumQuestCategory::DAILY_QUEST;
  node->NodeInfo->Id = "garden";
  node->CommonQuestInfos.Add(New<CommonQuestInfo>());
  auto entry = New<QuestListEntry>();
  entry->NodeList.Add(node);
  state.quests->dailyQuestList.Add(entry);
  state.questStaminaMax = 100;
  for (auto [stamina, plays, calls] :
       {std::tuple(99u, 30u, false), {100u, 30u, true}, {160u, 1u, true}, {100u, 0u, false}}) {
    state.questStaminaAtLastRecovery = stamina;
    node->NodeInfo->PlaysLeft = plays;
    EXPECT_EQ(MenuNews::HasQuestNews(), calls) << stamina << " " << plays;
    stage.Wait(1.1);
    EXPECT_EQ(stage.IsShown("_questButton/_infoController"), calls) << "on the screen where it fills up";
  }
}

TEST_F(MenuTest, StaminaGrowsAtTwoPaces) {
  FillTable<MasterConfig>(
      "ConstName:EnumConfig | Value\nSTAMINA_RECOVER_TIME_UNIT | 300\nSTAMINA_RECOVER_OVER_TIME_UNIT | 900");
  FillTable<MasterDefine>("ConstName:EnumDefine | Value\nSTAMINA_LIMIT | 999");
  GameHeader::Instance()->Show();
  stage.Step(2);
  const struct {
    std::uint32_t last;
    std::int64_t ago;
    std::uint32_t now;
    const char* next;
  } cases[] = {{10, 0, 10, "5:00"},     {10, 2999, 19, "0:01"},  {10, 3000, 20, "15:00"},
               {10, 3905, 21, "14:55"}, {25, 1800, 27, "15:00"}, {10, -5, 10, "5:00"}};
  state.questStaminaMax = 20;
  for (auto& each : cases) {
    state.questStaminaAtLastRecovery = each.last;
    state.questStaminaLastRecoverTime = Utility::GetServerTimeNow() - each.ago;
    stage.Step();
    EXPECT_EQ(QuestStamina::Now().amount, each.now) << each.ago;
    EXPECT_EQ(stage.TextOf("_staminaRecoverTimeText"), each.next) << each.ago;
  }
  EXPECT_EQ(stage.TextOf("_staminaValueText"), "10/20");

  state.questStaminaAtLastRecovery = 999;
  state.questStaminaLastRecoverTime = Utility::GetServerTimeNow() - 9000;
  stage.Step();
  EXPECT_EQ(QuestStamina::Now().amount, 999u) << "the servers give no more";
  EXPECT_EQ(stage.TextOf("_staminaRecoverTimeText"), "");
}

TEST_F(MenuTest, TheHeaderHoldsTheLargestAmounts) {
  using Amounts = Dictionary<String, std::uint32_t>;
  auto hold = [&](EnumItemType type, const char* id, std::uint32_t amount) {
    if (!state.items->amountsByType.ContainsKey(type)) state.items->amountsByType[type] = Amounts::Empty();
    state.items->amountsByType[type][id] = amount;
  };
  hold(EnumItemType::ORB, "1--1", 4);
  hold(EnumItemType::ORB, "2--1", 1);
  hold(EnumItemType::ORB, "1--2", 10);
  String free, paid;
  EXPECT_TRUE(GameHeader::WriteOrbsAfterSpending(free, paid, 8));
  EXPECT_EQ(free + " " + paid, "5→0 10→7");
  EXPECT_FALSE(GameHeader::WriteOrbsAfterSpending(free, paid, 20));
  EXPECT_EQ(free + " " + paid, "5→0 10→0");

  FillTable<MasterUserLevelExp>("Id | Exp\n1 | 100\n2 | 200\n3 | 400");
  FillTable<MasterConfig>(
      "ConstName:EnumConfig | Value\nSTAMINA_RECOVER_TIME_UNIT | 300\nSTAMINA_RECOVER_OVER_TIME_UNIT | 900");
  hold(EnumItemType::ORB, "2--1", 1'200'000);
  hold(EnumItemType::ZUVE_POINT, "通常", 1'000'000);
  FillTable<MasterDefine>("ConstName:EnumDefine | ValueText\nITEM_KUREL_ID | クレル");
  hold(EnumItemType::CURRENCY, "クレル", 999'999'999);
  state.level = 2;
  state.exp = 150;
  state.zuvePointBonusRate = 5000;
  state.questStaminaMax = 200;
  state.questStaminaAtLastRecovery = 1000;
  state.questStaminaLastRecoverTime = Utility::GetServerTimeNow();
  GameHeader::Instance()->Show();
  stage.Look("header_full");
  EXPECT_EQ(stage.TextOf("_kurelValueText"), "999999999");
  EXPECT_EQ(stage.TextOf("_orbValueText"), "999999");
  EXPECT_EQ(stage.TextOf("_npointValueText"), "999999+");
  EXPECT_TRUE(stage.IsShown("_nPointUpObject"));
  EXPECT_FLOAT_EQ(stage.Get<Slider>("_degreeSlider").NormalizedValue(), 0.25f);
}

// Opens a modal that leaves all it can in disorder.
class Opener : public Component {
 public:
  Task Open() {
    SubScreen<PlainModal> modal("UI/Kit/Modal", {.opener = &gameObject(), .hidesHeader = true, .hidesFooter = true});
    modal->Open(6);
    opened = &modal->gameObject();
    co_await modal.Closed();
    hasReturned = true;
  }
  Task OpenPlain(String path) {
    SubScreen<CanvasGroup> screen(path, {.hidesFooter = true});
    co_await screen.Closed();
    hasReturned = true;
  }
  Ptr<GameObject> opened;
  bool hasReturned = false;
};

TEST_F(MenuTest, AnOpenedScreenGivesAllBackHoweverItEnds) {
  enum Ending { BACK_KEY, DESTROYED, CUT_OFF };
  GameHeader::Instance()->Show();
  OpenList::EntryOf(*stage.canvas->NewChild("Screen"));
  for (Ending ending : {BACK_KEY, DESTROYED, CUT_OFF}) {
    auto* opener = stage.canvas->NewChild("Opener")->Add<Opener>();
    StartedTask task = opener->StartTask(opener->Open());
    stage.Wait(1);
    EXPECT_EQ(OpenList::Names(), "Screen " + opener->opened->name);
    EXPECT_FALSE(menu->IsShown() || GameHeader::Instance()->IsShown() || opener->Get<CanvasGroup>()->IsSeen());

    if (ending == BACK_KEY) stage.PressBack();
    if (ending == DESTROYED) opener->opened->Destroy();
    if (ending == CUT_OFF) task.Stop();
    stage.WaitUntil([&] { return !opener->opened; });
    EXPECT_EQ(opener->hasReturned, ending != CUT_OFF) << "it goes on before what lies below takes touches";
    stage.Wait(1);
    EXPECT_EQ(OpenList::Names(), "Screen");
    EXPECT_TRUE(menu->IsShown() && GameHeader::Instance()->IsShown());
    EXPECT_TRUE(opener->Get<CanvasGroup>()->IsSeen());
  }
}

TEST_F(MenuTest, AnOpenerIsSeenAgainAsItWishesOnceAllThatItOpenedHasGone) {
  auto* opener = stage.canvas->NewChild("Opener")->Add<Opener>();
  auto* group = opener->gameObject().Add<CanvasGroup>();
  group->blocksRaycasts = false;  // between two notices
  StartedTask first = opener->StartTask(opener->Open()), second = opener->StartTask(opener->Open());
  stage.Step();
  group->blocksRaycasts = true;
  first.Stop();
  EXPECT_FALSE(group->IsSeen() || group->TakesTouches());
  second.Stop();
  EXPECT_TRUE(group->IsSeen() && group->TakesTouches());
}

TEST_F(MenuTest, TheBackKeyEndsAnOpenedScreenWithoutAWayBack) {
  auto* opener = stage.world.Create<Opener>("Opener");
  opener->StartTask(opener->OpenPlain("UI/Kit/Backdrop"));
  stage.PressBack();
  stage.Wait(1);
  EXPECT_TRUE(opener->hasReturned && menu->IsShown());
  EXPECT_EQ(stage.Scene(), "Party");
}

TEST_F(MenuTest, APageHasItsOwnButtonWhereTheFootersCannotBeReached) {
  auto* opener = stage.world.Create<Opener>("Opener");
  GameObject* page = Templates::Create("UI/Kit/Page", stage.canvas);
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("Header/_backButton"));
  page->Destroy();
  opener->StartTask(opener->OpenPlain("UI/Kit/Page"));  // without the footer
  stage.Step(2);
  stage.Tap("Header/_backButton");
  stage.Wait(1);
  EXPECT_TRUE(opener->hasReturned && menu->IsShown());
}

TEST_F(MenuTest, AnOpenedScreenLeavesTheNextSceneAlone) {
  auto* opener = stage.world.Create<Opener>("Opener");
  opener->gameObject().KeepAcrossScenes();
  opener->StartTask(opener->Open());
  stage.Wait(1);
  stage.world.onActiveSceneChanged.Add([this](const Scene&, const Scene&) {  // the next scene's setup
    menu->Hide();
    OpenList::EntryOf(*stage.canvas->NewChild("Screen"));
  });
  Enter("Shop");
  EXPECT_TRUE(opener->hasReturned);
  EXPECT_FALSE(menu->IsShown());
  EXPECT_EQ(OpenList::Names(), "Screen");
}

struct Question : Component {
  Ref<int> result = New<int>(0);
};
struct Asker : Component {
  Task Ask() {
    SubScreen<Question> screen("UI/Kit/Backdrop");
    question = screen.operator->();
    answer = co_await screen.Result();
  }
  Ptr<Question> question;
  int answer = -1;
};

TEST_F(MenuTest, AnOpenedScreenGivesItsAnswerAndNoneAfterTheBackKeyOrItsScene) {
  enum Ending { ANSWERED, BACK_KEY, SCENE_LEFT };
  for (Ending ending : {ANSWERED, BACK_KEY, SCENE_LEFT}) {
    auto* asker = stage.world.Create<Asker>("Asker");
    asker->gameObject().KeepAcrossScenes();
    asker->StartTask(asker->Ask());
    stage.Wait(0.5);
    EXPECT_EQ(asker->answer, -1);
    if (ending != BACK_KEY) *asker->question->result = 7;  // a window may still be closing when the scene goes
    if (ending == ANSWERED) asker->question->gameObject().Destroy();
    if (ending == BACK_KEY) stage.PressBack();
    if (ending == SCENE_LEFT) Enter("Shop");
    stage.Wait(0.5);
    EXPECT_EQ(asker->answer, ending == ANSWERED ? 7 : 0);
  }
}

TEST_F(MenuTest, TheSixButtonFooterLocksTheActiveScene) {
  menu->Hide();
  SixButtonFooter::SetInstance(Templates::Create<SixButtonFooter>("UI/HeaderAndGlobal/Prefab/FooterCanvas"));
  stage.Step();
  SixButtonFooter::Instance()->SwitchOn();
  Enter("Buildup");
  EXPECT_FALSE(stage.Get<TaskButton>("BtnFooterBuildup").interactable);
  stage.Tap("BtnFooterOther");
  Arrive("OptionSetting");
  EXPECT_TRUE(stage.Get<TaskButton>("BtnFooterBuildup").interactable);
}

TEST_F(MenuTest, TheSmallHelpersKeepTheirRules) {
  auto* area = stage.canvas->NewChild("Area")->Add<Image>();  // 100 × 100
  auto* clamped = stage.canvas->NewChild("Gauge")->Add<ClampInRect>();
  area->transform().isRect = clamped->transform().isRect = true;
  clamped->RectImage.Set(area);
  clamped->transform().SetPosition({80, 90, 0});
  clamped->Clamp();
  EXPECT_EQ(clamped->transform().anchoredPosition, (Vector2{80, 50}));

  CollaboPathResolver paths;
  paths.SetCollaboScheduleName("moon/");
  EXPECT_EQ(paths.ResolveTalkUI("UI/Talk/Box"), "UI/Talk/collabo/moon/Box");
  EXPECT_EQ(paths.ResolveUI("Sound/a"), "Sound/a");
  FillTable<MasterHomeBackgroundSchedule>("Id | MasterResourceHomeBackgroundId | Start | End\nold | sun/ | 1 | 2");
  paths.SetCollaboSchedule();
  EXPECT_EQ(paths.ResolveSound("Sound/a"), "Sound/collabo/moon/a") << "no background is in force";
  FillTable<MasterHomeBackgroundSchedule>(
      "Id | MasterResourceHomeBackgroundId | Start | End\na | rain/ | 0 | 0\nb | snow/ | 0 | 0\nc | sun/ | 1 | 2");
  paths.SetCollaboSchedule();
  EXPECT_EQ(paths.ResolveSound("Sound/a"), "Sound/collabo/snow/a");

  clamped->ShowArea(false);
  EXPECT_FALSE(area->enabled());
  clamped->ShowArea(true);
  EXPECT_TRUE(area->enabled());

  Shape letter;
  letter.AddQuad({0, 0, 10, 10});
  auto* gradation = area->gameObject().Add<VerticalTextGradient>();
  gradation->colorBottom = Color{0, 0, 0, 1};
  gradation->ModifyMesh(letter);
  for (auto& corner : letter.vertices) EXPECT_EQ(corner.color.r, corner.y > 0 ? 255 : 0);
}

}  // namespace
}  // namespace velden

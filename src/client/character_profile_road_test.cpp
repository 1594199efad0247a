// A seasoned player looks at riders, tavrins, eggs and memory stones: from long presses, and in the picture books.
#include <gmock/gmock.h>

#include "client/testing/buildup_ways.h"
#include "client/testing/profile_ways.h"
#include "engine/motion/camera.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/screens/open_list.h"
#include "frame/thumbnails/thumbnail_base.h"
#include "master/items/memory_stones.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"
#include "roster/cards/voice_button.h"
#include "roster/profiles/profile_skills.h"
#include "roster/thumbnails/tavrin_slot_grid.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "sound/players/stream_player.h"
#include "state/home_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class CharacterProfileRoad : public ProfileWays<BuildupWays> {
 protected:
  void StartWith(const std::function<void(SandboxPlayer&)>& change = {}) {
    StartAs(SeasonedPlayer);
    if (change) app->server.game.Change(change);
    ArriveAtHome();
  }
  GameObject& Entry(const char* grid, int index) {
    WaitFor(grid);
    Settle();
    return GridNamed(grid).ThumbnailAt(index)->gameObject();
  }
  void OpenRider(const char* name) {
    OpenBuildupEntry("_breedBuildupButton");
    HoldUntilOpen(Entry("_riderThumbnailListController", 0));
    for (int page = app->server.game.player.riders.Count(); page > 0 && CharacterName() != name; --page)
      TouchInProfile("_rightButton");
    ASSERT_EQ(CharacterName(), name);
  }
  void OpenBooks() {
    OpenMenu();
    Touch("_pictureBookButton");
    WaitFor("_riderBookBtn");
  }
  void TapEntry(int index) {
    GameObject& entry = Entry("_verticalController", index);
    _openBefore = OpenList::Names();
    app->stage.PressAt(app->stage.MiddleOf(entry));
    app->stage.Release();
    Settle();
  }
};

TEST_F(CharacterProfileRoad, ARidersSkillsAndModel) {
  StartWith();
  OpenRider("アオイ");
  Look("character_rider_skills");
  ASSERT_FALSE(SkillPanels().empty());
  for (SkillPanel* skill : SkillPanels()) EXPECT_EQ(skill->IsLocked, skill->UnlockLevel > 30);
  TouchInProfile("_tab2Toggle");
  Look("character_rider_passives");
  EXPECT_FALSE(SkillPanels().front()->IsLocked);
  EXPECT_TRUE(SkillPanels().back()->IsLocked);

  TouchInProfile("_tab3Toggle");
  Look("character_rider_model");
  EXPECT_THAT(TextOf("_profileText"), HasSubstr("見習いライダー"));
  EXPECT_FALSE(FindInProfile("_illustButton").activeSelf()) << "she has three stars";
  auto& motions = *FindInProfile("_riderPosObj").GetInChildren<RiderMotionPlayer>().at(0);
  TapModel();
  EXPECT_TRUE(motions.IsInMotion(RiderMotionPlayer::RIDER_MOTION_ID::ATTACK));
  Film("character_attack", [&] { return motions.IsInMotion(RiderMotionPlayer::RIDER_MOTION_ID::COMMAND_WAIT); });

  Camera& camera = *FindInProfile("_camera").Get<Camera>();
  app->stage.Drag(FindInProfile("_touch3dCharaOpe"), {-320, 0}, 20);
  EXPECT_NEAR(FindInProfile("_riderPosObj").transform.rotation.ToEuler().y, 40, 5);
  app->stage.Drag(FindInProfile("_scaleSlider"), {400, 0});
  EXPECT_EQ(camera.fieldOfView.value, 10);
  TouchInProfile("_moveTab");
  app->stage.Drag(FindInProfile("_touch3dCharaOpe"), {0, -200}, 20);
  EXPECT_GT(camera.lensShift->y, 0.1);
  Look("character_rider_close");

  TouchInProfile("_leftButton");
  EXPECT_NE(CharacterName(), "アオイ");
  EXPECT_EQ(camera.fieldOfView.value, 20);
  EXPECT_EQ(camera.lensShift->y, 0);
  EXPECT_EQ(TextOf("_flickText"), "フリック：回転");
  EXPECT_EQ(FindInProfile("_riderPosObj").GetInChildren<RiderMotionPlayer>(/*inactiveToo=*/true).size(), 1u);
  Back();
  ExpectClosed();
  WaitFor("_riderThumbnailListController");
}

TEST_F(CharacterProfileRoad, TrustOpensTalks) {
  StartWith();
  OpenRider("スズ");
  TouchInProfile("_tab4Toggle");
  EXPECT_EQ(app->stage.TextOf(FindInProfile("_voiceListNumText")), "5/8") << "her trust is 6";
  auto buttons = FindInProfile("_voiceObjListContent").GetInChildren<VoiceButton>();
  ASSERT_EQ(buttons.size(), 8u);
  EXPECT_EQ(app->stage.TextOf(*buttons[4]), "初めての配達はね、宛…");
  EXPECT_FALSE(buttons[5]->Get<Button>()->interactable);

  auto& voice = *FindInProfile("_VoicePos").GetInChildren<StreamPlayer>().at(0);
  auto& window = *FindInProfile("_talkWindowAnim").Get<Animator>();
  app->stage.Tap(*buttons[4]);
  app->stage.Wait(0.4);
  EXPECT_TRUE(voice.IsSounding(53));
  TapModel();
  EXPECT_EQ(TextOf("_talkWindowText"), "初めての配達はね、宛先をまちがえたの。");
  TapModel();
  app->stage.Wait(1.5);
  EXPECT_EQ(TextOf("_talkWindowText"), "そこのおばあちゃん、今ではいちばんのお得意さま！");
  Look("character_rider_talk");
  WaitUntil([&] { return window.IsIn("Wait"); }, 6);

  app->stage.Tap(*buttons[4]);
  app->stage.Wait(0.3);
  Touch("_tab1Toggle");
  app->stage.Wait(0.15);
  EXPECT_FALSE(voice.IsSounding(53));
  TouchInProfile("_tab4Toggle");
  EXPECT_TRUE(window.IsIn("Wait"));
  EXPECT_TRUE(FindInProfile("_modelView").activeSelf());
}

TEST_F(CharacterProfileRoad, TavrinsAndEggsPagePastEmptySlots) {
  StartWith();
  OpenLevelBuildupOf("アオイ");
  Settle();
  auto& slots = app->stage.Get<TavrinSlotGrid>("_tavrinThumbnailMapController");
  HoldUntilOpen(slots.ThumbnailAt(0)->gameObject());
  EXPECT_EQ(CharacterName(), "ホムラ");
  TouchInProfile("_leftButton");
  EXPECT_EQ(CharacterName(), "ハヤテ");
  Look("character_tavrin_tag_skills");
  TouchInProfile("_tab3Toggle");
  Look("character_tavrin_passives");
  TouchInProfile("_tab4Toggle");
  Look("character_tavrin_model");
  TapModel();
  EXPECT_TRUE(FindInProfile("_monsterPosObj")
                  .GetInChildren<MonsterMotionPlayer>()
                  .at(0)
                  ->IsInMotion(MonsterMotionPlayer::MONSTER_MOTION_ID::WIN));
  Back();
  ExpectClosed();

  TouchSlot(7);
  HoldUntilOpen(Entry("_eggThumbnailDataListController", 0));
  std::string first = CharacterName();
  TouchInProfile("_rightButton");
  EXPECT_NE(CharacterName(), first);
  TouchInProfile("_tab2Toggle");
  Look("character_egg");
  EXPECT_FALSE(SkillPanels().front()->IsLocked);
  EXPECT_TRUE(SkillPanels().back()->IsLocked);
  LeaveByButton();
  ExpectClosed();
}

TEST_F(CharacterProfileRoad, AModelThatFailsHoldsNobodyUp) {
  StartWith();
  OpenRider("アオイ");
  SetRowText(MasterRiderResource::Instance().Get("aoi")->ResourceId, "099_001");
  TouchInProfile("_tab3Toggle");
  EXPECT_TRUE(FindInProfile("_riderPosObj").FindDeep("Placeholder"));
  TouchInProfile("_tab4Toggle");
  TouchInProfile("_rightButton");
  EXPECT_TRUE(FindInProfile("_modelView").activeSelf());
  Back();
  ExpectClosed();
}

TEST_F(CharacterProfileRoad, APresentIsPreviewedOverTheHeader) {
  StartWith([](SandboxPlayer& player) {
    player.presents.Clear();
    player.SendPresent({{EnumItemType::TAVRIN_EGG, "★5_yoru"}}, "おくりものです。");
  });
  Touch("_presentButton");
  WaitFor("受け取り履歴");
  HoldUntilOpen(app->stage.Find("_verticalController/_allThumbnail"));
  EXPECT_FALSE(GameHeader::Instance()->IsShown());
  EXPECT_FALSE(FindInProfile("_charaChangeBtnBlock").activeSelf());
  Look("character_egg_preview");
  TouchInProfile("_tab4Toggle");
  Look("character_egg_preview_model");
  LeaveByButton();
  ExpectClosed();
  EXPECT_TRUE(GameHeader::Instance()->IsShown());
  EXPECT_TRUE(VeldenManager::state->home->stageObject->activeSelf());
}

TEST_F(CharacterProfileRoad, TheRiderBookAndAnIllustration) {
  StartWith();
  OpenBooks();
  Look("books");
  Touch("_riderBookBtn");
  TapEntry(5);
  EXPECT_FALSE(IsOpen()) << "he has not been met";
  const auto& met = app->server.game.player.riders;
  EXPECT_THAT(Texts(),
              Contains(Format("{0}/{1}", met.Count(), MasterRiderCategory::Instance().Records().Count()).str()));
  Look("book_riders");
  TapEntry(0);
  EXPECT_THAT(Texts(), Not(Contains("ライダー技")));
  TouchInProfile("_leftButton");
  EXPECT_EQ(CharacterName(), "サヨ");
  Look("book_rider");

  TouchInProfile("_illustButton");
  Look("character_illustration");
  Transform& picture = FindInProfile("_illustImage").transform;
  float restingX = picture.Position().x;
  app->stage.Drag(FindInProfile("_touchImageOpe"), {200, 0});
  EXPECT_GT(picture.Position().x, restingX + 50);
  TouchInProfile("_posResetBtn");
  EXPECT_EQ(picture.Position().x, restingX);
  TouchInProfile("_uiInvisibleBtn");
  TouchInProfile("_illustCancelButton");
  TouchInProfile("_uiInvisibleBtn");
  Back();
  EXPECT_FALSE(FooterMenu::Instance()->IsShown());
  TouchInProfile("_closeButton");
  EXPECT_TRUE(FooterMenu::Instance()->IsShown());
  EXPECT_TRUE(FindInProfile("_modelView").activeSelf());
  TouchInProfile("_leftButton");
  TouchInProfile("_tab4Toggle");
  Look("book_rider_voices");
  Back();
  ExpectClosed();
  Back();
  WaitFor("_riderBookBtn");
  Back();
  WaitForScene("Menu");
}

TEST_F(CharacterProfileRoad, TheBooksOfTavrinsAndStones) {
  StartWith([](SandboxPlayer& player) { player.Take({{EnumItemType::MEMORY_STONE, "stone_forest", 10}}); });
  OpenBooks();
  Touch("_tavrinBookBtn");
  Entry("_verticalController", 0);
  Look("book_tavrins");
  TapEntry(4);
  EXPECT_EQ(CharacterName(), "ヒカリ");
  EXPECT_FALSE(FindInProfile("_tabBtnsBlock").activeSelf());
  Look("book_tavrin");
  Back();
  Back();

  Touch("_memoryStoneBookBtn");
  TapEntry(1);
  EXPECT_FALSE(IsOpen());
  Look("book_stones");
  TapEntry(0);
  Look("book_stone");
  TouchInProfile("_rightButton");
  EXPECT_EQ(TextOf("_nameText"), "竜の子守歌の記憶");
  TouchInProfile("_storyDispButton");
  Look("book_stone_story");
  EXPECT_THAT(TextOf("_storyText"), HasSubstr("おやすみ"));
  Back();
  TouchInProfile("_leftButton");
  EXPECT_EQ(TextOf("_nameText"), "風の谷の記憶");
  TouchInProfile("_leftButton");
  EXPECT_EQ(TextOf("_nameText"), "旅立ちの夜の記憶");
  TouchInProfile("_leftButton");
  Look("book_stone_harbor");
  SetRowText(MasterItemMemoryStone::Instance().Get("stone_lullaby")->IllustPath, "なし");
  TouchInProfile("_leftButton");
  EXPECT_EQ(TextOf("_nameText"), "竜の子守歌の記憶");
  EXPECT_FALSE(FindInProfile("_illustImage").activeSelf()) << "it has no picture, and shows no other stone's";
  Back();
  ExpectClosed();
}

}  // namespace
}  // namespace velden

#include "engine/space/particle_system.h"
#include "frame/popups/popup.h"
#include "models/assembly/rider_traits.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "talk/effects/talk_effects.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

class TalkTagsTest : public TalkStage {
 protected:
  static constexpr auto Cast =
      "<chara,aoi><chara,ren><monster,homura(タヴリン)><sprite,silhouette,SilhouetteRider/si_006/si_006>";

  // Returns at the script's first <touch>.
  void Open(const String& resources, const String& body) {
    player->ForgetAll();
    Play(Header(resources, "<camera,1>") + body + "<touch>");
    WaitForTouch();
  }
  void Next() {
    Touch();
    WaitForTouch();
  }
  const TalkStand& Left() const { return *View().StandAt(TalkPosition::LEFT); }
  String OnLeft() const { return Left().anchor->ChildCount() ? Left().anchor->Child(0)->name : String(""); }
  bool IsFilming() const { return Left().camera->Get<Camera>()->enabled(); }
  template <class T>
  T& OfLeft() const {
    return *Left().anchor->GetInChildren<T>().at(0);
  }
};

TEST_F(TalkTagsTest, AnEntryReplacesWhoStoodThereAndAnyoneOutTakesWhateverIsShown) {
  Open(Cast,
       "<charaIn,aoi,0,1,1><touch><monsterIn,homura(タヴリン),0,2,1><touch><anyoneOut,0,1,1><touch>"
       "<charaIn,ren,0><silhouetteIn,SilhouetteRider/si_006/si_006,0><anyoneOut,0><touch><charaIn,ren,0>");
  EXPECT_EQ(OnLeft(), "pl_001_001");
  EXPECT_TRUE(IsFilming() && Left().panelAnim->IsIn("Stay"));
  Next();
  EXPECT_EQ(OnLeft(), "mo_0001_D");
  EXPECT_EQ(Left().anchor->ChildCount(), 1);
  Next();
  EXPECT_EQ(OnLeft(), "");
  EXPECT_TRUE(!IsFilming() && Left().panelAnim->IsIn("Wait"));
  Next();
  EXPECT_EQ(OnLeft(), "");
  Next();
  EXPECT_TRUE(Left().anchor->Child(0)->activeInHierarchy());
}

TEST_F(TalkTagsTest, AnExitThatDoesNotWaitIsSeenUntilAnEntryCutsItShort) {
  Open(Cast, "<charaIn,aoi,0,1,1><charaOut,0,1,0.1,0><touch><charaIn,ren,0,1,1>");
  stage.Step(5);
  EXPECT_TRUE(Left().panelAnim->IsIn("Out_Fade") && IsFilming());
  Vector3 seen =
      Left().camera->Get<Camera>()->WorldToViewport(Left().anchor->FindDeep("_j004")->transform.WorldPosition());
  EXPECT_TRUE((Rect{0, 0, 1, 1}).Contains({seen.x, seen.y}));
  Next();
  stage.Wait(4);
  EXPECT_EQ(OnLeft(), "pl_002_001");
  EXPECT_TRUE(Left().panelAnim->IsIn("Stay") && IsFilming());
}

TEST_F(TalkTagsTest, AMissingRiderEmptiesThePositionAndAMissingMonsterDoesNot) {
  Open(Cast, "<charaIn,aoi,0><monsterIn,nobody(敵),0><touch><charaIn,nobody,0>");
  EXPECT_EQ(OnLeft(), "pl_001_001");
  Next();
  EXPECT_EQ(OnLeft(), "");
  stage.ExpectLog(LogKind::WARNING, "キャラクターのリソース読み込みができませんでした");
}

TEST_F(TalkTagsTest, AMonsterThatMovesOnBeforeItHasSettledLeavesNoFrozenPanel) {
  Play(Header(Cast) + "<monsterIn,homura(タヴリン),0><monsterIn,homura(タヴリン),1><charaVibrate,0>");
  WaitForEnd(5);
}

TEST_F(TalkTagsTest, ACameraTakesTheModelsPresetThenItsBodysThenTheGenericOne) {
  Open(Cast, "<charaIn,aoi,0>");
  stage.Step(2);
  TalkCamera& camera = *Left().camera;
  camera.Settings = New<TalkViewSettings>(*player->ViewSettings);
  auto preset = [&](float fieldOfView) {
    TalkCameraPreset setting = camera.Settings->RiderGeneric;
    setting.resourceID = "pl_own";
    setting.bodyType = "FEMALE_M";
    setting.fieldOfView = fieldOfView;
    return setting;
  };
  camera.Settings->ridersCameraSetting = {preset(31)};
  camera.Settings->ridersPhysicalCameraSetting = {preset(32)};
  camera.Settings->RiderGeneric = preset(33);
  camera.Settings->MonsterGeneric = preset(34);

  using enum EnumRiderHeight;
  const std::tuple<const char*, EnumRiderHeight, float> cases[] = {{"pl_own", FEMALE_M, 31},
                                                                   {"pl_other", FEMALE_M_HEEL_B, 32},
                                                                   {"pl_other", MALE_L, 33},
                                                                   {"mo_other_E", FEMALE_M, 34}};
  for (auto [id, height, fieldOfView] : cases) {
    OfLeft<RiderTraits>().RiderHeightType = height;
    camera.AimAtModel(id, *Left().anchor->Child(0));
    camera.UpdateCamera();
    EXPECT_EQ(camera.Get<Camera>()->fieldOfView, fieldOfView);
  }
}

TEST_F(TalkTagsTest, LoopsGoOnBesideTheScriptUntilTheyAreStopped) {
  Open(Cast,
       "<charaIn,aoi,0><charaVibrate,0,1><bgBivStart,1><vignette,1,#FF0000,1><touch>"
       "<charaVibrate,0,2><bgBivStop><vignette,2,#00FF00>");
  stage.Wait(2);
  EXPECT_TRUE(Left().panelAnim->IsIn("VibrationLoop"));
  EXPECT_TRUE(View().backgroundAnimator->IsIn("VibrationLoop"));
  EXPECT_TRUE(View().vignetteAnimator->IsIn("StayLoop"));
  Next();
  EXPECT_TRUE(Left().panelAnim->IsIn("Stay"));
  EXPECT_TRUE(View().backgroundAnimator->IsIn("Wait"));
  EXPECT_TRUE(View().vignetteAnimator->IsIn("Out"));
  EXPECT_EQ(View().vignetteImage1->color.value, (Color{1, 0, 0, 1}));
}

TEST_F(TalkTagsTest, TheItemFrameShowsAnItemOrAnEmblemAndNeverAnEmptyPicture) {
  Open("<sprite,item,leaf>", "<image,leaf><touch><emblemIn, kazami ><touch><image,nothing><touch><imageOff>");
  stage.Wait(1);
  EXPECT_TRUE(View().itemImage->enabled() && stage.IsShown(*View().itemImage));
  Next();
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("風見祭の主役"));
  EXPECT_FALSE(View().itemImage->enabled());
  Next();
  EXPECT_FALSE(stage.IsShown("風見祭の主役"));
  EXPECT_FALSE(View().itemImage->enabled());
  Next();
  EXPECT_FALSE(View().itemImage->enabled());
}

TEST_F(TalkTagsTest, PosesAreNumberedByMoodAndPersonality) {
  const std::pair<const char*, int> cases[] = {{"<charaIn,ren,0,0,1,1,2,0,-1,0,-1,0,3>", 22},
                                               {"<charaPose,0,500>", 500},
                                               {"<charaPose,0,7,-1,-1,0,-1,1,2>", 10},
                                               {"<charaPose,0,4,-1,-1,0,-1,2,6>", 54}};
  String body = "";
  for (auto [tag, state] : cases) body += Format("{0}<touch>", tag);
  Open(Cast, body);
  for (auto [tag, state] : cases) {
    stage.Step();
    EXPECT_EQ(OfLeft<RiderTalkMotionManager>().GetMotionNumber(), state) << tag;
    EXPECT_EQ(Left().panelAnim->Get<CanvasGroup>()->alpha, 1) << tag;
    Next();
  }
}

TEST_F(TalkTagsTest, TheSpeakerAloneMovesItsMouth) {
  Play(Header(Cast) + "<charaIn,aoi,0><charaIn,ren,1><talkHeader,アオイ,1,1>あいうえおかきくけこ<touch>");
  stage.Wait(0.2);
  EXPECT_TRUE(OfLeft<RiderFace>().IsLipSyncing());
  EXPECT_FALSE(View().characterPosRight->GetInChildren<RiderFace>().at(0)->IsLipSyncing());
  WaitForTouch();
  EXPECT_FALSE(OfLeft<RiderFace>().IsLipSyncing());
}

TEST_F(TalkTagsTest, APriorityDimsAllButASilhouette) {
  Open(Cast, "<charaPriority,0,0><charaGray,1,2><charaPriority,1>");
  EXPECT_EQ(Left().canvas->sortingOrder, 30);
  EXPECT_EQ(View().PanelImageAt(TalkPosition::LEFT)->color.value, player->ViewSettings->dimmedCharaColor);
  EXPECT_EQ(View().characterCanvasRight->sortingOrder, 331);
  EXPECT_EQ(View().PanelImageAt(TalkPosition::RIGHT)->color.value, player->ViewSettings->silhouetteCharaColor);
  EXPECT_EQ(View().PanelImageAt(TalkPosition::RIGHT)->colorWeight, 1) << "nobody sees who it is";
}

TEST_F(TalkTagsTest, NoArgumentHoldsAScriptForEver) {
  String body = "<charaIn,aoi,0><charaVibrate,0>";
  for (const char* tail : {"", ",", ",9,9,9,9,9,9,9,9,9", ",0,0,0", ",0,1,0", ",-7,-7,-7,-7,-7,-7,-7,-7", ",aoi,0,1,0",
                           ",aoi,0,0,1,1,99999999999,99,99,99,99,99,99999999999,1,99", ",homura(タヴリン),0,9,-1"})
    for (const TagKind* kind : AllTagKinds()) {
      const std::string_view others[] = {"touch",   "choice", "prologue", "epilogue",
                                         "levelUp", "title",  "wait",     "talkHeader"};
      if (!std::ranges::count(others, kind->Keyword())) body += Format("<{0}{1}>", kind->Keyword(), tail);
    }
  Play(Header(Cast) + body);
  WaitForEnd(120);
}

TEST_F(TalkTagsTest, AFadeThatCannotMoveIsAtItsEndAtOnce) {
  Open("", "<fadeOut,#FF0000,0><touch><fadeIn,#FF0000,1,7>");
  EXPECT_TRUE(View().fullScreenAnimator->IsIn("Stay"));
  EXPECT_EQ(View().fullScreenImage->color.value, (Color{1, 0, 0, 1}));
  Next();
  EXPECT_TRUE(View().fullScreenAnimator->IsIn("Wait"));
}

TEST_F(TalkTagsTest, ABackgroundChangesInTheMiddleOfItsFadeOrAtATouch) {
  Play(Header("<sprite,bg,谷_夕><sprite,crystal,Dark>") + "<bg,谷_夕,1,2,1,1,,,1,Dark><bgColor,赤色,1,2><touch>");
  stage.Wait(0.9);
  EXPECT_FALSE(View().backgroundImage->sprite);
  EXPECT_NEAR(View().backgroundFadeImage->color->a, 0.9, 0.05);
  EXPECT_EQ(View().sceneLight->color.value, player->ViewSettings->lightColorEvening);
  stage.Wait(2.9);
  EXPECT_TRUE(View().backgroundImage->sprite && View().backgroundImage->isGray && stage.IsShown(*View().crystalImage));
  Touch();
  EXPECT_FALSE(View().backgroundImage->sprite);
  EXPECT_EQ(View().backgroundFadeImage->color->a, 0);
  Open("", "");  // the next preview of a writer, who hasn't chosen a background yet
  EXPECT_EQ(View().backgroundImage->color.value, (Color{0, 0, 0, 1}));
  EXPECT_FALSE(stage.IsShown(*View().crystalImage));
}

TEST_F(TalkTagsTest, AColorThatDoesNotWaitFadesInBesideTheScriptAndNeverOverALaterOne) {
  Open("", "<bgColor,#FF0000,1,0.5,0><touch><bgColor,#00FF00,1,0.5,0><bgColor,#0000FF>");
  stage.Wait(1.2);
  EXPECT_EQ(View().backgroundImage->color.value, (Color{1, 0, 0, 1}));
  Next();
  stage.Wait(1.2);
  EXPECT_EQ(View().backgroundImage->color.value, (Color{0, 0, 1, 1}));
  EXPECT_EQ(View().backgroundFadeImage->color->a, 0);
  Open("", "<bgColor,#FF0000,1,5,0>");
  stage.Wait(1);
  Open("", "");
  EXPECT_EQ(View().backgroundFadeImage->color->a, 0) << "nor over the next script";
}

TEST_F(TalkTagsTest, TheNoticeOfTrustWaitsForItsButtonAndNeverGoesBelowZero) {
  Variables().trustRiderName = "アオイ";
  Play(Header() + "<levelUp>");
  stage.Wait(1);
  EXPECT_TRUE(stage.IsShown("アオイの信頼度が上昇しました\nLv.0 → 0"));
  stage.Tap("OK");
  WaitForEnd();
  stage.Wait(1);
  EXPECT_FALSE(Popup::IsAnyOpen());
}

TEST_F(TalkTagsTest, AFiguresEffectIsMadeOnceAndStoppedOrRemoved) {
  Open(String(Cast) + "<effect,Effect/ef_talk/ef_heart>",
       "<charaIn,aoi,0><characterEffectStart,0,4><monsterEffectStart,0,4><characterEffectStart,0,5>"
       "<characterEffectStart,0,4x><touch><characterEffectStop,0,4,1><touch><characterEffectStart,0,4>"
       "<characterEffectStop,0,4,1><characterEffectStart,0,4,1><touch><characterEffectStop,0,4>");
  ASSERT_EQ(Left().anchor->GetInChildren<FigureEffect>().size(), 1u);
  GameObject& effect = OfLeft<FigureEffect>().gameObject();
  EXPECT_EQ(effect.parent()->name, "_j004");
  EXPECT_GE(effect.Child(0)->Get<ParticleSystem>()->Particles().size(), 2u);
  Next();
  stage.Wait(2);
  EXPECT_FALSE(effect.Get<ParticleSystem>()->IsAlive());
  Next();
  EXPECT_TRUE(effect.Child(0)->Get<ParticleSystem>()->IsEmitting()) << "it began again while the last of it died out";
  Next();
  EXPECT_TRUE(Left().anchor->GetInChildren<FigureEffect>(/*inactiveToo=*/true).empty());
}

TEST_F(TalkTagsTest, AModelsOwnPresetHidesItsFamilys) {
  auto scaleOf = [](const char* model, const char* preset) {
    return ResolveTalkEffectPreset(model, preset).TalkEffectParameters.at(0).Scale.x;
  };
  EXPECT_GT(scaleOf("mo_0104_E", "0"), scaleOf("mo_0001_E", "0"));
  EXPECT_EQ(scaleOf("mo_0104_D", "1"), scaleOf("mo_0001_E", "1"));
}

TEST_F(TalkTagsTest, OneStopReachesAllScreenEffectsOfItsId) {
  Open("<bgEffect,ef_snow><bgEffect,ef_ash>",
       "<bgEffectStart,ef_snow><bgEffectStart,ef_snow><bgEffectStart,ef_ash,1><bgEffectStop,ef_snow,2><touch>"
       "<bgEffectStop,ef_snow>");
  auto systems = View().effectCanvas->GetInChildren<ParticleSystem>();
  ASSERT_EQ(systems.size(), 3u);
  EXPECT_GT(systems[0]->Particles().size(), 100u);
  EXPECT_LT(systems[2]->Particles().size(), 10u);
  Next();
  EXPECT_EQ(View().effectCanvas->ChildCount(), 1);
}

TEST_F(TalkTagsTest, SoundsGoToTheirOwnPlayers) {
  Open(
      "<sound,bgm,bgm><sound,env,env><sound,character_voice,001_001>"
      "<sound,chapterLimited,Talk/mainstory_000_002_0030><sound,chapterLimitedFade,Talk/mainstory_000_002_0030>",
      "<BGMFadeIn,20,500><ENVFadeIn,11><charaVoice,001_001,1><chapterLimitedSound,snd_mainstory_00_002_demo_srqr,1>"
      "<touch><BGMFadeOut,1><ENVFadeOut,-1><touch><chapterLimitedSoundFadeIn,x_demo_sp,10>");
  TalkScriptVariables& sounds = Variables();
  EXPECT_TRUE(sounds.musicPlayer->IsSounding(20) && sounds.ambiencePlayer->IsSounding(11));
  EXPECT_TRUE(sounds.characterVoiceList.FindById("001_001")->IsSounding(1));
  EXPECT_TRUE(sounds.chapterLimitedSoundList.FindById("snd_mainstory_00_002")->IsSounding(1));
  Next();
  stage.Wait(0.7);
  EXPECT_TRUE(sounds.musicPlayer->IsSounding(20));
  EXPECT_FALSE(sounds.ambiencePlayer->IsSounding(11));
  stage.Wait(1);
  EXPECT_FALSE(sounds.musicPlayer->IsSounding(20));
  Next();
  EXPECT_TRUE(sounds.chapterMusic->IsSounding(10));
  EXPECT_FALSE(sounds.chapterAmbience->IsSounding(10));
}

TEST_F(TalkTagsTest, ARandomJumpStopsTheTrustVoice) {
  Open("<sound,trust_voice,001>", "<trustVoice,001,1><touch><randomGoto>");
  stage.Step(2);
  EXPECT_TRUE(Variables().trustVoiceList.FindById("001")->IsSounding(1));
  Next();
  stage.Wait(0.15);
  EXPECT_FALSE(Variables().trustVoiceList.FindById("001")->IsSounding(1));
}

}  // namespace
}  // namespace velden

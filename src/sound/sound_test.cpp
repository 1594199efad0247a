// The game's own tables, and the music of its scenes.
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <set>

#include "api/home/home.h"
#include "basics/id.h"
#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "master/battle/blocks.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/rider_talk.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "master/tower/towers.h"
#include "sound/data/audio_scene_bgm_asset.h"
#include "sound/engine/audio_scene_bgm_manager.h"
#include "sound/testing/sound_stage.h"
#include "sound/testing/test_sounds.h"
#include "state/home_state.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Sound = Audio;

std::vector<String> SoundAssetsOfKind(const std::string& kind) {
  namespace fs = std::filesystem;
  std::vector<String> paths;
  for (const fs::path& root : {Content::Root(), Content::BuildFolder() / "made"})
    for (auto& entry : fs::recursive_directory_iterator(root, fs::directory_options::follow_directory_symlink))
      if (entry.path().string().ends_with("." + kind + ".json"))
        paths.push_back(entry.path().lexically_relative(root).replace_extension().replace_extension().string());
  EXPECT_FALSE(paths.empty()) << kind;
  return paths;
}

TEST(SoundContentTest, EveryRowHasItsProgramAndItsOutput) {
  SoundStage stage;
  auto hasOutput = [](const AudioRequestRow& row) {
    return bool(Sound::GetAudioMixerManager()->GetAudioMixerGroup(row.output, nullptr, AUDIO_CATEGORY::NONE));
  };
  for (const String& path : SoundAssetsOfKind("sounds")) {
    for (auto& row : Shipped::Load<AudioRequestTableAsset>(path)->rows) {
      if (row->command != AUDIO_SE_COMMAND::KEY_ON) continue;
      ASSERT_TRUE(!row->program.IsNull() && row->Program() && hasOutput(*row)) << path.str() << ' ' << row->soundNumber;
    }
  }
  for (const String& path : SoundAssetsOfKind("streams")) {
    for (auto& row : Shipped::Load<AudioStreamRequestTableAsset>(path)->rows) {
      if (row->command != AUDIO_STREAM_COMMAND::PLAY) continue;
      EXPECT_TRUE(hasOutput(*row)) << path.str() << ' ' << row->soundNumber;
    }
  }
  for (const String& path : SoundAssetsOfKind("soundset"))
    New<ModelSounds>()->CopyFrom(Shipped::Load<ModelSounds>(path), true);
  EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty());
}

TEST(SoundContentTest, EveryClipThatIsNamedIsThere) {
  SoundStage stage;
  for (const String& path : SoundAssetsOfKind("bank"))
    for (const AudioProgram& program : Shipped::Load<AudioBankAsset>(path)->programs)
      for (const AudioBankElement& element : program.elements) EXPECT_TRUE(element.clip.Get()) << program.comment.str();
  for (const String& path : SoundAssetsOfKind("streams"))
    for (auto& row : Shipped::Load<AudioStreamRequestTableAsset>(path)->rows)
      EXPECT_TRUE(row->command != AUDIO_STREAM_COMMAND::PLAY || row->clip.Get())
          << path.str() << ' ' << row->soundNumber;
}

// Effects stay in C whatever plays. A piece for another mood is an arrangement, not a tape at another speed.
TEST(SoundContentTest, MusicPlaysAtItsOwnSpeed) {
  SoundStage stage;
  for (const String& path : SoundAssetsOfKind("streams")) {
    if (!path.Contains("Sound/bgm/")) continue;
    for (auto& row : Shipped::Load<AudioStreamRequestTableAsset>(path)->rows)
      EXPECT_EQ(row->pitch, 0) << path.str() << ' ' << row->soundNumber;
  }
}

TEST(SoundContentTest, EachRegionHasItsOwnBattleMusic) {
  SoundStage stage;
  FillAllFromContent();
  auto table = Shipped::Load<AudioStreamRequestTableAsset>("Sound/bgm/battle/snd_bgm_bat_stqr");
  for (int boss : {0, 100}) {
    std::set<String> clips;
    for (auto& background : MasterBattleBackground::Instance().Records())
      clips.insert(table->FindRow(static_cast<std::int32_t>(background.DefaultBgm) + boss)->clip.Get()->name);
    EXPECT_GE(clips.size(), 7u) << boss;  // the valley and the hill share theirs
  }
}

TEST(SoundContentTest, TenCardsOfADrawThatAppearTogetherSoundLikeOne) {
  SoundStage stage;
  auto table = Shipped::Load<AudioRequestTableAsset>("Sound/se/gacha/snd_gacha_srqr");
  SoundPlayer& player = PlayerWith<SoundPlayer>(table);
  for (auto& row : table->rows) {
    if (row->command != AUDIO_SE_COMMAND::KEY_ON || row->link != -1) continue;
    player.Request(row->soundNumber);
    auto sounding = [&] {
      return std::ranges::count_if(Sound::GetAudioManager()->SeVoices(),
                                   [](const auto& voice) { return voice.isInUse; });
    };
    auto once = sounding();
    for (int i = 0; i < 9; ++i) player.Request(row->soundNumber);
    EXPECT_EQ(sounding(), once) << row->soundNumber;
    stage.Wait(20);
  }
}

// Each unit has its own player.
TEST(SoundContentTest, AWholePartyThatIsHealedSoundsLikeOne) {
  SoundStage stage;
  auto table = Shipped::Load<AudioRequestTableAsset>("Sound/se/btl/snd_btl_com_srqr");
  for (int unit = 0; unit < 6; ++unit)
    PlayerWith<SoundPlayer>(table).Request(SoundNumbers::SndBtlCom::SND_BTL_COM_EF_HEAL);
  EXPECT_EQ(std::ranges::count_if(Sound::GetAudioManager()->SeVoices(), &SeVoice::isInUse), 1);
}

// A program's parts all count among the voices that a row allows; of random ones only one is heard.
TEST(SoundContentTest, NoSoundCutsOffItsOwnParts) {
  World world;
  for (const std::string& path : Content::PathsBelow("Sound/se", ".sounds.json"))
    for (auto& row : Shipped::Load<AudioRequestTableAsset>(path)->rows) {
      const AudioProgram* program = row->limit ? row->Program() : nullptr;
      if (!program) continue;
      int parts = 0, random = 0;
      for (auto* part : program->ElementsFor(row->keyNumber))
        ++(part->Has(AUDIO_ATTRIBUTE::SMART_RANDOM) ? random : parts);
      EXPECT_LE(parts + std::min(random, 1), row->limit) << path << ' ' << row->soundNumber;
    }
}

template <class Table>
void ExpectRow(const String& path, std::uint32_t number) {
  auto table = Shipped::Load<Table>(path);
  EXPECT_TRUE(table && table->FindRow(static_cast<std::int32_t>(number))) << path.str() << ' ' << number;
}

TEST(SoundContentTest, TheMusicThatMasterRowsNameIsThere) {
  World world;
  FillAllFromContent();
  constexpr auto Battle = "Sound/bgm/battle/snd_bgm_bat_stqr";
  for (auto& background : MasterBattleBackground::Instance().Records())
    for (std::uint32_t number : {background.DefaultBgm, background.DefaultBgm + 100})
      ExpectRow<AudioStreamRequestTableAsset>(Battle, number);
  auto expectOwn = [](const auto& rows) {  // of a wave, or of a dragon
    for (auto& row : rows)
      if (IsId(row.OverwriteBgm)) ExpectRow<AudioStreamRequestTableAsset>(Battle, std::stoi(row.OverwriteBgm.str()));
  };
  expectOwn(MasterBattleBlock::Instance().Records());
  expectOwn(MasterRaidGuardianDragonCommon::Instance().Records());
  for (auto& band : MasterTowerFloorBand::Instance().Records())
    ExpectRow<AudioStreamRequestTableAsset>(AudioManager::UsualMenuMusicTable, band.Bgm);
}

// A new rider or tavrin needs a line in art/voices/speakers.json.
TEST(SoundContentTest, EveryRiderAndTavrinHasItsVoices) {
  World world;
  FillAllFromContent();
  auto voiceOf = [](const String& category) {
    return MasterRiderCategory::Instance().Get(category)->ResourceId.str().substr(0, 3);
  };
  auto expectLines = [](const String& path, const String& talk) {
    for (auto& line : MasterRiderTalkVoice::Instance().Records())
      if (line.Id == talk && line.VoiceId != 0) ExpectRow<AudioStreamRequestTableAsset>(path, line.VoiceId);
  };
  for (auto& talk : MasterRiderTalk::Instance().Records())
    expectLines(Format("Sound/voice/pl_str/vo{0}/snd_plvo{0}_str_stqr", voiceOf(talk.RiderCategoryId)), talk.Voice);
  for (auto& talk : MasterRiderTalkLimitedTalk::Instance().Records())
    expectLines(Format("Sound/voice/pl_str/vo{0}/{1}", voiceOf(talk.RiderCategoryId), talk.VoiceResourcePath),
                talk.Voice);
  for (auto& rider : MasterRiderCategory::Instance().Records())
    ExpectRow<AudioStreamRequestTableAsset>(
        "Sound/voice/pl_str/gacha/snd_plvo_gacha_str_stqr",
        SoundNumbers::SndPlvoGachaStr::Find("SND_PLVO_GACHA_PL" + rider.ResourceId.str()));
  for (auto& tavrin : MasterTavrinCategory::Instance().Records())
    ExpectRow<AudioRequestTableAsset>("Sound/se/home/em_lvup_vo/em_lvup_vo_srqr", std::stoi(tavrin.ResourceId.str()));
}

TEST(SoundContentTest, TheMixerHasItsGroupsInOrderAndAllSnapshots) {
  World world;
  auto mixer = Sound::GetAudioMixerManager();
  for (const Member& group : MembersOf<AUDIO_MIXER_GROUP_NAME>())
    EXPECT_EQ(mixer->GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME{group.value})->name.ToLower(),
              String(group.name).ToLower());
  for (int index = 0; index < static_cast<int>(AudioMixerManager::SNAPSHOT_TYPE::COUNT); ++index)
    EXPECT_TRUE(mixer->GetSnapshot(index)) << index;
}

TEST(SoundSystemTest, ConversionsAndPaths) {
  EXPECT_EQ(Sound::FromDecibels(-96), 0);
  EXPECT_EQ(Sound::FromCents(2400), 3);
  EXPECT_EQ(Sound::ToCents(Sound::FromCents(-600)), -600);
  EXPECT_NEAR(Sound::FromPan(64), 0.00616, 1e-4);
  EXPECT_NEAR(Sound::FromBankPan(-32), -0.70711, 1e-4);
  EXPECT_EQ(Sound::CollaboPath("Sound/se/general/snd_general_srqr", "clb001"),
            "Sound_clb/clb001/se/general/snd_general_clb001_srqr");
  EXPECT_EQ(Sound::CollaboPath("Sound/a_stqr", "summer"), "Sound/a_stqr");
  EXPECT_EQ(Sound::ConvertPathToAssetName("Assets\\BundlizeTarget\\Sound\\a.json", ".json"), "Sound/a");
  EXPECT_EQ(SoundNumbers::SndPlvoGachaStr::Find("SND_PLVO_GACHA_PL012_003"), 1203);
  EXPECT_EQ(SoundNumbers::SndPlvoGachaStr::Find("SND_PLVO_GACHA_PL012_004"), -1);
}

TEST(SoundOptionsTest, AreThoseOfTheDeviceOnceThePlayersFilesAreGone) {
  SoundStage stage;
  std::filesystem::create_directory(LocalSaveManager::SavePath().str());
  SaveLocal(OptionLocalData{.VolumeBGM = -7});
  auto audio = Audio::GetAudioManager();
  audio->SetMuted(AudioMixerManager::VOLUME_TYPE_BGM, true);
  LocalSaveManager::DeletePlayersData();
  EXPECT_EQ(audio->GetVolume(AudioMixerManager::VOLUME_TYPE_BGM), -7);
}

class SceneMusicTest : public testing::Test {
 protected:
  SceneMusicTest() {
    engine.LoadSceneMusic();
    Run(engine.PrepareMenuMusic());
  }
  void Run(Task task) {
    StartedTask started = engine.StartTask(std::move(task));
    stage.WaitUntil([&] { return started.IsOver(); });
  }
  std::vector<std::string> Change(const char* before, const char* after) {
    stage.TakeSounds();
    engine.PlaySceneMusic(before, after);
    engine.ChangeSnapshot(before, after);
    return stage.TakeSounds();
  }
  SoundStage stage;
  AudioManager& engine = *Sound::GetAudioManager();
};

TEST_F(SceneMusicTest, ScenesOfOneMusicLetItGoOnAndAWayInHoldsOverTheScene) {
  EXPECT_THAT(Change("Loading", "Home"), ElementsAre("BgmCommonRequest 10", "snapshot COMMON_BASE"));
  EXPECT_FALSE(engine.ChangesMusic("Home", "Shop"));
  EXPECT_THAT(Change("Shop", "Nowhere"), IsEmpty());
  EXPECT_THAT(Change("Shop", "Battle"), ElementsAre("BgmCommonRequest 0", "snapshot BATTLE_BASE"));
  EXPECT_FALSE(engine.ChangesMusic("Home", "Party"));
  EXPECT_THAT(Change("Battle", "Home"), ElementsAre("BgmCommonRequest 10", "snapshot COMMON_BASE"));
  EXPECT_THAT(Change("QuestResult", "Party"), ElementsAre("BgmCommonRequest 10", "snapshot COMMON_BASE"));

  auto music = Sound::MenuMusicPlayer()->Table();
  for (auto& scene : engine.SceneBgmManager().Asset()->SceneBgmList)
    EXPECT_TRUE(scene.MusicNumber == -1 || music->FindRow(scene.MusicNumber)) << scene.SceneName.str();
}

TEST_F(SceneMusicTest, AGuestsSoundsEndWithTheQuestsOfItsWorld) {
  Ptr<QuestManager> quest = QuestManager::CurrentOrNew();
  auto isGuestHeardIn = [&](const char* collaboId) {
    quest->CollaboId = collaboId;
    Run(Sound::LoadCollaboSoundPlayer(LifeSpan::IN_BATTLES));
    return bool(Sound::CollaboSoundPlayer());
  };
  EXPECT_TRUE(isGuestHeardIn("clb001"));
  EXPECT_FALSE(isGuestHeardIn("なし"));
}

TEST_F(SceneMusicTest, MusicGoesOnOnlyWhereItIsTheSamePiece) {
  auto playing = [this] {
    std::vector<std::string> pieces;
    for (auto& voice : engine.StreamVoices())
      if (voice.isInUse && voice.state == AUDIO_STREAM_STATE::PLAY)
        pieces.push_back(voice.audioSource->clip->name.str());
    return pieces;
  };
  Change("Loading", "Home");
  std::vector home = playing();
  Sound::MainMusicPlayer()->PlayMusic(SoundNumbers::SndBgmMain::SND_BGM_MAIN_MENU_MAIN);
  EXPECT_FALSE(engine.ChangesMusic("Title", "Home"));
  EXPECT_EQ(playing(), home);

  // A story's music has the number of the menu's.
  auto* story = stage.world.Create<StreamPlayer>("story");
  story->SetTable(
      Shipped::Load<AudioStreamRequestTableAsset>("Sound/bgm/demo_sp/Ep_000_002/snd_mainstory_00_002_demo_sp_stqr"));
  story->RegisterTables();
  story->PlayMusic(SoundNumbers::SndBgmCom::SND_BGM_COM_MENU_MAIN);
  EXPECT_NE(playing(), home);
  EXPECT_TRUE(engine.ChangesMusic("ScenarioQuest", "Home"));
  Change("ScenarioQuest", "Home");
  EXPECT_EQ(playing(), home);
  Sound::MainMusicPlayer()->FadeOut(0, -1, 100);  // whoever has silenced it
  Change("Shop", "Home");
  EXPECT_EQ(playing(), home);
}

TEST_F(SceneMusicTest, EverySceneHasItsMixAndWhatMayFollowTheLoadingScreenItsMusic) {
  const std::set<std::string> onlyFromMenus{"OptionSetting", "TermsOfService", "Loading", "Launch", "Startup"};
  auto& scenes = engine.SceneBgmManager();
  for (auto& file : std::filesystem::recursive_directory_iterator("content/scenes")) {
    std::string name = file.path().stem().string();
    if (file.is_directory() || file.path().parent_path().filename() == "DesignCheck") continue;
    if (file.path().parent_path().filename() != "Logo") EXPECT_NE(scenes.SnapshotOf(name), -1) << name;
    bool hasMusic = scenes.MusicOf(name) != -1 || scenes.MusicBetween("Loading", name) != -1;
    EXPECT_TRUE(hasMusic || onlyFromMenus.contains(name)) << name;
  }
}

// The title starts the menu music by itself for a download, and may come again after an error.
TEST_F(SceneMusicTest, AfterTheTitleNoMusicCountsAsPlaying) {
  engine.LastMusicNumber = SoundNumbers::SndBgmMain::SND_BGM_MAIN_MENU_MAIN;
  Sound::DestroyPlayersForTitle();
  Run(engine.PrepareMenuMusic());
  EXPECT_THAT(Change("Loading", "Home"), testing::Contains("BgmCommonRequest 10"));
}

TEST_F(SceneMusicTest, ASeasonsTableEndsTheMusicThatTheTitleBegan) {
  Sound::DestroyPlayersForTitle();
  auto season = New<CommonHomeBackground>();
  season->EndDate = std::numeric_limits<decltype(season->EndDate)>::max();
  season->BackgroundMusic = "Sound/bgm/main/snd_bgm_main_stqr";
  VeldenManager::state->home->backgroundSchedule.Add(season);
  PlayToneAsMusic();
  Run(engine.PrepareMenuMusic());
  stage.Step(2);
  EXPECT_FALSE(engine.IsMusicPlaying());
  EXPECT_EQ(engine.LastMusicNumber, -1);
  EXPECT_EQ(Sound::MenuMusicPlayer()->GetAudioResource()->path, season->BackgroundMusic);
}

TEST_F(SceneMusicTest, TheTowerKeepsItsMusicAndItsPlayerUntilTheTitle) {
  Sound::TowerSoundPlayer();
  stage.ExpectLog(LogKind::ERROR, "ダミー");
  Run(Sound::LoadTowerSoundPlayer());
  EXPECT_TRUE(Sound::TowerSoundPlayer()->Table());
  EXPECT_FALSE(stage.world.Find("DummySeTowerRaid"));

  Sound::ReplaceSceneMusic(105, 25, Sound::TowerMusicNumber,
                           [](const SceneMusic& scene) { return scene.SceneName != "Raid"; });
  EXPECT_THAT(Change("Tower", "TowerParty"), ElementsAre("BgmCommonRequest 105", "snapshot TOWER_BATTLE_SETUP"));
  EXPECT_EQ(engine.SceneBgmManager().MusicOf("Raid"), 99);

  Sound::DestroyPlayersForTitle();
  EXPECT_EQ(engine.SceneBgmManager().MusicOf("TowerParty"), 99);
  EXPECT_FALSE(Sound::HasMenuMusicPlayer() || stage.world.Find("SeTowerRaid"));
}

}  // namespace
}  // namespace velden

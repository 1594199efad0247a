// The tags of voices, sound effects, music and ambience. A tag plays nothing if the header doesn't name its table.
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "talk/player/talk_tag.h"

namespace velden {
namespace {

constexpr std::int32_t AnyCaller = -1;

void RequestOn(const auto& sounds, std::int32_t soundNumber) {
  if (sounds) sounds->Request(soundNumber);
}

struct CharaVoiceArgs {
  static constexpr auto Form = "<charaVoice, , 0>";
  ResourceId<TalkResource::CHARACTER_VOICE> CharaID;
  std::int32_t VoiceID = 0;
};
// Plays no short cry right before a text with a recording, since both would come from the same mouth.
void TalkTagCharacterVoice(const CharaVoiceArgs& args, TalkScriptManager& player) {
  if (player.Speech.WillSpeakNext(player.Variables.talkScript.Ahead())) return;
  RequestOn(player.Variables.characterVoiceList.FindById(args.CharaID), args.VoiceID);
}
VELDEN_TALK_FUNCTION(TalkTagCharacterVoice)

struct MonsterSoundArgs {
  static constexpr auto Form = "<monsterSound, , 0>";
  ResourceId<TalkResource::MONSTER_SOUND> MonsterID;
  std::int32_t SoundID = 0;
};
void TalkTagMonsterSound(const MonsterSoundArgs& args, TalkScriptManager& player) {
  RequestOn(player.Variables.monsterSoundList.FindById(args.MonsterID), args.SoundID);
}
VELDEN_TALK_FUNCTION(TalkTagMonsterSound)

struct TrustVoiceArgs {
  static constexpr auto Form = "<trustVoice, , 1>";
  ResourceId<TalkResource::TRUST_VOICE> CharaID;
  std::int32_t VoiceID = 0;
};
void TalkTagTrustVoice(const TrustVoiceArgs& args, TalkScriptManager& player) {
  RequestOn(player.Variables.trustVoiceList.FindById(args.CharaID), args.VoiceID);
  player.TrustVoiceId = args.CharaID.id;
  player.TrustVoiceNo = args.VoiceID;
}
VELDEN_TALK_FUNCTION(TalkTagTrustVoice)

struct SeArgs {
  static constexpr auto Form = "<se, 0>", Sound = "se";
  std::int32_t SoundID = 0;
};
void TalkTagSe(const SeArgs& args, TalkScriptManager& player) {
  RequestOn(player.Variables.effectPlayer, args.SoundID);
}
VELDEN_TALK_FUNCTION(TalkTagSe)

struct SpSeArgs {
  static constexpr auto Form = "<spse, 0>", Sound = "spse";
  std::int32_t SoundID = 0;
};
void TalkTagSpSe(const SpSeArgs& args, TalkScriptManager& player) {
  RequestOn(player.Variables.scriptPlayerSounds, args.SoundID);
}
VELDEN_TALK_FUNCTION(TalkTagSpSe)

struct ChapterSoundArgs {
  static constexpr auto Form = "<chapterLimitedSound, , 0>", Sound = "chapterLimited";
  String ChapterName = "";
  std::int32_t VoiceID = 0;
};
void TalkTagChapterLimitedSound(const ChapterSoundArgs& args, TalkScriptManager& player) {
  RequestOn(player.Variables.chapterLimitedSoundList.FindById(args.ChapterName.Replace("_demo_srqr", "")),
            args.VoiceID);
}
VELDEN_TALK_FUNCTION(TalkTagChapterLimitedSound)

void FadeStreamIn(Ptr<StreamPlayer> streams, std::int32_t soundNumber, std::int32_t milliseconds) {
  if (!streams) return;
  float decibels = 1;
  if (const auto& table = streams->Table()) {
    auto row = std::ranges::find_if(table->rows, [&](auto& each) { return each->soundNumber == soundNumber; });
    if (row != table->rows.end()) decibels = (*row)->volume;
  }
  streams->PlayMusic(soundNumber);
  streams->FadeIn(soundNumber, AnyCaller, milliseconds, decibels, /*isLinear=*/false);
}

// Rows 0 to 2 of a talk's tables are the short, medium and long fade.
bool IsFadeRow(std::int32_t soundNumber) { return soundNumber >= 0 && soundNumber <= 2; }

void StopPlayingStreams(StreamPlayer& streams) {
  for (const auto& voice : Audio::GetAudioManager()->StreamVoices())
    if (voice.isInUse && voice.row) streams.Stop(voice.row->soundNumber);
}

void FadeStreamOut(Ptr<StreamPlayer> streams, std::int32_t soundNumber) {
  if (!streams) return;
  if (IsFadeRow(soundNumber))
    streams->Request(soundNumber);
  else
    StopPlayingStreams(*streams);
}

struct BgmFadeInArgs {
  static constexpr auto Form = "<BGMFadeIn, 0, 0>", Sound = "bgm";
  std::int32_t BgmID = 0, FadeTime = 0;
};
void TalkTagBGMFadeIn(const BgmFadeInArgs& args, TalkScriptManager& player) {
  FadeStreamIn(player.Variables.musicPlayer, args.BgmID, args.FadeTime);
}
VELDEN_TALK_FUNCTION(TalkTagBGMFadeIn)

struct BgmFadeOutArgs {
  static constexpr auto Form = "<BGMFadeOut, 0>", Sound = "bgm";
  std::int32_t BgmID = 0;
};
void TalkTagBGMFadeOut(const BgmFadeOutArgs& args, TalkScriptManager& player) {
  FadeStreamOut(player.Variables.musicPlayer, args.BgmID);
}
VELDEN_TALK_FUNCTION(TalkTagBGMFadeOut)

struct CommonBgmFadeInArgs {
  static constexpr auto Form = "<CommonBGMFadeIn, 10, 0>";
  std::int32_t BgmID = 0, FadeTime = 0;
};
void TalkTagCommonBGMFadeIn(const CommonBgmFadeInArgs& args, TalkScriptManager&) {
  FadeStreamIn(Audio::MenuMusicPlayer(), args.BgmID, args.FadeTime);
}
VELDEN_TALK_FUNCTION(TalkTagCommonBGMFadeIn)

struct CommonBgmFadeOutArgs {
  static constexpr auto Form = "<CommonBGMFadeOut, 0>";
  std::int32_t BgmID = 0;
};
void TalkTagCommonBGMFadeOut(const CommonBgmFadeOutArgs& args, TalkScriptManager&) {
  Ptr<StreamPlayer> streams = Audio::MenuMusicPlayer();
  if (!streams) return;
  if (IsFadeRow(args.BgmID))
    streams->Stop(args.BgmID);
  else
    StopPlayingStreams(*streams);
}
VELDEN_TALK_FUNCTION(TalkTagCommonBGMFadeOut)

struct EnvFadeInArgs {
  static constexpr auto Form = "<ENVFadeIn, 0, 0>", Sound = "env";
  std::int32_t EnvID = 0, FadeTime = 0;
};
void TalkTagENVFadeIn(const EnvFadeInArgs& args, TalkScriptManager& player) {
  FadeStreamIn(player.Variables.ambiencePlayer, args.EnvID, args.FadeTime);
}
VELDEN_TALK_FUNCTION(TalkTagENVFadeIn)

struct EnvFadeOutArgs {
  static constexpr auto Form = "<ENVFadeOut, 0>", Sound = "env";
  std::int32_t EnvID = 0;
};
void TalkTagENVFadeOut(const EnvFadeOutArgs& args, TalkScriptManager& player) {
  FadeStreamOut(player.Variables.ambiencePlayer, args.EnvID);
}
VELDEN_TALK_FUNCTION(TalkTagENVFadeOut)

Ptr<StreamPlayer> ChapterStreams(const TalkScriptVariables& variables, const String& chapterName) {
  return chapterName.Contains("demo_sp") ? variables.chapterMusic : variables.chapterAmbience;
}

struct ChapterFadeInArgs {
  static constexpr auto Form = "<chapterLimitedSoundFadeIn, , 0, 0>", Sound = "chapterLimitedFade";
  String ChapterName = "";
  std::int32_t VoiceID = 0, FadeTime = 0;
};
void TalkTagChapterLimitedSoundFadeIn(const ChapterFadeInArgs& args, TalkScriptManager& player) {
  FadeStreamIn(ChapterStreams(player.Variables, args.ChapterName), args.VoiceID, args.FadeTime);
}
VELDEN_TALK_FUNCTION(TalkTagChapterLimitedSoundFadeIn)

struct ChapterFadeOutArgs {
  static constexpr auto Form = "<chapterLimitedSoundFadeOut, 0, >", Sound = "chapterLimitedFade";
  std::int32_t FadeRow = 0;
  String ChapterName = "";
};
void TalkTagChapterLimitedSoundFadeOut(const ChapterFadeOutArgs& args, TalkScriptManager& player) {
  FadeStreamOut(ChapterStreams(player.Variables, args.ChapterName), args.FadeRow);
}
VELDEN_TALK_FUNCTION(TalkTagChapterLimitedSoundFadeOut)

struct BgmStopOnMenuArgs {
  static constexpr auto Form = "<bgmStopOnMenu>";
};
class TalkTagBgmStopOnMenu : public TalkTag<BgmStopOnMenuArgs> {
  void Start() override { _scriptPlayer->PauseSoundsInMenu(); }
  void UpdateHolding() override { ReleaseScript(); }
};
VELDEN_TALK_TAG(TalkTagBgmStopOnMenu)

}  // namespace
}  // namespace velden

// The scenery and the music of each wave.
#pragma once
#include <map>

#include "battle/staging/screen_part.h"

namespace velden {

class StreamPlayer;

class BattleScenery : public ScreenPart<BattleScenery> {
 public:
  static constexpr auto CommonMusicTable = "Sound/bgm/battle/snd_bgm_bat_stqr";

  static BattleScenery* Current();  // of the battle that is shown, or null
  const Ptr<GameObject>& StageModel() const { return _stageModel; }
  int MusicNumber = -1;                   // the wave's music, once it has been started
  static int MusicOfWave(int waveIndex);  // from 0; -1: there is none
  static String MusicTableOf(int musicNumber);

  void On(const cue::Moment& moment);
  void On(const cue::TurnAnnouncement&);
  bool IsBusy(Lane lane) const override { return lane == Lane::LOADING && !_load.IsOver(); }

 private:
  Task LoadStageAndMusic();
  Task CreateStage(String name);
  void MatchBackground() const;
  Task LoadMusic(String tablePath);
  void StartMusic(int musicNumber);
  void PreloadComingMusic();
  Ptr<StreamPlayer> MusicPlayerFor(int musicNumber);

  Ptr<GameObject> _stageModel;
  String _backgroundId = "";
  std::map<String, Ptr<StreamPlayer>> _players;
  StartedTask _load;
};

// Darkens the stage behind a tag's skill. That multiplies its colors, so each darkening must be undone once.
struct StageDarkness {
  static void SetDarkened(const Ptr<GameObject>& stage, bool isDark);
  // The stage's particles. The eco mode never shows them.
  static void SetParticlesShown(const GameObject& stage, bool isActive);
};

}  // namespace velden

// The riders' voices, the monsters' cries, the sounds that belong to no visible effect, and the mix of each moment.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class SoundPlayer;
class EnemySilencing;

// The tables of the interface's own sounds. A battle loads only those that it needs.
enum class UiSounds { COMMON, DISASTER, TOWER };

class BattleSounds : public ScreenPart<BattleSounds> {
 public:
  static constexpr float SecondsBetweenCries = 8, SecondsAheadOfFirstCry = 7;

  BattleSounds();
  ~BattleSounds() override;

  // A unit whose model has no sound player stays silent.
  static void PlayUnitSound(const BaseBattleUnit& unit, int soundNumber);  // of the common table
  static void PlayRiderVoice(const BaseBattleUnit& unit, int soundNumber);
  static void PlayUiSound(UiSounds table, int soundNumber);  // silent without its table, or without a screen
  const Ptr<SoundPlayer>& UiPlayer(UiSounds table) const { return _uiPlayers[SlotOf(table)]; }

  void Init() override { _load = StartTask(Load()); }
  void On(const cue::RiderVoice& voice) { PlayRiderVoice(*voice.unit, voice.number); }
  void On(const cue::ReactionVoice& voice);
  void On(const cue::EffectLine& line);
  void On(const cue::Timeline& timeline);
  void On(const cue::SkillSelect& select) { _waitingUnit = select.unit; }
  void On(const cue::TargetSelect&) { _waitingUnit = nullptr; }
  void On(const cue::Controls& controls);
  void On(const cue::Halt& halt);
  void On(const cue::Moment& moment);
  void On(const cue::ActionMoment& moment);
  bool IsBusy(Lane lane) const override { return lane == Lane::LOADING && !_load.IsOver(); }
  void Update() override;
  void Destroyed() override;

 private:
  Task Load();
  TaskOf<SoundPlayer*> LoadPlayer(String name, String path);
  bool TakeTurnToCry(cue::ReactionVoice::Number number);
  void BeginBossDefeat(const BaseBattleUnit& boss);
  void EndBossDefeat();

  std::array<Ptr<SoundPlayer>, 3> _uiPlayers;  // by UiSounds; null: it has none
  StartedTask _load;
  bool _isHalted = false;
  const BaseBattleUnit* _waitingUnit = nullptr;  // until the player has chosen its skill
  float _secondsSinceCry = 0;
  double _woundedTime = -1;  // when units were last struck together
  int _woundedCount = 0;     // how many were struck then
  std::vector<EnemySilencing> _silencings;
};

// Replaces the system sounds by a collaboration's own, from its battle to the end of the result.
class BattleSystemSoundOverride : public Component {
 public:
  static bool IsNeeded();
  Task Load();
  void Destroyed() override;

 private:
  bool _isLoaded = false;
};

}  // namespace velden

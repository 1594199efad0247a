#include "battle/staging/battle_sounds.h"

#include "basics/define.h"
#include "basics/kept_objects.h"
#include "battle/staging/battle_screen.h"
#include "battle/staging/unit_figure.h"
#include "battle/staging/unit_sound_players.h"
#include "combat/battle.h"
#include "combat/skills/active_effect.h"
#include "combat/units/battle_units.h"
#include "engine/assets/shipped.h"
#include "engine/audio/audio_mixer.h"
#include "master/battle/active_effect_kinds.h"
#include "master/enums/quests.h"
#include "sound/audio.h"
#include "state/modes/tower_schedule.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/life_span.h"

namespace velden {
namespace {

using Snapshot = AudioMixerManager::SNAPSHOT_TYPE;
using CommonSound = SoundNumbers::SndBtlCom;

constexpr float QuickMix = 0.25f, SlowMix = 1;
constexpr int PlayerAttackCall = 100, EnemyAttackCall = 101;

void ChangeMix(Snapshot snapshot, float seconds) { Audio::GetAudioMixerManager()->SetSceneSnapshot(snapshot, seconds); }

void SetMasterVolume(std::optional<float> decibels) {  // none: the present mix decides again
  constexpr auto Name = "Volume_Master";
  auto mixer = Shipped::Load<AudioMixer>("Sound/AudioMixer/AudioMixer");
  if (mixer) decibels ? mixer->SetVolume(Name, *decibels) : mixer->ReleaseVolume(Name);
}

bool IsDisasterQuest() {
  return BattleCommon::QuestManager->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
}

// `mixes` has one for each unit number, which brings out that unit's sounds.
Snapshot MixOfLastActor(std::initializer_list<Snapshot> mixes) {
  auto unitNo = static_cast<std::size_t>(BattleCommon::Battle->units.LatestActingPlayerNo());
  return mixes.begin()[unitNo < mixes.size() ? unitNo : 0];
}

Snapshot MixOfVictory() {
  using enum Snapshot;
  if (!BattleCommon::IsRaidBattle())
    return MixOfLastActor({BATTLE_RESULT_UNIT1, BATTLE_RESULT_UNIT2, BATTLE_RESULT_UNIT3});
  return MixOfLastActor({BATTLE_RESULT_03_UNIT1, BATTLE_RESULT_03_UNIT2, BATTLE_RESULT_03_UNIT3, BATTLE_RESULT_03_UNIT1,
                         BATTLE_RESULT_03_UNIT1, BATTLE_RESULT_03_UNIT1, BATTLE_RESULT_03_UNIT7, BATTLE_RESULT_03_UNIT8,
                         BATTLE_RESULT_03_UNIT9});
}

void PlayRiderSound(const BaseBattleUnit& unit, AUDIO_CATEGORY category, int soundNumber) {
  if (unit.IsMonsterOnly())
    SoundLog::Warning("ライダーボイスのソフトコールでモンスター単体のユニットが呼ばれました。");
  else if (Ptr<SoundPlayer> player = RiderSoundPlayer(unit))
    player->Request(soundNumber, category, unit.Figure->Rider);
  else
    SoundLog::Warning("AudioRequestの取得に失敗。");
}

void PlayMonsterSound(const BaseBattleUnit& unit, AUDIO_CATEGORY category, int soundNumber) {
  if (Ptr<SoundPlayer> player = MonsterSoundPlayer(unit))
    player->Request(soundNumber, category, unit.Figure->Rider);
  else
    SoundLog::Warning("AudioRequestの取得に失敗。");
}

}  // namespace

BattleSounds::BattleSounds() = default;
BattleSounds::~BattleSounds() = default;

void BattleSounds::PlayUnitSound(const BaseBattleUnit& unit, int soundNumber) {
  if (Ptr<SoundPlayer> player = UnitSoundPlayer(unit)) player->Request(soundNumber, AUDIO_CATEGORY::COMMON, nullptr);
}

void BattleSounds::PlayUiSound(UiSounds table, int soundNumber) {
  BattleScreen* screen = BattleScreen::Current();
  if (!screen) return;
  if (Ptr<SoundPlayer> player = screen->Get<BattleSounds>()->UiPlayer(table)) player->Request(soundNumber);
}

void BattleSounds::PlayRiderVoice(const BaseBattleUnit& unit, int soundNumber) {
  PlayRiderSound(unit, AUDIO_CATEGORY::RIDER_VOICE, soundNumber);
}

TaskOf<SoundPlayer*> BattleSounds::LoadPlayer(String name, String path) {
  auto* player = gameObject().NewChild(name)->Add<SoundPlayer>();
  co_await player->LoadAndWait(path, LifeSpan::IN_BATTLES);
  co_return player;
}

Task BattleSounds::Load() {
  constexpr auto CommonTable = "Sound/se/btl_ui/snd_btl_ui_srqr";
  Ptr<SoundPlayer>& common = _uiPlayers[SlotOf(UiSounds::COMMON)];
  common = co_await LoadPlayer("UiCommonRequestObj", Audio::QuestSoundPath(CommonTable));
  if (!common->Table()) co_await common->LoadAndWait(CommonTable);
  if (IsDisasterQuest())
    _uiPlayers[SlotOf(UiSounds::DISASTER)] =
        co_await LoadPlayer("UiDragonQuestRequestObj", "Sound/se/btl_ryutensai_ui/snd_btl_ryutensai_ui_srqr");
  if (BattleCommon::IsRaidBattle())
    _uiPlayers[SlotOf(UiSounds::TOWER)] =
        co_await LoadPlayer("UiTowerRequestObj", "Sound/se/btl_tower_ui/snd_btl_tower_ui_srqr");

  auto kept = KeptObjects::Instance();
  if (BattleSystemSoundOverride::IsNeeded() && !kept->Get<BattleSystemSoundOverride>()) {
    auto* sounds = World::Current().Create<BattleSystemSoundOverride>("SeOverride");
    co_await sounds->Load();
    auto scenes = List<String>::Empty();
    for (const char* scene : Common::Define::BattleSoundScenes) scenes.Add(scene);
    kept->KeepIn(sounds->gameObject(), scenes);
  }
  co_await Audio::LoadCollaboSoundPlayer(LifeSpan::IN_BATTLES);
  if (TowerSchedule::IsTowerOpen(/*alsoForResults=*/true)) co_await Audio::LoadTowerSoundPlayer();
}

void BattleSounds::On(const cue::ReactionVoice& voice) {
  auto speak = [this, voice] {
    if (TakeTurnToCry(voice.number)) PlayRiderVoice(*voice.unit, voice.number);
  };
  voice.unit->Figure->StartTask(Later(voice.delay, Guard(this, speak)));
}

// When a party is struck together, only two of it are heard: more would drown everything else.
bool BattleSounds::TakeTurnToCry(cue::ReactionVoice::Number number) {
  constexpr double Together = 0.2;
  constexpr int MostTogether = 2;
  if (number < cue::ReactionVoice::DAMAGE_S || number > cue::ReactionVoice::DAMAGE_L) return true;
  double now = World::Current().time;
  if (now - _woundedTime > Together) {
    _woundedTime = now;
    _woundedCount = 0;
  }
  return ++_woundedCount <= MostTogether;
}

void BattleSounds::On(const cue::EffectLine& line) {
  if (line.outcome != EFFECT_OUTCOME::HIT || line.effect->Kind != EnumBattleEffectActiveSkillEffect::RUN_AWAY) return;
  for (const BaseBattleUnit* unit : line.units) PlayUnitSound(*unit, CommonSound::SND_BTL_COM_EF_ESCAPE);
}

void BattleSounds::On(const cue::Timeline& timeline) {
  const BaseBattleUnit& unit = *timeline.unit;
  if (timeline.type == PLAY_TIMELINE_TYPE::SKILL) {
    ChangeMix(Snapshot::BATTLE_SCENE, QuickMix);
  } else if (timeline.type == PLAY_TIMELINE_TYPE::RIDER_RIDE_CUTIN) {
    PlayRiderSound(unit, AUDIO_CATEGORY::COMMON, CommonSound::SND_BTL_COM_TAG_RIDER_FX);
    PlayRiderVoice(unit, SoundNumbers::SndBtlRiderVoice::SND_VO_BTL_CALL_TAG);
  } else if (timeline.type == PLAY_TIMELINE_TYPE::MONSTER_TAG_CUTIN) {
    PlayMonsterSound(unit, AUDIO_CATEGORY::COMMON, CommonSound::SND_BTL_COM_TAG_MON_DUSH);
    PlayMonsterSound(unit, AUDIO_CATEGORY::MONSTER, SoundNumbers::SndBtlMonster::SND_SE_BTL_CALL_MO_TAGDUSH);
  }
}

// More sounds overlap at the top speed, and in raids, where twice as many fight.
void BattleSounds::On(const cue::Controls& controls) {
  constexpr float Raid = -0.3f, TopSpeed = -2, RaidAtTopSpeed = -3.3f;
  std::optional<float> master;
  if (BattleCommon::IsRaidBattle())
    master = IsTopSpeed(controls) ? RaidAtTopSpeed : Raid;
  else if (IsTopSpeed(controls))
    master = TopSpeed;
  SetMasterVolume(master);
}

void BattleSounds::On(const cue::Halt& halt) {
  _isHalted = halt.isHalted;
  if (_isHalted)
    Audio::GetAudioManager()->PauseAllSe();
  else
    Audio::GetAudioManager()->ResumeAllSe();
  ChangeMix(_isHalted ? Snapshot::BATTLE_OPTION : Snapshot::BATTLE_BASE, QuickMix);
}

void BattleSounds::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  switch (moment.kind) {
    case RAID_BOSS_APPEARS:
      if (moment.unit->Figure->Motions.IsMonsterIn(MonsterMotionId::WAIT))
        ChangeMix(Snapshot::BATTLE_WARNING_03, SlowMix);
      break;
    case BOSS_WAVE:
      if (moment.unit) ChangeMix(IsDisasterQuest() ? Snapshot::BATTLE_WARNING_02 : Snapshot::BATTLE_WARNING, SlowMix);
      break;
    case BOSS_WAVE_END:
      ChangeMix(Snapshot::BATTLE_BASE, SlowMix);
      break;
    case COMMAND_CALL:
      PlayUiSound(UiSounds::COMMON, SoundNumbers::SndBtlUi::SND_BTL_UI_CHARABACK);
      _secondsSinceCry = SecondsAheadOfFirstCry;
      break;
    case CHOICE_BY_AUTO:
      _waitingUnit = nullptr;
      break;
    case ENEMIES_DOWN:
      ChangeMix(MixOfVictory(), SlowMix);
      break;
    case BOSS_DEFEAT:
      BeginBossDefeat(*moment.unit);
      break;
    case LEAVING:
      if (_isHalted) On(cue::Halt{false});
      break;
    case PARTY_WINS:
      EndBossDefeat();
      break;
    case TURNS_OVER:
    case RETIRING:
    case PARTY_DOWN:
      _waitingUnit = nullptr;
      ChangeMix(Snapshot::BATTLE_RESULT_LOSE, SlowMix);
      break;
    default:
      break;
  }
}

void BattleSounds::On(const cue::ActionMoment& moment) {
  if (moment.kind == cue::ActionMoment::DAMAGE_BEGINS) ChangeMix(Snapshot::BATTLE_BASE, QuickMix);
  if (moment.kind != cue::ActionMoment::ATTACK_SOUND) return;
  if (Ptr<SoundPlayer> calls = Audio::CollaboSoundPlayer())
    calls->Request(moment.unit->IsPlayerOrFriend() ? PlayerAttackCall : EnemyAttackCall);
}

// The other enemies fall silent.
void BattleSounds::BeginBossDefeat(const BaseBattleUnit& boss) {
  using enum Snapshot;
  ChangeMix(MixOfLastActor({BATTLE_RESULT_02_UNIT1, BATTLE_RESULT_02_UNIT2, BATTLE_RESULT_02_UNIT3}), SlowMix);
  for (int enemy = 0; enemy < AudioMixerManager::ENEMY_VOLUME_NUM; ++enemy)
    if (BattleUnits::FirstEnemyNo + enemy != boss.UnitNo)
      _silencings.emplace_back(static_cast<AudioMixerManager::ENEMY_VOLUME>(enemy), QuickMix).Start();
}

void BattleSounds::EndBossDefeat() {
  if (_silencings.empty()) return;
  if (Ptr<SoundPlayer> player = UiPlayer(UiSounds::DISASTER))
    player->KeyOff(SoundNumbers::SndBtlDisasterUi::SND_BTL_UI_DISASTER_WIN);
  for (EnemySilencing& fade : std::exchange(_silencings, {})) fade.End();
}

void BattleSounds::Update() {
  for (EnemySilencing& fade : _silencings) fade.Update();
  if (!_waitingUnit || _isHalted) return;
  _secondsSinceCry += World::Current().unscaledDeltaTime;
  if (_secondsSinceCry < SecondsBetweenCries) return;
  _secondsSinceCry = 0;
  PlayMonsterSound(*_waitingUnit, AUDIO_CATEGORY::MONSTER, SoundNumbers::SndBtlMonster::SND_SE_BTL_CALL_MO_COMMAND);
}

void BattleSounds::Destroyed() {
  for (EnemySilencing& fade : _silencings) fade.End();  // otherwise the next battle's enemies would be silent
  SetMasterVolume({});
}

bool BattleSystemSoundOverride::IsNeeded() { return !QuestManager::CurrentCollaboId().IsNullOrEmpty(); }

Task BattleSystemSoundOverride::Load() {
  if (!IsNeeded()) co_return;
  co_await Audio::LoadCollaboSystemPlayer();
  _isLoaded = true;
}

void BattleSystemSoundOverride::Destroyed() {
  if (_isLoaded) Audio::DestroyCollaboSystemPlayer();
}

}  // namespace velden

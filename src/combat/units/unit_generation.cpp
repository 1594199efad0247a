// Makes the units of the player's party, of a friend's, and of each wave.
#include <optional>

#include "api/party/party.h"
#include "api/quest/battle_start.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/core/trace.h"
#include "combat/rules/battle_missions.h"
#include "combat/rules/wave_counter.h"
#include "combat/units/battle_units.h"
#include "combat/units/enemy_record.h"
#include "master/battle/enemies.h"
#include "master/battle/player_parties.h"
#include "master/enums/yes_or_no.h"
#include "master/raid/guardian_dragons.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stats.h"
#include "state/quest/quest_manager.h"
#include "state/roster/party_records.h"
#include "state/roster/table_lookups.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/assets/model_names.h"

namespace velden {
namespace {

constexpr int PartySize = BattleUnits::PartySize;
constexpr int FirstSharedRiderResource = 800;  // from here on, one figure stands for many nameless riders

using Wave = std::vector<BattleEnemyUnitRecord>;

template <class Tag>
std::vector<Ref<Tag>> FilledSlots(const Array<Ref<Tag>>& tags) {
  std::vector<Ref<Tag>> filled;
  if (tags.IsNull()) return filled;
  for (const auto& tag : tags)
    if (UnitStats::IsWholeTag(tag) && filled.size() < PartySize) filled.push_back(tag);
  return filled;
}

void TakePlace(BaseBattleUnit& unit, int firstNo, int index, std::size_t unitCount) {
  unit.UnitNo = firstNo + index;
  unit.PosNo = BattleUnits::PositionInParty(firstNo, index, static_cast<int>(unitCount));
  ShowCue(cue::LoadModels{&unit});
}

bool ReachesRecommendedPower(const QuestManager* quest, std::uint32_t combatPower) {
  return quest && quest->CurrentSummary && combatPower >= quest->CurrentSummary->RecomCombatPower;
}

Ref<CommonPartyInfo> PartyOf(const Battle& battle) {
  const QuestManager* quest = battle.quest;
  if (!quest) {
    if (!battle.isTutorial) Log::Error("味方パーティ生成時にクエストマネージャーがNULL");
    return VeldenManager::SelectedParty();
  }
  auto fixed = MasterBattlePlayerParty::LentFor(quest->QuestCategory, quest->QuestId);
  if (!fixed) {
    BATTLE_TRACE("味方固定パーティーを取得出来なかったので選択したパーティを生成");
    return quest->IsRaidBattle() ? RaidParties::GetRaidParty() : VeldenManager::SelectedParty();
  }
  BATTLE_TRACE("味方固定パーティーを取得 : {0} でパーティを生成", fixed->Id);
  return PartyRecords::CreateLentPartyInfo(*fixed);
}

template <class Enemies>
bool AddEnemyOf(Wave& wave, const String& id, bool isBoss) {
  auto row = Enemies::Instance().Get(id);
  BattleEnemyUnitRecord record;
  if (!row || !record.Load(*row, isBoss)) return false;
  wave.push_back(std::move(record));
  return true;
}

// False: the slot names an enemy that can't be made.
bool AddEnemySlot(Wave& wave, std::uint32_t enemyType, const String& id, std::uint32_t bossFlag) {
  if (!IsId(id)) return true;
  BATTLE_TRACE("EnemyUnitId:{0}", id);
  bool isBoss = bossFlag == SlotOf(YesOrNo::YES);
  if (enemyType == SlotOf(EnumBattleEnemyType::TAVRIN)) return AddEnemyOf<MasterBattleEnemyTavrin>(wave, id, isBoss);
  if (enemyType == SlotOf(EnumBattleEnemyType::TAG)) return AddEnemyOf<MasterBattleEnemyTag>(wave, id, isBoss);
  Log::Error(Format("The enemy {0} is of no known kind: {1}", id, enemyType));
  return false;
}

bool HasSharedRider(const BattleEnemyUnitRecord& record) {
  std::int32_t number = 0;
  return TryParse(ModelNames::PersonIn(record.MasterRiderResourceId).view(), number) &&
         number >= FirstSharedRiderResource;
}

// Riders of one shared figure get different voices. They are drawn from the world's random numbers, not the battle's.
void DealVoices(Wave& wave) {
  for (auto record = wave.begin(); record != wave.end(); ++record) {
    if (!HasSharedRider(*record)) continue;
    FixedList<int, PartySize> voices{0, 1, 2};
    for (auto earlier = wave.begin(); earlier != record; ++earlier)
      if (earlier->MasterRiderResourceId == record->MasterRiderResourceId)
        voices.RemoveAll([&](int voice) { return voice == earlier->VoiceOffset; });
    record->VoiceOffset = voices[World::Current().random.Range(0, voices.Count())];
  }
}

void AddWave(Battle& battle, const Wave& wave, float hpRate, float paramRate) {
  for (std::size_t i = 0; i < wave.size(); ++i) {
    UnitEnemy& enemy = battle.units.AddUnit(std::make_unique<UnitEnemy>(&battle));
    enemy.Load(wave[i], hpRate, paramRate);
    TakePlace(enemy, BattleUnits::FirstEnemyNo, static_cast<int>(i), wave.size());
  }
}

// Between two rows of its table, the boss's values grow evenly. Its HP always come from the server: a boss that many
// players fight has a multiple of its row's.
std::optional<MasterRaidGuardianDragonRecord> BossAtLevel(const OutputRaidBattleStart& raid) {
  using Row = MasterRaidGuardianDragonRecord;
  auto rows = GroupOrderedBy<MasterRaidGuardianDragon>(raid.MasterRaidBossId, &Row::Level);
  if (rows.empty()) {
    MasterRaidGuardianDragon::Instance().Get(raid.MasterRaidBossId, raid.RaidBossLevel);  // reports the missing key
    return std::nullopt;
  }
  std::size_t index = 0;
  while (index + 1 < rows.size() && rows[index + 1]->Level <= raid.RaidBossLevel) ++index;
  Row boss = *rows[index];
  boss.Hp = raid.MaxHp;
  if (index + 1 == rows.size() || raid.RaidBossLevel <= boss.Level) return boss;
  const Row& upper = *rows[index + 1];
  float share = static_cast<float>(raid.RaidBossLevel - boss.Level) / static_cast<float>(upper.Level - boss.Level);
  for (auto column : {&Row::ProficiencyExp, &Row::Attack, &Row::Defense, &Row::Intelligence, &Row::Speed}) {
    auto from = static_cast<float>(boss.*column), to = static_cast<float>(upper.*column);
    boss.*column = static_cast<std::uint32_t>(RoundTowardZero(from + (to - from) * share));
  }
  return boss;
}

}  // namespace

// One unit stands in the middle, two stand on the outer places.
int BattleUnits::PositionInParty(int firstPosition, int index, int unitCount) {
  if (unitCount < index) {
    BATTLE_TRACE("想定していない値が返ってきています");
    return firstPosition;
  }
  if (unitCount == 1) return firstPosition + 1;
  if (unitCount == 2) return index == 1 ? firstPosition + 2 : firstPosition;
  return unitCount == PartySize ? firstPosition + index : firstPosition;
}

void BattleUnits::GeneratePlayers() {
  Ref<CommonPartyInfo> party = PartyOf(_battle);
  bool hasRecommendedPower = ReachesRecommendedPower(
      _battle.quest, _battle.IsRaid() ? TowerStats::PartyPower(TowerCommon::CurrentTowerId(), party->TagListArray)
                                      : UnitStats::GetCombatPower(party->TagListArray));
  auto tags = FilledSlots(party->TagListArray);
  for (const auto& tag : tags) {
    auto unit = std::make_unique<UnitPlayer>(&_battle);
    unit->LoadPlayersTag(tag, hasRecommendedPower, party->PartySkill);
    TakePlace(*unit, 0, PlayerList.Count(), tags.size());
    _battle.missions.SetRiderRole(unit->UnitNo, unit->RiderRoleType);
    _battle.missions.SetTavrinRole(unit->UnitNo, unit->TavrinRoleType);
    AddUnit(std::move(unit));
  }
}

void BattleUnits::GenerateFriends() {
  Ref<CommonRaidSupportParty> party = RaidParties::GetRaidSupportParty();
  if (!party) return;
  auto tags = FilledSlots(party->TagListArray);
  std::uint32_t combatPower = 0;
  for (const auto& tag : tags) combatPower += TowerStats::SupportTagPower(TowerCommon::CurrentTowerId(), tag);
  for (const auto& tag : tags) {
    auto unit = std::make_unique<UnitPlayer>(&_battle);
    unit->LoadFriendsTag(tag, ReachesRecommendedPower(_battle.quest, combatPower));
    TakePlace(*unit, FirstFriendNo, FriendList.Count(), tags.size());
    AddUnit(std::move(unit));
  }
}

bool BattleUnits::GenerateEnemies(BATTLE_TYPE battleType) {
  EnemyList.Clear();
  if (battleType == BATTLE_TYPE::DEBUG) return GenerateTestWave();
  return _battle.IsRaid() ? GenerateRaidBoss() : GenerateQuestEnemies();
}

bool BattleUnits::GenerateQuestEnemies() {
  const QuestManager* quest = _battle.quest;
  int index = _battle.waves.WaveNo - 1;
  if (!quest || index < 0 || index >= quest->BlockList.Count()) return false;
  const CommonQuestBattleBlock& block = *quest->BlockList[index];
  auto party = MasterBattleEnemyParty::Instance().Get(block.MasterBattleEnemyPartyId);
  if (!party) return false;
  Wave wave;
  wave.reserve(PartySize);
  bool isWhole = true;
  for (auto& slot : SlotsOf(*party)) isWhole &= AddEnemySlot(wave, slot.type, slot.id, slot.isBoss);
  DealVoices(wave);
  AddWave(_battle, wave, static_cast<float>(block.HpRate), static_cast<float>(block.ParamRate));
  return isWhole && !wave.empty();
}

bool BattleUnits::GenerateRaidBoss() {
  const Ref<OutputRaidBattleStart>& raid = _battle.quest->RaidBattleInfo;
  auto row = raid ? BossAtLevel(*raid) : std::nullopt;
  BattleEnemyUnitRecord record;
  if (!row || !record.Load(*row, /*isBoss=*/true)) return false;
  UnitEnemy& boss = AddUnit(std::make_unique<UnitEnemy>(&_battle));
  boss.LoadRaidBoss(record, raid->CurrentHp);
  TakePlace(boss, FirstEnemyNo, 0, 1);
  return true;
}

// The test wave is the first three enemy tags of their table.
bool BattleUnits::GenerateTestWave() {
  Wave wave;
  for (const auto& row : MasterBattleEnemyTag::Instance().Records())
    if (wave.size() < PartySize && !AddEnemyOf<MasterBattleEnemyTag>(wave, row.Id, /*isBoss=*/false))
      Log::Warning(Format("MasterBattleEnemyTagRecordの取得失敗 : {0}", row.Id));
  AddWave(_battle, wave, BattleCommon::WholeAmount, BattleCommon::WholeAmount);
  return !wave.empty();
}

}  // namespace velden

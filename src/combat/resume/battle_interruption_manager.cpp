#include "combat/resume/battle_interruption_manager.h"

#include "api/quest/battle_logs.h"
#include "combat/core/battle_common.h"
#include "combat/core/trace.h"
#include "combat/resume/battle_records.h"
#include "combat/resume/unit_snapshot.h"
#include "net/codec/codec.h"
#include "storage/local_save_manager.h"

namespace velden {

auto BattleInterruptionManager::LoadStoredBattle(const String& questId, const String& questUniqueId) -> CHECK_RESULT {
  ForgetRecord();
  _masks = RecordMasks(questId, questUniqueId);
  std::string bytes = LocalSaveManager::Load(BattleCommon::InterruptionFileName);
  if (bytes.empty()) {
    BATTLE_TRACE("中断データが存在しません。");
    return CHECK_RESULT::NONE;
  }
  BATTLE_TRACE("中断データロード完了");
  CHECK_RESULT result = CHECK_RESULT::OTHER_VERSION;
  try {
    _record = Decode<BattleInterruptionData>(bytes);
    _masks.Remove(*_record);
    result = CheckRecord(questUniqueId);
    if (result != CHECK_RESULT::SUCCESS) Log::Warning("使用できない中断データです");
  } catch (const std::exception& error) {
    Log::Warning(Format("中断データの読み込みに失敗しました。\nerr:{0}", error.what()));
  }
  if (result != CHECK_RESULT::SUCCESS) ForgetRecord();
  return result;
}

auto BattleInterruptionManager::CheckRecord(const String& questUniqueId) const -> CHECK_RESULT {
  if (_record->Version != DataVersion) return CHECK_RESULT::OTHER_VERSION;
  if (!HasRightCheckNumbers(*_record)) return CHECK_RESULT::INVALID_DATA;
  if (_record->QuestUniqueIdSum != SumOfCodeUnits(questUniqueId)) return CHECK_RESULT::OTHER_BATTLE;
  return CHECK_RESULT::SUCCESS;
}

bool BattleInterruptionManager::HasValidRecordOf(const String& questUniqueId) const {
  return _record && CheckRecord(questUniqueId) == CHECK_RESULT::SUCCESS;
}

void BattleInterruptionManager::BeginRecord(const String& questId, const String& questUniqueId) {
  BATTLE_TRACE("中断データの初期化。");
  _masks = RecordMasks(questId, questUniqueId);
  _record = NewInterruptionData();
}

// Masks the record only while writing it out, which saves a copy.
void BattleInterruptionManager::Save() {
  if (!_record) return;
  BATTLE_TRACE("中断データ保存");
  WriteCheckNumbers(*_record);
  _masks.Apply(*_record);
  _writer.out.clear();
  WriteValue(_writer, CodecOf<Ref<BattleInterruptionData>>::value, &_record);
  _masks.Remove(*_record);
  LocalSaveManager::TrySave(BattleCommon::InterruptionFileName, _writer.out);
}

void BattleInterruptionManager::Delete() {
  BATTLE_TRACE("中断データ削除");
  ForgetRecord();
  LocalSaveManager::Delete(BattleCommon::InterruptionFileName);
}

Ref<BattleInterruptionUnitData> BattleInterruptionManager::UnitRecordAt(int unitIndex) const {
  return HasUnitRecordAt(unitIndex) ? _record->UnitArray[unitIndex] : NewInterruptionUnitData();
}

List<Ref<CommonDefeatedWave>> BattleInterruptionManager::DefeatedEnemies() const {
  return _record ? ToQuestDefeats(_record->DefeatedWaves) : nullptr;
}

void BattleInterruptionManager::StoreProgress(const BattleProgress& progress, const MissionCounters& missions) {
  if (!_record) return;
  BattleInterruptionData& data = *_record;
  data.Version = DataVersion;
  data.QuestUniqueIdSum = progress.questUniqueIdSum;
  data.WaveNo = progress.wave;
  data.Turn = progress.turn;
  data.TurnOfWave = progress.turnOfWave;
  data.MemoryStoneUsesLeft = progress.memoryStoneUsesLeft;
  data.MemoryStoneCharge = progress.memoryStoneCharge;
  data.PlayedSeconds = progress.battleSeconds;
  data.AutoPlaySeconds = progress.autoPlaySeconds;
  StoreCounters(*data.Mission, missions);
  ForgetChoice();
}

void BattleInterruptionManager::MakeUnitRecords(int unitCount) {
  if (!_record) return;
  _record->UnitArray = Array<Ref<BattleInterruptionUnitData>>::OfLength(unitCount);
  for (auto& unit : _record->UnitArray) unit = NewInterruptionUnitData();
}

void BattleInterruptionManager::StoreUnit(int index, const BaseBattleUnit& unit) {
  if (HasUnitRecordAt(index)) UnitSnapshot::Store(*_record->UnitArray[index], unit);
}

void BattleInterruptionManager::StoreRandomState(const std::array<std::uint32_t, 4>& randomState) {
  if (!_record) return;
  _record->RandomState0 = static_cast<std::int32_t>(randomState[0]);
  _record->RandomState1 = static_cast<std::int32_t>(randomState[1]);
  _record->RandomState2 = static_cast<std::int32_t>(randomState[2]);
  _record->RandomState3 = static_cast<std::int32_t>(randomState[3]);
}

void BattleInterruptionManager::StoreActionOrder(std::span<const int> order, std::span<const int> orderOfTurn) {
  if (!_record) return;
  _record->UnitsStillToAct = Array<std::int32_t>(std::vector(order.begin(), order.end()));
  _record->OrderOfTurn = Array<std::int32_t>(std::vector(orderOfTurn.begin(), orderOfTurn.end()));
}

void BattleInterruptionManager::StoreDefeatedEnemies(const List<Ref<CommonDefeatedWave>>& list) {
  if (_record && !list.IsNullOrEmpty()) _record->DefeatedWaves = ToStoredDefeats(list);
}

void BattleInterruptionManager::StoreChoice(bool isMemoryStoneUse, int skillIndex, int targetNo) {
  if (!_record) return;
  _record->IsMemoryStoneUsed = isMemoryStoneUse;
  _record->SelectedSkillIndex = skillIndex;
  _record->SelectedTargetNo = targetNo;
}

void BattleInterruptionManager::ForgetChoice() {
  if (!_record) return;
  _record->IsMemoryStoneUsed = 0;
  _record->SelectedSkillIndex = NoSkillSelected;
}

}  // namespace velden

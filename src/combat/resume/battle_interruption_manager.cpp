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
  Clear();
  _maskSeed = MaskSeedInterruption(questId, questUniqueId);
  std::string bytes = LocalSaveManager::Load(BattleCommon::INTERRUPTION_DATA_NAME);
  if (bytes.empty()) {
    BATTLE_TRACE("中断データが存在しません。");
    return CHECK_RESULT::NONE;
  }
  BATTLE_TRACE("中断データロード完了");
  CHECK_RESULT result = CHECK_RESULT::VERSION_ERR;
  try {
    _interruptionData = Decode<BattleInterruptionData>(bytes);
    _maskSeed.DecodeValue(*_interruptionData);
    result = CheckRecord(questUniqueId);
    if (result != CHECK_RESULT::SUCCESS) Log::Warning("使用できない中断データです");
  } catch (const std::exception& error) {
    Log::Warning(Format("中断データの読み込みに失敗しました。\nerr:{0}", error.what()));
  }
  if (result != CHECK_RESULT::SUCCESS) Clear();
  return result;
}

auto BattleInterruptionManager::CheckRecord(const String& questUniqueId) const -> CHECK_RESULT {
  if (_interruptionData->Version != DATA_VERSION) return CHECK_RESULT::VERSION_ERR;
  if (!HasRightCheckNumbers(*_interruptionData)) return CHECK_RESULT::INVALID_DATA;
  if (_interruptionData->QuestUniqueIdNumber != SumOfCodeUnits(questUniqueId)) return CHECK_RESULT::UNIQUE_ID_ERR;
  return CHECK_RESULT::SUCCESS;
}

bool BattleInterruptionManager::HasValidRecordOf(const String& questUniqueId) const {
  return _interruptionData && CheckRecord(questUniqueId) == CHECK_RESULT::SUCCESS;
}

void BattleInterruptionManager::BeginRecord(const String& questId, const String& questUniqueId) {
  BATTLE_TRACE("中断データの初期化。");
  _maskSeed = MaskSeedInterruption(questId, questUniqueId);
  _interruptionData = NewInterruptionData();
}

// The record is masked only while it is written out, which spares a copy of it.
void BattleInterruptionManager::Save() {
  if (!_interruptionData) return;
  BATTLE_TRACE("中断データ保存");
  WriteCheckNumbers(*_interruptionData);
  _maskSeed.EncodeValue(*_interruptionData);
  _writer.out.clear();
  WriteValue(_writer, CodecOf<Ref<BattleInterruptionData>>::value, &_interruptionData);
  _maskSeed.DecodeValue(*_interruptionData);
  LocalSaveManager::SaveMark(BattleCommon::INTERRUPTION_DATA_NAME, _writer.out);
}

void BattleInterruptionManager::Delete() {
  BATTLE_TRACE("中断データ削除");
  Clear();
  LocalSaveManager::Delete(BattleCommon::INTERRUPTION_DATA_NAME);
}

Ref<BattleInterruptionUnitData> BattleInterruptionManager::GetUnitData(int unitIndex) const {
  return HasUnitData(unitIndex) ? _interruptionData->UnitArray[unitIndex] : NewInterruptionUnitData();
}

List<Ref<CommonQuestDefeatEnemyInfo>> BattleInterruptionManager::GetQuestDefeatEnemyInfo() const {
  return _interruptionData ? ToQuestDefeats(_interruptionData->QuestDefeatEnemyInfo) : nullptr;
}

void BattleInterruptionManager::StoreProgress(const BattleProgress& param, const MissionCounters& missions) {
  if (!_interruptionData) return;
  BattleInterruptionData& data = *_interruptionData;
  data.Version = DATA_VERSION;
  data.QuestUniqueIdNumber = param.questUniqueIdNumber;
  data.WaveNum = param.waveNum;
  data.TurnNum = param.turnNum;
  data.BlockTurnNum = param.blockTurnNum;
  data.MemoryStornCount = param.memoryStoneCount;
  data.MemoryStornAmount = param.memoryStoneAmount;
  data.BattleTimer = param.battleTimer;
  data.BattleAutoTimer = param.battleAutoTimer;
  StoreCounters(*data.Mission, missions);
  ForgetChoice();
}

void BattleInterruptionManager::InitUnitData(int unitNum) {
  if (!_interruptionData) return;
  _interruptionData->UnitArray = Array<Ref<BattleInterruptionUnitData>>::OfLength(unitNum);
  for (auto& unit : _interruptionData->UnitArray) unit = NewInterruptionUnitData();
}

void BattleInterruptionManager::StoreUnit(int index, const BaseBattleUnit& unit) {
  if (HasUnitData(index)) UnitSnapshot::Store(*_interruptionData->UnitArray[index], unit);
}

void BattleInterruptionManager::SetRandomState(const std::array<std::uint32_t, 4>& randomState) {
  if (!_interruptionData) return;
  _interruptionData->CheckNumber0 = static_cast<std::int32_t>(randomState[0]);
  _interruptionData->CheckNumber1 = static_cast<std::int32_t>(randomState[1]);
  _interruptionData->CheckNumber2 = static_cast<std::int32_t>(randomState[2]);
  _interruptionData->CheckNumber3 = static_cast<std::int32_t>(randomState[3]);
}

void BattleInterruptionManager::StoreActionOrder(std::span<const int> order, std::span<const int> backup) {
  if (!_interruptionData) return;
  _interruptionData->ActionOrderList = Array<std::int32_t>(std::vector(order.begin(), order.end()));
  _interruptionData->ActionOrderListBackup = Array<std::int32_t>(std::vector(backup.begin(), backup.end()));
}

void BattleInterruptionManager::StoreDefeatedEnemies(const List<Ref<CommonQuestDefeatEnemyInfo>>& list) {
  if (_interruptionData && !list.IsNullOrEmpty()) _interruptionData->QuestDefeatEnemyInfo = ToStoredDefeats(list);
}

void BattleInterruptionManager::StoreChoice(bool isMemoryStoneUse, int skillIndex, int targetNo) {
  if (!_interruptionData) return;
  _interruptionData->IsMemoryStornUse = isMemoryStoneUse;
  _interruptionData->SelectSkillId = skillIndex;
  _interruptionData->SelectTargetId = targetNo;
}

void BattleInterruptionManager::ForgetChoice() {
  if (!_interruptionData) return;
  _interruptionData->IsMemoryStornUse = 0;
  _interruptionData->SelectSkillId = NO_SKILL_SELECTED;
}

}  // namespace velden

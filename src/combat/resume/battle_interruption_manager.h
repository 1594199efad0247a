// The battle that can be resumed after the app has ended: one record in memory, and its file. The conductor fills the
// record (src/battle/flow/saving.cpp); the title loads it. Without a record the operations that write do nothing.
#pragma once
#include <span>

#include "basics/singleton.h"
#include "combat/resume/record_seal.h"
#include "net/codec/wire.h"

namespace velden {

class BaseBattleUnit;
struct CommonDefeatedWave;
struct MissionCounters;

class BattleInterruptionManager : public SingletonSceneComponent<BattleInterruptionManager> {
 public:
  static constexpr std::uint32_t DataVersion = 30;
  static constexpr int NoSkillSelected = -1;
  static constexpr int TargetByLottery = -2;  // the SelectedTargetNo of an automatic choice
  enum class CHECK_RESULT { NONE, SUCCESS, OTHER_VERSION, OTHER_BATTLE, INVALID_DATA };  // NONE: no file

  // ---- the record and its file
  CHECK_RESULT LoadStoredBattle(const String& questId, const String& questUniqueId);  // keeps it only if it is sound
  // Begins the record of a new battle. The file stays until a save.
  void BeginRecord(const String& questId, const String& questUniqueId);
  void Save();  // a failure is only logged
  void Delete();
  void ForgetRecord() { _record = nullptr; }  // the file stays
  // The unique id of a battle that met a fault of the game since the app started. Giving it up costs the player
  // nothing.
  String faultyBattleId = "";

  // ---- reading
  const Ref<BattleInterruptionData>& Record() const { return _record; }  // unmasked; null: there is none
  bool HasRecord() const { return bool(_record); }
  bool HasValidRecordOf(const String& questUniqueId) const;
  bool HasUnitRecords() const { return _record && !_record->UnitArray.IsNullOrEmpty(); }
  bool HasActionOrder() const { return _record && !_record->UnitsStillToAct.IsNullOrEmpty(); }
  Ref<BattleInterruptionUnitData> UnitRecordAt(int unitIndex) const;  // an empty one if there is none
  List<Ref<CommonDefeatedWave>> DefeatedEnemies() const;              // null without a record

  // ---- writing
  struct BattleProgress {
    std::uint32_t questUniqueIdSum, wave, turn, turnOfWave, memoryStoneUsesLeft, memoryStoneCharge;
    float battleSeconds, autoPlaySeconds;
  };
  void StoreProgress(const BattleProgress& progress, const MissionCounters& missions);  // also forgets the choice
  void MakeUnitRecords(int unitCount);
  void StoreUnit(int index, const BaseBattleUnit& unit);
  void StoreRandomState(const std::array<std::uint32_t, 4>& randomState);
  void StoreActionOrder(std::span<const int> order, std::span<const int> orderOfTurn);
  void StoreDefeatedEnemies(const List<Ref<CommonDefeatedWave>>& list);  // an empty one changes nothing
  void StoreChoice(bool isMemoryStoneUse, int skillIndex, int targetNo);
  void ForgetChoice();

 private:
  CHECK_RESULT CheckRecord(const String& questUniqueId) const;
  bool HasUnitRecordAt(int index) const {
    return HasUnitRecords() && index >= 0 && index < _record->UnitArray.Length();
  }

  Ref<BattleInterruptionData> _record;
  RecordMasks _masks;
  WireWriter _writer;  // reuses its memory for each save
};

}  // namespace velden

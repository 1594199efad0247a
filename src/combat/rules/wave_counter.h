// Counts the blocks of a quest, each a wave of enemies. Only NORMAL blocks are shown as waves.
#pragma once
#include "engine/values/containers.h"

namespace velden {

enum class EnumBattleBlockType : std::int32_t;
struct CommonQuestBattleBlock;

class BattleWaveCounter {
 public:
  using Blocks = List<Ref<CommonQuestBattleBlock>>;

  int WaveNo = 1, WaveCount = 1;  // from 1
  int ShownWaveNo = 0, ShownWaveCount = 0;

  void Init(const Blocks& blockList);  // starts at the first block
  void SetWaveNo(int no);              // also sets the shown number; throws if there is no such block
  void GoToNextWave() { SetWaveNo(WaveNo + 1); }
  EnumBattleBlockType BlockType() const { return _types[WaveNo - 1]; }

  bool IsLastWave() const { return WaveNo == WaveCount; }

 private:
  std::vector<EnumBattleBlockType> _types{EnumBattleBlockType{}};
};

}  // namespace velden

#include "combat/rules/wave_counter.h"

#include "api/quest/battle_start.h"
#include "master/battle/blocks.h"

namespace velden {

void BattleWaveCounter::Init(const Blocks& blockList) {
  _types.clear();
  for (auto& block : blockList) _types.push_back(static_cast<EnumBattleBlockType>(block->BlockType));
  WaveCount = blockList.Count();
  ShownWaveCount = static_cast<int>(std::ranges::count(_types, EnumBattleBlockType::NORMAL));
  SetWaveNo(1);
}

void BattleWaveCounter::SetWaveNo(int no) {
  if (no < 1 || no > std::ssize(_types)) ThrowIndex();
  WaveNo = no;
  ShownWaveNo = static_cast<int>(std::count(_types.begin(), _types.begin() + no, EnumBattleBlockType::NORMAL));
}

}  // namespace velden

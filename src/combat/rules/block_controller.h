// Counts the blocks of a quest, each a wave of enemies. Only NORMAL blocks are shown as waves.
#pragma once
#include "engine/values/containers.h"

namespace velden {

enum class EnumBattleBlockType : std::int32_t;
struct CommonQuestBattleBlock;

class BattleBlockController {
 public:
  using Blocks = List<Ref<CommonQuestBattleBlock>>;

  int BlockNo = 1, MaxBlockNo = 1;  // from 1
  int NormalBlockNo = 0, MaxNormalBlockNo = 0;

  void Init(const Blocks& blockList);  // at the first of them
  void SetBlockNo(int no);             // and the wave's number. Throws where there is no such block
  void GoToNextBlock() { SetBlockNo(BlockNo + 1); }
  EnumBattleBlockType BlockType() const { return _types[BlockNo - 1]; }

  bool IsLastBlock() const { return BlockNo == MaxBlockNo; }

 private:
  std::vector<EnumBattleBlockType> _types{EnumBattleBlockType{}};
};

}  // namespace velden

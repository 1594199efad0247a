// The tab of a quest's enemies, wave by wave. Its template is UI/QuestDetail/Prefab/EnemyPage.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"

namespace velden {

class EnemyWaveRow;
class EnemyDetailModal;
struct MasterBattleEnemyPartyRecord;
struct QuestEnemy;

class QuestEnemyPage : public Component {
 public:
  struct Waves {
    std::uint32_t clearCondition = 0;          // of the first wave
    std::uint32_t recommendedCombatPower = 0;  // of the last wave
  };
  Waves ShowEnemiesOf(const String& blockSetId, Ptr<EnemyDetailModal> enemyDetail);
  void ClearEnemyPartyScroll() const { _enemyPartyScroll->ClearPages(); }
  void Created() override;

 private:
  void AddWave(const MasterBattleEnemyPartyRecord& party, int wave, std::vector<QuestEnemy>& enemies,
               Ptr<EnemyDetailModal> enemyDetail) const;
  void OnWaveTurnedTo(std::int32_t nowIndex, std::int32_t beforeIndex) const;
  void ShowWave(std::int32_t index) const;

  Part<HorizontalScrollView> _enemyPartyScroll{this, "_enemyPartyScroll"};
  Template<EnemyWaveRow> _rowTemplate{this, "_rowPrefab", "UI/Parts/Prefab/EnemyWaveRow"};
  Part<TextElement> _waveText{this, "_waveText"};
  Part<GameObject> _randomNote{this, "_randomBlockObj"};
  std::uint32_t _waveCount = 0;
};

}  // namespace velden

// A quest's enemies, one page for each: resistances, the attributes of its attacks, and passive skills. It is
// switched off until it is opened.
#pragma once
#include "battle/enemy_detail/enemy_parts.h"
#include "battle/terms/attribute_cell.h"
#include "frame/kit/tab_bar.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/screens/modal.h"

namespace velden {

class EnemyDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/EnemyDetailModal";
  enum TAB_TYPE { RESISTANCE, ATTRIBUTE, PASSIVESKILL, TAB_COUNT };

  void SetEnemies(std::vector<QuestEnemy> enemies, std::uint32_t waveCount);  // in the order of the waves
  void Open(std::int32_t enemyIndex);

  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  void ShowTab(int tab);
  void OnPageChanged(std::int32_t newIndex);
  void ShowEnemy();

  Part<TabBar> _tabs{this, "_tabs"};
  PartList<GameObject> _pages{this, "_TabContentObj", TAB_COUNT};
  Part<HorizontalScrollView> _enemyScroll{this, "_enemyScroll"};
  Template<GameObject> _thumbnailTemplate{this, "_thumbnailPrefab", "UI/QuestDetail/Prefab/EnemyPortrait"};
  Part<TextElement> _enemyNameText{this, "_enemyNameText"}, _waveText{this, "_waveText"};
  Part<ResistanceTable> _resistances{this, "_resistances"};
  PartList<AttributeCell> _attributeCells{this, "_attributeCell", ResistanceTable::AttributeCount};
  Part<EnemyPassiveList> _passives{this, "_passives"};

  std::vector<QuestEnemy> _enemies;
  std::uint32_t _waveCount = 0;
  std::int32_t _currentIndex = 0;
  int _shownTab = RESISTANCE;
};

}  // namespace velden

// A quest's enemies, one page for each: resistances, the attributes of its attacks, and passive skills. Its owner keeps
// it switched off, fills it with SetBattleData, and switches it on before Set.
#pragma once
#include "battle/unit_detail/passive_rows.h"
#include "battle/unit_detail/resistance_table.h"
#include "frame/kit/tab_bar.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/screens/modal.h"
#include "quest/enemy_detail/quest_enemy.h"
#include "ui_parts/quest/attribute_cell.h"

namespace velden {

class QuestEnemyDetailController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/EnemyDetailModal";
  enum TAB_TYPE { RESISTANCE, ATTRIBUTE, PASSIVESKILL, TAB_TYPE_MAX };

  void SetBattleData(std::vector<QuestEnemy> enemies, std::uint32_t maxWaveNum);  // in the order of the waves
  void Set(std::int32_t idx);

  void Initialize() override;
  void OnModalCloseAction() override;

 private:
  void SetTabInfo(int tab);
  void OnScrollChangedCallback(std::int32_t nowIndex);
  void SetValues();
  void UpdatePassiveSkillScroll(const BattleEnemyUnitRecord& enemy);
  template <class Skills>
  void AddPassiveObj(const String& id, PASSIVE_ICON_TYPE iconType);
  void ClearPassives();

  Layout<TabBar> _tabs{this, "_tabs"};
  Layouts<GameObject> _TabContentObj{this, "_TabContentObj", TAB_TYPE_MAX};
  Layout<HorizontalScrollView> _enemyScroll{this, "_enemyScroll"};
  Template<GameObject> _thumbnailPrefab{this, "_thumbnailPrefab", "UI/QuestDetail/Prefab/EnemyPortrait"};
  Layout<TextElement> _enemyNameText{this, "_enemyNameText"}, _waveText{this, "_waveText"};
  Layout<ResistanceTable> _resistances{this, "_resistances"};
  Layouts<AttributeCellTolerant> _attributeCell{this, "_attributeCell", ResistanceTable::Attributes};
  Layout<GameObject> _passiveContent{this, "_passiveContent"}, _emptyPassiveObj{this, "_emptyPassiveObj"};
  Layout<UiParts031Controller> _passiveDetail{this, "_passiveDetail"};
  Template<UiParts030Controller> _passivePrefab{this, "_passivePrefab", UiParts030Controller::ENEMY_PREFAB};

  std::vector<QuestEnemy> _enemies;
  std::uint32_t _maxWaveNum = 0;
  std::int32_t _currentIndex = 0;
  int _nowTabType = RESISTANCE;
  std::vector<Ref<BattlePassiveSkill>> _passiveSkills;  // of the page
};

}  // namespace velden

// What all screens about an enemy show.
#pragma once
#include "battle/enemy_detail/quest_enemy.h"
#include "battle/unit_detail/passive_rows.h"
#include "battle/unit_detail/resistance_table.h"
#include "engine/objects/templates.h"

namespace velden {

void ShowResistance(TextElement& value, std::uint32_t rate);  // 7500 is "25%"
void ShowResistances(const ResistanceTable& table, const QuestEnemy& enemy);

// An enemy's passive skills. Holding one shows its details. Its template is UI/QuestDetail/Prefab/EnemyPassiveList.
class EnemyPassiveList : public Component {
 public:
  void Set(const BattleEnemyUnitRecord& enemy);
  void Clear();
  void ScrollToTop() const { _passiveContent->transform.anchoredPosition = {}; }

 private:
  template <class Skills>
  void AddPassive(const String& id, PASSIVE_ICON_TYPE iconType);

  Part<GameObject> _passiveContent{this, "_passiveContent"}, _noPassivesNote{this, "_emptyPassiveObj"};
  Part<PassivePanel> _passiveDetail{this, "_passiveDetail"};
  Template<PassiveRow> _passiveTemplate{this, "_passivePrefab", PassiveRow::EnemyPrefab};
  std::vector<Ref<BattlePassiveSkill>> _passiveSkills;
};

}  // namespace velden

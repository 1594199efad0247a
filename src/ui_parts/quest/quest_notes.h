// What is special about a quest: the bonus of its order, and its rules.
#pragma once
#include "engine/objects/templates.h"
#include "ui_parts/quest/special_rule_row.h"

namespace velden {

struct BattleRulesData;
struct QuestOrder;

// Its template is UI/Parts/Prefab/OrderNote.
class Package121Controller : public Component {
 public:
  void Set(const QuestOrder& order) const;

 private:
  Layout<TextElement> _orderDescriptionText{this, "_orderDescriptionText"};
};

// Its template is UI/Parts/Prefab/RuleList.
class Package113Controller : public Component {
 public:
  void Set(const List<Ref<BattleRulesData>>& list, const String& title);

 private:
  Template<UiParts091Controller> _recordPrefab{this, "_recordPrefab", "UI/Parts/Prefab/SpecialRuleRow"};
  Layout<GameObject> _contentObj{this, "_contentObj"};
  Layout<TextElement> _titleText{this, "_titleText"};
  List<Ptr<UiParts091Controller>> _controllerList = List<Ptr<UiParts091Controller>>::Empty();  // reused
};

}  // namespace velden

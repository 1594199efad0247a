// What is special about a quest: the bonus of its order, and its rules.
#pragma once
#include "engine/objects/templates.h"
#include "frame/tips/special_rule_row.h"

namespace velden {

struct BattleRule;
struct QuestOrder;

class OrderNote : public Component {
 public:
  void Set(const QuestOrder& order) const;

 private:
  Part<TextElement> _orderDescriptionText{this, "_orderDescriptionText"};
};

class RuleList : public Component {
 public:
  void Set(const List<Ref<BattleRule>>& list, const String& title);

 private:
  Template<SpecialRuleRow> _rowTemplate{this, "_recordPrefab", "UI/Parts/Prefab/SpecialRuleRow"};
  Part<GameObject> _content{this, "_contentObj"};
  Part<TextElement> _titleText{this, "_titleText"};
  List<Ptr<SpecialRuleRow>> _rows = List<Ptr<SpecialRuleRow>>::Empty();  // reused
};

}  // namespace velden

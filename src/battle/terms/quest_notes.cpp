#include "battle/terms/quest_notes.h"

#include "engine/values/rate.h"
#include "master/quests/quest_rules.h"
#include "state/quest/quest_data.h"
#include "state/quest/quest_order.h"

namespace velden {

VELDEN_COMPONENT(OrderNote)
VELDEN_COMPONENT(RuleList)

void OrderNote::Set(const QuestOrder& order) const {
  auto bonus = [&](std::uint32_t rate) {
    return Format("<color=raised>{0}</color>倍(あと<color=stressed>{1}</color>回)", Rate{rate}.Text(),
                  order.Clears().Remaining());
  };
  _orderDescriptionText->text = Format("タヴリン熟練度が{0}\nドロップ報酬&クレル報酬が{1}",
                                       bonus(order.proficiencyRate), bonus(order.dropBonusRate));
}

void RuleList::Set(const List<Ref<BattleRule>>& list, const String& title) {
  _titleText->text = title;
  while (_rows.Count() < list.Count()) _rows.Add(_rowTemplate.Create(_content.get()));
  for (int i = 0; i < _rows.Count(); ++i) _rows[i]->gameObject().SetActive(i < list.Count());
  for (int i = 0; i < list.Count(); ++i)
    _rows[i]->Set(i, list[i]->EffectRow->Explanation, list[i]->TargetRow->Explanation);
}

}  // namespace velden

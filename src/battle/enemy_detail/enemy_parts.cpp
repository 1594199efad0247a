#include "battle/enemy_detail/enemy_parts.h"

#include "basics/children.h"
#include "basics/id.h"
#include "combat/skills/passive_skill.h"
#include "master/battle/passive_skills.h"
#include "state/roster/roster_texts.h"

namespace velden {

VELDEN_COMPONENT(EnemyPassiveList)

void ShowResistance(TextElement& value, std::uint32_t rate) {
  value.text = RosterTexts::ResistanceText(rate);
  value.color = RosterTexts::ResistanceColor(rate);
}

void ShowResistances(const ResistanceTable& table, const QuestEnemy& enemy) {
  for (int i = 0; i < ResistanceTable::AttributeCount; ++i)
    ShowResistance(table.OfAttribute(i), enemy.AttributeRate(i));
  for (int i = 0; i < ResistanceTable::AnomalyCount; ++i) ShowResistance(table.OfAnomaly(i), enemy.AnomalyRate(i));
}

void EnemyPassiveList::Set(const BattleEnemyUnitRecord& enemy) {
  Clear();
  for (auto& id : enemy.MasterRiderPassiveSkillIdList)
    AddPassive<MasterBattlePassiveSkillRider>(id, PASSIVE_ICON_TYPE::RIDER);
  for (auto& id : enemy.MasterTavrinPassiveSkillIdList)
    AddPassive<MasterBattlePassiveSkillTavrin>(id, PASSIVE_ICON_TYPE::MONSTER);
  _noPassivesNote->SetActive(_passiveSkills.empty());
}

template <class Skills>
void EnemyPassiveList::AddPassive(const String& id, PASSIVE_ICON_TYPE iconType) {
  auto row = IsId(id) ? Skills::Instance().Get(id) : nullptr;
  if (!row || row->DisplayName == "なし") return;
  _passiveSkills.push_back(New<BattlePassiveSkill>(*row, iconType));
  _passiveTemplate.Create(_passiveContent.get())->SetUp(*_passiveSkills.back(), _passiveDetail);
}

void EnemyPassiveList::Clear() {
  DestroyChildren(*_passiveContent);
  ScrollToTop();
  _passiveSkills.clear();
  _passiveDetail->gameObject().SetActive(false);
  _noPassivesNote->SetActive(false);
}

}  // namespace velden

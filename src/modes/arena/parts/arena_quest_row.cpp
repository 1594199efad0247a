#include "modes/arena/parts/arena_quest_row.h"

#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/arena/arena_quests.h"
#include "master/battle/blocks.h"
#include "modes/arena/league_style.h"
#include "quest/parts/amounts.h"
#include "quest/parts/leading_enemy.h"
#include "state/modes/battle_arena_common.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ArenaQuestRow)

void ArenaQuestRow::Set(const Ref<CommonQuestInfo>& quest, bool isOpen, bool isProficiencyCampaign) {
  auto row = MasterQuestBattleArenaQuest::Instance().Get(quest->MasterQuestId);
  if (!row) return;
  auto league = static_cast<EnumQuestBattleArenaDifficulty>(row->QuestDifficulty);
  _chapterNameText->text = BattleArenaCommon::GetLeagueName(league) + "クエスト";
  _questNameText->text = row->DisplayName;
  _recommendedPower = MasterBattleBlockSet::RecommendedPower(row->MasterBattleBlockSetId);
  _combatPowerText->text = ToText(_recommendedPower);
  _scoreText->text = quest->Score || quest->IsClear ? ToText(quest->Score) : "--------";
  _specialRulesMark->SetActive(IsId(row->MasterQuestRuleSetId));
  _background.Load(_backgroundAtlas, LeagueStyle::Of(league).banner);
  if (auto enemy = LeadingEnemy::Of(row->MasterBattleBlockSetId).species)
    _enemy.Load(_enemyImage, ResourceCommon::GetEnemyFacePath(enemy));

  _orderMarks->ShowOrder(false);
  _orderMarks->ShowProficiencyCampaign(isOpen && isProficiencyCampaign);
  ShowMark(!isOpen ? Mark::NONE : quest->IsClear ? Mark::CLEAR : quest->IsNew ? Mark::NEW : Mark::NONE);
  ShowLock(quest->IsLocked, ReleaseConditionLines(row->MasterQuestCommonReleaseConditionId));
  _numbers->alpha = quest->IsLocked ? 0 : 1;  // the lock's text lies there
  if (!isOpen) button().interactable = false;
  ColorRecommendedPower();
}

void ArenaQuestRow::ColorRecommendedPower() const {
  bool isWeaker = UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray) < _recommendedPower;
  _combatPowerText->color = ColorOfAmount(!isWeaker);
}

}  // namespace velden

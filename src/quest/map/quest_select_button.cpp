#include "quest/map/quest_select_button.h"

#include "engine/objects/templates.h"
#include "frame/tutorial/content_release_popups.h"
#include "state/content_release.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/modes/tower_schedule.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

VELDEN_COMPONENT(QuestSelectButton)

namespace {

// One entry with the nodes of all the tab's categories.
QuestListEntry AllOfTab(EnumQuestListTabType tab) {
  QuestListEntry all;
  for (auto& category : QuestLookups::EntriesOf(tab)) all.NodeList.AddRange(category->NodeList);
  return all;
}

}  // namespace

String QuestSelectButton::ReleaseKey() const { return ContentRelease::IdOf(_tabType); }

bool QuestSelectButton::IsHeld() const {
  switch (_tabType.value) {
    case EnumQuestListTabType::BATTLE_ARENA:
      return BattleArenaCommon::IsHeld();
    case EnumQuestListTabType::DRAGON_HEAVEN_DISASTER:
      return Disaster::IsHeld();
    case EnumQuestListTabType::TOWER:
      return TowerSchedule::IsTowerOpen(/*alsoForResults=*/true);
    default:
      return true;
  }
}

bool QuestSelectButton::HasNotice() const {
  switch (_tabType.value) {
    case EnumQuestListTabType::BATTLE_ARENA:
      return ContentRelease::IsOpen(ReleaseKey()) && BattleArenaCommon::HasNews();
    case EnumQuestListTabType::TOWER:
      return TowerSchedule::HasNews();
    default:
      return AllOfTab(_tabType).HasPlaysLeft();
  }
}

void QuestSelectButton::UpdateMarks() {
  gameObject().SetActive(IsHeld());
  if (!gameObject().activeSelf()) return;
  bool isReleased = ShowEntrance(*_button, *_lockButton, ReleaseKey(), !ContentRelease::IsLocked(ReleaseKey()));
  QuestListEntry all = AllOfTab(_tabType);
  bool isNew =
      _tabType.value == EnumQuestListTabType::TOWER ? TowerSchedule::IsTowerOpeningUnseen() : all.HasNewQuest();
  _hasNotice = HasNotice();
  _badge->Set(isReleased && !isNew && _hasNotice, 0);  // the mark "NEW" says enough by itself
  _kindButton->HideMarks();
  if (!isReleased) return;
  _kindButton->ShowNews(CampaignLabelOf(all.CampaignInForce()));
  _kindButton->ShowNewMark(isNew);
  _kindButton->ShowOrder(all.HasOrderedQuest());
  _kindButton->ShowProficiencyCampaign(all.HasProficiencyCampaign());
}

void QuestSelectButton::FollowSchedule() {
  if (gameObject().activeSelf() != IsHeld() || _hasNotice != HasNotice()) UpdateMarks();
}

Task QuestSelectButton::ExplainLock() {
  bool goesIn = co_await TouchLockedEntrance(ReleaseKey());
  UpdateMarks();
  if (goesIn) _button->onClick.Invoke();
}

}  // namespace velden

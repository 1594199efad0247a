#include "quest/result/battle/quest_skip.h"

#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "battle/messages/quest_titles.h"
#include "economy/pass/special_pass_sale.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/popups/questions.h"
#include "frame/scenes/day_change.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/spend.h"
#include "frame/screens/sub_screen.h"
#include "quest/laps/skip_count_modal.h"
#include "quest/result/battle/after_play.h"
#include "roster/items/item_get_modal.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/economy/special_pass_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestSkipButtonController)

void QuestSkipButtonController::SetStanding(const Ref<CommonQuestInfo>& info, bool hasMissions) {
  _standing = info;
  _hasMissions = hasMissions;
}

auto QuestSkipButtonController::TypeNow() const -> EnumQuestSkipButtonType {
  using enum EnumQuestSkipButtonType;
  bool isCleared = _standing && _standing->IsClear;
  if (!isCleared || (_hasMissions && !_standing->IsEveryMissionClear())) return TYPE_LOCK;
  const QuestSkipInfo& ration = *VeldenManager::state->quests->questSkipInfo;
  if (ration.IsUnlimitedNow()) return TYPE_INFINITE;
  if (ration.SkipCount) return TYPE_NORMAL;
  return SpecialPassCommon::IsNewSkipPassOnSale() ? TYPE_SHOP : TYPE_COUNT_LOCK;
}

void QuestSkipButtonController::ShowState() {
  using enum EnumQuestSkipButtonType;
  EnumQuestSkipButtonType type = _type = TypeNow();
  _countBlock->SetActive(type != TYPE_INFINITE && type != TYPE_LOCK);
  _infiniteBlock->SetActive(type == TYPE_INFINITE);
  _lockedBlock->SetActive(type == TYPE_LOCK);
  _saleBadge->SetActive(type == TYPE_SHOP);
  const QuestSkipInfo& ration = *VeldenManager::state->quests->questSkipInfo;
  _skipsLeftText->text = ToText(ration.SkipCount);
  _limitText->text = ration.LastUnlimitedDay();
  if (type == TYPE_COUNT_LOCK) SetSkipButtonInteractable(false);
}

TaskOf<std::uint32_t> QuestSkipButtonController::ChooseSkips() {
  using enum EnumQuestSkipButtonType;
  if (_type == TYPE_COUNT_LOCK) co_return 0u;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (_type == TYPE_NORMAL || _type == TYPE_INFINITE) co_return co_await AskHowMany();
  if (_type == TYPE_SHOP)
    co_await OfferPasses();
  else
    Tell("クエストスキップ", "クエストと、そのミッションを\nすべてクリアすると、\nスキップを使えるようになります。");
  co_return 0u;
}

TaskOf<std::uint32_t> QuestSkipButtonController::AskHowMany() {
  if (TellOfNewDay()) co_return 0u;
  Ptr<QuestManager> quest = QuestManager::Current();
  LapBudget budget = LapBudget::Of(*quest);
  SubScreen<SkipCountModal> modal(SkipCountModal::PREFAB);
  modal->Open("スキップする", budget, UnitStats::GetCombatPower(VeldenManager::GetParty()->TagListArray));
  co_return co_await modal.Result();
}

Task QuestSkipButtonController::OfferPasses() {
  if (TellOfNewDay()) co_return;
  co_await OpenSpecialPassSale();
  ShowState();
}

TaskOf<bool> SkipQuest(Ptr<Component> owner, QuestPlace quest, std::uint32_t skips) {
  constexpr auto Clear = QuestTitles::TITLE_TYPE::CLEAR;
  if (TellOfNewDay()) co_return false;  // its result would never be seen
  TouchBlock block;
  Ptr<QuestManager> manager = QuestManager::CurrentOrNew();
  manager->Choose(quest);
  List<Ref<AnyCall>> calls{QuestRequest::SkipBattle(quest.category, quest.questId, skips)};
  Refresh news = RefreshAfterWin(quest.category, quest.questId, Refresh().Then(QuestRequest::SkipRation()));
  NewBelongings belongings;
  RunOutcome skip = co_await Spend(calls, news);
  if (skip.leadsToTitle) co_return false;
  if (!skip) {
    block.Release();
    co_await ShowReceived(belongings.SinceThen());  // though the answer was lost
    co_return false;
  }

  manager->IsAutoLap = false;
  Ptr<QuestTitles> title = Templates::Create<QuestTitles>("UI/QuestCommon/Prefab/QuestClearAnim");
  title->Init();
  title->Play(Clear);
  PlaySe(Se::SND_SYSTEM_MISSION_CLEAR);
  while (!title->HasEnded(Clear)) co_await NextFrame();
  block.Release();
  LoadScene(owner, NextScenesOf(*manager).result, {.fades = false});
  co_return true;
}

}  // namespace velden

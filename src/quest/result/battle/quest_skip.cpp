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
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "quest/laps/skip_count_modal.h"
#include "quest/result/battle/after_play.h"
#include "roster/items/items_received_modal.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/economy/special_pass_common.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestSkipButton, "QuestSkipButtonController")

void QuestSkipButton::SetProgress(const Ref<CommonQuestInfo>& info, bool hasMissions) {
  _progress = info;
  _hasMissions = hasMissions;
}

auto QuestSkipButton::CurrentState() const -> SkipState {
  using enum SkipState;
  bool isCleared = _progress && _progress->IsClear;
  if (!isCleared || (_hasMissions && !_progress->IsEveryMissionClear())) return NOT_MASTERED;
  const QuestSkipInfo& ration = *VeldenManager::state->quests->questSkipInfo;
  if (ration.IsUnlimitedNow()) return UNLIMITED;
  if (ration.SkipCount) return COUNTED;
  return SpecialPassCommon::IsNewSkipPassOnSale() ? PASS_ON_SALE : USED_UP;
}

void QuestSkipButton::ShowState() {
  using enum SkipState;
  SkipState state = _state = CurrentState();
  _countBlock->SetActive(state != UNLIMITED && state != NOT_MASTERED);
  _infiniteBlock->SetActive(state == UNLIMITED);
  _lockedBlock->SetActive(state == NOT_MASTERED);
  _saleBadge->SetActive(state == PASS_ON_SALE);
  const QuestSkipInfo& ration = *VeldenManager::state->quests->questSkipInfo;
  _skipsLeftText->text = ToText(ration.SkipCount);
  _limitText->text = ration.LastUnlimitedDay();
  if (state == USED_UP) SetSkipButtonInteractable(false);
}

TaskOf<std::uint32_t> QuestSkipButton::ChooseSkips() {
  using enum SkipState;
  if (_state == USED_UP) co_return 0u;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (_state == COUNTED || _state == UNLIMITED) co_return co_await AskHowMany();
  if (_state == PASS_ON_SALE)
    co_await OfferPasses();
  else
    Tell("クエストスキップ", "クエストと、そのミッションを\nすべてクリアすると、\nスキップを使えるようになります。");
  co_return 0u;
}

TaskOf<std::uint32_t> QuestSkipButton::AskHowMany() {
  if (TellIfNewDay()) co_return 0u;
  Ptr<QuestManager> quest = QuestManager::Current();
  LapBudget budget = LapBudget::Of(*quest);
  SubScreen<SkipCountModal> modal(SkipCountModal::PREFAB);
  modal->Open("スキップする", budget, UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray));
  co_return co_await modal.Result();
}

Task QuestSkipButton::OfferPasses() {
  if (TellIfNewDay()) co_return;
  co_await OpenSpecialPassSale();
  ShowState();
}

TaskOf<bool> SkipQuest(Ptr<Component> owner, QuestPlace quest, std::uint32_t skips) {
  constexpr auto Clear = QuestTitles::TITLE_TYPE::CLEAR;
  if (TellIfNewDay()) co_return false;  // on a new day the title follows, not the result
  TouchBlock block;
  Ptr<QuestManager> manager = QuestManager::CurrentOrNew();
  manager->Choose(quest);
  List<Ref<AnyCall>> calls{QuestRequest::SkipBattle(quest.category, quest.questId, skips)};
  Refresh news = RefreshAfterWin(quest.category, quest.questId, Refresh().Then(QuestRequest::SkipsLeft()));
  NewBelongings belongings;
  RunOutcome skip = co_await SendChange(calls, news);
  if (skip.leadsToTitle) co_return false;
  if (!skip) {
    block.Release();
    co_await ShowReceived(belongings.SinceThen());  // only the answer may have been lost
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

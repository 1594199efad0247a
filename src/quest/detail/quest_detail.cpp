#include "quest/detail/quest_detail.h"

#include "api/party/party.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "battle/enemy_detail/enemy_detail_modal.h"
#include "battle/terms/mission_rows.h"
#include "battle/terms/quest_notes.h"
#include "economy/recovery/add_plays_modal.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "frame/kit/count_badge.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/open_list.h"
#include "master/battle/player_parties.h"
#include "master/enums/items.h"
#include "master/items/emblems.h"
#include "master/items/tickets.h"
#include "master/quests/quest_families.h"
#include "quest/detail/cost_panel.h"
#include "quest/detail/enemy_page.h"
#include "quest/detail/quest_heading.h"
#include "quest/detail/quest_start.h"
#include "quest/detail/reward_page.h"
#include "quest/laps/lap_count_modal.h"
#include "quest/parts/amounts.h"
#include "quest/parts/leading_enemy.h"
#include "quest/parts/quest_party_card.h"
#include "quest/result/battle/quest_skip.h"
#include "sound/audio_access.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/roster/party_records.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"

namespace velden {

VELDEN_COMPONENT(QuestDetailScreen, "BattleQuestDetailController")

QuestDetailScreen::QuestDetailScreen() = default;
QuestDetailScreen::~QuestDetailScreen() = default;

bool QuestDetailScreen::IsArena() const { return _quest->Category == EnumQuestCategory::BATTLE_ARENA_QUEST; }

void QuestDetailScreen::Created() {
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (gameObject().activeSelf()) PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowTab(tab);
  }));
  ShowTab(PREPARATION);
  _partyScroll->WhenTurned(Guard(this, [this](int now, int) { OnPageChanged(now); }));
  _singleRunToggle->onValueChanged.Add(
      Guard(this, [this](bool isSingleRun) { StartTask(isSingleRun ? ShowAutoLapHelpOnce() : ChooseLaps()); }));
  OnClick(_costPanel->_staminaStartButton, &QuestDetailScreen::OnClickedStartButton);
  OnClick(_costPanel->_ticketStartButton, &QuestDetailScreen::OnClickedStartButton);
  OnClick(_costPanel->_staminaButton, &QuestDetailScreen::OnClickStaminaButton);
  OnClick(_orderButton, &QuestDetailScreen::OnClickOrderButton);
  OnClick(_skipButton->Get<Button>(), &QuestDetailScreen::Skip);
}

// Fetching the quest list replaces the node, for example after plays were added.
void QuestDetailScreen::Update() {
  auto quest = QuestManager::Current();
  auto fresh = _node && quest ? quest->CurrentNode() : nullptr;
  if (fresh && fresh != _node) {
    _node = fresh;
    ShowCost();
  }
  _costPanel->ShowHeldAmounts();
  for (GameObject* repeats : {&_singleRunToggle->gameObject(), &_skipButton->gameObject()})
    repeats->GetOrAdd<CanvasGroup>()->blocksRaycasts = IsReady();
}

// The laps, the skip and the party editor ask QuestManager for the current quest.
void QuestDetailScreen::MakeQuestCurrent() const {
  Ptr<QuestManager> quest = QuestManager::CurrentOrNew();
  quest->Choose(_node->PlaceOf(_quest->Id));
  quest->ReadQuestTables();
}

// Called when the screen opens, not when it is created, because the list's scene may fetch the parties in between. The
// player's own cards are kept from quest to quest.
void QuestDetailScreen::MakePartyCards() {
  auto lent = MasterBattlePlayerParty::LentFor(_quest->Category, _quest->Id);
  if (!_partyCards.empty() && !_lentParty && !lent) return;
  _lentParty = lent ? PartyRecords::CreateLentPartyInfo(*lent) : nullptr;
  _partyCards.clear();
  _partyScroll->ClearPages();
  _partyScroll->ShowArrows(!_lentParty);
  GameObject* content = _partyScroll->gameObject().Find(HorizontalScrollView::ContentPath);
  auto add = [&](const Ref<CommonPartyInfo>& party) {
    _partyCards.push_back(_partyCardTemplate.Create(content));
    _partyCards.back()->Set(party);
  };
  if (_lentParty) {
    add(_lentParty);
    _partyScroll->ShowPages(0);
  } else {
    for (auto& party : VeldenManager::state->roster->partyList) add(party);
    _partyScroll->ShowPages(static_cast<std::int32_t>(VeldenManager::state->roster->selectedPartyNo) - 1);
  }
}

Task QuestDetailScreen::Show(Ref<QuestNodeInfo> questNodeInfo, std::int32_t index,
                             Ref<MasterItemQuestTicketRecord> ticketRecord,
                             Ref<MasterItemMiscRecord> subjugationRequestRecord, bool backSkipsList) {
  gameObject().SetActive(true);
  StartDetailTutorial({{EnumTutorialStep::PARTY_EDIT_TO_QUEST, 3}, {EnumTutorialStep::STORY_1_1_CLEAR, 2}});
  _isReady = false;
  _node = questNodeInfo;
  _progress = questNodeInfo->CommonQuestInfos[index];
  _quest = QuestFamily::Of(questNodeInfo->QuestCategory).GetQuest(_progress->MasterQuestId);
  if (!_quest) _quest = New<QuestRow>();  // the table has logged the error; the player can still go back
  MakeQuestCurrent();
  OpenEntry& entry = OpenList::AddOnTop(gameObject());
  entry.header = false;
  entry.back = [this, backSkipsList] { GoBack(backSkipsList); };

  _heading->Set(*_quest);
  QuestEnemyPage::Waves waves = _enemyPage->ShowEnemiesOf(_quest->MasterBattleBlockSetId, _enemyDetail);
  _recommendedCombatPower = waves.recommendedCombatPower;
  _recommendedCombatPowerText->text = ToText(_recommendedCombatPower);
  ShowLeader(LeadingEnemy::Of(_quest->MasterBattleBlockSetId));
  ShowConditions(waves.clearCondition);
  MakePartyCards();
  ShowTerms();
  ShowGoals();
  ShowParty(static_cast<std::int32_t>(VeldenManager::state->roster->selectedPartyNo) - 1);

  auto iconOf = [](auto& item) { return item && IsId(item->Id) ? item->ThumbnailId : String(); };
  _ticketIconPath = iconOf(ticketRecord).IsNull() ? iconOf(subjugationRequestRecord) : iconOf(ticketRecord);
  ShowCost();
  _rewardPage->Set(questNodeInfo, _progress, _quest);
  ShowAddedDropsNote();
  ShowCommission();
  ShowOrder();
  ShowSpecialPass();
  SetUpRepeats();
  StartTask(FinishLoading());
  // In a window over this one, the player may get tickets or a pass.
  Listening belongings{VeldenManager::state->onBelongings, [this] {
                         ShowCost();
                         ShowSpecialPass();
                       }};
  while (gameObject().activeSelf()) co_await NextFrame();
}

Task QuestDetailScreen::FinishLoading() {
  for (auto& card : _partyCards) {
    while (!card->HasPictures()) co_await NextFrame();
    card->MeasureAgainst(_quest->Category, _node->NodeInfo->Id, _quest->Id, _recommendedCombatPower);
  }
  co_await Audio::LoadCollaboSoundPlayer(LifeSpan::IN_BATTLES);
  _isReady = true;
}

// Hidden pages stay active, so that their pictures have loaded when the player looks.
void QuestDetailScreen::ShowTab(int tab) const {
  for (int i = 0; i < _tabPage.Count(); ++i) {
    _tabPage[i]->alpha = i == tab ? 1 : 0;
    _tabPage[i]->blocksRaycasts = i == tab;
  }
}

void QuestDetailScreen::ShowCost() {
  std::uint32_t tickets = Holdings::GetItemAmount(EnumItemType::QUEST_TICKET, _quest->MasterItemQuestTicketId);
  _costPanel->Set(*_quest, {.ticketIconPath = _ticketIconPath, .heldTickets = tickets});
  auto quest = QuestManager::Current();
  if (!_quest->StaminaCost && quest && quest->TakesPlay()) _costPanel->ShowCostInPlays(_node, 1);
}

void QuestDetailScreen::ShowParty(std::int32_t index) const {
  auto& parties = VeldenManager::state->roster->partyList;
  std::uint32_t power = UnitStats::GetCombatPower((_lentParty ? _lentParty : parties[index])->TagListArray);
  _costPanel->SetPartyHasTags(power != 0);
  _recommendedCombatPowerText->color = ColorOfAmount(_lentParty || power >= _recommendedCombatPower);
  _selectedPartyText->text = _lentParty ? String("固定") : Format("{0}/{1}", index + 1, parties.Count());
}

void QuestDetailScreen::OnPageChanged(std::int32_t nowIndex) {
  _partyScroll->PlayPageSounds();
  VeldenManager::state->roster->selectedPartyNo = static_cast<std::uint32_t>(nowIndex) + 1;
  UserLocalData::SaveSelectedParty();
  ShowParty(nowIndex);
  if (_quest->Category == EnumQuestCategory::EVENT_QUEST ||
      _quest->Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) {
    ShowAddedDropsNote();
    _rewardPage->ListRewards();
  } else {
    _rewardPage->UpdateDrops();
  }
}

Task QuestDetailScreen::OnClickStaminaButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (_costPanel->ShowsPlays())
    co_await OfferToAddPlays(_node).IgnoringResult();
  else
    co_await OpenStaminaRecovery();
}

void QuestDetailScreen::OnClickOrderButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::QuestOrder, {.isInHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
}

void QuestDetailScreen::GoBack(bool backSkipsList) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  Audio::DestroyCollaboSoundPlayer();
  if (backSkipsList)
    SceneHistory::LoadPreviousScene(this);
  else
    Close();
}

void QuestDetailScreen::Close() {
  gameObject().SetActive(false);
  _enemyPage->ClearEnemyPartyScroll();
  _tabs->Select(PREPARATION);
  KeptObjects::Instance()->DestroyObject<QuestManager>();
}

}  // namespace velden

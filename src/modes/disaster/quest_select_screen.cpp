#include "modes/disaster/quest_select_screen.h"

#include "api/quest/events.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "master/cities/cities.h"
#include "master/missions/campaign_missions.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/quest_families.h"
#include "modes/disaster/city_bonus_modal.h"
#include "modes/disaster/disaster_plays_modal.h"
#include "modes/disaster/point_quests_modal.h"
#include "modes/disaster/point_rewards_modal.h"
#include "quest/detail/quest_start.h"
#include "sound/se.h"
#include "state/gacha_banners.h"
#include "state/modes/disaster.h"
#include "state/modes/node_plays.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_nodes.h"

namespace velden {

VELDEN_COMPONENT(DisasterQuestSelectScreen, "DodevoDidivaDisasterQuestSelectController")

namespace {

Ref<MasterQuestDragonHeavenDisasterQuestRecord> QuestRowOf(const String& questId) {
  return MasterQuestDragonHeavenDisasterQuest::Instance().Get(questId);
}
EnumQuestDisasterTab TabOfQuest(const String& questId) {
  return static_cast<EnumQuestDisasterTab>(QuestRowOf(questId)->TabType);
}

}  // namespace

void DisasterQuestSelectScreen::Created() {
  QuestSelectScreen::Created();
  _eventBlock->SetActive(!IsNodeMode());
  _questTabs->gameObject().SetActive(!IsNodeMode());
  _questTabs->onSelected.Add(
      Guard(this, [this](int index) { OnTabSelected(static_cast<EnumQuestDisasterTab>(index + 1)); }));
  OnClick(_rewardButton, &DisasterQuestSelectScreen::OpenPointRewards);
  OnClick(_pointQuestsButton, &DisasterQuestSelectScreen::OpenPointQuests);
  OnClick(_cityBonusButton, &DisasterQuestSelectScreen::OpenCityBonuses);
  _scrollView->WhenTurned(Guard(this, [this](int, int) { _secondsOnLine = 0; }));
}

void DisasterQuestSelectScreen::OpenQuests(const Ref<QuestNodeInfo>& questNodeInfo, QuestMenuOptions options) {
  _tabType =
      options.disasterTab == EnumQuestDisasterTab::NONE ? EnumQuestDisasterTab::MATERIAL_GET : options.disasterTab;
  _skipsNotices = options.skipsNotices;
  QuestSelectScreen::OpenQuests(questNodeInfo, std::move(options));
  SetUpTabs();
}

// ---- the list

void DisasterQuestSelectScreen::SetUpTabs() {
  using enum EnumQuestDisasterTab;
  bool hasDisasterQuests = _node->CommonQuestInfos.Any([](auto& quest) {
    return MasterQuestDragonHeavenDisasterQuest::Instance().ContainsKey(quest->MasterQuestId) &&
           TabOfQuest(quest->MasterQuestId) == DISASTER_QUEST;
  });
  _questTabs->Tab(0).interactable = hasDisasterQuests;
  _questTabs->Select(static_cast<int>(_tabType) - 1);
}

void DisasterQuestSelectScreen::OnTabSelected(EnumQuestDisasterTab tab) {
  if (std::exchange(_tabType, tab) == tab) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  ListQuests(EnumQuestDifficulty::NONE);
}

bool DisasterQuestSelectScreen::IsInTab(const QuestRow& row) const { return TabOfQuest(row.Id) == _tabType; }

void DisasterQuestSelectScreen::SetLockAndPrice(ListedQuest& quest) const {
  auto row = QuestRowOf(quest.row->Id);
  quest.lockText = DisasterLockText(*_node, *row);
  quest.isFree = row->IsFreePlay;
}

bool DisasterQuestSelectScreen::HasPlays() const { return !_node->HasCountedPlays() || NodePlays::Of(*_node).left > 0; }

bool DisasterQuestSelectScreen::MayReopen(const ListedQuest& quest) const {
  return QuestSelectScreen::MayReopen(quest) && HasPlays();
}

void DisasterQuestSelectScreen::OnQuestPressed(const ListedQuest& quest) {
  _questList->HideNewMarks();
  PlaySe(Se::SND_SYSTEM_CURSOR);
  quest.row->QuestType == EnumQuestType::SCENARIO ? OnScenarioPressed(quest) : OnBattlePressed(quest);
}

void DisasterQuestSelectScreen::OnBattlePressed(const ListedQuest& quest) {
  bool opensWithoutPlays = QuestRowOf(quest.row->Id)->IsPlayableBeforeStart;
  if (!IsOpenNow(*_node, quest.row->Id)) {
    if (!_node->IsAnnounced()) LeaveEndedQuest(this);
  } else if (quest.isFree || opensWithoutPlays || HasPlays()) {
    StartTask(OpenDetail(quest.index, quest.row));
  } else {
    StartTask(OfferPlays());
  }
}

void DisasterQuestSelectScreen::OnScenarioPressed(const ListedQuest& quest) {
  const QuestNodeInfo& node = *_node;
  if (IsOpenNow(node, quest.row->Id))
    StartTask(OpenDetail(quest.index, quest.row));
  else if (node.IsClosedButListed())
    StartTask(TellAndWait("確認", "開催期間が終了しているため、\nクエストに挑戦できません。", Se::SND_SYSTEM_DECIDE,
                          {.okText = "OK"}));
  else
    LeaveEndedQuest(this);
}

Task DisasterQuestSelectScreen::OfferPlays() {
  using Offer = DisasterPlaysModal;
  SubScreen<Offer> offer(Offer::PREFAB);
  offer->Open(_node);
  Offer::Choice choice = co_await offer.Result();
  if (choice == Offer::Choice::OTHER_QUESTS) co_await OpenPointQuests();
  if (choice != Offer::Choice::ADD_PLAYS) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await AddPlays();
}

// ---- what surrounds it

Task DisasterQuestSelectScreen::OnOpened() {
  if (IsNodeMode()) co_return OpenHelpOnFirstView();
  RunOutcome received = co_await ReceivePointRewards(_node);
  if (received) OnPointsChanged();
  if (received.leadsToTitle || IsDetailOpen()) co_return;
  if (!_skipsNotices) co_await AnnounceReleasedQuests(_node);
  OpenHelpOnFirstView();
}

// Home then counts these points as seen.
void DisasterQuestSelectScreen::OnPointsChanged() {
  ShowFreshNode();
  _gauge->Set(_node);
  Disaster::SnapshotPoints();
}

void DisasterQuestSelectScreen::ShowToolRow() {
  QuestSelectScreen::ShowToolRow();
  const CommonQuestNode& node = *_node->NodeInfo;
  if (!ShopCommon::FindOpenShop(static_cast<EnumShopCategory>(node.ShopCategoryId), node.ShopId))
    _shopButton->gameObject().SetActive(false);
  if (!GachaBanners::IsOpen(node.GachaId)) _gachaButton->gameObject().SetActive(false);
  bool hasEvent = bool(Disaster::EventOfNode(node.Id));
  _noEventNotice->SetActive(!hasEvent);
  _rewardButton->gameObject().SetActive(hasEvent);
  _pointQuestsButton->gameObject().SetActive(hasEvent);
  _gauge->Set(_node);
  ShowCityBonuses();
}

void DisasterQuestSelectScreen::ShowPlays() const {
  NodePlays plays = NodePlays::Of(*_node);
  _playCount->Set(plays.left, plays.most, "");
  _playCount->SetAddableCount(_node->NodeInfo->AdditionsLeftToday());
}

String DisasterQuestSelectScreen::MissionTermId() const {
  auto node = MasterQuestDragonHeavenDisasterNode::Instance().Get(_node->NodeInfo->Id);
  if (!node || !IsId(node->DestinationMissionLimitedTermId)) return "";
  auto term = MasterGameMissionLimitedTerm::Instance().Get(node->DestinationMissionLimitedTermId);
  return term && TimeWindow{term->Start, term->End}.IsOpen() ? term->Id : "";
}

// A line for each city whose riders are stronger there.
void DisasterQuestSelectScreen::ShowCityBonuses() {
  auto bonuses = EventEffects::OfCities(_node->QuestCategory, _node->NodeInfo->Id);
  _cityBonusBlock->SetActive(bonuses.Count() > 0);
  _cityBonusButton->gameObject().SetActive(bonuses.Count() > 0);
  _tickerLines = 0;
  if (bonuses.Count() == 0) return;

  _scrollView->ClearPages();
  GameObject* content = _scrollView->gameObject().Find(HorizontalScrollView::ContentPath);
  auto cities = List<String>::Empty();
  for (auto& bonus : bonuses) {
    if (cities.Contains(bonus->SelectId)) continue;
    cities.Add(bonus->SelectId);
    auto city = MasterCity::Instance().Get(bonus->SelectId);
    std::uint64_t end = bonus->EffectContent->EndAt;
    String until = Utility::ToDateTime(end).ToString("（MM/dd HH:mmまで）");
    auto* line = Templates::Create("UI/DodevoDidivaDisaster/Prefab/CityTickerLine", content);
    line->Get<TextElement>()->text =
        Format("{0}のライダーに特攻！{1}", city ? city->DisplayName : "", end ? until : "");
  }
  _tickerLines = cities.Count();
  _scrollView->ShowPages(0);
}

void DisasterQuestSelectScreen::MoveTicker() {
  if (_tickerLines < 2) return;
  _secondsOnLine += gameObject().world().deltaTime;
  if (_secondsOnLine < SecondsPerTickerLine) return;
  _secondsOnLine = 0;
  _scrollView->TurnRight();
}

void DisasterQuestSelectScreen::Update() {
  MoveTicker();
  QuestSelectScreen::Update();
}

// ---- its windows

template <class Modal, class... Options>
Task DisasterQuestSelectScreen::OpenWindow(SubScreenOptions screen, Options... options) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<Modal> window(Modal::PREFAB, screen);
  window->OpenFor(_node, options...);
  co_await window.Closed();
}

Task DisasterQuestSelectScreen::OpenPointRewards() {
  co_await OpenWindow<DisasterPointRewardsModal>({}, /*offersQuests=*/true);
  OnPointsChanged();
}

Task DisasterQuestSelectScreen::OpenPointQuests() { return OpenWindow<DisasterPointQuestsModal>({}); }

Task DisasterQuestSelectScreen::OpenCityBonuses() { return OpenWindow<CityBonusModal>({.hidesHeader = true}); }

}  // namespace velden

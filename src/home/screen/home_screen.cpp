#include "home/screen/home_screen.h"

#include "api/arena/arena_request.h"
#include "api/arena/ranking_calls.h"
#include "api/party/party.h"
#include "api/quest/quest_list.h"
#include "basics/define.h"
#include "economy/pass/special_pass_sale.h"
#include "engine/objects/world.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/kit/count_badge.h"
#include "frame/kit/each_second.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/menu_news.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_utility.h"
#include "home/screen/disaster_block.h"
#include "home/screen/home_banners.h"
#include "home/screen/rider_talk.h"
#include "home/screen/total_power_view.h"
#include "net/any_call.h"
#include "net/home_transitions.h"
#include "net/log_records.h"
#include "net/web_request_manager.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/economy/special_pass_common.h"
#include "state/missions_state.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/modes/open_modes.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/records/shop_records.h"

namespace velden {

VELDEN_COMPONENT(HomeScreen, "HomeController")

namespace {

using FadeTime = FadeInOut::FADE_TIME;

}  // namespace

void HomeScreen::Start() {
  ShowCombatPower();
  ShowQuestButton();
  _disaster->ShowEvent(/*isArrival=*/true);
  EachSecond(*this, [this] {
    bool isOther = !CurrentQuestButton().gameObject().activeSelf();
    if (isOther || HasQuestButtonNews() != _hasQuestButtonNews) ShowQuestButton();
    if (isOther) _disaster->ShowEvent(/*isArrival=*/false);
    ShowSpecialPassState();
  });
  BattleArenaCommon::ForgetMarksOfPastTournament();
  BindButtons();
  _questOrderButton->gameObject().SetActive(!VeldenManager::state->quests->questOrderList.IsNullOrEmpty());
  _banners->ShowBanners();
  ShowBadges();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { ShowBadges(); }};
  _jingles = World::Current().Create<StreamPlayer>("HomeJingleObject");
  _jingles->Load("Sound/se/jingle_str/snd_jingle_str_stqr");
  if (FooterMenu::Exists()) FooterMenu::Instance()->RefreshButtons();

  StartTask(IsInTutorial() ? PlayTutorialStep() : Arrive());
  _onFadeOut = {SceneHistory::state->onFadeOut, [this](std::int32_t time) { _riderTalk->FadeOutVoice(time); }};
  StartTask(AreOrdersJustOpened() ? FetchOpenedOrders() : RefreshOrders());
}

HomeRiderTalk& HomeScreen::RiderTalk() const { return *_riderTalk; }

void HomeScreen::SetCovered(bool isCovered) {
  _totalCombatPowerView->isCovered = isCovered;
  if (isCovered && !_coveredMix)
    _coveredMix.emplace(AudioMixerManager::SNAPSHOT_TYPE::LOBBY_COVERED, 1);
  else if (!isCovered)
    _coveredMix.reset();
}

void HomeScreen::ShowCombatPower() {
  VeldenState& state = *VeldenManager::state;
  auto shown = LoadLocal<TotalCombatPowerLocalData>();
  if (shown->highestShownPower == 0 && shown->RaiseHighestPower(state.maxTotalCombatPower)) shown->Save();
  _totalCombatPowerView->SetTotalPower(shown->highestShownPower);

  bool hasParty = state.roster->selectedPartyNo >= 1 &&
                  std::cmp_less_equal(state.roster->selectedPartyNo, state.roster->partyList.Count());
  _combatPowerText->text = Format(
      "{0}", hasParty
                 ? UnitStats::GetCombatPower(state.roster->partyList[state.roster->selectedPartyNo - 1]->TagListArray)
                 : 0);
}

// ---- buttons

void HomeScreen::BindButtons() {
  for (auto* button : {&_questButton, &_questBattleArenaButton, &_questDisasterButton})
    OnClick(*button, &HomeScreen::OnQuestButtonClicked);
  OnClick(_menuButton, &HomeScreen::OnMenuButtonClicked);
  OnClick(_presentButton, &HomeScreen::OnPresentButtonClicked);
  OnClick(_missionButton, &HomeScreen::OnMissionButtonClicked);
  OnClick(_specialPassButton, &HomeScreen::OnSpecialPassButtonClicked);
  OnClick(_questOrderButton, [this] { OnQuestOrderButtonClicked(Se::SND_SYSTEM_CURSOR); });
  OnClick(_beginnerMissionButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return ShowBeginnerMissions();
  });
  OnClick(_newsButton, [this] {
    UiUtility::LogWayFromHome(WayFromHome::NEWS);
    PlaySe(Se::SND_SYSTEM_CURSOR);
    StartTask(ShowPage(WebPageKind::URL_NOTICE_HOME, "", /*mayBringPresent=*/false));
  });
  _banners->OnPageChosen = Guard(this, [this](const String& path) {
    StartTask(ShowPage(WebPageKind::URL_OPEN_WEBVIEW, path, /*mayBringPresent=*/true));
  });
}

// It has the disaster event's look while there is one, or else the arena's while that is open.
Button& HomeScreen::CurrentQuestButton() const {
  return Disaster::IsHeld()            ? *_questDisasterButton
         : BattleArenaCommon::IsHeld() ? *_questBattleArenaButton
                                       : *_questButton;
}

bool HomeScreen::HasQuestButtonNews() const {
  return MenuNews::HasQuestNews() || MenuNews::HasTowerNews() || MenuNews::HasDisasterNews() ||
         (&CurrentQuestButton() != _questButton.get() && MenuNews::HasArenaNews());
}

void HomeScreen::ShowQuestButton() {
  Button& shown = CurrentQuestButton();
  _hasQuestButtonNews = HasQuestButtonNews();
  auto show = [&](Button& button, GameObject& mark) {
    button.gameObject().SetActive(&button == &shown);
    mark.SetActive(&button == &shown && _hasQuestButtonNews);
  };
  show(*_questButton, *_questButtonMark);
  show(*_questBattleArenaButton, *_questBattleArenaButtonMark);
  show(*_questDisasterButton, *_questDisasterButtonMark);
}

Task HomeScreen::MarkNewArenaRanking() {
  if (_questDisasterButtonMark->activeInHierarchy() || _questBattleArenaButtonMark->activeInHierarchy()) co_return;
  if (!OpenModes::HasArena() || !BattleArenaCommon::IsTopRankingUnseen()) co_return;
  auto top = co_await Send(ArenaRequest::TopHundred(BattleArenaCommon::ListedTournament()->NodeInfo->Id));
  if (!top) co_return;
  bool isPublished = top->RankingListArray.Count() > 0;
  _questDisasterButtonMark->SetActive(isPublished);
  _questBattleArenaButtonMark->SetActive(isPublished);
}

void HomeScreen::GoTo(const char* scene, std::int32_t se, FadeTime fade, WayFromHome transition) {
  PlaySe(se);
  LoadScene(this, scene, {.isInHistory = true, .fadeTime = fade, .onCovered = [transition] {
                            UiUtility::LogWayFromHome(transition);
                          }});
}
void HomeScreen::OnQuestButtonClicked() {
  GoTo(SceneName::QuestStorySelect, Se::SND_SYSTEM_LB_CONTENT_QUEST, FadeTime::SUPER_SHORT, WayFromHome::QUEST);
}
void HomeScreen::GoToArena() {
  GoTo(SceneName::BattleArena, Se::SND_SYSTEM_LB_CONTENT_QUEST, FadeTime::SUPER_SHORT, WayFromHome::BATTLE_ARENA);
}
void HomeScreen::GoToDisaster() {
  GoTo(SceneName::DodevoDidivaDisaster, Se::SND_SYSTEM_LB_CONTENT_QUEST, FadeTime::SUPER_SHORT,
       WayFromHome::BATTLE_ARENA);
}
void HomeScreen::OnMenuButtonClicked() {
  GoTo(SceneName::Menu, Se::SND_SYSTEM_CURSOR, FadeTime::ULTRA_SHORT, WayFromHome::MENU);
}
void HomeScreen::OnPresentButtonClicked() {
  GoTo(SceneName::PresentBox, Se::SND_SYSTEM_CURSOR, FadeTime::ULTRA_SHORT, WayFromHome::PRESENT);
}
void HomeScreen::OnMissionButtonClicked() {
  GoTo(SceneName::GameMission, Se::SND_SYSTEM_CURSOR, FadeTime::ULTRA_SHORT, WayFromHome::MISSION);
}
void HomeScreen::OnQuestOrderButtonClicked(std::int32_t se) {
  GoTo(SceneName::QuestOrder, se, FadeTime::ULTRA_SHORT, WayFromHome::ORDER);
}

Task HomeScreen::OnSpecialPassButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return OfferPasses();
}

Task HomeScreen::OfferPasses() {
  SpecialPassCommon::state->LocalData->EndFirstVisit();
  return OpenSpecialPassSale();
}

void HomeScreen::ShowSpecialPassState() {
  const SpecialPassState& passes = *SpecialPassCommon::state;
  auto& onSale = passes.onSaleSpecialPassesList;
  _specialPassMark->Set(!onSale.IsNullOrEmpty(), SpecialPassCommon::HeldPasses().Count() > 0,
                        passes.LocalData->HasNewSales(onSale));
}

// ---- web pages

Task HomeScreen::ShowPage(WebPageKind urlType, String parameter, bool mayBringPresent) {
  co_await WebViewManager::Instance()->ShowPage(urlType, {.parameter = parameter});
  co_await FetchBadges(mayBringPresent);
}

}  // namespace velden

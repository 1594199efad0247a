#include "players/ranking/power_ranking_screen.h"

#include "api/friend/friend_calls.h"
#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/relation.h"
#include "frame/lists/unloaded_list.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "net/answer_check.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PowerRankingScreen, "PowerRankingModalController")

using enum PowerRankingKind;

namespace {

constexpr PowerRankingKind Tabs[] = {ALL, GROUP, FRIEND};
bool IsOfGroup(PowerRankingKind type) { return type == GROUP || type == GROUP_PREVIOUS; }

void CheckPage(const Ref<OutputCombatPowerList>& answer) { answer->Check(); }

Ref<CommonCombatPowerRankingInfo> OwnRow(const OutputFriendFollowsRanking& answer) {  // null if there is none
  auto* own = answer.RankingInfosArray.Find(
      [](auto& entry) { return static_cast<EnumRelation>(entry->Relation) == EnumRelation::OWN; });
  return own ? *own : nullptr;
}
void CheckFriends(const Ref<OutputFriendFollowsRanking>& answer) {
  CheckWhole(answer);
  CheckThat(bool(OwnRow(*answer)), "the player is missing among his friends");
}

}  // namespace

void PowerRankingScreen::Open() { OpenWith(ALL); }

void PowerRankingScreen::OpenGroup() {
  OpenList::EntryOf(gameObject()).back = [this] { return GoToPreviousScene(this); };
  _tabs->Select(1);
  OpenWith(GROUP);
}

void PowerRankingScreen::OpenWith(PowerRankingKind type) {
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  _ownRow->gameObject().SetActive(false);
  ShowParts();
  BindButtons();
  BindGroupHeader();
  OpenTab(type);
}

void PowerRankingScreen::BindButtons() {
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    OpenTab(Tabs[tab]);
  }));
  _pager->onTurn.Add(Guard(this, [this](std::uint32_t pageNo) { StartTask(Load(ALL, pageNo)); }));
  OnClick(_ownRankButton, &PowerRankingScreen::OnOwnRankClicked);
}

void PowerRankingScreen::OpenTab(PowerRankingKind type) {
  StartTask(type == GROUP ? OpenGroupTab() : Load(type, _pager->Page()));
}

Task PowerRankingScreen::OnOwnRankClicked() {
  PlaySe(Se::SND_SYSTEM_RESET);
  if (_currentRankingTab == ALL && _pager->Page() != _list.MyPage()) {
    auto own = co_await SendFor(ALL, MakeCall<OutputCombatPowerListAtMe>(InputCombatPowerListAtMe{}, CheckPage));
    if (!own) co_return;
    ShowPage(*own.answer, own->MyPage());
  }
  _view->ScrollTo(_list.OwnEntry->UserId);
}

// ---- loading

Task PowerRankingScreen::Load(PowerRankingKind type, std::uint32_t pageNo) {
  if (type == ALL) {
    auto page = co_await SendFor(type, MakeCall<OutputCombatPowerList>(InputCombatPowerList{pageNo}, CheckPage));
    if (page) ShowPage(*page.answer, pageNo);
  } else if (type == FRIEND) {
    auto friends =
        co_await SendFor(type, MakeCall<OutputFriendFollowsRanking>(InputFriendFollowsRanking{}, CheckFriends));
    if (friends) Show(type, {{.OwnEntry = OwnRow(*friends.answer), .RankingInfosArray = friends->RankingInfosArray}});
  } else {
    InputCombatPowerListGroup input{.OfPreviousPeriod = type == GROUP_PREVIOUS};
    if (auto group = co_await SendFor(type, MakeCall<OutputCombatPowerListGroup>(input))) ShowGroup(type, group.answer);
  }
}

// After a failure, which the player has been shown, all is as it was and can be loaded again.
template <class Output>
TaskOf<CallOutcome<Output>> PowerRankingScreen::SendFor(PowerRankingKind type, Call<Output> call) {
  LoadingHold loading;
  auto answer = co_await Send(call);
  FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  if (!answer) ShowFailure(type);
  co_return answer;
}
template TaskOf<CallOutcome<OutputCombatPowerListGroup>> PowerRankingScreen::SendFor(
    PowerRankingKind type, Call<OutputCombatPowerListGroup> call);  // for joining a group

// What is shown stays, unless it belongs under another tab.
void PowerRankingScreen::ShowFailure(PowerRankingKind type) {
  bool isOfShownTab = type == _currentRankingTab || (IsOfGroup(type) && IsOfGroup(_currentRankingTab));
  if (isOfShownTab && _list.OwnEntry) return;
  _currentRankingTab = type;
  _list = {};
  ShowParts();
  _noRankingText->text = UnloadedListText;
}

// ---- showing

void PowerRankingScreen::ShowPage(const OutputCombatPowerList& answer, std::uint32_t pageNo) {
  Show(ALL, {answer});
  _pager->Show(pageNo, _list.LastPage());
}

void PowerRankingScreen::Show(PowerRankingKind type, const PowerRankingList& shown) {
  _currentRankingTab = type;
  _list = shown;
  constexpr const char* OwnRankCaptions[] = {"あなたの全体戦力ランキング順位", "あなたのグループ戦力ランキング順位",
                                             "前回のランキング順位", "あなたのフレンド戦力ランキング順位"};
  ShowParts();
  _ownRankCaption->text = OwnRankCaptions[static_cast<int>(_currentRankingTab)];
  if (_list.OwnEntry) {
    _ownRow->gameObject().SetActive(true);
    _ownRow->Set(_list.RowOf(_list.OwnEntry, _currentRankingTab), /*isAboveList=*/true,
                 /*hasProfile=*/false);
  }
  _view->Set(_list, _currentRankingTab, &gameObject());
  _ownRankButton->interactable =
      _currentRankingTab != ALL || (!_list.IsUnranked(*_list.OwnEntry) && _list.MyPage() <= _list.LastPage());
}

// A group's ranking is shown only to a player who takes part in it.
void PowerRankingScreen::ShowParts() {
  bool isOfGroup = IsOfGroup(_currentRankingTab), isShown = isOfGroup ? _list.HasOwnRank() : bool(_list.OwnEntry);
  _groupHeader->gameObject().SetActive(isOfGroup && _list.OwnEntry);
  _myInfoRoot->SetActive(isShown);
  _rankingListRoot->SetActive(isShown);
  _noRankingRoot->SetActive(!isShown);
  _pager->gameObject().SetActive(isShown && _currentRankingTab == ALL);
}

}  // namespace velden

#include "players/friends/friend_screen.h"

#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/relation.h"
#include "engine/values/find_by_id.h"
#include "frame/lists/unloaded_list.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "frame/screens/sub_screen.h"
#include "players/friends/friend_manager.h"
#include "players/friends/friend_search_modal.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(FriendScreen, "FriendMainController")

namespace {

using Tab = FriendScreen::FriendTab;

constexpr struct {
  const char *title, *label, *empty;
  std::uint32_t maxUsers;
  EnumRelation relation;  // players without it have left the list
} Looks[] = {
    {"フレンド フォロー一覧", "フォロー", "フォローしているユーザーはいません。", 100, EnumRelation::FOLLOW},
    {"フレンド フォロワー一覧", "フォロワー", "フォロワーはいません。", 99999, EnumRelation::FOLLOWER},
    {"フレンド ユーザー検索", "検索",
     "ユーザー検索ではフォローしたいユーザーを\n検索することができます。\n\n・おすすめ検索　　\n"
     "・名前検索　　　　\n・フレンドID検索　\n\nの中から選択してください。\n\n\nおすすめ検索では、\n"
     "直近ログインのユーザーで\n総戦力が近いユーザーを選出します。",
     100, EnumRelation::NONE},
    {"フレンド ブロックユーザー一覧", "ブロック", "ブロックしているユーザーはいません。", 100, EnumRelation::NONE}};
const auto& LookOf(Tab tab) { return Looks[static_cast<int>(tab)]; }

constexpr struct {
  const char* name;
  EnumLocationId location;
} Searches[] = {{"フレンドID検索", EnumLocationId::FRIEND_ID_SEARCH},
                {"名前検索", EnumLocationId::USER_NAME_SEARCH},
                {"おすすめ検索", EnumLocationId::RECOMMEND_SEARCH}};

}  // namespace

void FriendScreen::Open() {
  FriendManager::Instance()->LoadToday();
  _tabs->Tab(static_cast<int>(FriendTab::BLOCK)).gameObject().SetActive(false);
  BindButtons();
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  OpenTab(FriendTab::FOLLOW);
}

void FriendScreen::BindButtons() {
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    OpenTab(static_cast<FriendTab>(tab));
  }));
  _pager->onTurn.Add(Guard(this, [this](std::uint32_t pageNo) { StartTask(Load(LoadFollowers(pageNo), pageNo)); }));
  OnClick(_searchUserIdButton, [this] { return Search(SearchType::ID); });
  OnClick(_searchUserNameButton, [this] { return Search(SearchType::NAME); });
  OnClick(_suggestionsButton, [this] { return Search(SearchType::SUGGESTED); });
}

void FriendScreen::OpenTab(FriendTab tab) {
  _currentFriendTab = tab;
  bool isSearch = tab == FriendTab::SEARCH;
  const auto& look = LookOf(tab);
  _listTitle->text = look.title;
  _countCaption->text = look.label;
  _maxUserCount->text = ToText(look.maxUsers);
  _countLine->SetActive(!isSearch);
  _searchTypeButtonObjects->SetActive(isSearch);
  _searchTypeLabel->SetActive(false);
  _likeAllFriendButton->gameObject().SetActive(tab == FriendTab::FOLLOW);
  _pager->gameObject().SetActive(tab == FriendTab::FOLLOWER);

  _list = {};
  _pager->Show(1, 1);
  ShowList();
  _noDataText->text = isSearch ? look.empty : "";
  FriendManager& friends = *FriendManager::Instance();
  if (tab == FriendTab::FOLLOW) StartTask(Load(friends.FetchFollowed()));
  if (tab == FriendTab::FOLLOWER) StartTask(Load(friends.FetchFollowers(1)));
  if (tab == FriendTab::BLOCK) StartTask(Load(friends.FetchBlocked()));
}

// ---- loading

// After a failure, which the player has been shown, the list stays as it was and can load again.
Task FriendScreen::Load(TaskOf<CallOutcome<ListedPlayers>> load, std::uint32_t pageNo) {
  LoadingHold loading;
  auto list = co_await load;
  FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  if (!list) {
    bool isSearch = _currentFriendTab == FriendTab::SEARCH;
    _noDataText->text = isSearch ? "読み込めませんでした。\nもう一度検索してください。" : UnloadedListText;
    co_return;
  }
  _list = *list.answer;
  _pager->Show(pageNo, _list.PageInfo->LastPage());
  bool isSearch = _currentFriendTab == FriendTab::SEARCH;
  if (isSearch && _list.players.Count() > 0) PlaySe(Se::SND_SYSTEM_INFOMENU);
  _noDataText->text = isSearch ? "検索結果はありません。" : LookOf(_currentFriendTab).empty;
  ShowList();
}

// If followers have gone from the page that is shown, as many of the next page have moved up to it. They are shown
// together with the next page.
TaskOf<CallOutcome<ListedPlayers>> FriendScreen::LoadFollowers(std::uint32_t pageNo) const {
  FriendManager& friends = *FriendManager::Instance();
  auto shown = _list.players, movedUp = List<Ref<CommonOtherSummary>>::Empty();
  if (pageNo == _pager->Page() + 1 && GoneCount()) {
    auto thisPage = co_await friends.FetchFollowers(pageNo - 1);
    if (!thisPage || thisPage->PageInfo->LastPage() < pageNo) co_return thisPage;  // the next page is gone
    for (auto& user : thisPage->players)
      if (!FindById(shown, &CommonOtherSummary::UserId, user->UserId)) movedUp.Add(user);
  }
  auto next = co_await friends.FetchFollowers(pageNo);
  if (!next) co_return next;
  movedUp.AddRange(next->players);
  next->players = movedUp;
  co_return next;
}

Task FriendScreen::Search(SearchType type) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  String key;
  if (type != SearchType::SUGGESTED) {
    SubScreen<FriendSearchModal> modal(FriendSearchModal::PREFAB);
    modal->Open(type == SearchType::NAME);
    key = co_await modal.Result();
    if (key.IsNullOrEmpty()) co_return;
  }
  _searchType = type;
  _searchTypeLabelText->text = Searches[static_cast<int>(type)].name;
  _searchTypeLabel->SetActive(true);
  _list = {};
  ShowList();
  _noDataText->text = "";
  FriendManager& friends = *FriendManager::Instance();
  co_await Load(type == SearchType::SUGGESTED ? friends.FetchSuggestions()
                : type == SearchType::NAME    ? friends.SearchByName(key)
                                              : friends.SearchById(key));
}

// ---- showing

void FriendScreen::ShowList() {
  constexpr EnumLocationId Lists[] = {EnumLocationId::FOLLOW_LIST, EnumLocationId::FOLLOWER_LIST};
  bool isSearch = _currentFriendTab == FriendTab::SEARCH;
  _listView->Set(_list.players, {.LocationId = isSearch ? Searches[static_cast<int>(_searchType)].location
                                                        : Lists[_currentFriendTab == FriendTab::FOLLOWER],
                                 .HasProfileButton = true,
                                 .Opener = &gameObject()});
  _onRelation = {VeldenManager::state->onRelation, [this](const String&) { ShowCount(); }};
  auto ids = List<String>::Empty();
  for (auto& user : _list.players) ids.Add(user->UserId);
  _likeAllFriendButton->Set(ids.ToArray(), EnumLocationId::FOLLOW_LIST);
  ShowCount();
}

std::uint32_t FriendScreen::GoneCount() const {
  EnumRelation relation = LookOf(_currentFriendTab).relation;
  std::uint32_t count = 0;
  for (auto& user : _list.players) count += relation != EnumRelation::NONE && !Relations::Has(user->UserId, relation);
  return count;
}

// The servers' count, without those who have left the list since.
void FriendScreen::ShowCount() const {
  _userCount->text = _list.PageInfo ? ToText(_list.PageInfo->Count - GoneCount()) : "-";  // not loaded yet
}

}  // namespace velden

// The friends' screen: whom the player follows, who follows him, and a search for others.
//
//   SubScreen<FriendScreen> friends(FriendScreen::PREFAB, {.opener = menu});
//   friends->Open();
//   co_await friends.Closed();
#pragma once
#include "frame/kit/pager.h"
#include "frame/kit/tab_bar.h"
#include "net/call.h"
#include "players/friends/user_list.h"
#include "players/rows/friend_buttons.h"

namespace velden {

class FriendScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Friend/Prefab/FriendMain";
  enum class FriendTab { FOLLOW, FOLLOWER, SEARCH, BLOCK };  // the last is hidden, as nothing blocks anyone yet
  enum class SearchType { ID, NAME, SUGGESTED };

  void Open();

 private:
  void BindButtons();
  void OpenTab(FriendTab tab);
  Task Search(SearchType type);

  Task Load(TaskOf<CallOutcome<ListedPlayers>> load, std::uint32_t pageNo = 1);
  TaskOf<CallOutcome<ListedPlayers>> LoadFollowers(std::uint32_t pageNo) const;
  std::uint32_t GoneCount() const;  // how many of those shown are no longer on the list
  void ShowList();
  void ShowCount() const;

  Part<TextElement> _listTitle{this, "_currentFriendList"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<UserList> _listView{this, "_verticalController"};
  Part<TextElement> _noDataText{this, "_noDataText"};  // shown while the list is empty
  Part<GameObject> _countLine{this, "_dispTypeLabel"};
  Part<TextElement> _countCaption{this, "_friendNumLabel"}, _userCount{this, "_userNum"},
      _maxUserCount{this, "_userMax"};
  Part<LikeAllButton> _likeAllFriendButton{this, "_likeAllFriendButton"};

  Part<GameObject> _searchTypeButtonObjects{this, "_searchTypeButtonObjects"};
  Part<Button> _searchUserIdButton{this, "_searchUserIdButton"}, _searchUserNameButton{this, "_searchUserNameButton"};
  Part<Button> _suggestionsButton{this, "_searchAutoSelectedUserButton"};
  Part<GameObject> _searchTypeLabel{this, "_searchTypeLabelObject"};
  Part<TextElement> _searchTypeLabelText{this, "_searchTypeLabelText"};

  Part<Pager> _pager{this, "_pager"};

  FriendTab _currentFriendTab = FriendTab::FOLLOW;
  SearchType _searchType = SearchType::ID;
  Listening _onRelation;
  ListedPlayers _list;  // kept here, as other screens load lists meanwhile
};

}  // namespace velden

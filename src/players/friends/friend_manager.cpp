#include "players/friends/friend_manager.h"

#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/refresh.h"
#include "api/shared/relation.h"
#include "api/user/user_request.h"
#include "basics/game_day.h"
#include "basics/typed_code.h"
#include "basics/utility.h"
#include "frame/screens/send_change.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

namespace {

constexpr float UnFollowDelay = 1, BulkLikeDelay = 0.5f;
constexpr std::uint32_t SingleLike = 0, BulkLike = 1;

bool IsNewDay(std::uint64_t now, std::uint64_t before) {
  GameDay today = GameDay::Of(now), then = GameDay::Of(before);
  auto date = [](GameDay day) { return Utility::ToDateTime(day.Dawn()).ToString(Utility::DateFormat); };
  Log::Debug(Format("{0}:::{1}", date(today), date(then)));
  return today != then;
}

// After a failure, asks the servers for the present relation.
Refresh RefetchProfileIfFailed(const String& userId) {
  return Refresh().IfFailed(Refresh().Then(UserRequest::ProfileOf(userId)));
}

Ref<ListedPlayers> ListFrom(const Array<Ref<CommonOtherSummary>>& users, const Ref<CommonAllPageInfo>& pages) {
  return New<ListedPlayers>(ListedPlayers{.PageInfo = pages, .players = List<Ref<CommonOtherSummary>>(users)});
}

// A list that comes in one answer, without pages.
template <class Output>
TaskOf<CallOutcome<ListedPlayers>> FetchWhole(Call<Output> call, Array<Ref<CommonOtherSummary>> Output::* field) {
  auto answer = co_await Send(call);
  if (!answer) co_return {answer, nullptr};
  auto& users = (*answer.answer).*field;
  auto onePage = New<CommonAllPageInfo>(CommonAllPageInfo{.Count = static_cast<std::uint32_t>(users.Count())});
  co_return {answer, ListFrom(users, onePage)};
}

}  // namespace

void FriendManager::LoadToday() {
  dayRecord = LikesOfToday::BeginToday();
  dayRecord->Load();
  if (!IsNewDay(Utility::GetServerTimeNow(), dayRecord->BegunAt)) return;
  LikesOfToday::DeleteStrayCopy();
  dayRecord = LikesOfToday::BeginToday();
  dayRecord->Save();
}

bool FriendManager::IsOfToday() const { return dayRecord && GameDay::Today().Contains(dayRecord->BegunAt); }

LikesOfToday& FriendManager::Today() {
  if (!IsOfToday()) LoadToday();
  return *dayRecord;
}

bool FriendManager::HasLikedToday(const String& friendId) { return Today().LikedUserIds.Contains(friendId); }

String FriendManager::RelationIconPath(EnumRelation relation) {
  switch (relation) {
    case EnumRelation::FOLLOW:
      return "UI/Common/Atlas/icon_friend_02";
    case EnumRelation::FOLLOWER:
      return "UI/Common/Atlas/icon_friend_01";
    case EnumRelation::PAIR:
      return "UI/Common/Atlas/icon_friend_00";
    case EnumRelation::BLOCK:
      return "UI/Common/Atlas/icon_friend_04";
    default:
      return "UI/Common/Atlas/icon_friend_03";
  }
}

// ---- lists

TaskOf<CallOutcome<ListedPlayers>> FriendManager::FetchFollowed() {
  return FetchWhole(MakeCall<OutputFriendFollows>(InputFriendFollows{}), &OutputFriendFollows::FollowsArray);
}

TaskOf<CallOutcome<ListedPlayers>> FriendManager::FetchFollowers(std::uint32_t pageNo) {
  auto followers = co_await Send(MakeCall<OutputFriendFollowers>(InputFriendFollowers{pageNo}));
  if (!followers) co_return {followers, nullptr};
  co_return {followers, ListFrom(followers->FollowersArray, followers->PageInfo)};
}

TaskOf<CallOutcome<ListedPlayers>> FriendManager::FetchBlocked() {
  return FetchWhole(MakeCall<OutputFriendBlockList>(InputFriendBlockList{}), &OutputFriendBlockList::BlocksArray);
}

TaskOf<CallOutcome<ListedPlayers>> FriendManager::SearchById(String friendId) {
  return FetchWhole(MakeCall<OutputFriendSearchFriendId>(InputFriendSearchFriendId{CleanTypedCode(friendId)}),
                    &OutputFriendSearchFriendId::SearchResultsArray);
}

TaskOf<CallOutcome<ListedPlayers>> FriendManager::SearchByName(String name) {
  return FetchWhole(MakeCall<OutputFriendSearchName>(InputFriendSearchName{name}),
                    &OutputFriendSearchName::SearchResultsArray);
}

TaskOf<CallOutcome<ListedPlayers>> FriendManager::FetchSuggestions() {
  return FetchWhole(MakeCall<OutputFriendSearchRecommends>(InputFriendSearchRecommends{}),
                    &OutputFriendSearchRecommends::SearchResultsArray);
}

// ---- relations

Task FriendManager::FollowUser(String userId, EnumLocationId location) {
  auto follow = MakeCall<OutputFriendFollow>(InputFriendFollow{userId, static_cast<std::uint32_t>(location)});
  co_await SendChange(follow, RefetchProfileIfFailed(userId).Resources({.GameMissionInfo = true})).IgnoringResult();
}

Task FriendManager::UnFollowUser(String userId, EnumLocationId location) {
  co_await Seconds(UnFollowDelay);
  auto unfollow = MakeCall<OutputFriendUnFollow>(InputFriendUnFollow{userId, static_cast<std::uint32_t>(location)});
  co_await SendChange(unfollow, RefetchProfileIfFailed(userId)).IgnoringResult();
}

Task FriendManager::RemoveFollower(String userId, EnumLocationId location) {
  Log::Debug("Kick User!");
  auto kick = MakeCall<OutputFriendKickFollower>(InputFriendKickFollower{userId, static_cast<std::uint32_t>(location)});
  co_await SendChange(kick, RefetchProfileIfFailed(userId)).IgnoringResult();
  Log::Debug(Format("Kick User done!{0}", NameOf(location)));
}

// ---- likes

TaskOf<CallOutcome<OutputLikeLikedUsers>> FriendManager::FetchLikeHistory() {
  return Send(MakeCall<OutputLikeLikedUsers>(InputLikeLikedUsers{}));
}

TaskOf<CallOutcome<OutputLikeLastLikes>> FriendManager::FetchLatestLikes() {
  auto call = MakeCall<OutputLikeLastLikes>(InputLikeLastLikes{});
  RunOutcome outcome = co_await WebRequestManager::RunInOrder({call}, /*showsErrors=*/false);
  if (!outcome) co_return CallOutcome<OutputLikeLastLikes>{outcome, nullptr};
  Today().LikersFetchedAt = Utility::GetServerTimeNow();
  dayRecord->Save();
  co_return CallOutcome<OutputLikeLastLikes>{outcome, call.Answer()};
}

TaskOf<RunOutcome> FriendManager::SendLikes(InputLikeExecute likes) {
  auto liked = co_await Send(MakeCall<OutputLikeExecute>(likes));
  missionsAfterLikes.Mark();  // even if only the answer was lost
  if (!liked) co_return liked;
  Today().LikedUserIds.AddRange(liked->LikedUserIdsArray);
  dayRecord->Save();
  VeldenManager::state->onLikes.Invoke(liked->LikedUserIdsArray);
  co_return liked;
}

TaskOf<bool> FriendManager::LikeUser(String userId, EnumLocationId location) {
  Log::Debug("Like User...");
  InputLikeExecute like{Array<String>{userId}, static_cast<std::uint32_t>(location), SingleLike};
  bool isDone = co_await SendLikes(like);
  Log::Debug(Format("Like User done!{0}", NameOf(location)));
  co_return isDone;
}

TaskOf<bool> FriendManager::LikeAll(Array<String> userIds, EnumLocationId location) {
  Log::Debug("Like Followes...");
  co_await Seconds(BulkLikeDelay);
  bool isDone = co_await SendLikes({userIds, static_cast<std::uint32_t>(location), BulkLike});
  co_return isDone;
}

static const OnSavesDeleted likes([] { FriendManager::Instance()->dayRecord = nullptr; });

}  // namespace velden

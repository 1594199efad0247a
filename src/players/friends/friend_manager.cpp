#include "players/friends/friend_manager.h"

#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/refresh.h"
#include "api/shared/relation.h"
#include "basics/game_day.h"
#include "basics/typed_code.h"
#include "basics/utility.h"
#include "net/error_codes.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"

namespace velden {

namespace {

constexpr float UnFollowDelay = 1, BulkLikeDelay = 0.5f;
constexpr std::uint32_t SingleLike = 0, BulkLike = 1;

bool isChangeDate(std::uint64_t now, std::uint64_t before) {
  GameDay today = GameDay::Of(now), then = GameDay::Of(before);
  auto date = [](GameDay day) {
    return Utility::UnixTimeConvertToDateTime(day.Dawn()).ToString(Utility::DATE_TIME_FORMAT_D);
  };
  Log::Debug(Format("{0}:::{1}", date(today), date(then)));
  return today != then;
}

// The call may have been refused because that way of the relation already was as it asked for.
std::uint32_t AfterFailure(std::uint32_t relation, EnumRelation way, std::int32_t errorCode) {
  auto wayBit = static_cast<std::uint32_t>(way);
  switch (static_cast<EnumErrorCode>(errorCode)) {
    case EnumErrorCode::FRIEND_ALREADY_FOLLOW:
      return relation | wayBit;
    case EnumErrorCode::FRIEND_INVALID_RELATION:
      return relation & ~wayBit;
    default:
      return relation;
  }
}

void Tell(const String& userId, std::uint32_t relation) { VeldenManager::state->onRelation.Invoke(userId, relation); }

Ref<FriendListInfo> ListFrom(const Array<Ref<CommonOtherSummary>>& users, const Ref<CommonAllPageInfo>& pages) {
  return New<FriendListInfo>(FriendListInfo{.PageInfo = pages, .profiles = List<Ref<CommonOtherSummary>>(users)});
}

// One that comes whole.
template <class Output>
TaskOf<Answered<FriendListInfo>> ListFrom(Ptr<Component> owner, Call<Output> call,
                                          Array<Ref<CommonOtherSummary>> Output::* field) {
  auto answer = co_await Send(owner, call);
  if (!answer) co_return {answer, nullptr};
  auto& users = (*answer.answer).*field;
  auto onePage = New<CommonAllPageInfo>(
      CommonAllPageInfo{.Count = static_cast<std::uint32_t>(users.Count()), .Next = 9999, .Prev = 0, .PerPage = 100});
  co_return {answer, ListFrom(users, onePage)};
}

}  // namespace

void FriendManager::LoadLocalData() {
  DailyLocalSaveData = DailyLocalSaveData::BeginToday();
  DailyLocalSaveData->Load();
  if (!isChangeDate(Utility::GetServerTimeNow(), DailyLocalSaveData->TodayDateTime)) return;
  DailyLocalSaveData::Delete();
  DailyLocalSaveData = DailyLocalSaveData::BeginToday();
  DailyLocalSaveData->Save();
}

bool FriendManager::IsOfToday() const {
  return DailyLocalSaveData && GameDay::Today().Contains(DailyLocalSaveData->TodayDateTime);
}

DailyLocalSaveData& FriendManager::Today() {
  if (!IsOfToday()) LoadLocalData();
  return *DailyLocalSaveData;
}

bool FriendManager::IsLikeToday(const String& friendId) const {
  return IsOfToday() && DailyLocalSaveData->LikeHistoryList.Contains(friendId);
}

String FriendManager::GetFriendIconPath(std::uint32_t relationId) {
  switch (static_cast<EnumRelation>(relationId)) {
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

TaskOf<Answered<FriendListInfo>> FriendManager::FollowUserDataLoad() {
  return ListFrom(this, MakeCall<OutputFriendFollows>(InputFriendFollows{}), &OutputFriendFollows::FollowsArray);
}

TaskOf<Answered<FriendListInfo>> FriendManager::FollowersDataLoad(std::uint32_t pageNo) {
  auto followers = co_await Send(this, MakeCall<OutputFriendFollowers>(InputFriendFollowers{pageNo}));
  if (!followers) co_return {followers, nullptr};
  co_return {followers, ListFrom(followers->FollowersArray, followers->PageInfo)};
}

TaskOf<Answered<FriendListInfo>> FriendManager::BlockUserDataLoad() {
  return ListFrom(this, MakeCall<OutputFriendBlockList>(InputFriendBlockList{}), &OutputFriendBlockList::BlocksArray);
}

TaskOf<Answered<FriendListInfo>> FriendManager::IdSearch(String friendId) {
  return ListFrom(this, MakeCall<OutputFriendSearchFriendId>(InputFriendSearchFriendId{TypedCode(friendId)}),
                  &OutputFriendSearchFriendId::SearchResultsArray);
}

TaskOf<Answered<FriendListInfo>> FriendManager::NameSearch(String name) {
  return ListFrom(this, MakeCall<OutputFriendSearchName>(InputFriendSearchName{name}),
                  &OutputFriendSearchName::SearchResultsArray);
}

TaskOf<Answered<FriendListInfo>> FriendManager::RecommendFriends() {
  return ListFrom(this, MakeCall<OutputFriendSearchRecommends>(InputFriendSearchRecommends{}),
                  &OutputFriendSearchRecommends::SearchResultsArray);
}

// ---- relations

Task FriendManager::FollowUser(String userId, std::uint32_t relation, EnumLocationId location) {
  auto follow = MakeCall<OutputFriendFollow>(InputFriendFollow{userId, static_cast<std::uint32_t>(location)});
  auto outcome = co_await SendAction(this, {follow}, Refresh().Resources({.GameMissionInfo = true}));
  Tell(userId, outcome == ActionOutcome::FAILED ? AfterFailure(relation, EnumRelation::FOLLOW, outcome.errorCode)
                                                : follow.Answer()->Relation);
}

Task FriendManager::UnFollowUser(String userId, std::uint32_t relation, EnumLocationId location) {
  co_await Seconds(UnFollowDelay);
  InputFriendUnFollow input{userId, static_cast<std::uint32_t>(location)};
  auto unfollowed = co_await Send(this, MakeCall<OutputFriendUnFollow>(input));
  Tell(userId, unfollowed ? unfollowed->Relation : AfterFailure(relation, EnumRelation::FOLLOW, unfollowed.errorCode));
}

Task FriendManager::KickUser(String userId, std::uint32_t relation, EnumLocationId location) {
  Log::Debug("Kick User!");
  InputFriendKickFollower input{userId, static_cast<std::uint32_t>(location)};
  auto kicked = co_await Send(this, MakeCall<OutputFriendKickFollower>(input));
  Log::Debug(Format("Kick User done!{0}", NameOf(location)));
  Tell(userId, kicked ? kicked->Relation : AfterFailure(relation, EnumRelation::FOLLOWER, kicked.errorCode));
}

// ---- likes

TaskOf<Answered<OutputLikeLikedUsers>> FriendManager::LikesHistory() {
  return Send(this, MakeCall<OutputLikeLikedUsers>(InputLikeLikedUsers{}));
}

TaskOf<Answered<OutputLikeLastLikes>> FriendManager::LatestLikeListLoad() {
  auto call = MakeCall<OutputLikeLastLikes>(InputLikeLastLikes{});
  RunOutcome outcome = co_await WebRequestManager::OrderExecute(this, {call}, /*showErrorDialog=*/false);
  if (!outcome) co_return Answered<OutputLikeLastLikes>{outcome, nullptr};
  IsCheckedLastLikes = true;
  Today().LastUpdateLikeUserListTime = Utility::GetServerTimeNow();
  DailyLocalSaveData->Save();
  co_return Answered<OutputLikeLastLikes>{outcome, call.Answer()};
}

TaskOf<RunOutcome> FriendManager::SendLikes(InputLikeExecute likes) {
  auto liked = co_await Send(this, MakeCall<OutputLikeExecute>(likes));
  missionsAfterLikes.Write();  // also where only the answer was lost
  if (!liked) co_return liked;
  Today().LikeHistoryList.AddRange(liked->LikedUserIdsArray);
  DailyLocalSaveData->Save();
  VeldenManager::state->onLikes.Invoke();
  co_return liked;
}

TaskOf<bool> FriendManager::LikeUser(String userId, EnumLocationId location) {
  Log::Debug("Like User...");
  InputLikeExecute like{Array<String>{userId}, static_cast<std::uint32_t>(location), SingleLike};
  bool isDone = co_await SendLikes(like);
  Log::Debug(Format("Like User done!{0}", NameOf(location)));
  co_return isDone;
}

TaskOf<bool> FriendManager::LikeFollowers(Array<String> userIds, EnumLocationId location) {
  Log::Debug("Like Followes...");
  co_await Seconds(BulkLikeDelay);
  bool isDone = co_await SendLikes({userIds, static_cast<std::uint32_t>(location), BulkLike});
  co_return isDone;
}

}  // namespace velden

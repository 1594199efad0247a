/*
 * Loads the player's friend lists, sends follows and likes, and remembers whom he liked today.
 * Call builds a request, and Send or SendAction runs it; the answer's handler stores the result in
 * a member before the awaiting method goes on. The list loads share UserListInfo, so the latest
 * answer replaces the one before. Likes are kept in DailyLocalSaveData, which holds for one game
 * day; Today loads or renews it before it is changed.
 */
#include "home/friends/friend_manager.h"

#include "api/shared/refill.h"
#include "api/shared/refresh.h"
#include "api/shared/shared.h"
#include "frame/helpers/game_day.h"
#include "frame/helpers/typed_code.h"
#include "frame/helpers/utility.h"
#include "net/answer_check.h"
#include "net/error_codes.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {

namespace {

constexpr float UnFollowDelay = 1, BulkLikeDelay = 0.5f;
constexpr std::uint32_t SingleLike = 0, BulkLike = 1;

// Decides by GameDay; the formatted dates serve the log alone.
bool isChangeDate(std::uint64_t now, std::uint64_t before) {
  GameDay today = GameDay::Of(now), then = GameDay::Of(before);
  auto date = [](GameDay day) {
    return Utility::UnixTimeConvertToDateTime(day.Dawn()).ToString(Utility::DATE_TIME_FORMAT_D);
  };
  Log::Debug(Format("{0}:::{1}", date(today), date(then)));
  return today != then;
}

}  // namespace

void FriendManager::LoadLocalData() {
  DailyLocalSaveData = DailyLocalSaveData::BeginToday();
  DailyLocalSaveData->Load();
  // A stored record of the same game day is kept as loaded. Otherwise the file goes and a fresh
  // record is saved at once, so likes of an earlier day cannot count for this one.
  if (!isChangeDate(Utility::GetServerTimeNow(), DailyLocalSaveData->TodayDateTime)) return;
  DailyLocalSaveData::Delete();
  DailyLocalSaveData = DailyLocalSaveData::BeginToday();
  DailyLocalSaveData->Save();
}

bool FriendManager::IsOfToday() const {
  return DailyLocalSaveData && GameDay::Today().Contains(DailyLocalSaveData->TodayDateTime);
}

// The reference holds only until the record is replaced on a day change, so take it anew for each
// use.
DailyLocalSaveData& FriendManager::Today() {
  if (!IsOfToday()) LoadLocalData();
  return *DailyLocalSaveData;
}

// Const, so it loads nothing: until Today or LoadLocalData has run, the answer is false even if
// the file names the friend.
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

// Corrects a relation by what the error reveals. With a way of 1, FRIEND_ALREADY_FOLLOW turns 2
// into 3, and FRIEND_INVALID_RELATION turns 3 into 2; other errors change nothing.
std::uint32_t FriendManager::RelationAfterFailure(std::uint32_t relation, EnumRelation way, std::int32_t errorCode) {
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

// Only builds the request. The answer passes CheckWhole before apply, which is copied into the
// callback because that runs after this function has returned.
template <class Output, class Input, class Apply>
Ref<RequestTask> FriendManager::Call(const Input& input, Apply apply) {
  return MakeRequest<Output>(input, Guard(this, [apply](const Ref<Output>& answer) {
                               CheckWhole(answer);
                               apply(answer);
                             }));
}

TaskOf<RunOutcome> FriendManager::Send(Ref<RequestTask> request) {
  return WebRequestManager::OrderExecute(this, {request});
}

// For answers shown without page data of their own: they become a single page whose Count is the
// number of users, so 37 users give 37.
void FriendManager::ShowAsOnePage(const Array<Ref<CommonOtherSummary>>& users) {
  Refill(UserListInfo.profiles, users);
  UserListInfo.PageInfo = New<CommonAllPageInfo>(
      CommonAllPageInfo{.Count = static_cast<std::uint32_t>(users.Count()), .Next = 9999, .Prev = 0, .PerPage = 100});
}

TaskOf<RunOutcome> FriendManager::FollowUserDataLoad() {
  return Send(Call<OutputFriendFollows>(InputFriendFollows{}, [this](auto& answer) {
    ShowAsOnePage(answer->FollowsArray);
    // A list of its own, as the next load overwrites UserListInfo.
    followeUserList = List<Ref<CommonOtherSummary>>(answer->FollowsArray);
  }));
}

TaskOf<RunOutcome> FriendManager::FollowersDataLoad(std::uint32_t pageNo) {
  return Send(Call<OutputFriendFollowers>(InputFriendFollowers{pageNo}, [this](auto& answer) {
    Refill(UserListInfo.profiles, answer->FollowersArray);
    // Followers come page by page, so the answer's own page data is kept.
    UserListInfo.PageInfo = answer->PageInfo;
  }));
}

TaskOf<RunOutcome> FriendManager::BlockUserDataLoad() {
  return Send(Call<OutputFriendBlockList>(InputFriendBlockList{},
                                          [this](auto& answer) { ShowAsOnePage(answer->BlocksArray); }));
}

// The id goes through TypedCode first, while NameSearch sends its text as it is.
TaskOf<RunOutcome> FriendManager::IdSearch(String friendId) {
  return Send(Call<OutputFriendSearchFriendId>(InputFriendSearchFriendId{TypedCode(friendId)},
                                               [this](auto& answer) { ShowAsOnePage(answer->SearchResultsArray); }));
}

TaskOf<RunOutcome> FriendManager::NameSearch(String name) {
  return Send(Call<OutputFriendSearchName>(InputFriendSearchName{name},
                                           [this](auto& answer) { ShowAsOnePage(answer->SearchResultsArray); }));
}

TaskOf<RunOutcome> FriendManager::RecommendFriends() {
  return Send(Call<OutputFriendSearchRecommends>(InputFriendSearchRecommends{},
                                                 [this](auto& answer) { ShowAsOnePage(answer->SearchResultsArray); }));
}

TaskOf<RunOutcome> FriendManager::SearchUserId(String userId) {
  return Send(Call<OutputFriendSearchFriendId>(InputFriendSearchFriendId{userId}, [this](auto& answer) {
    Refill(UserListInfo.profiles, answer->SearchResultsArray);
  }));
}

TaskOf<bool> FriendManager::LikesHistory(Action<const Ref<OutputLikeLikedUsers>&> callBack) {
  bool isDone = co_await Send(Call<OutputLikeLikedUsers>(InputLikeLikedUsers{}, [this](auto& answer) {
    outputLikeLikedUsers = answer;
    ShowAsOnePage(answer->LikedUsersArray);
  }));
  // Runs after a failure too, then with whatever answer is kept from an earlier call.
  if (callBack) callBack(outputLikeLikedUsers);
  co_return isDone;
}

TaskOf<bool> FriendManager::LatestLikeListLoad(Action<const Ref<OutputLikeLastLikes>&> callBack) {
  bool isDone = co_await Send(Call<OutputLikeLastLikes>(InputLikeLastLikes{}, [this](auto& answer) {
    outputLikeLastLikes = answer;
    ShowAsOnePage(answer->LikedUsersArray);
    IsCheckedLastLikes = true;
  }));
  // Set here as well, so that a failed request also counts as checked.
  IsCheckedLastLikes = true;
  if (callBack) callBack(outputLikeLastLikes);
  // Today goes first: it loads or renews the record, so that Save finds it present and of this
  // day.
  Today().LastUpdateLikeUserListTime = Utility::GetServerTimeNow();
  DailyLocalSaveData->Save();
  co_return isDone;
}

TaskOf<RunOutcome> FriendManager::FollowUser(String targetUserId, EnumLocationId location, RelationCallback callBack) {
  auto follow = Call<OutputFriendFollow>(InputFriendFollow{targetUserId, static_cast<std::uint32_t>(location)},
                                         [this](auto& answer) { outputFriendFollow = answer; });
  auto outcome = co_await SendAction(this, {follow}, Refresh().Resources({.GameMissionInfo = true}));
  // Any outcome but FAILED counts as a follow; the title flag and the error code are passed on to
  // the caller.
  bool isDone = outcome != ActionOutcome::FAILED;
  if (isDone && callBack) callBack(outputFriendFollow->Relation);
  co_return RunOutcome{.isDone = isDone, .leadsToTitle = outcome.leadsToTitle, .errorCode = outcome.errorCode};
}

TaskOf<RunOutcome> FriendManager::UnFollowUser(String targetUserId, EnumLocationId location,
                                               RelationCallback callBack) {
  // The parameters are values because the coroutine reads them after this wait, when the caller's
  // own may be gone.
  co_await Seconds(UnFollowDelay);
  InputFriendUnFollow input{targetUserId, static_cast<std::uint32_t>(location)};
  RunOutcome outcome =
      co_await Send(Call<OutputFriendUnFollow>(input, [this](auto& answer) { outputFriendUnFollow = answer; }));
  // Skipped after a failure, when the member could still hold the relation from an earlier call.
  if (outcome && callBack) callBack(outputFriendUnFollow->Relation);
  co_return outcome;
}

TaskOf<RunOutcome> FriendManager::KickUser(String targetUserId, EnumLocationId location, RelationCallback callBack) {
  Log::Debug("Kick User!");
  InputFriendKickFollower input{targetUserId, static_cast<std::uint32_t>(location)};
  RunOutcome outcome =
      co_await Send(Call<OutputFriendKickFollower>(input, [this](auto& answer) { outputFriendKickFollower = answer; }));
  Log::Debug(Format("Kick User done!{0}", NameOf(location)));
  if (outcome && callBack) callBack(outputFriendKickFollower->Relation);
  co_return outcome;
}

TaskOf<RunOutcome> FriendManager::SendLikes(InputLikeExecute likes) {
  RunOutcome outcome = co_await Send(Call<OutputLikeExecute>(likes, [this](auto& answer) {
    // The ids come from the answer, not from the request, so only likes that the server confirms
    // are recorded. Today is asked when the answer arrives, so one that comes after the day change
    // lands in the new record.
    Today().LikeHistoryList.AddRange(answer->LikedUserIdsArray);
    DailyLocalSaveData->Save();
  }));
  missionsAfterLikes.Write();  // also where only the answer was lost
  co_return outcome;
}

TaskOf<bool> FriendManager::LikeUser(String targetUserId, EnumLocationId location) {
  Log::Debug("Like User...");
  InputLikeExecute like{Array<String>{targetUserId}, static_cast<std::uint32_t>(location), SingleLike};
  bool isDone = co_await SendLikes(like);
  Log::Debug(Format("Like User done!{0}", NameOf(location)));
  co_return isDone;
}

TaskOf<bool> FriendManager::LikeFollowers(Array<String> targetUserIds, EnumLocationId location, Action<> callBack) {
  Log::Debug("Like Followes...");
  co_await Seconds(BulkLikeDelay);
  InputLikeExecute likes{targetUserIds, static_cast<std::uint32_t>(location), BulkLike};
  bool isDone = co_await SendLikes(likes);
  // Called whatever the outcome; only the returned value tells success from failure.
  if (callBack) callBack();
  co_return isDone;
}

}  // namespace velden

// The player's follows, followers and today's likes.
//
// Each task is one ordered run, and gives whether it succeeded. A callback for a relation is called only then; the
// others are called either way, and get what the last answer of that kind said.
#pragma once
#include "api/friend/friend_calls.h"
#include "frame/scenes/singleton.h"
#include "home/friends/daily_local_save_data.h"
#include "home/friends/friend_list_info.h"
#include "net/old_note.h"
#include "net/run_outcome.h"

namespace velden {

struct RequestTask;
enum class EnumRelation : std::int32_t;

class FriendManager : public SingletonSceneComponent<FriendManager> {
 public:
  using RelationCallback = Action<std::uint32_t>;  // gets an EnumRelation

  Ref<velden::DailyLocalSaveData> DailyLocalSaveData;  // null until LoadLocalData
  FriendListInfo UserListInfo;                         // whichever list came last
  List<Ref<CommonOtherSummary>> followeUserList;       // null until the follows have come
  bool IsCheckedLastLikes = false;
  OldNote missionsAfterLikes;  // the home screen asks for them

  Ref<OutputFriendFollow> outputFriendFollow = New<OutputFriendFollow>();
  Ref<OutputFriendUnFollow> outputFriendUnFollow = New<OutputFriendUnFollow>();
  Ref<OutputFriendKickFollower> outputFriendKickFollower = New<OutputFriendKickFollower>();
  Ref<OutputLikeLikedUsers> outputLikeLikedUsers = New<OutputLikeLikedUsers>();
  Ref<OutputLikeLastLikes> outputLikeLastLikes = New<OutputLikeLastLikes>();

  void LoadLocalData();  // begins anew on another day of the game
  bool IsLikeToday(const String& friendId) const;
  static String GetFriendIconPath(std::uint32_t relationId);
  // After a failed call, which may have been refused because that way of the relation already was as it asked for.
  static std::uint32_t RelationAfterFailure(std::uint32_t relation, EnumRelation way, std::int32_t errorCode);

  // These fill UserListInfo.
  TaskOf<RunOutcome> FollowUserDataLoad();
  TaskOf<RunOutcome> FollowersDataLoad(std::uint32_t pageNo);
  TaskOf<RunOutcome> BlockUserDataLoad();
  TaskOf<RunOutcome> IdSearch(String friendId);
  TaskOf<RunOutcome> NameSearch(String name);
  TaskOf<RunOutcome> RecommendFriends();
  TaskOf<RunOutcome> SearchUserId(String userId);  // leaves its paging as it is
  TaskOf<bool> LikesHistory(Action<const Ref<OutputLikeLikedUsers>&> callBack);
  TaskOf<bool> LatestLikeListLoad(Action<const Ref<OutputLikeLastLikes>&> callBack);

  TaskOf<RunOutcome> FollowUser(String targetUserId, EnumLocationId location, RelationCallback callBack);
  TaskOf<RunOutcome> UnFollowUser(String targetUserId, EnumLocationId location, RelationCallback callBack);
  TaskOf<RunOutcome> KickUser(String targetUserId, EnumLocationId location, RelationCallback callBack);
  TaskOf<bool> LikeUser(String targetUserId, EnumLocationId location);
  TaskOf<bool> LikeFollowers(Array<String> targetUserIds, EnumLocationId location, Action<> callBack);

 private:
  bool IsOfToday() const;               // the day may have turned since the record was loaded
  velden::DailyLocalSaveData& Today();  // begun anew, if it has
  template <class Output, class Input, class Apply>
  Ref<RequestTask> Call(const Input& input, Apply apply);  // `apply` gets an answer that is whole
  TaskOf<RunOutcome> Send(Ref<RequestTask> request);
  TaskOf<RunOutcome> SendLikes(InputLikeExecute likes);
  void ShowAsOnePage(const Array<Ref<CommonOtherSummary>>& users);
};

}  // namespace velden

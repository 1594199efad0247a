// The player's follows, followers and today's likes. Each task sends one ordered run, and returns its outcome.
#pragma once
#include "api/friend/friend_calls.h"
#include "basics/singleton.h"
#include "net/call.h"
#include "net/stale_mark.h"
#include "players/friends/listed_players.h"
#include "state/home/likes_of_today.h"

namespace velden {

enum class EnumRelation : std::int32_t;

class FriendManager : public SingletonSceneComponent<FriendManager> {
 public:
  Ref<LikesOfToday> dayRecord;   // null until LoadToday
  StaleMark missionsAfterLikes;  // tells the home screen to ask for them again

  void LoadToday();  // starts a new record on a new day of the game
  bool HasLikedToday(const String& friendId);
  static String RelationIconPath(EnumRelation relation);

  TaskOf<CallOutcome<ListedPlayers>> FetchFollowed();
  TaskOf<CallOutcome<ListedPlayers>> FetchFollowers(std::uint32_t pageNo);
  TaskOf<CallOutcome<ListedPlayers>> FetchBlocked();
  TaskOf<CallOutcome<ListedPlayers>> SearchById(String friendId);
  TaskOf<CallOutcome<ListedPlayers>> SearchByName(String name);
  TaskOf<CallOutcome<ListedPlayers>> FetchSuggestions();
  TaskOf<CallOutcome<OutputLikeLikedUsers>> FetchLikeHistory();
  TaskOf<CallOutcome<OutputLikeLastLikes>> FetchLatestLikes();  // fails silently, and is then still due

  // Afterwards Relations::Of the user matches the servers, even if they refused or their answer was lost.
  Task FollowUser(String userId, EnumLocationId location);
  Task UnFollowUser(String userId, EnumLocationId location);
  Task RemoveFollower(String userId, EnumLocationId location);

  TaskOf<bool> LikeUser(String userId, EnumLocationId location);
  TaskOf<bool> LikeAll(Array<String> userIds, EnumLocationId location);

 private:
  bool IsOfToday() const;  // the day may have turned since the record was loaded
  LikesOfToday& Today();   // loads it, or begins a new one, if need be
  TaskOf<RunOutcome> SendLikes(InputLikeExecute likes);
};

}  // namespace velden

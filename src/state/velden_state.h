// What the client knows of the player and his game: the answers write it, the screens read it.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"
#include "engine/values/string.h"
#include "net/stale_mark.h"

namespace velden {

class SeenEmblems;
class StoryReleaseNotices;
enum class EnumRelation : std::int32_t;
struct LapTally;
struct CommonBoxEmblem;
struct CommonCombatPowerGroupRankingInfo;
struct CommonUserWarning;
struct HomeState;
struct ItemsState;
struct MissionsState;
struct QuestsState;
struct RosterState;
struct ShopsState;

struct VeldenManager_FavoriteTag {
  String RiderCategoryId;
  String TavrinId;
};

// Lists and maps are emptied and refilled in place: whoever holds one sees the live state. Times are Unix seconds.
struct VeldenState {
  VeldenState();

  // What an answer has changed. Whoever shows it holds a Listening.
  Event<> onBelongings;                 // items, level and stamina
  Event<> onNotices;                    // what is open, free or waiting for the player, as the footer's buttons say
  Event<const LapTally&> onTally;       // an auto lap's tally has changed
  Event<const String&> onRelation;      // who follows whom has changed: the other player's id
  Event<const Array<String>&> onLikes;  // whom the player has liked just now: their ids
  Event<> onOwnProfileClosed;           // the player has closed his profile, where he can change how he looks

  // the player
  String _playerName = "リーダー";  // read through VeldenManager::playerName
  String gameId = "";               // empty until the first login
  String userId = "";
  std::uint32_t level = 0;
  std::uint32_t exp = 0;
  std::uint32_t maxTotalCombatPower = 0;
  std::uint32_t totalPowerBeforeGrowth = 0;  // of the last build-up or draw, until the player sees his group
  std::uint32_t totalPowerAfterGrowth = 0;
  std::uint32_t powerAtQuestList = 0;  // maxTotalCombatPower when the quest list came
  StaleMark belongingsAreOld;          // after an action; home, or a scene that shows them, fetches them all
  StaleMark rewardsAreMissing;         // of missions; they are fetched on the way out of the scene
  std::uint32_t questStaminaMax = 0;
  // At questStaminaLastRecoverTime. QuestStamina::Now() counts on from there.
  std::uint32_t questStaminaAtLastRecovery = 0;
  std::uint64_t questStaminaLastRecoverTime = 0;
  std::uint32_t zuvePointBonusRate = 0;  // per 10,000
  Lazy<VeldenManager_FavoriteTag> favoriteTag;
  String wornEmblemId;
  List<Ref<CommonBoxEmblem>> emblemList = Empty;
  Lazy<velden::SeenEmblems> seenEmblems;
  List<Ref<CommonUserWarning>> userWarnings = Empty;
  Dictionary<String, EnumRelation> relations = Empty;  // of others, by their ids: read through Relations::Of
  Lazy<CommonCombatPowerGroupRankingInfo> groupRanking;

  // what is open, by id; 0: unseen, 1: announced, 2: explained
  Dictionary<String, std::uint32_t> contentRelease = Empty;
  Lazy<StoryReleaseNotices> storyReleases;
  std::uint32_t tutorialStep = 0;
  List<std::uint32_t> completedOperations = Empty;

  // The rest by subject, each in a header of its own: roster_state.h …
  Lazy<RosterState> roster;
  Lazy<ItemsState> items;
  Lazy<QuestsState> quests;
  Lazy<ShopsState> shops;
  Lazy<MissionsState> missions;
  Lazy<HomeState> home;
};

}  // namespace velden

// The sandbox's player: what can't be derived from anything else, and the verbs with which rules change it. Fields are
// stored by name, so a new one needs nothing but its default. The verbs need a ServerSide.
#pragma once
#include <vector>

#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/find_by_id.h"
#include "engine/values/string.h"
#include "master/enums/items.h"
#include "master/enums/quests.h"
#include "sandbox/player/clock.h"
#include "state/stamina.h"

namespace velden {

struct CommonAllContentRelease;
struct CommonAllItem;
struct CommonBattleArenaScoreInfo;
struct CommonBoxAccessorySlot;
struct CommonBoxReceivedItem;
struct CommonBoxEmblem;
struct CommonBoxPresent;
struct CommonBoxPresentReceived;
struct CommonObservationTeam;
struct CommonPartyFreeSkill;
struct CommonQuestBattleBlock;
struct CommonRaidBossInfo;
struct OutputQuestBattleEnd;
struct OutputRaidBattleEnd;
struct OutputRaidBattleStart;
struct OutputRaidRewardDefeatReceive;
struct QuestRow;

namespace sandbox {

template <class T>
using Records = List<Ref<T>>;

struct Item {  // also a rider, an egg, an accessory or an emblem, by its master id
  EnumItemType type{};
  String id;
  std::uint32_t amount = 1;
};
using Items = std::vector<Item>;

template <class Row>  // with ItemType, ItemId and Amount
Item ItemOf(const Row& row) {
  return {static_cast<EnumItemType>(row.ItemType), row.ItemId, row.Amount};
}
template <class Row>
Items ItemsOf(const Sequence<Ref<Row>>& rows) {
  Items items;
  for (auto& row : rows) items.push_back(ItemOf(*row));
  return items;
}
Array<Ref<CommonAllItem>> ItemViews(const Items& items);  // as answers list them
Item Kurel(std::uint32_t amount);
Item Orbs(std::uint32_t amount);  // free ones; as a price, paid ones count too

struct Rider {
  String id;
  std::uint32_t level = 1, maxLevel = 1, trust = 1, potential = 1, trueBreaks = 0;
};
struct Tavrin {
  String owner, id;        // its rider's person, and its own master id
  std::uint32_t slot = 0;  // in the owner's stock, from 1; 0: in the stable
  std::uint32_t level = 1, maxLevel = 1;
  String nickName = "";
};
struct Accessory {
  String id, masterId, passiveSkill;
  std::uint64_t createdAt = 0;
  std::uint32_t level = 1;
  bool isProtected = false;
};
struct Proficiency {
  String category;  // the species' id
  std::uint32_t exp = 0, boughtLimit = 0;
};
struct LearnedPartySkill {
  String id;
  std::uint32_t level = 0;
};

struct Tag {
  String rider = NoId, tavrin = NoId;
  String riderSkill = NoId, tavrinSkill1 = NoId, tavrinSkill2 = NoId, tagSkill = NoId, cityBless = NoId;
  Records<CommonPartyFreeSkill> freeSkills = Records<CommonPartyFreeSkill>::Empty();
  Records<CommonBoxAccessorySlot> accessories = Records<CommonBoxAccessorySlot>::Empty();
};
struct Party {
  std::uint32_t type = 0, setNo = 0;
  String name, memoryStone = NoId, partySkill = NoId;
  Records<Tag> tags = Records<Tag>::Empty();
  Records<Tag> chosenSkills = Records<Tag>::Empty();  // of pairs that were split up, and may come back
};

struct ClearedQuest {
  EnumQuestCategory category{};
  String id;
  std::uint32_t clears = 0;
  std::uint32_t missions = 0;  // a bit for each, from the lowest
};
struct PlayPrice {
  std::uint32_t plays = 0, stamina = 0, tickets = 0;
};
struct BattleRun {  // exists from a battle's start until it is given up or its result was seen
  EnumQuestCategory category{};
  String questId, uniqueId;
  std::uint32_t partySetNo = 0;
  Array<Ref<CommonQuestBattleBlock>> blocks;
  Ref<OutputQuestBattleEnd> result;  // null: it is still being fought
  Ref<PlayPrice> price = New<PlayPrice>();
  PeriodStart tournament;  // of an arena battle: its month
};
struct RaidRun {  // the same for a battle against a guardian dragon (raid_run.h)
  Ref<OutputRaidBattleStart> start;
  Ref<OutputRaidBattleEnd> result;
  std::uint32_t staminaPaid = 0;
};
struct Order {
  std::uint32_t type = 0;  // EnumOrderType
  EnumQuestCategory category{};
  String questId = NoId;  // NoId: it asks for all other orders
  std::uint32_t goal = 0, clears = 0;
  std::uint32_t rate = 0;   // for drops, Kurel and proficiency, per 10,000
  std::uint32_t level = 0;  // the player's level when it was placed; decides its rewards
  bool isReceived = false;
};
struct GachaDraw {
  String gachaId, paramId;
  List<String> riders = List<String>::Empty();
  Records<Item> bonuses = Records<Item>::Empty();
};
struct SpecialPass {
  String id;
  std::uint64_t end = 0;
};
struct OrbBatch {
  std::uint32_t amount = 0;
  std::uint64_t end = 0;
};
struct Relation {  // to another player (other_players.h)
  std::uint32_t who = 0;
  std::uint32_t kind = 0;        // EnumRelation
  std::uint64_t followedAt = 0;  // when the player followed him; 0 once he has decided whether to follow back
};
struct Like {
  std::uint32_t who = 0;
  std::uint64_t at = 0;
};
struct GroupRanking {  // a period in which the player takes part
  PeriodStart start;
  std::uint32_t grade = 0;
  std::uint32_t power = 0;  // his power when he first looked after its end; 0: not yet
};
struct Counter {
  String key;
  std::uint32_t count = 0;
  std::uint64_t at = 0;  // when it last changed
};

struct ArenaBest {
  String quest;
  Ref<CommonBattleArenaScoreInfo> score;
};
struct ArenaRun {  // the player's part in one tournament of the arena (arena_run.h)
  String node;
  PeriodStart month;
  Records<ArenaBest> bests = Records<ArenaBest>::Empty();
  std::uint32_t passExp = 0;
  bool hasPremiumPass = false;
  bool isPaid = false;  // the rewards of its ranking have been sent
};

struct DisasterRun {  // the player's part in the current disaster, or in the last one (disaster_run.h)
  String disaster;
  PeriodStart announced;
  std::uint32_t steps = 0, repeats = 0;  // those whose rewards were given
};

using StaminaState = velden::Stamina;

struct TowerStep {
  std::uint32_t event = 0;  // EnumTowerFloorEventType
  std::uint32_t who = 0;    // the friend to be met, a PlayerNo
  Ref<Item> find;           // null: none
};
struct TowerRun {  // the player's climb of one tower
  String tower;
  std::uint32_t floor = 1, progress = 0;                   // within the floor, per 10,000
  std::uint32_t progressPerStep = 0;                       // as last shown to the player; 0: the climb hasn't begun
  bool hasFallen = false;                                  // a floor's boss has beaten him, and he hasn't been told yet
  Records<TowerStep> steps = Records<TowerStep>::Empty();  // what waits on the next steps
  Ref<StaminaState> exploration, raids;                    // as they last changed
  Ref<CommonRaidBossInfo> groupBoss, floorBoss;            // the last one met; null: none yet
  List<std::uint32_t> group = List<std::uint32_t>::Empty();  // who fights the group's dragon with the player
  std::uint64_t othersAttackedAt = 0;                        // their attacks are counted up to here
  Ref<OutputRaidRewardDefeatReceive> defeat;  // the rewards for the group's dragon; null: it lives, or hasn't paid yet
  List<std::uint32_t> supporters = List<std::uint32_t>::Empty();  // players who lend him their parties; the newest last
  std::uint32_t defeats = 0, defeatPoints = 0;  // guardian dragons beaten; this month's points for them
  PeriodStart rankedMonth;                      // the month of those points
  bool isClimbPaid = false;                     // the reward for his rank among those who reached the top was sent
  std::uint64_t beganAt = 0, toppedAt = 0;      // 0: the top hasn't been reached
};

struct Player {
  // the account
  String id, password, token;
  String transferCode = "", transferPassword = "";  // while a transfer is prepared
  bool isTransferred = false;                       // handed over, but nobody has logged in with the new password yet
  String name = "リーダー", comment = "";
  bool hasAgreed = true;  // to the current terms
  std::uint64_t createdAt = 0;
  std::uint64_t day = 0;                        // its first second; that day's unclaimed rewards are still unsent
  std::uint32_t birthYear = 0, birthMonth = 0;  // 0: the shop has not asked yet
  std::uint32_t tutorialStep = 0;
  List<std::uint32_t> forcedOperations = List<std::uint32_t>::Empty();
  Records<CommonAllContentRelease> contentViews = Records<CommonAllContentRelease>::Empty();

  // belongings
  std::uint32_t exp = 0, stamina = 0;
  std::uint64_t staminaAt = 0;
  Records<Item> items = Records<Item>::Empty();             // everything that is counted, and eggs
  Records<OrbBatch> paidOrbs = Records<OrbBatch>::Empty();  // as they came, including spent ones
  Records<SpecialPass> passes = Records<SpecialPass>::Empty();
  Records<CommonBoxEmblem> emblems = Records<CommonBoxEmblem>::Empty();
  String emblem = NoId;  // the one worn
  Records<CommonBoxPresent> presents = Records<CommonBoxPresent>::Empty();
  Records<CommonBoxPresentReceived> receivedPresents = Records<CommonBoxPresentReceived>::Empty();  // newest first

  // the roster
  Records<Rider> riders = Records<Rider>::Empty();
  Records<Tavrin> tavrins = Records<Tavrin>::Empty();
  Records<Accessory> accessories = Records<Accessory>::Empty();
  Records<Proficiency> proficiencies = Records<Proficiency>::Empty();
  std::uint32_t unseenRiseFrom = 0;  // proficiency's common cap before a rise whose news he hasn't closed; 0: none
  Records<LearnedPartySkill> partySkills = Records<LearnedPartySkill>::Empty();
  Records<Party> parties = Records<Party>::Empty();
  String favoriteRider = "", favoriteTavrin = "";  // the rider is a person
  std::uint32_t bestPower = 0;                     // updated after every call

  // other players; all lists end with the newest
  Records<Relation> relations = Records<Relation>::Empty();
  Records<Like> likes = Records<Like>::Empty();       // the last hundred received
  Records<Like> givenLikes = Records<Like>::Empty();  // today's and yesterday's
  std::uint32_t likeCount = 0;                        // all that he ever received
  std::uint64_t likesAt = 0, likesSeenAt = 0;         // likes have been added, and seen, up to here
  bool meetsOddPlayers = false;                       // two of them have no picture that a screen could show
  Records<GroupRanking> groupRankings = Records<GroupRanking>::Empty();  // the last two, if he has ever joined

  // play
  Records<ClearedQuest> quests = Records<ClearedQuest>::Empty();
  Ref<BattleRun> run;
  Ref<RaidRun> raid;                   // may be open at the same time as `run`
  Ref<GachaDraw> heldDraw;             // the result of a redraw, until the player keeps it
  String scenario = NoId;              // the quest whose scene was started
  bool hasQuestsWithoutDates = false;  // else quests that are always open end in a distant year
  Records<Order> orders = Records<Order>::Empty();
  std::uint64_t ordersAt = 0;                                  // when they were placed
  std::uint32_t orderDifficulty = 2, nextOrderDifficulty = 2;  // EnumOrderDifficulty
  Records<ArenaRun> arenas = Records<ArenaRun>::Empty();
  Records<TowerRun> towers = Records<TowerRun>::Empty();
  Records<DisasterRun> disasters = Records<DisasterRun>::Empty();
  Records<CommonObservationTeam> observations = Records<CommonObservationTeam>::Empty();
  Records<Counter> counters = Records<Counter>::Empty();  // one for each key
  std::uint32_t seed = 1, lastNumber = 0;

  // ---- the verbs (belongings.cpp, progress.cpp)
  // Returns what was received. A new rider brings his tavrin, and one that the player already owns becomes gems. What
  // exceeds a holding limit is listed too, but waits in the present box.
  Array<Ref<CommonBoxReceivedItem>> Give(const Items& gifts);
  void Take(const Items& price);  // refuses if something is short; for orbs, call PayAndEarnZuve
  std::uint32_t AmountOf(EnumItemType type, const String& itemId) const;
  void SendPresent(const Items& gifts, const String& message);
  int OverflowCount() const;  // presents that hold what had no room

  StaminaState Stamina() const;
  void GiveStamina(std::uint32_t amount);
  void TakeStamina(std::uint32_t amount);  // refuses if there isn't enough
  std::uint32_t Level() const;
  void GiveExp(std::uint32_t amount);  // each new level adds a full bar of stamina

  bool IsOpen(const QuestRow& quest) const;
  bool HasCleared(EnumQuestCategory category, const String& questId) const;

  // How often something has happened in this day, week or month, or in another window of time. Always use a key with
  // the same kind of window.
  std::uint32_t Count(const String& key, const TimeWindow& window) const;
  std::uint32_t Count(const String& key, Period period = Period::EVER) const;
  void AddCount(const String& key, const TimeWindow& window, std::uint32_t times = 1);
  void AddCount(const String& key, Period period = Period::EVER, std::uint32_t times = 1);

  std::uint32_t Draw(std::uint32_t below);  // a random number, determined by `seed`
  String NewId(const String& prefix);
};

}  // namespace sandbox

using SandboxPlayer = sandbox::Player;

}  // namespace velden

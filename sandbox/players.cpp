#include "sandbox/players.h"

#include "api/box/items.h"
#include "api/observation/observation_calls.h"
#include "api/party/party_calls.h"
#include "api/shared/content_release.h"
#include "api/shared/relation.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/cities/cities.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/materials.h"
#include "master/items/memory_stones.h"
#include "master/items/tickets.h"
#include "master/items/tower_items.h"
#include "master/party_skills/party_skills.h"
#include "master/quests/orders.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_true_limit_break.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "master/system/user.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/gifts.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rules/login_bonuses.h"
#include "sandbox/rules/missions.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/rules/user.h"
#include "sandbox/server_side.h"
#include "state/roster/growth_rules.h"
#include "storage/local_save_manager.h"

namespace velden::sandbox {
namespace {

constexpr std::uint32_t MiddleLevel = 30;

void AddParties(Player& player, EnumPartyType type, EnumDefine sets, EnumDefine members) {
  for (std::uint32_t setNo = 1; setNo <= ConstantOf(sets); ++setNo) {
    Party& party = Append(player.parties, {Number(type), setNo, Format("パーティ{0}", setNo)});
    for (std::uint32_t i = 0; i < ConstantOf(members); ++i) Append(party.tags, {});
  }
}

// Fills parties with the riders in their order, each with his own tavrin; each further party begins one rider later.
void FillParties(Player& player, std::uint32_t sets) {
  FillStateForCalculators(player);
  for (auto& party : player.parties) {
    if (party->setNo > sets) continue;
    for (auto& tag : party->tags) *tag = {};
    for (int i = 0; i < std::min(party->tags.Count(), player.riders.Count()); ++i) {
      Rider& rider = *player.riders[(party->setNo - 1 + i) % player.riders.Count()];
      String tavrin = FindById(player.tavrins, &Tavrin::owner, PersonOf(rider))->id;
      RunRule<OutputPartySetTag>(player,
                                 InputPartySetTag{party->type, party->setNo, i + 1u, rider.id, tavrin, nullptr});
    }
  }
}

// Gives this many of each row's item, if the item can be obtained, but never more than half of what the player can
// hold.
template <class Table>
void GiveEach(Player& player, EnumItemType type, std::uint32_t amount, bool (*canBeHad)(const String&) = IsId) {
  for (auto& row : Table::Instance().Records()) {
    Item gift{type, row.Id, amount};
    if constexpr (requires { row.MaxAmount; })
      if (row.MaxAmount) gift.amount = std::min(amount, (row.MaxAmount + 1) / 2);
    if (IsId(row.Id) && canBeHad(row.Id)) player.Give({gift});
  }
}

// Two eggs for each species, of its most common tavrin.
void GiveEggs(Player& player) {
  String species;
  for (auto& tavrin : MasterTavrin::Instance().Records())
    if (!tavrin.EnemyFlag && tavrin.MasterTavrinCategoryId != std::exchange(species, tavrin.MasterTavrinCategoryId))
      player.Give({{EnumItemType::TAVRIN_EGG, tavrin.Id, 2}});
}

void GivePlenty(Player& player) {
  using enum EnumItemType;
  player.Give({Orbs(30'000), {ZUVE_POINT, "通常", 3'000}});
  for (std::uint64_t daysAgo = 55; std::uint32_t orbs : {120, 600, 120, 1200, 120, 120, 600, 120, 1200, 80, 600, 120}) {
    player.Give({{ORB, "2", orbs}});  // 5,000 in all
    player.paidOrbs[player.paidOrbs.Count() - 1]->end -= daysAgo * Day;
    daysAgo -= 5;
  }
  GiveEach<MasterItemCurrency>(player, CURRENCY, 5'000'000);
  GiveEach<MasterItemMisc>(player, MISC, 5'000);
  GiveEach<MasterItemStamina>(player, STAMINA, 20);
  GiveEach<MasterItemTowerStamina>(player, TOWER_STAMINA, 20);
  GiveEach<MasterItemRaidStamina>(player, RAID_STAMINA, 20);
  player.Give({{TOWER_BLESS, "bless_torch", 9}});
  GiveEach<MasterItemGachaTicket>(player, GACHA_TICKET, 20);
  GiveEach<MasterItemQuestTicket>(player, QUEST_TICKET, 20);
  GiveEach<MasterItemBuildupAdd>(player, BUILDUP_ADD_ITEM, 20);
  GiveEach<MasterItemSubjugationRequest>(player, SUBJUGATION_REQUEST, 3);
  GiveEach<MasterItemGemMedal>(player, GEM_MEDAL, 500);
  GiveEach<MasterItemMemoryStone>(player, MEMORY_STONE, 10);
  GiveEach<MasterCityBlessItem>(player, CITY_BLESS, 5);
  GiveEach<MasterItemAccessoryLevelUp>(player, ACCESSORY_LEVEL_UP_ITEM, 100);
  GiveEach<MasterItemAccessoryPassiveChange>(player, ACCESSORY_PASSIVE_CHANGE, 100);
  GiveEach<MasterRider>(player, RIDER_GEM, 50);
  GiveEach<MasterRider>(player, RIDER_TRUE_GEM, 50, GrowthRules::HasRiderTrueBreaks);
  GiveEach<MasterRider>(player, RIDER_SECRET_GEM, 50, GrowthRules::HasRiderUpperBreaks);
  GiveEach<MasterRider>(player, RIDER_PHANTOM_GEM, 50, GrowthRules::HasRiderUpperBreaks);
  GiveEach<MasterRider>(player, RIDER_SCALE, 50);
  GiveEach<MasterTavrin>(player, TAVRIN_GEM, 50);
  GiveEach<MasterTavrin>(player, TAVRIN_TRUE_GEM, 50, GrowthRules::HasTavrinTrueBreaks);
  GiveEach<MasterRiderCategory>(player, TRUST_GIFT, 50);
  GiveEach<MasterRiderTrustCommonGift>(player, COMMON_TRUST_GIFT, 100);
  GiveEach<MasterRiderCommonGem>(player, RIDER_COMMON_GEM, 100);
  GiveEach<MasterRiderCommonScale>(player, RIDER_COMMON_SCALE, 100);
  GiveEach<MasterRiderTrueLimitBreakCommonGem>(player, RIDER_TRUE_COMMON_GEM, 100);
  GiveEach<MasterRiderSecretCommonGem>(player, RIDER_SECRET_COMMON_GEM, 100);
  GiveEach<MasterRiderPhantomCommonGem>(player, RIDER_PHANTOM_COMMON_GEM, 100);
  GiveEach<MasterTavrinCommonGem>(player, TAVRIN_COMMON_GEM, 100);
  GiveEach<MasterTavrinTrueLimitBreakCommonGem>(player, TAVRIN_TRUE_COMMON_GEM, 100);
  GiveEach<MasterAccessory>(player, ACCESSORY, 2);
  GiveEggs(player);
}

// Riders that the player has still to draw.
bool IsYetToBeDrawn(const String& riderId) {
  constexpr const char* Ids[] = {"rider_kuro", "rider_riku", "rider_asahi", "rider_aoi_5"};
  return std::ranges::count(Ids, riderId) > 0;
}

// Most riders, each with a second tavrin, which is the next rider's.
void GiveRoster(Player& player) {
  auto riders = MasterRider::Instance().AllWhere([](auto& rider) { return !rider.EnemyFlag; });
  for (int i = 0; i + 1 < riders.Count(); ++i) {
    if (IsYetToBeDrawn(riders[i]->Id)) continue;
    if (auto held = FindById(player.riders, &Rider::id, riders[i]->Id)) {
      player.riders.Remove(held);  // riders are in the table's order
      player.riders.Add(held);
    } else {
      player.Give({{EnumItemType::RIDER, riders[i]->Id}});
    }
    AddTavrin(player, riders[i]->MasterRiderCategoryId,
              MasterRiderCategory::Instance().Get(riders[i + 1]->MasterRiderCategoryId)->MasterTavrinId);
  }
  for (auto& rider : player.riders) rider->level = std::min(MiddleLevel, rider->maxLevel);
  for (auto& tavrin : player.tavrins) tavrin->level = std::min(MiddleLevel, tavrin->maxLevel);
  Append(player.partySkills, {MasterPartySkillTree::Instance().Records()[0]->Id, 1});
}

// Growth of every kind, so that lists have something to sort. The first two riders stay at the middle level, and so do
// the tavrins that stand in parties.
void VaryRoster(Player& player) {
  RiderOf(player, "rider_suzu") = {.id = "rider_suzu", .level = 38, .maxLevel = 50, .trust = 6};
  RiderOf(player, "rider_gaku") = {.id = "rider_gaku", .level = 50, .maxLevel = 50, .trust = 3, .potential = 2};
  RiderOf(player, "rider_mio") = {.id = "rider_mio", .level = 61, .maxLevel = 63, .trust = 2, .potential = 4};
  RiderOf(player, "rider_tetsu") = {.id = "rider_tetsu", .level = 45, .maxLevel = 45, .trust = 5};
  RiderOf(player, "rider_nagi") = {.id = "rider_nagi", .level = 12, .maxLevel = 40};
  RiderOf(player, "rider_dan") = {.id = "rider_dan", .level = 27, .maxLevel = 40, .trust = 8};
  RiderOf(player, "rider_toki") = {.id = "rider_toki", .level = 52, .maxLevel = 55, .trust = 4, .potential = 3};
  RiderOf(player, "rider_hina") = {.id = "rider_hina", .level = 1, .maxLevel = 50};
  RiderOf(player, "rider_sayo") = {.id = "rider_sayo", .level = 35, .maxLevel = 60};

  auto addTavrin = [&](const char* owner, const char* id, std::uint32_t level, const char* nickName = "") -> Tavrin& {
    Tavrin& tavrin = AddTavrin(player, owner, id);
    tavrin.level = level;
    tavrin.maxLevel = std::max(tavrin.maxLevel, level);
    tavrin.nickName = nickName;
    return tavrin;
  };
  addTavrin("aoi", "★4_hayate", 12, "はやまる");
  addTavrin("aoi", "★4_iwao", 7).slot = 0;
  addTavrin("suzu", "★3_homura", 40, "ぽかぽか");
  addTavrin("suzu", "★5_hikari", 1);
  addTavrin("dan", "★5_mochizuki", 60, "おもち");
  addTavrin("tetsu", "★3_murakumo", 24);
  addTavrin("gaku", "★3_shizuku", 43);
  addTavrin("gaku", "★4_kodama", 52);
  addTavrin("gaku", "★3_kogane", 9);
  addTavrin("mio", "★5_oboro", 35);
  addTavrin("mio", "★4_fubuki", 50);
  addTavrin("mio", "★5_kagari", 1).slot = 0;
  addTavrin("mio", "★3_homura", 18).slot = 0;
  addTavrin("mio", "★4_hayate", 25, "<b>風</b>").slot = 0;
}

// Raises enough species to open the last common cap, and one to that cap, so that the player can buy a higher one. None
// is in the first party.
void GiveProficiencies(Player& player) {
  for (auto [species, level] :
       {std::pair("iwao", 15u), {"hikari", 17u}, {"yoru", 20u}, {"kodama", 8u}, {"oboro", 12u}}) {
    player.proficiencies.RemoveAll([id = species](auto& held) { return held->category == id; });
    Append(player.proficiencies, {species, GrowthRules::ExpForProficiency(species, level)});
  }
}

// These come in addition to those of every kind on level 1, which GivePlenty gives.
void GiveRaisedAccessories(Player& player) {
  auto addAccessory = [&](const char* kind, std::uint32_t level, const char* skill) -> Accessory& {
    player.Give({{EnumItemType::ACCESSORY, kind}});
    Accessory& accessory = *player.accessories[player.accessories.Count() - 1];
    accessory.level = level;
    accessory.passiveSkill = skill;
    accessory.createdAt -= level * 3600;
    return accessory;
  };
  addAccessory("ember_ring", 10, "ember_4").isProtected = true;
  addAccessory("lullaby_bell", 7, "lullaby_3").isProtected = true;
  addAccessory("golem_shard", 5, "stone_3");
  addAccessory("gale_boots", 3, "speed_2");
  addAccessory("wolf_fang", 6, "attack_3");
  addAccessory("feather_pin", 2, "speed_2");
}

// One observation team is back, one is away and one ready to go. A fourth waits for more members. Each rider keeps his
// own tavrin at home.
void FormObservationTeams(Player& player) {
  auto form = [&](const char* place, std::initializer_list<const char*> riders) {
    InputObservationSetParty call{place, Array<Ref<CommonObservationSlot>>::Empty()};
    for (std::uint32_t order = 0; const char* rider : riders)
      Append(call.PartyArray,
             {New<CommonObservationTag>(Format("rider_{0}", rider), TavrinInSlot(player, rider, 2)->id), ++order});
    RunRule<OutputObservationSetParty>(player, call);
  };
  auto send = [&](const char* place, std::uint32_t minutesAgo) {
    RunRule<OutputObservationStart>(player, InputObservationStart{place});
    FindById(player.observations, &CommonObservationTeam::MasterObservationId, place)->EndAt -= minutesAgo * 60;
  };
  form("area_meadow", {"nagi", "dan", "hina"});
  form("area_forest", {"ren", "tetsu", "toki"});
  form("area_spring", {"sayo"});
  form("area_ruins", {"suzu", "gaku", "mio"});
  send("area_forest", 95);
  send("area_ruins", 200);
}

// He follows 12 others, 130 follow him, and 3 of them are both. Of 48 likes the last 8 are new.
void MakeFriends(Player& player) {
  constexpr int Follows = 12, Mutual = 3, Known = 139, Likes = 48, NewLikes = 8;
  constexpr std::uint64_t Hour = 3600;
  constexpr PlayerNo Weakest = 18'000;
  std::vector<PlayerNo> known{odd::LongestName, odd::WithoutEmblem, odd::WithoutTag, odd::WithUnknownRider};
  for (std::uint64_t draw = 0; known.size() < Known; ++draw)
    if (PlayerNo who = 1 + FixedRandom(Self, draw, Weakest); !std::ranges::count(known, who)) known.push_back(who);
  for (int i = Follows; i < Known; ++i) SetRelation(player, known[i], EnumRelation::FOLLOWER);
  for (int i = 0; i < Follows; ++i)
    SetRelation(player, known[i], i < Follows - Mutual ? EnumRelation::FOLLOW : EnumRelation::PAIR);
  for (int i = 0; i < Likes; ++i) Append(player.likes, {known[i + Follows - Mutual], Now() - (Likes - i) * Hour});
  player.likeCount = 312;
  player.likesAt = Now();
  player.likesSeenAt = Now() - (NewLikes + 1) * Hour;
}

// Clears the story up to the newest chapter, which has just opened.
void PlayStoryOnNormal(Player& player) {
  const QuestFamily& story = QuestFamily::Of(EnumQuestCategory::STORY_QUEST);
  auto chapters = story.GetNodes();
  for (int i = 0; i + 1 < chapters.Count(); ++i)
    for (auto& quest : story.GetQuestsOfNode(chapters[i]->Id))
      if (quest->QuestDifficulty == EnumQuestDifficulty::NORMAL && player.IsOpen(*quest))
        SettleWin(player, *quest, {.missions = 0b111, .party = player.parties[0]});
}

// He holds three requests, so the steps that bring them count as paid. The next quest of the disaster brings the
// certificates for a fourth.
void EarnCertificates(Player& player) {
  constexpr std::uint32_t Certificates = 1590, StepsGiven = 7;
  const Disaster& disaster = Disasters()[0];
  player.Give({{EnumItemType::EVENT_POINT, disaster.certificateId, Certificates}});
  RenewDisasters(player);
  FindOrAddRun(player, disaster).steps = StepsGiven;
}

// These count as released long ago, so that no mission treats them as new this week.
void MarkReleasesAsSeen(Player& player) {
  constexpr std::uint32_t DetailsSeen = 2;
  player.contentViews.Clear();
  for (auto& content : ReleasedContents(player)) {
    Append(player.contentViews, {content->ContentReleaseId, DetailsSeen});
    player.counters.RemoveAll(
        [&](auto& counter) { return counter->key == ReleaseCountKey(content->ContentReleaseId); });
  }
}

}  // namespace
}  // namespace velden::sandbox

namespace velden {

SandboxPlayer NewPlayer() {
  using namespace sandbox;
  ServerSide side;
  Player player{.id = LocalSaveManager::RandomDigits(16),
                .password = LocalSaveManager::RandomDigits(32),
                .createdAt = Now(),
                .tutorialStep = Number(EnumTutorialStep::ACCOUNT_REGIST),
                .exp = ConstantOf(EnumConfig::INIT_EXP),
                .staminaAt = Now()};
  player.GiveStamina(player.Stamina().max);
  player.Give(StartingItems());
  player.emblem = player.emblems[0]->MasterEmblemId;
  player.emblems[0]->IsChecked = true;
  player.favoriteRider = player.tavrins[0]->owner;
  player.favoriteTavrin = player.tavrins[0]->id;
  AddParties(player, EnumPartyType::QUEST, EnumDefine::PARTY_SET_NUM_QUEST, EnumDefine::PARTY_MEMBER_QUEST);
  AddParties(player, EnumPartyType::ARENA, EnumDefine::PARTY_SET_NUM_ARENA, EnumDefine::PARTY_MEMBER_ARENA);
  AddParties(player, EnumPartyType::TOWER, EnumDefine::PARTY_SET_NUM_TOWER, EnumDefine::PARTY_MEMBER_TOWER);
  FillParties(player, 1);
  NoteBestPower(player);
  return player;
}

SandboxPlayer SeasonedPlayer() {
  using namespace sandbox;
  constexpr std::uint32_t FilledSets = 3, BeginnerMissions = 40;
  ServerSide side;
  Player player = NewPlayer();
  player.name = "カザミ";
  player.tutorialStep = Number(EnumTutorialStep::TUTORIAL_COMPLETE);
  for (auto& operation : MasterTutorialForcedOperation::Instance().Records()) player.forcedOperations.Add(operation.Id);

  GiveRoster(player);
  FillParties(player, FilledSets);
  PlayStoryOnNormal(player);
  MarkReleasesAsSeen(player);
  while (player.Level() < MiddleLevel) player.GiveExp(MasterUserLevelExp::Instance().Get(player.Level())->Exp / 2);
  player.TakeStamina(player.Stamina().amount - player.Stamina().max);

  SetBeginnerMissionsReceived(player, BeginnerMissions);
  PlaceOrders(player, {{Number(EnumOrderType::JUST), EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_2_N"},
                       {Number(EnumOrderType::JUST), EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_1_N"},
                       {Number(EnumOrderType::HARD), EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N"}});
  player.AddCount(LoginToday, Period::DAY);
  player.AddCount("offer/weekly_gift");
  std::uint32_t seed = player.seed;
  GivePlenty(player);
  VaryRoster(player);
  GiveProficiencies(player);
  GiveRaisedAccessories(player);
  FormObservationTeams(player);
  player.seed = seed;  // what this player draws later doesn't depend on the accessories' skills
  for (const char* id : {"early_bird", "egg_keeper", "far_walker", "tag_partner", "storm_rider", "star_gazer"})
    player.Give({{EnumItemType::EMBLEM, id}});
  for (auto& emblem : player.emblems) emblem->IsChecked = true;
  player.comment = "風の谷から来ました。よろしくお願いします！";
  MakeFriends(player);
  EarnCertificates(player);
  player.SendPresent({{EnumItemType::ACCESSORY, "ember_ring"}, {EnumItemType::TAVRIN_EGG, "★5_yoru"}},
                     "観測隊からの届け物です。");
  player.SendPresent({{EnumItemType::STAMINA, "stamina_bread", 3}, Kurel(10'000)}, "風見祭の記念品です。");
  player.SendPresent({{EnumItemType::RIDER, "rider_suzu"}, Orbs(100)}, "旅の応援です。");
  NoteBestPower(player);
  return player;
}

SandboxPlayer PlayerInTower(std::uint32_t floor, std::uint32_t progress) {
  SandboxPlayer player = SeasonedPlayer();
  sandbox::ServerSide side;
  sandbox::TowerRun& run = sandbox::FindOrAddRun(player, sandbox::CurrentTower()->Id);
  sandbox::MoveTo(run, floor, progress);
  run.beganAt -= 3 * sandbox::Day;
  constexpr sandbox::PlayerNo LendsTwoTags = 12;
  for (auto who : {sandbox::odd::LongestName, sandbox::odd::NameWithMarkup, LendsTwoTags, sandbox::odd::WithoutTag})
    run.supporters.Add(who);
  return player;
}

}  // namespace velden

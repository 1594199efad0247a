#include "client/testing/belongings.h"

#include <nlohmann/json.hpp>

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/mission/missions.h"
#include "api/observation/observation_calls.h"
#include "api/order/order_calls.h"
#include "api/party/party.h"
#include "api/party/party_answers.h"
#include "api/party/party_calls.h"
#include "api/quest/events.h"
#include "api/quest/play_counts.h"
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "api/shared/item.h"
#include "api/shared/known_ids.h"
#include "api/shared/stats.h"
#include "api/shop/shop.h"
#include "api/shop/shop_calls.h"
#include "api/user/item_store.h"
#include "api/user/profile.h"
#include "api/user/resource.h"
#include "basics/date_time.h"
#include "engine/platform/platform.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "net/codec/json.h"
#include "sandbox/game_servers.h"
#include "state/economy/shop_info.h"
#include "state/home/city_bless_info.h"
#include "state/home/notification_manager.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/modes/observation_manager.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"
#include "state/quest/quest_skip_info.h"
#include "state/quests_state.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/shops_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using nlohmann::json;

template <class Output, class Input>
Ref<Output> Ask(GameServers& servers, const Input& question) {
  ServerAnswer answer = servers.Post(
      {.path = Input::Endpoint, .body = Encode(New<Input>(question)), .token = servers.player.token.str()});
  if (answer.status != 200) throw std::runtime_error(std::string(Input::Endpoint) + " is refused: " + answer.body);
  return Decode<Output>(answer.body);
}

// Whether the device still has to announce a team's return. Teams that are almost back are left out, since client and
// servers may disagree about them.
bool IsStillAway(std::int64_t endAt) { return endAt > DateTime::Now().unixSeconds + 5; }

template <class Rows, class Row, class Id>
json ById(const Rows& rows, Id Row::* id) {
  json all = json::object();
  for (auto& row : rows) all[ToText((*row).*id).str()] = json::parse(EncodeJson(row));
  return all;
}

json AmountsIn(const ItemHoldings& holdings) {
  json all = json::object();
  for (auto& [type, amounts] : holdings)
    for (auto& [id, amount] : amounts)
      if (amount) all[ToText(type).str()][id.str()] = amount;
  return all;
}

// Adds every node of quests that is anywhere in an answer.
void AddNodes(json& nodes, const json& answer) {
  if (answer.contains("MaxPlays"))
    nodes[answer["QuestCategory"].dump() + " " + answer["Id"].get<std::string>()] = answer;
  for (auto& part : answer)
    if (part.is_structured()) AddNodes(nodes, part);
}
template <class T>
json NodesIn(const T& answer) {
  json nodes = json::object();
  AddNodes(nodes, json::parse(JsonOf(CodecOf<T>::value, &answer)));
  for (auto& node : nodes)
    for (auto& quest : node["QuestListArray"]) quest.erase("IsNew");  // what has been seen is known to the device only
  return nodes;
}

template <class Shops>
json StockOf(const Shops& shops) {
  json stock;
  for (auto& shop : shops)
    for (auto& entry : shop->CatalogsArray)
      stock[ToText(shop->ShopCategoryId).str()][shop->ShopId.str()][entry->CatalogId.str()] = {entry->Stock,
                                                                                               entry->IsLocked};
  return stock;
}

template <class Create, class Boxes>
auto InfosOf(const Boxes& boxes, Create create) {
  auto infos = List<decltype(create(*boxes.begin()))>::Empty();
  for (auto& box : boxes) infos.Add(create(box));
  return infos;
}

// ---- each side, under the same names

json BelongingsInClient() {
  const VeldenState& state = *VeldenManager::state;
  json all{{"level", state.level},
           {"exp", state.exp},
           {"stamina", QuestStamina::Now().amount},
           {"zuve points", state.zuvePointBonusRate},
           {"power", state.maxTotalCombatPower},
           {"emblem", state.wornEmblemId.view()},
           {"home tag", {state.favoriteTag->RiderCategoryId.view(), state.favoriteTag->TavrinId.view()}},
           {"emblems", ById(state.emblemList, &CommonBoxEmblem::MasterEmblemId)},
           {"items", AmountsIn(state.items->amountsByType)},
           {"eggs", ById(state.roster->eggList, &EggInfo::MasterTavrinCategoryId)},
           {"riders", ById(state.roster->riderList, &RiderInfo::Rider)},
           {"proficiencies", ById(state.roster->tavrinProficiencyList, &TavrinProficiencyInfo::MasterTavrinCategoryId)},
           {"accessories", ById(state.roster->accessoryList, &CommonBoxAccessory::AccessoryId)},
           {"blessings", ById(state.roster->cityBlessList, &CityBlessInfo::MasterCityId)},
           {"parties",
            ById(state.roster->partyList, &CommonPartyInfo::SetNo)},  // the tower's are fetched where they are shown
           {"new presents", state.missions->newPresentCount},
           {"missions", json::parse(EncodeJson(New<CommonResourceGameMissionInfo>(*state.missions->summary)))},
           {"orders to receive", state.quests->receivableOrderCount},
           {"event points", ById(state.items->eventPointTotalList, &CommonEventPointTotal::MasterEventPointId)},
           {"skips", state.quests->questSkipInfo->SkipCount},
           {"stock", StockOf(state.shops->shopList)}};
  const QuestsState& quests = *state.quests;
  for (auto* tab : {&quests.mainStoryQuestList, &quests.dailyQuestList, &quests.eventQuestList,
                    &quests.challengeQuestList, &quests.battleArenaQuestList, &quests.disasterQuestList})
    all["quests"].update(NodesIn(*tab));
  for (auto& order : quests.questOrderList) all["orders"][order->questId.str()] = {order->clearNum, order->isReceived};
  for (auto& [owner, tavrins] : state.roster->tavrinsByPerson)
    all["tavrins"][owner.str()] = ById(tavrins, &TavrinInfo::Tavrin);
  auto& teams = ObservationManager::Instance()->Teams;
  for (int i = 0; i < teams.Count(); ++i) {
    CommonObservationTeam team = *teams.At(i)->Record;
    team.State = static_cast<std::uint32_t>(teams.At(i)->CurrentState);
    all["observation"][team.MasterObservationId.str()] = json::parse(EncodeJson(New<CommonObservationTeam>(team)));
  }
  all["announced returns"] = std::ranges::count_if(Platform::Current().push.notices, [](auto& sent) {
    return sent.channelId == "observationChannelID" && IsStillAway(sent.notice.fireTime);
  });
  return all;
}

json BelongingsOnServers(GameServers& servers) {
  auto box = Ask<OutputUserResource>(servers, InputUserResource{.Header = true,
                                                                .BoxRider = true,
                                                                .BoxItem = true,
                                                                .BoxEgg = true,
                                                                .BoxCityBless = true,
                                                                .BoxEmblem = true,
                                                                .GameMissionInfo = true,
                                                                .NewPresent = true,
                                                                .Accessory = true,
                                                                .TavrinProficiency = true,
                                                                .QuestOrder = true});
  auto parties = Ask<OutputPartyList>(servers, InputPartyList{static_cast<std::uint32_t>(EnumPartyType::QUEST)});
  auto orders = Ask<OutputOrderList>(servers, InputOrderList{});
  auto points = Ask<OutputEventPointTotalList>(servers, InputEventPointTotalList{})->EventPointTotalListArray;
  auto teams = Ask<OutputObservationList>(servers, InputObservationList{});
  auto homeTag = Ask<OutputUserFavoriteTag>(servers, InputUserFavoriteTag{});
  ForgetGone<MasterRiderCategory>(homeTag->RiderCategoryId);
  ForgetGone<MasterTavrin>(homeTag->TavrinId);
  for (auto& party : parties->PartyListArray) CleanParty(*party);
  auto emblems = WithoutGone<MasterItemEmblem>(box->BoxEmblemArray[0], &CommonBoxEmblem::MasterEmblemId);
  const CommonResourceHeader& header = *box->HeaderArray[0];
  auto riders = InfosOf(box->BoxRiderArray[0], [](auto& rider) { return RiderInfo::Create(rider); });
  auto cities = InfosOf(box->BoxCityBlessArray[0], [](auto& city) { return CityBlessInfo::Create(city); });
  auto proficiencies = TavrinProficiencyInfo::CreateAll(box->TavrinProficiencyInfo->ProficiencyArray);
  json all{{"level", header.Level},
           {"exp", header.Experience},
           {"stamina", header.Stamina},
           {"zuve points", header.ZuvePointBonusRate},
           {"power", header.MaxCombatPower},
           {"emblem", header.WornEmblemId.view()},
           {"home tag", {homeTag->RiderCategoryId.view(), homeTag->TavrinId.view()}},
           {"emblems", ById(emblems, &CommonBoxEmblem::MasterEmblemId)},
           {"items", AmountsIn(CheckedHoldings(*box->BoxItemArray[0]))},
           {"eggs", ById(box->BoxEggArray[0], &CommonBoxEggInfo::MasterTavrinCategoryId)},
           {"riders", ById(riders, &RiderInfo::Rider)},
           {"proficiencies", ById(proficiencies, &TavrinProficiencyInfo::MasterTavrinCategoryId)},
           {"accessories", ById(box->BoxAccessoryArray[0], &CommonBoxAccessory::AccessoryId)},
           {"blessings", ById(cities, &CityBlessInfo::MasterCityId)},
           {"parties", ById(parties->PartyListArray, &CommonPartyInfo::SetNo)},
           {"new presents", box->NewPresentCount},
           {"missions", json::parse(EncodeJson(box->GameMissionInfo))},
           {"orders to receive", box->QuestOrderInfo->ReceivableOrderCount},
           {"event points", ById(points, &CommonEventPointTotal::MasterEventPointId)},
           {"skips", Ask<OutputQuestSkipInfo>(servers, InputQuestSkipInfo{})->SkipCount},
           {"stock", StockOf(Ask<OutputShopList>(servers, InputShopList{})->ShopsArray)},
           {"quests", NodesIn(Ask<OutputQuestList>(servers, InputQuestList{}))},
           {"observation", ById(teams->ObservationListArray, &CommonObservationTeam::MasterObservationId)}};
  for (auto& order : orders->OrdersArray)
    all["orders"][order->TargetQuest.str()] = {order->ClearCount, order->IsReceived};
  int away = 0;
  for (auto& team : teams->ObservationListArray)
    away += team->State == static_cast<std::uint32_t>(EnumObservationState::STARTED) &&
            IsStillAway(static_cast<std::int64_t>(team->EndAt));
  all["announced returns"] = NotificationManager::Instance()->WantsObservationNotices() ? away : 0;
  for (auto& stock : box->BoxRiderStockTavrinsArray) {
    auto tavrins = InfosOf(stock->TavrinsArray, [](auto& tavrin) { return TavrinInfo::Create(tavrin); });
    all["tavrins"][stock->MasterRiderCategoryId.str()] = ById(tavrins, &TavrinInfo::Tavrin);
  }
  return all;
}

// The client knows of the climb once the tower has been entered.
void CompareClimbs(const SandboxPlayer& player, json& client, json& onServers) {
  const TowerState& tower = *TowerCommon::state;
  auto run = FindById(player.towers, &sandbox::TowerRun::tower, TowerCommon::CurrentTowerId());
  if (!tower.Floor || !run) return;
  client["tower"] = {{"floor", tower.Floor}, {"progress", tower.FloorProgress}};
  onServers["tower"] = {{"floor", run->floor}, {"progress", run->progress}};
}

}  // namespace

std::string WrongBelongings(GameServers& servers) {
  constexpr std::size_t MostCharacters = 60;
  json client = BelongingsInClient(), onServers = BelongingsOnServers(servers);
  CompareClimbs(servers.player, client, onServers);
  if (QuestRequest::CallsBeforeListing().Count())  // the screens that show these fetch them first
    for (const char* overdue : {"quests", "event points"}) client[overdue] = onServers[overdue];
  std::string wrong;
  for (auto& difference : json::diff(onServers, client)) {
    json::json_pointer path(difference["path"].get<std::string>());
    auto valueIn = [&](const json& side) {
      return side.contains(path) ? side.at(path).dump().substr(0, MostCharacters) : "nothing";
    };
    wrong += Format("{0}: the client has {1}, the servers {2}\n", path.to_string(), valueIn(client), valueIn(onServers))
                 .str();
  }
  return wrong;
}

}  // namespace velden

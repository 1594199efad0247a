#include "client/wanderer/ledger.h"

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/tower/raid_calls.h"
#include "api/tower/tower_calls.h"
#include "api/user/resource.h"
#include "engine/app/finder.h"
#include "engine/testing/stage.h"
#include "engine/ui/text_element.h"
#include "frame/menu/game_header.h"
#include "frame/screens/ui_utility.h"
#include "net/codec/codec.h"
#include "sandbox/player/gone_content.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rules/unclaimed.h"
#include "sandbox/server_side.h"
#include "state/items_state.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using Belongings = std::map<std::string, std::uint32_t>;

std::string ItemName(EnumItemType type, const String& id) { return Format("{0} {1}", type, id).str(); }

Belongings BelongingsOf(const SandboxPlayer& player) {
  Belongings owned{{"accessories", player.accessories.Count()}};
  for (auto& item : player.items) owned[ItemName(item->type, item->id)] = item->amount;
  for (auto& rider : player.riders) owned["level of " + rider->id.str()] = rider->level;
  for (auto& tavrin : player.tavrins)
    if (tavrin->slot)  // the client asks for the stable when it is opened
      owned["level of " + tavrin->owner.str() + "'s " + tavrin->id.str()] = tavrin->level;
  return owned;
}

Belongings BelongingsInTheClient() {
  const VeldenState& state = *VeldenManager::state;
  Belongings known{{"accessories", state.roster->accessoryList.Count()}};
  for (auto& [type, items] : state.items->amountsByType)
    for (auto& [id, amount] : items) known[ItemName(type, id)] = amount;
  for (auto& eggs : state.roster->eggList)
    for (auto& egg : eggs->EggsArray) known[ItemName(EnumItemType::TAVRIN_EGG, egg->MasterTavrinId)] = egg->Amount;
  for (auto& rider : state.roster->riderList) known["level of " + rider->Rider.str()] = rider->Level;
  for (auto& [owner, tavrins] : state.roster->tavrinsByPerson)
    for (auto& tavrin : tavrins) known["level of " + owner.str() + "'s " + tavrin->Tavrin.str()] = tavrin->Level;
  return known;
}

// The staminas of the towers, with which climbs and raids are paid.
Belongings TowerStaminasOf(const SandboxPlayer& player) {
  Belongings staminas;
  if (!player.towers.Count()) return staminas;
  sandbox::ServerSide side;
  for (auto& run : player.towers) {
    if (run->exploration)
      staminas["exploration of " + run->tower.str()] = sandbox::StaminaNow(*run->exploration).amount;
    if (run->raids) staminas["raids of " + run->tower.str()] = sandbox::StaminaNow(*run->raids).amount;
  }
  return staminas;
}
bool HasUsedPlays(const SandboxPlayer& before, const SandboxPlayer& after) {
  return after.counters.Any([&](auto& now) {
    if (!now->key.StartsWith("plays/")) return false;
    return !before.counters.Any(
        [&](auto& then) { return then->key == now->key && then->at == now->at && then->count >= now->count; });
  });
}

// The player as he is at this moment: what has expired is gone, and his stamina has recovered. Neither counts as the
// work of a call.
SandboxPlayer RefreshedToNow(const SandboxPlayer& player) {
  SandboxPlayer copy = sandbox::CopyOf(player);
  sandbox::ServerSide side;
  SendUnclaimed(copy);
  copy.stamina = copy.Stamina().amount;
  return copy;
}

// The first steps on a floor and the last one cost nothing, though their calls look like all others.
bool IsFreeWalk(const FakeCall& call, const SandboxPlayer& player) {
  if (!call.path.ends_with(InputTowerEnd::Endpoint) || !player.towers.Count()) return false;
  const sandbox::TowerRun& run = *player.towers[player.towers.Count() - 1];
  std::uint32_t freeSteps = run.hasFallen + !run.progress;
  return IsAtFloorsEnd(run) || Decode<InputTowerEnd>(call.body)->Step <= freeSteps;
}

// Leaves out what is no longer in the tables, because the client ignores it or just keeps it.
SandboxPlayer WithoutRemovedContent(const SandboxPlayer& player) {
  SandboxPlayer copy = sandbox::CopyOf(player);
  sandbox::ServerSide side;
  sandbox::GoneContentAside gone(copy);
  return copy;
}

// What the player has besides the things that are paid with. Among the counters, only bought plays and calendars count.
std::string GoodsOf(SandboxPlayer player) {
  auto goods = sandbox::Records<sandbox::Counter>::Empty();
  for (auto& counter : player.counters)
    if (counter->key.StartsWith("plays_") || counter->key.StartsWith("login/bought")) goods.Add(counter);
  player.counters = goods;
  auto climbs = sandbox::Records<sandbox::TowerRun>::Empty();
  for (auto& run : player.towers) {
    climbs.Add(New<sandbox::TowerRun>(*run));
    climbs[climbs.Count() - 1]->exploration = climbs[climbs.Count() - 1]->raids = nullptr;
  }
  player.towers = climbs;
  player.items = sandbox::Records<sandbox::Item>::Empty();
  player.stamina = player.bestPower = player.seed = player.lastNumber = 0;
  player.staminaAt = 0;
  return sandbox::ToJson(player);
}

}  // namespace

FakeAnswer Ledger::Answer(SandboxServer& server, const FakeCall& call, bool willArrive) {
  SandboxPlayer before = RefreshedToNow(server.game.player);
  FakeAnswer answer = server.Answer(call);
  if (!willArrive || answer.status != 200) ForgetWhatClientKnows();
  if (answer.status != 200) return answer;

  Book(call, before, RefreshedToNow(server.game.player));
  if (!willArrive) return answer;
  if (call.path.ends_with(InputUserResource::Endpoint))
    _isClientInformed |= Decode<InputUserResource>(call.body)->BoxItem;
  if (call.path.ends_with(InputTowerResource::Endpoint)) {
    auto parts = Decode<InputTowerResource>(call.body);
    _isClimbKnown |= parts->Stamina && parts->Floor;
  }
  if (call.path.ends_with(InputRaidResource::Endpoint)) _areRaidsKnown |= Decode<InputRaidResource>(call.body)->Stamina;
  return answer;
}

void Ledger::Book(const FakeCall& call, const SandboxPlayer& before, const SandboxPlayer& after) {
  if (call.path.ends_with("quest/battle/end"))
    _paidSinceConfirmation.clear();  // auto laps go on without a confirmation
  Belongings ownedBefore = BelongingsOf(before), ownedAfter = BelongingsOf(after);
  ownedBefore.merge(TowerStaminasOf(before));
  ownedAfter.merge(TowerStaminasOf(after));
  auto hasMore = [](const Belongings& some, const Belongings& others) {
    return std::ranges::any_of(some, [&](const auto& each) {
      auto other = others.find(each.first);
      return each.second > (other == others.end() ? 0 : other->second);
    });
  };
  bool hasPaid = after.stamina < before.stamina || hasMore(ownedBefore, ownedAfter) || HasUsedPlays(before, after);
  auto hasGot = [&] {
    return after.stamina > before.stamina || hasMore(ownedAfter, ownedBefore) || GoodsOf(before) != GoodsOf(after);
  };
  std::string purchase = call.path + call.body;
  if (!hasPaid) {
    bool hasRisen = after.exp > before.exp && after.Level() > before.Level();  // it may give more stamina than was paid
    if (_everPaidFor.contains(purchase) && !hasRisen && !IsFreeWalk(call, before) && hasGot())
      faults.push_back("got without a payment: " + call.path);
    return;
  }
  _everPaidFor.insert(purchase);
  if (!_paidSinceConfirmation.insert(call.path).second)
    faults.push_back("paid twice for one confirmation: " + call.path);
  bool mayBringNothing =
      call.path.find("accessory/levelup") != call.path.npos ||  // it may fail, or draw the same again
      call.path.find("accessory/skill") != call.path.npos;
  if (!mayBringNothing && !hasGot()) faults.push_back("paid for nothing: " + call.path);
}

void Ledger::CheckClient(Stage& stage, GameServers& servers) {
  CheckClimb(stage, servers.player);
  if (!_isClientInformed || !GameHeader::Exists() || !GameHeader::Instance()->IsShown()) return;
  GameObject& header = GameHeader::Instance()->gameObject();
  if (!WhyNoTouch(*header.FindDeep("_orbButton")).IsNull()) return;  // what covers it may still be telling the news

  Belongings owned = BelongingsOf(WithoutRemovedContent(servers.player)), known = BelongingsInTheClient();
  for (auto& [what, amount] : BelongingsOf(servers.player))
    if (!owned.contains(what)) known.erase(what);
  for (auto& [what, amount] : owned) known.try_emplace(what, 0);
  auto wrong = std::ranges::find_if(known, [&](const auto& each) { return each.second != owned[each.first]; });
  if (wrong != known.end()) {
    auto& [what, amount] = *wrong;
    faults.push_back(Format("the client counts {0} as {1}, not {2}", what, amount, owned[what]).str());
    _isClientInformed = false;  // reports it only once
  }

  auto expect = [&](const char* field, const String& owned) {
    String shown = stage.TextOf(*header.FindDeep(field));
    if (shown != owned) faults.push_back(Format("the header's {0} shows {1}, not {2}", field, shown, owned).str());
  };
  sandbox::ServerSide side;
  expect("_kurelValueText", ToText(servers.player.AmountOf(EnumItemType::CURRENCY, sandbox::Kurel(1).id)));
  expect("_degreeText", Format("Lv.{0}", servers.player.Level()));
  std::uint32_t orbs = 0;
  for (auto& item : servers.player.items) orbs += item->type == EnumItemType::ORB ? item->amount : 0;
  expect("_orbValueText", UiUtility::OrbText(orbs));
}

// If the tower's screen is at rest, no walk is under way.
void Ledger::CheckClimb(Stage& stage, const SandboxPlayer& player) {
  if (stage.world.activeScene().name != "Tower" || !player.towers.Count()) return;
  auto crossing = FindShown(stage.world, "_crossingButton");
  if (crossing.empty() || !WhyNoTouch(*crossing.front()).IsNull()) return;

  const sandbox::TowerRun& run = *player.towers[player.towers.Count() - 1];
  Belongings owned = TowerStaminasOf(player);
  auto expect = [&](const char* what, std::uint32_t known, std::uint32_t owned) {
    if (known != owned) faults.push_back(Format("the client counts {0} as {1}, not {2}", what, known, owned).str());
  };
  if (_isClimbKnown) {
    expect("the tower's floor", TowerCommon::state->Floor, run.floor);
    expect("the progress on a floor", TowerCommon::state->FloorProgress, run.progress);
    expect("the stamina for climbing", TowerStaminaClock::TowerStaminaNow(),
           owned["exploration of " + run.tower.str()]);
  }
  if (_areRaidsKnown)
    expect("the stamina for raids", TowerStaminaClock::RaidStaminaNow(), owned["raids of " + run.tower.str()]);
}

}  // namespace velden

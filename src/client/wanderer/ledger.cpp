#include "client/wanderer/ledger.h"

#include "api/box/accessories.h"
#include "api/box/eggs.h"
#include "api/user/resource.h"
#include "engine/app/finder.h"
#include "engine/testing/stage.h"
#include "engine/ui/text_element.h"
#include "frame/screens/ui_utility.h"
#include "frame/state/velden_manager.h"
#include "home/menu/header.h"
#include "net/codec/codec.h"
#include "roster/roster.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/server_side.h"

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
  Belongings known{{"accessories", state.accessoryList.Count()}};
  for (auto& [type, items] : state.itemDict)
    for (auto& [id, amount] : items) known[ItemName(type, id)] = amount;
  for (auto& eggs : state.eggList)
    for (auto& egg : eggs->EggsArray) known[ItemName(EnumItemType::TAVRIN_EGG, egg->MasterTavrinId)] = egg->Amount;
  for (auto& rider : state.riderList) known["level of " + rider->Rider.str()] = rider->Level;
  for (auto& [owner, tavrins] : state.tavrinDict)
    for (auto& tavrin : tavrins) known["level of " + owner.str() + "'s " + tavrin->Tavrin.str()] = tavrin->Level;
  return known;
}

// What the player has besides the things that are paid with. Of the counters only plays and calendars are goods.
std::string GoodsOf(SandboxPlayer player) {
  auto goods = sandbox::Records<sandbox::Counter>::Empty();
  for (auto& counter : player.counters)
    if (counter->key.StartsWith("plays") || counter->key.StartsWith("login/bought")) goods.Add(counter);
  player.counters = goods;
  player.items = sandbox::Records<sandbox::Item>::Empty();
  player.stamina = player.bestPower = player.seed = player.lastNumber = 0;
  player.staminaAt = 0;
  return sandbox::ToJson(player);
}

}  // namespace

FakeAnswer Ledger::Answer(SandboxServer& server, const FakeCall& call, bool willArrive) {
  SandboxPlayer before = server.game.player;  // its lists are replaced, never changed
  FakeAnswer answer = server.Answer(call);
  const SandboxPlayer& after = server.game.player;
  _isClientInformed &= willArrive && answer.status == 200;
  if (answer.status != 200) return answer;

  Book(call, before, after);
  if (willArrive && call.path.ends_with(InputUserResource::Endpoint))
    _isClientInformed |= Decode<InputUserResource>(call.body)->BoxItem;
  return answer;
}

void Ledger::Book(const FakeCall& call, const SandboxPlayer& before, const SandboxPlayer& after) {
  if (call.path.ends_with("/end")) _paid.clear();  // auto laps go on without a confirmation
  Belongings owned = BelongingsOf(before), left = BelongingsOf(after);
  auto hasMore = [](const Belongings& some, const Belongings& others) {
    return std::ranges::any_of(some, [&](const auto& each) {
      auto other = others.find(each.first);
      return each.second > (other == others.end() ? 0 : other->second);
    });
  };
  bool hasPaid = after.stamina < before.stamina || hasMore(owned, left);
  auto hasGot = [&] {
    return after.stamina > before.stamina || hasMore(left, owned) || GoodsOf(before) != GoodsOf(after);
  };
  std::string purchase = call.path + call.body;
  if (!hasPaid) {
    if (_priced.contains(purchase) && hasGot()) faults.push_back("got without a payment: " + call.path);
    return;
  }
  _priced.insert(purchase);
  if (!_paid.insert(call.path).second) faults.push_back("paid twice for one confirmation: " + call.path);
  bool isChance = call.path.find("accessory/levelup") != call.path.npos ||  // it may fail, or draw the same again
                  call.path.find("accessory/skill") != call.path.npos;
  if (!isChance && !hasGot()) faults.push_back("paid for nothing: " + call.path);
}

void Ledger::CheckClient(Stage& stage, GameServers& servers) {
  if (!_isClientInformed || !HeaderController::CheckInstance() || !HeaderController::Instance()->IsShown()) return;
  GameObject& header = HeaderController::Instance()->gameObject();
  if (!WhyNoTouch(*header.FindDeep("_orbButton")).IsNull()) return;  // what covers it may still be telling the news

  Belongings owned = BelongingsOf(servers.player), known = BelongingsInTheClient();
  for (auto& [what, amount] : owned) known.try_emplace(what, 0);
  auto wrong = std::ranges::find_if(known, [&](const auto& each) { return each.second != owned[each.first]; });
  if (wrong != known.end()) {
    auto& [what, amount] = *wrong;
    faults.push_back(Format("the client counts {0} as {1}, not {2}", what, amount, owned[what]).str());
    _isClientInformed = false;  // once is enough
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
  expect("_orbValueText", UiUtility::GetOrbLimitString(orbs));
}

}  // namespace velden

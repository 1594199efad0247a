#include "client/wanderer/ledger.h"

#include <map>

#include "api/user/resource.h"
#include "engine/app/finder.h"
#include "engine/testing/stage.h"
#include "engine/ui/text_element.h"
#include "frame/screens/ui_utility.h"
#include "home/menu/header.h"
#include "net/codec/codec.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

using Holdings = std::map<std::string, std::uint32_t>;

// All that can be paid with.
Holdings HoldingsOf(const SandboxPlayer& player) {
  Holdings held{{"stamina", player.stamina}, {"accessories", player.accessories.Count()}};
  for (auto& item : player.items) held[Format("{0} {1}", item->type, item->id).str()] = item->amount;
  return held;
}

bool HasPaid(const Holdings& before, Holdings after) {
  return std::ranges::any_of(before, [&](const auto& held) { return after[held.first] < held.second; });
}

std::pair<std::uint32_t, std::uint32_t> KurelAndOrbsOf(const SandboxPlayer& player) {
  std::uint32_t kurel = 0, orbs = 0;
  for (auto& item : player.items) {
    if (item->type == EnumItemType::CURRENCY && item->id == "クレル") kurel = item->amount;
    if (item->type == EnumItemType::ORB) orbs += item->amount;
  }
  return {kurel, orbs};
}

}  // namespace

FakeAnswer Ledger::Answer(SandboxServer& server, const FakeCall& call, bool willArrive) {
  const SandboxPlayer& player = server.game.player;
  Holdings before = HoldingsOf(player);
  auto purse = KurelAndOrbsOf(player);
  std::uint32_t exp = player.exp;
  FakeAnswer answer = server.Answer(call);
  if (answer.status != 200) return answer;

  if (call.path.ends_with("/end")) _paid.clear();  // auto laps go on without a confirmation
  if (HasPaid(before, HoldingsOf(player)) && !_paid.insert(call.path + call.body).second)
    faults.push_back("paid twice for one confirmation: " + call.path);

  _areItemsKnown &= KurelAndOrbsOf(player) == purse;
  _isLevelKnown &= player.exp == exp;
  if (willArrive && call.path.ends_with(InputUserResource::Endpoint)) {
    auto parts = Decode<InputUserResource>(call.body);
    _areItemsKnown |= parts->BoxItem;
    _isLevelKnown |= parts->Header;
  }
  return answer;
}

void Ledger::CheckHeader(Stage& stage, GameServers& servers) {
  if (!HeaderController::CheckInstance() || !HeaderController::Instance()->IsShown()) return;
  GameObject& header = HeaderController::Instance()->gameObject();
  if (!WhyNoTouch(*header.FindDeep("_orbButton")).IsNull()) return;  // what covers it may still be telling the news
  auto expect = [&](const char* field, const String& owned) {
    String shown = stage.TextOf(*header.FindDeep(field));
    if (shown != owned) faults.push_back(Format("the header's {0} shows {1}, not {2}", field, shown, owned).str());
  };
  if (_areItemsKnown) {
    auto [kurel, orbs] = KurelAndOrbsOf(servers.player);
    expect("_kurelValueText", ToText(kurel));
    expect("_orbValueText", UiUtility::GetOrbLimitString(orbs));
  }
  if (_isLevelKnown) {
    sandbox::ServerSide side;
    expect("_degreeText", Format("Lv.{0}", servers.player.Level()));
  }
}

}  // namespace velden

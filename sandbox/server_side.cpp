#include "sandbox/server_side.h"

#include <map>
#include <set>
#include <stdexcept>

#include "basics/latest_answer.h"
#include "engine/assets/content.h"
#include "master/loading.h"
#include "master/pack/table_text.h"
#include "master/table_set.h"
#include "net/connection.h"
#include "state/modes/tower_common.h"
#include "state/velden_manager.h"

namespace velden::sandbox {
namespace {

void FillServerTable(TableBase& table);

struct ServerTables {
  TableSet tables{.fill = FillServerTable, .throwsForMissingRow = true};
  bool isSwappedIn = false;                  // a ServerSide is alive, and `tables` holds the client's tables
  std::map<std::string, std::string> texts;  // of all tables, read together: they may change during the game
};
constinit Global<ServerTables> serverTables;

void FillServerTable(TableBase& table) {
  auto& texts = serverTables->texts;
  if (texts.empty())
    for (auto& file : Content::NamesIn("master")) texts[file] = Content::Read("master/" + file).value_or("");
  if (auto text = texts.find(std::string(table.shape().name) + ".txt"); text != texts.end())
    table.TakeRows(TableRows::Decode(table.shape(), PackTable(table.shape(), text->second)));
}

// The types of game-wide state that rules may read. Swapped types are added at the first swap.
std::set<std::string_view> readable{
    "LogState",      // where warnings go
    "OwnedIndexes",  // each is checked before it is used
};

void CheckRead(std::string_view type) {
  if (readable.contains(type)) return;
  World::Current().onGlobalRead = nullptr;  // log listeners may read anything
  try {
    throw std::logic_error("a rule reads what ServerSide doesn't swap: " + std::string(type));
  } catch (...) {
    LogCaught("sandbox");
  }
}

}  // namespace

struct ServerSide::Client {
  VeldenState game;
  TowerState tower;
  Connection connection;
  LatestAnswer latestAnswer;
  bool hasMasterErrors = false;

  void SwapWithCurrent() {
    std::swap(game, *VeldenManager::state);
    std::swap(tower, *TowerCommon::state);
    std::swap(connection, *Connection::state);
    std::swap(latestAnswer, *LatestAnswer::state);
    std::swap(hasMasterErrors, *MasterLoading::hasErrors);
  }
};

ServerSide::ServerSide() {
  if (std::exchange(serverTables->isSwappedIn, true)) return;
  _client = std::make_unique<Client>();
  World::Current().onGlobalRead = [](std::string_view type) { readable.insert(type); };
  _client->SwapWithCurrent();
  serverTables->tables.SwapWithCurrent();
  World::Current().onGlobalRead = nullptr;
}

ServerSide::~ServerSide() {
  if (!_client) return;
  serverTables->tables.SwapWithCurrent();
  _client->SwapWithCurrent();
  serverTables->isSwappedIn = false;
}

RuleWatch::RuleWatch() { World::Current().onGlobalRead = CheckRead; }
RuleWatch::~RuleWatch() { World::Current().onGlobalRead = nullptr; }

}  // namespace velden::sandbox

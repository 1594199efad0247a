#include "sandbox/server_side.h"

#include <map>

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

struct OtherSide {
  TableSet tables{.fill = FillServerTable, .throwsForMissingRow = true};
  bool isSwappedIn = false;                  // the servers' side is swapped in
  std::map<std::string, std::string> texts;  // of all tables, read together: they may change while the game is open
};
constinit Global<OtherSide> otherSide;

void FillServerTable(TableBase& table) {
  auto& texts = otherSide->texts;
  if (texts.empty())
    for (auto& file : Content::Names("master")) texts[file] = Content::Read("master/" + file).value_or("");
  if (auto text = texts.find(std::string(table.shape().name) + ".txt"); text != texts.end())
    table.TakeRows(TableRows::Decode(table.shape(), PackTable(table.shape(), text->second)));
}

}  // namespace

struct ServerSide::Client {
  VeldenState game;
  TowerState tower;
  Connection connection;
  bool hasMasterErrors = false;

  void SwapWithCurrent() {
    std::swap(game, *VeldenManager::state);
    std::swap(tower, *TowerCommon::state);
    std::swap(connection, *Connection::state);
    std::swap(hasMasterErrors, *MasterLoading::hasErrors);
  }
};

ServerSide::ServerSide() {
  if (std::exchange(otherSide->isSwappedIn, true)) return;
  _client = std::make_unique<Client>();
  _client->SwapWithCurrent();
  otherSide->tables.SwapWithCurrent();
}

ServerSide::~ServerSide() {
  if (!_client) return;
  otherSide->tables.SwapWithCurrent();
  _client->SwapWithCurrent();
  otherSide->isSwappedIn = false;
}

}  // namespace velden::sandbox

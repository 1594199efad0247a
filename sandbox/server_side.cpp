#include "sandbox/server_side.h"

#include "engine/assets/content.h"
#include "frame/state/velden_manager.h"
#include "master/pack/table_text.h"
#include "master/table_set.h"

namespace velden::sandbox {
namespace {

void FillServerTable(TableBase& table) {
  if (auto text = Content::Read("master/" + std::string(table.shape().name) + ".txt"))
    table.FinishedLoad(TableRows::Decode(table.shape(), PackTable(table.shape(), *text)));
}

struct OtherSide {
  TableSet tables{.fill = FillServerTable, .throwsForMissingRow = true};
  bool isClient = false;  // the servers' side is swapped in
};
constinit Global<OtherSide> otherSide;

}  // namespace

ServerSide::ServerSide() {
  if (std::exchange(otherSide->isClient, true)) return;
  _clientState = std::make_unique<VeldenState>();
  std::swap(*_clientState, *VeldenManager::state);
  otherSide->tables.SwapWithCurrent();
}

ServerSide::~ServerSide() {
  if (!_clientState) return;
  otherSide->tables.SwapWithCurrent();
  std::swap(*_clientState, *VeldenManager::state);
  otherSide->isClient = false;
}

}  // namespace velden::sandbox

#include "tools/debug_menu/debug_connection.h"

#include <algorithm>

#include "launch/launcher.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

// While one of these lives, file names don't include the connection's name.
class WithoutHostName {
 public:
  ~WithoutHostName() { Connection::state->hostName = hostName; }
  String hostName = std::exchange(Connection::state->hostName, "");
};

}  // namespace

bool DebugConnection::MayChange() {
  return Launcher::state->hasDebugTools && VeldenManager::state->gameId.IsNullOrEmpty();
}

bool DebugConnection::IsHostName(std::string_view name) {
  constexpr std::size_t Longest = 32;
  return name.size() <= Longest && std::ranges::all_of(name, [](char letter) {
           return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') ||
                  (letter >= '0' && letter <= '9') || letter == '-';
         });
}

void DebugConnection::Save(const String& jsonName) {
  Connection& connection = *Connection::state;
  auto record = New<DebugConnect>(jsonName, connection.hostName, connection.apiHost, connection.downloadHost,
                                  connection.webHost, connection.systemVersion);
  WithoutHostName plain;
  LocalSaveManager::Save(DebugConnect::SAVE_DATA_NAME, Encode(record), LocalSaveManager::SavePath());
}

bool DebugConnection::Load() {
  if (!MayChange()) return false;
  Ref<DebugConnect> record;
  try {
    WithoutHostName plain;
    std::string bytes = LocalSaveManager::Load(DebugConnect::SAVE_DATA_NAME, LocalSaveManager::SavePath());
    if (!bytes.empty()) record = Decode<DebugConnect>(bytes);
  } catch (const std::exception& damage) {
    Log::Debug(damage.what());
  }
  if (!record || !IsHostName(record->hostName.view())) return false;
  Connection& connection = *Connection::state;
  auto take = [](String& to, const String& from) {  // values missing from an older file stay as they are
    if (!from.IsNull()) to = from;
  };
  take(connection.hostName, record->hostName);
  take(connection.apiHost, record->apiHost);
  take(connection.downloadHost, record->dlHost);
  take(connection.webHost, record->webHost);
  take(connection.systemVersion, record->systemVersion);
  return true;
}

void DebugConnection::Delete() {
  WithoutHostName plain;
  LocalSaveManager::Delete(DebugConnect::SAVE_DATA_NAME, LocalSaveManager::SavePath());
}

}  // namespace velden

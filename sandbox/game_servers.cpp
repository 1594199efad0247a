#include "sandbox/game_servers.h"

#include <algorithm>
#include <fstream>

#include "engine/assets/content.h"
#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "net/api_registry.h"
#include "net/codec/json.h"
#include "net/server_addresses.h"
#include "sandbox/blank_record.h"
#include "sandbox/player/gone_content.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/rule.h"
#include "sandbox/rules/home.h"
#include "sandbox/rules/unclaimed.h"
#include "sandbox/server_side.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

constexpr std::size_t AnswersRemembered = 4;
const GameServers* answeringServers = nullptr;

// Calls from players without an account, and calls that only report something.
bool NeedsNoLogin(std::string_view endpoint) {
  return endpoint.starts_with("kpi/") || endpoint.starts_with("system/") || endpoint.starts_with("title/") ||
         endpoint == "user/login" || endpoint == "user/register" || endpoint == "user/migration/execute";
}

// Empty if the path leads to no file inside the folder.
std::string ReadBelow(const std::filesystem::path& folder, std::string_view path) {
  std::filesystem::path file = (folder / std::filesystem::path(path).relative_path()).lexically_normal();
  if (!file.string().starts_with(folder.lexically_normal().string() + "/") || !is_regular_file(file)) return "";
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

String FormerPlayersFile(const String& playerFile) { return playerFile + ".aside"; }

// The file before the last change: the last good copy, in case the file is damaged.
std::string BackupFile(const String& file) { return (file + ".before").str(); }

// Throws SaveFailure.
void WriteOrThrow(const String& file, std::string_view text) try {
  std::filesystem::remove(BackupFile(file));
  if (std::filesystem::exists(file.str())) LinkOrCopy(file.str(), BackupFile(file));
  if (!ReplaceSecretFile(file, text)) throw SaveFailure("can't write " + file.str());
} catch (const std::filesystem::filesystem_error& error) {
  throw SaveFailure(error.what());
}

// Passes the file's text to `read`. False: the file was damaged, and its backup was read and has replaced it. Throws if
// that can't be read either; otherwise a new player would replace the stored one. No file at all means a new player.
bool ReadOrRestore(const String& file, const std::function<void(const std::string&)>& read) {
  auto readFrom = [&](const String& path) {
    auto text = ReadFile(path);
    try {
      if (text) read(*text);
    } catch (const std::exception&) {
      text.reset();
    }
    return text;
  };
  if (!std::filesystem::exists(file.str()) || readFrom(file)) return true;
  auto text = readFrom(BackupFile(file));
  if (!text) throw std::runtime_error(file.str() + " can't be read. Move it away to start without it.");
  LinkOrCopy(file.str(), NameForDamaged(file).str());  // not moved: if this fails halfway, there is still a file
  if (!ReplaceSecretFile(file, *text)) throw std::runtime_error("can't write " + file.str());
  return false;
}

}  // namespace

GameServers::GameServers(std::filesystem::path published) : _published(std::move(published)) {}

const GameServers& GameServers::Current() { return *answeringServers; }

std::vector<String> GameServers::KeepPlayerIn(const String& file) {
  auto lock = LockFile(file + ".lock");
  if (!lock) throw PlayerInUse(file.str());
  std::vector<String> damaged;
  bool isWhole = ReadOrRestore(file, [this](const std::string& text) { player = sandbox::PlayerFromJson(text); });
  if (!isWhole) damaged.push_back(file);
  isWhole = ReadOrRestore(FormerPlayersFile(file),
                          [this](const std::string& text) { _formerPlayers = sandbox::PlayersFromJson(text).players; });
  if (!isWhole) damaged.push_back(FormerPlayersFile(file));
  _playerFile = file;
  _lock = std::move(lock);
  return damaged;
}

ServerAnswer GameServers::Get(const std::string& path, const std::string& host) {
  if (path.starts_with("DLData/") && path.find("/Endpoint_") != path.npos) {
    _address = "http://" + host;
    return {.body = EncodeJson(New<ServerAddresses>(
                ServerAddresses{_address + key + "/api", _address + "/dl", _address + "/web", ""}))};
  }
  std::string_view pathOnly = std::string_view(path).substr(0, path.find('?'));  // without the query
  ServerAnswer answer;
  if (pathOnly.starts_with("web/")) {
    std::string page = std::string(pathOnly.substr(4)) + (pathOnly.ends_with('/') ? "index.html" : "");
    if (page == "posts/index.html") NoteNewsRead();
    answer.body = Content::Read("web/" + sandbox::PageOfAnnouncement(page)).value_or("");
    answer.headers = {{"Content-Type", page.ends_with(".png") ? "image/png" : "text/html; charset=utf-8"}};
  } else if (pathOnly.starts_with("dl/")) {
    answer.body = ReadBelow(_published, pathOnly.substr(3));
  }
  if (!answer.body.empty()) return answer;
  Log::Warning("there is no " + path);
  return {.status = 404};
}

// A failure is only logged: the player still gets the page with the news.
void GameServers::NoteNewsRead() try {
  if (!player.id.IsNullOrEmpty()) Change(sandbox::NoteNewsRead);
} catch (const std::exception& failure) {
  Log::Warning(failure.what());
}

ServerAnswer GameServers::Post(const ServerCall& call) {
  ServerAnswer answer{.headers = {{"Content-Type", "application/x-msgpack"},
                                  {"Timestamp", std::to_string(sandbox::Now())},
                                  {"Next-Request-Signature", LocalSaveManager::RandomDigits(16).str()}}};
  ErrorRecord error;
  try {
    answer.body = AnswerTo(call);
    return answer;
  } catch (const sandbox::Refusal& refusal) {
    error = refusal.error;
  } catch (const SaveFailure& failure) {  // a problem with the player's own disk
    Log::Warning(Format("the sandbox can't save the player: {0}", failure.what()));
    error = {507, SaveFailure::Title, SaveFailure::Text, sandbox::Refusal::TO_TITLE, failure.what()};
  } catch (const std::exception& failure) {  // broken bytes, a nil, a missing row, a number out of range
    Log::Warning(Format("the sandbox can't answer {0}: {1}", call.path, failure.what()));
    error = {500, "エラー", "サーバーでエラーが発生しました。", sandbox::Refusal::TO_TITLE, failure.what()};
  }
  answer.status = 400;
  answer.body = EncodeJson(New<ErrorRecord>(error));
  return answer;
}

std::string GameServers::AnswerTo(const ServerCall& call) {
  std::string endpoint = call.path.starts_with("api/") ? call.path.substr(4) : call.path;
  if (!NeedsNoLogin(endpoint) && (player.token.IsNullOrEmpty() || player.token.view() != call.token))
    throw sandbox::Refusal{
        {401, "ログインの期限切れ", "もう一度ログインすると、\nつづきから遊べます。", sandbox::Refusal::TO_TITLE, {}}};
  for (auto& [earlier, body] : _answered)
    if (earlier == call) return body;

  const ApiCall* api = FindApiCall(endpoint);
  if (!api) sandbox::Refuse("there is no call " + endpoint, 404);
  Ref<void> in = api->input->make();
  if (!call.body.empty()) DecodeValue(*api->input, call.body, &in);
  if (!in) throw BrokenData("there is nothing in it");
  answeringServers = this;
  if (endpoint.starts_with("kpi/")) {  // a log, which is ignored
    Ref<void> out = BlankRecord(*api->output);
    return EncodeValue(*api->output, &out);
  }
  std::string body;
  auto apply = [&](SandboxPlayer& copy) {
    Ref<void> out = sandbox::ApplyRule(endpoint, copy, in.get());
    body = EncodeValue(*api->output, &out);
  };
  // Every start of the app asks about maintenance with the same signature.
  bool isRemembered = !call.signature.empty() && !endpoint.starts_with("system/");
  if (Change(apply) && isRemembered) _answered.push_back({call, body});
  if (_answered.size() > AnswersRemembered) _answered.pop_front();
  return body;
}

bool GameServers::Change(const std::function<void(SandboxPlayer&)>& change) {
  sandbox::ServerSide side;
  sandbox::RuleWatch watch;
  SandboxPlayer copy = sandbox::CopyOf(player);
  sandbox::GoneContentAside aside(copy);
  sandbox::FillStateForCalculators(copy);
  sandbox::SendUnclaimed(copy);
  change(copy);
  sandbox::NoteBestPower(copy);
  if (copy.id == player.id) {
    aside.ReturnTo(copy);
  } else if (auto formerPlayer = FindById(_formerPlayers, &SandboxPlayer::id, copy.id)) {
    SandboxPlayer stored = sandbox::CopyOf(*formerPlayer);
    sandbox::GoneContentAside(stored).ReturnTo(copy);
  }
  if (sandbox::AreEqual(copy, player)) return false;

  if (copy.id != player.id && !player.id.IsNullOrEmpty()) KeepFormerPlayer(player);
  if (!_playerFile.IsNull()) WriteOrThrow(_playerFile, sandbox::ToJson(copy));
  player = copy;
  return true;
}

Ref<SandboxPlayer> GameServers::FindFormerPlayer(const std::function<bool(const SandboxPlayer&)>& isMeant) const {
  for (auto& formerPlayer : _formerPlayers)
    if (formerPlayer->id != player.id && isMeant(*formerPlayer)) {
      auto copy = New<SandboxPlayer>(sandbox::CopyOf(*formerPlayer));
      sandbox::DropGoneContent(*copy);
      return copy;
    }
  return nullptr;
}

void GameServers::KeepFormerPlayer(const SandboxPlayer& formerPlayer) {
  sandbox::StoredPlayers former;
  for (auto& other : _formerPlayers)
    if (other->id != formerPlayer.id) former.players.Add(other);
  former.players.Add(New<SandboxPlayer>(formerPlayer));
  if (!_playerFile.IsNull()) WriteOrThrow(FormerPlayersFile(_playerFile), sandbox::ToJson(former));
  _formerPlayers = former.players;
}

}  // namespace velden

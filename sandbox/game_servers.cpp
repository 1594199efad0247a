#include "sandbox/game_servers.h"

#include <algorithm>
#include <fstream>

#include "api/account/account.h"
#include "api/home/home.h"
#include "api/system/system.h"
#include "engine/assets/content.h"
#include "engine/objects/world.h"
#include "net/api_registry.h"
#include "net/codec/json.h"
#include "net/endpoint.h"
#include "sandbox/blank_record.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

// For who has no account yet, or only reports.
bool IsOpenToAll(std::string_view endpoint) {
  return endpoint.starts_with("kpi/") || endpoint.starts_with("system/") || endpoint.starts_with("title/") ||
         endpoint == "user/login" || endpoint == "user/register" || endpoint == "user/migration/execute";
}

// Empty where the path leads to no file below the folder.
std::string ReadBelow(const std::filesystem::path& folder, std::string_view path) {
  std::filesystem::path file = (folder / std::filesystem::path(path).relative_path()).lexically_normal();
  if (!file.string().starts_with(folder.lexically_normal().string() + "/") || !is_regular_file(file)) return "";
  std::ifstream in(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

}  // namespace

GameServers::GameServers(std::filesystem::path published) : _published(std::move(published)) {
  AddAccountCalls();
  AddTitleCalls();
}

ServerAnswer GameServers::Get(const std::string& path, const std::string& host) {
  if (path.starts_with("DLData/") && path.find("/Endpoint_") != path.npos) {
    _here = "http://" + host;
    return {.body = EncodeJson(New<Endpoint>(Endpoint{_here + "/api", _here + "/dl", _here + "/web", ""}))};
  }
  std::string_view place = std::string_view(path).substr(0, path.find('?'));
  ServerAnswer answer;
  if (place.starts_with("web/")) {
    std::string page = std::string(place.substr(4)) + (place.ends_with('/') ? "index.html" : "");
    answer.body = Content::Read("web/" + page).value_or("");
    answer.headers = {{"Content-Type", page.ends_with(".png") ? "image/png" : "text/html; charset=utf-8"}};
  } else if (place.starts_with("dl/")) {
    answer.body = ReadBelow(_published, place.substr(3));
  }
  if (!answer.body.empty()) return answer;
  Log::Warning("there is no " + path);
  return {.status = 404};
}

ServerAnswer GameServers::Post(const std::string& path, const std::string& body, const std::string& token) {
  ServerAnswer answer{.headers = {{"Content-Type", "application/x-msgpack"},
                                  {"Timestamp", std::to_string(World::Current().UnixMilliseconds() / 1000)},
                                  {"Next-Request-Signature", std::to_string(++_calls)}}};
  try {
    answer.body = AnswerTo(path.starts_with("api/") ? path.substr(4) : path, body, token);
  } catch (const Refusal& refusal) {
    answer.status = 400;
    answer.body = EncodeJson(New<NetworkError>(refusal.error));
  } catch (const BrokenData& error) {
    answer.status = 400;
    answer.body = EncodeJson(New<NetworkError>(NetworkError{400, "Bad request", error.what(), 1, {}}));
  }
  return answer;
}

std::string GameServers::AnswerTo(const std::string& endpoint, const std::string& body, const std::string& token) {
  if (!IsOpenToAll(endpoint) && (player.token.IsNullOrEmpty() || player.token.view() != token))
    throw Refusal{{401, "認証エラー", "タイトルに戻ってください。", 4, {}}};
  if (auto own = _answers.find(endpoint); own != _answers.end()) return own->second(body);
  const ApiCall* call = FindApiCall(endpoint);
  if (!call) throw Refusal{{404, "Not found", "there is no call " + endpoint, 1, {}}};
  if (!endpoint.starts_with("kpi/")) Log::Warning(endpoint + " has no answer of its own yet");
  Ref<void> blank = BlankRecord(*call->output);
  return EncodeValue(*call->output, &blank);
}

template <class Input, class Output>
void GameServers::On(void (*answer)(GameServers&, const Input&, Output&)) {
  const ApiCall* call = FindApiCall(Input::Endpoint);
  _answers[Input::Endpoint] = [this, answer, call](const std::string& body) {
    Ref<void> input = call->input->make(), output = BlankRecord(*call->output);
    if (!body.empty()) DecodeValue(*call->input, body, &input);
    if (!input) throw BrokenData("there is nothing in it");
    answer(*this, *static_cast<const Input*>(input.get()), *static_cast<Output*>(output.get()));
    return EncodeValue(*call->output, &output);
  };
}

void GameServers::AddAccountCalls() {
  On<InputSystemMaintenanceCheck, OutputSystemMaintenanceCheck>(
      [](GameServers& game, auto&, auto& answer) { answer.IsMaintenance = game.isUnderMaintenance; });

  On<InputUserRegister, OutputUserRegister>([](GameServers& game, auto&, auto& answer) {
    game.player = {.id = LocalSaveManager::CreatePassword(16), .password = LocalSaveManager::CreatePassword(32)};
    answer.UserId = game.player.id;
    answer.Password = game.player.password;
  });

  On<InputUserLogin, OutputUserLogin>([](GameServers& game, const InputUserLogin& account, OutputUserLogin& answer) {
    SandboxPlayer& player = game.player;
    if (player.id.IsNullOrEmpty()) {
      player.id = account.UserId;
      player.password = account.Password;
    }
    if (player.id != account.UserId || player.password != account.Password)
      throw Refusal{{10001, "認証エラー", "アカウントが見つかりません。", 4, {}}};
    player.token = LocalSaveManager::CreatePassword(32);
    answer.AccessToken = player.token;
    answer.UserId = player.id;
    answer.GameId = "100000001";
    answer.PlayerName = player.name;
    answer.TutorialStep = player.tutorialStep;
  });

  On<InputUserTermsOfServiceCheck, OutputUserTermsOfServiceCheck>([](GameServers& game, auto&, auto&) {
    if (!game.player.hasAgreed) throw Refusal{{.code = 10014}};
  });
  On<InputUserTermsOfServiceUpdate, OutputUserTermsOfServiceUpdate>(
      [](GameServers& game, auto&, auto&) { game.player.hasAgreed = true; });
}

void GameServers::AddTitleCalls() {
  On<InputTitleBannerExternalLink, OutputTitleBannerExternalLink>([](GameServers& game, auto&, auto& answer) {
    auto banner = [&](std::int32_t id, const char* name) {
      return New<OutputTitleBannerExternalLink::BannerListClass>(id, game._here + "/web/banners/" + name + ".png",
                                                                 game._here + "/web/posts/index.html");
    };
    answer.BannerListArray = {banner(1, "news"), banner(2, "movie")};
  });
}

}  // namespace velden

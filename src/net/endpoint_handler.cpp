#include "net/endpoint_handler.h"

#include <fstream>
#include <iterator>
#include <nlohmann/json.hpp>

#include "engine/values/json.h"

namespace velden {
namespace {

constexpr std::pair<const char*, String EndpointLocal::*> EndpointKeys[] = {
    {"name", &EndpointLocal::name},
    {"api", &EndpointLocal::api},
    {"dl", &EndpointLocal::dl},
    {"web", &EndpointLocal::web},
    {"maintenance_bucket", &EndpointLocal::maintenance_bucket}};

std::pair<String, String> SplitBehind(const String& address, char mark) {
  std::string_view text = address.view();
  std::size_t end = text.rfind(mark) + 1;  // 0: there is none
  return {text.substr(0, end), text.substr(end)};
}

}  // namespace

bool Utility_EndPointHandler::Load(const String& path) {
  std::ifstream file(path.str(), std::ios::binary);
  return file && LoadFromMemory(std::string(std::istreambuf_iterator<char>(file), {}));
}

bool Utility_EndPointHandler::LoadFromMemory(std::string_view bytes) {
  try {
    Ref<const Json> json = ParseJson(bytes);
    EndpointLocal data;
    for (auto [key, field] : EndpointKeys) data.*field = json->value(key, std::string());
    _data = data;
  } catch (const std::exception&) {
    return false;
  }
  std::tie(_apiHttp, _api) = SplitBehind(_data.api, ':');
  std::tie(_dlHttp, _dl) = SplitBehind(_data.dl, '/');
  return _isLoaded = true;
}

bool Utility_EndPointHandler::Save(const String& path, bool isAppend) const {
  if (!_isLoaded) return false;
  Json json;
  for (auto [key, field] : EndpointKeys) json[key] = (_data.*field).view();
  std::ofstream file(path.str(), std::ios::binary | (isAppend ? std::ios::app : std::ios::trunc));
  if (!(file << json.dump() << '\n').flush()) throw std::runtime_error("can't write " + path.str());
  return true;
}

void Utility_EndPointHandler::SetApi(String value) {
  _api = std::move(value);
  _data.api = _apiHttp + _api;
}
void Utility_EndPointHandler::SetDl(String value) {
  _dl = std::move(value);
  _data.dl = _dlHttp + _dl;
}

void Utility_EndPointHandler::Reset() {
  SetName("");
  SetApi("");
  SetDl("");
  SetWeb("");
  SetMaintenanceBucket("");
  _isLoaded = false;
}

}  // namespace velden

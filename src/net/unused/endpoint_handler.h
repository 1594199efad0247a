// Edits a file that names a server environment. Addresses keep their prefix: of `api` all up to its last ":", of `dl`
// all up to its last "/".
#pragma once
#include <string_view>

#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct EndpointLocal {  // of a developer's connection
  String name, api, dl, web, maintenance_bucket;
};
struct EndpointList {
  String name, file, group;
};
struct AppVer {
  Array<String> ios, android;
};
struct SystemVersion {
  String version;
};

class Utility_EndPointHandler {
 public:
  bool Load(const String& path);
  bool LoadFromMemory(std::string_view bytes);
  bool Save(const String& path, bool isAppend = false) const;  // false: nothing was loaded

  bool IsLoaded() const { return _isLoaded; }
  const String& Name() const { return _data.name; }
  const String& Api() const { return _api; }
  const String& DlHttp() const { return _dlHttp; }
  const String& Dl() const { return _dl; }
  const String& Web() const { return _data.web; }
  const String& MaintenanceBucket() const { return _data.maintenance_bucket; }

  void SetName(String value) { _data.name = std::move(value); }
  void SetApi(String value);
  void SetDlHttp(String value) { _dlHttp = std::move(value); }  // of the next SetDl
  void SetDl(String value);
  void SetWeb(String value) { _data.web = std::move(value); }
  void SetMaintenanceBucket(String value) { _data.maintenance_bucket = std::move(value); }

  void Reset();  // keeps only the prefixes
  Utility_EndPointHandler CopyTo() const { return *this; }

 private:
  EndpointLocal _data{"", "", "", "", ""};
  String _apiHttp = "", _api = "", _dlHttp = "", _dl = "";
  bool _isLoaded = false;
};

}  // namespace velden

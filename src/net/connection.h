// Where the game's servers are, and which data this client has, which every call tells them. The start, the downloads
// and a developer's choice write it here.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/string.h"

namespace velden {

struct Connection {
  static constinit Global<Connection> state;
  // A developer's connection has files and downloads of its own: "dev1_option.dat".
  static String PrefixedName(const String& name);

  String apiHost = "";   // with its final "/"
  String hostName = "";  // of a developer's connection
  String downloadHost = "";
  String webHost = "";  // with its final "/"
  String systemVersion = "";
  String assetBundleHash = "";
  String assetBundleVersion = "";
  String masterDataHash = "";
  String masterDataVersion = "";
};

}  // namespace velden

// The game's servers in small: the endpoint file, the calls, the downloads and the web pages, all at one address. They
// know one player. What a call does is told in rules/ (rule.h).
#pragma once
#include <deque>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct ServerCall {
  std::string path, body = "";  // the path as it is in the address: "api/user/login"
  std::string token = "";
  std::string signature = "";  // of an ordered call

  friend bool operator==(const ServerCall&, const ServerCall&) = default;
};

struct ServerAnswer {
  int status = 200;
  std::string body = "";
  std::vector<std::pair<std::string, std::string>> headers = {};
};

class GameServers {
 public:
  explicit GameServers(std::filesystem::path published);  // what PublishContent has made

  // The player is read from this file, if it is there, and written to it after every change. Throws for a damaged one.
  void KeepPlayerIn(const String& file);

  ServerAnswer Get(const std::string& path, const std::string& host);  // `host` is how the caller reaches us
  ServerAnswer Post(const ServerCall& call);

  // As a rule does it: on a copy, with the servers' tables, and kept unless it throws. Tests give and take so.
  void Change(const std::function<void(SandboxPlayer&)>& change);

  static const GameServers& Answering();  // for rules
  const std::string& address() const { return _address; }

  SandboxPlayer player;
  bool isUnderMaintenance = false;
  bool isNewsRead = false;  // its page has been fetched since the servers started

 private:
  std::string AnswerTo(const ServerCall& call);

  std::filesystem::path _published;
  String _playerFile;
  std::string _address;  // as the one who asked for the endpoint file reaches us
  int _calls = 0;
  std::deque<std::pair<ServerCall, std::string>> _answered;  // the last ordered calls, for those who ask again
};

}  // namespace velden

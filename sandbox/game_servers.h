// The game's servers in small: the endpoint file, the calls, the downloads and the web pages, all at one address. They
// serve one player at a time, and keep those whom he has replaced. What a call does is told in rules/ (rule.h).
#pragma once
#include <deque>
#include <filesystem>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct ServerCall {
  std::string path, body = "";  // the path as it is in the address: "api/user/login"
  std::string token = "";
  std::string signature = "";  // the same when a call is repeated, so that it counts once; may be empty

  friend bool operator==(const ServerCall&, const ServerCall&) = default;
};

struct ServerAnswer {
  int status = 200;
  std::string body = "";
  std::vector<std::pair<std::string, std::string>> headers = {};
};

struct AnsweredCall {
  ServerCall call;
  std::string body;
};

struct PlayerInUse : std::runtime_error {  // another process holds the player's file
  using runtime_error::runtime_error;
};

class GameServers {
 public:
  explicit GameServers(std::filesystem::path published);  // what PublishContent has made

  // Reads the player from this file, if it is there, and writes him to it after every change. Those whom he has
  // replaced are kept beside it. Returns the files that were damaged: their backups were read, which lack the last
  // change. Throws where a backup can't be read either, and PlayerInUse.
  std::vector<String> KeepPlayerIn(const String& file);

  ServerAnswer Get(const std::string& path, const std::string& host);  // `host` is how the caller reaches us
  ServerAnswer Post(const ServerCall& call);

  // Changes the player as a rule does: on a copy, which is dropped if `change` throws, and with the servers' tables.
  // False: he is as he was.
  bool Change(const std::function<void(SandboxPlayer&)>& change);

  static const GameServers& Current();  // for rules: the ones that are answering
  Ref<SandboxPlayer> FindFormerPlayer(const std::function<bool(const SandboxPlayer&)>& isMeant) const;  // null: none
  const std::string& address() const { return _address; }

  SandboxPlayer player;
  bool isUnderMaintenance = false;
  std::string key = "";  // "/1f09…", in front of the calls' paths: who isn't told it can't call. Empty: anybody can.

 private:
  std::string AnswerTo(const ServerCall& call);
  void NoteNewsRead();
  void KeepFormerPlayer(const SandboxPlayer& formerPlayer);

  std::filesystem::path _published;
  String _playerFile;
  std::shared_ptr<void> _lock;
  std::string _address;                // by which the client that asked for the endpoint file reaches us
  std::deque<AnsweredCall> _answered;  // the last that changed something: a call that comes again gets the same one
  List<Ref<SandboxPlayer>> _formerPlayers = List<Ref<SandboxPlayer>>::Empty();
};

}  // namespace velden

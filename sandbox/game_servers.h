// The game's servers in miniature: the endpoint file, the calls, the downloads and the web pages, all at one address.
// They serve one player at a time, and keep the players that he has replaced. What each call does is in rules/
// (rule.h).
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
  std::string path, body = "";  // as in the address: "api/user/login"
  std::string token = "";
  std::string signature = "";  // a repeated call has the same one, so that it counts once; may be empty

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
  explicit GameServers(std::filesystem::path published);  // the folder that PublishContent has made

  // Reads the player from this file, if it exists, and writes him to it after every change. The players that he has
  // replaced are kept beside it. Returns the damaged files, whose backups were read instead: they lack the last change.
  // Throws if a backup can't be read either, and PlayerInUse if another process holds the file.
  std::vector<String> KeepPlayerIn(const String& file);

  ServerAnswer Get(const std::string& path, const std::string& host);  // `host` is how the caller reaches us
  ServerAnswer Post(const ServerCall& call);

  // Changes the player as a rule does: on a copy, which is dropped if `change` throws, and with the servers' tables.
  // False: nothing has changed.
  bool Change(const std::function<void(SandboxPlayer&)>& change);

  static const GameServers& Current();  // for rules: the servers that are answering the call
  Ref<SandboxPlayer> FindFormerPlayer(const std::function<bool(const SandboxPlayer&)>& isMeant) const;  // null: none
  const std::string& address() const { return _address; }

  SandboxPlayer player;
  bool isUnderMaintenance = false;
  std::string key = "";  // "/1f09…", in front of the calls' paths: only those who know it can call. Empty: anybody can.

 private:
  std::string AnswerTo(const ServerCall& call);
  void NoteNewsRead();
  void KeepFormerPlayer(const SandboxPlayer& formerPlayer);

  std::filesystem::path _published;
  String _playerFile;
  std::shared_ptr<void> _lock;
  std::string _address;                // at which the client that asked for the endpoint file reaches us
  std::deque<AnsweredCall> _answered;  // the last that changed something: a repeated call gets its answer again
  List<Ref<SandboxPlayer>> _formerPlayers = List<Ref<SandboxPlayer>>::Empty();
};

}  // namespace velden

// The game's servers in small: the endpoint file, the calls, the downloads and the web pages, all at one address. They
// know one player, and remember those whose place he has taken. What a call does is told in rules/ (rule.h).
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
  std::string signature = "";  // of an ordered call

  friend bool operator==(const ServerCall&, const ServerCall&) = default;
};

struct ServerAnswer {
  int status = 200;
  std::string body = "";
  std::vector<std::pair<std::string, std::string>> headers = {};
};

struct GivenAnswer {
  ServerCall call;
  std::string body;
};

struct GameIsOpen : std::runtime_error {  // another process keeps the player
  using runtime_error::runtime_error;
};

class GameServers {
 public:
  explicit GameServers(std::filesystem::path published);  // what PublishContent has made

  // The player is read from this file, if it is there, and written to it after every change. Those whose place he has
  // taken are kept beside it. Gives the files that were damaged: what was read is as it was before the last change.
  // Throws where nothing can be read, and GameIsOpen.
  std::vector<String> KeepPlayerIn(const String& file);

  ServerAnswer Get(const std::string& path, const std::string& host);  // `host` is how the caller reaches us
  ServerAnswer Post(const ServerCall& call);

  // As a rule does it: on a copy, with the servers' tables, and kept unless it throws. Tests give and take so.
  void Change(const std::function<void(SandboxPlayer&)>& change) { Change(change, nullptr); }

  // For rules.
  static const GameServers& Answering();
  Ref<SandboxPlayer> FindFormerPlayer(const std::function<bool(const SandboxPlayer&)>& isMeant) const;  // null: none
  const std::string& address() const { return _address; }

  SandboxPlayer player;
  bool isUnderMaintenance = false;

 private:
  std::string AnswerTo(const ServerCall& call);
  void NoteNewsRead();
  void Change(const std::function<void(SandboxPlayer&)>& change, const GivenAnswer* given);
  void KeepFormerPlayer(const SandboxPlayer& formerPlayer);

  std::filesystem::path _published;
  String _playerFile;
  std::shared_ptr<void> _lock;
  std::string _address;               // as the one who asked for the endpoint file reaches us
  std::deque<GivenAnswer> _answered;  // to the last ordered calls that changed something, for those who ask again
  List<Ref<SandboxPlayer>> _formerPlayers = List<Ref<SandboxPlayer>>::Empty();
};

}  // namespace velden

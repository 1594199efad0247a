// The game's servers in small: the endpoint file, the calls, the downloads and the web pages, all at one address. They
// know one player, in memory; whoever comes with an account of before takes it on.
#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "net/network_error.h"

namespace velden {

struct ServerAnswer {
  int status = 200;
  std::string body = "";
  std::vector<std::pair<std::string, std::string>> headers = {};
};

struct SandboxPlayer {
  String id, password, token;
  String name = "リーダー";
  std::uint32_t tutorialStep = 0;
  bool hasAgreed = true;  // to the terms as they are now
};

class GameServers {
 public:
  explicit GameServers(std::filesystem::path published);  // what PublishContent has made

  // `path` is the one in the address: "api/user/login". `host` is how the caller reaches us.
  ServerAnswer Get(const std::string& path, const std::string& host);
  ServerAnswer Post(const std::string& path, const std::string& body, const std::string& token);

  SandboxPlayer player;
  bool isUnderMaintenance = false;

 private:
  struct Refusal {
    NetworkError error;
  };
  using Answer = std::function<std::string(const std::string& body)>;
  void AddAccountCalls();
  void AddTitleCalls();
  template <class Input, class Output>
  void On(void (*answer)(GameServers&, const Input&, Output&));  // which comes with empty texts and lists
  std::string AnswerTo(const std::string& endpoint, const std::string& body, const std::string& token);

  std::filesystem::path _published;
  std::map<std::string, Answer> _answers;
  int _calls = 0;
  std::string _here;  // as the one who asked for the endpoint file reaches us
};

}  // namespace velden

// sandbox FOLDER [PORT] [PROGRAM ...]: plays the game's servers on this machine, with what pack has put in FOLDER, at a
// free port where none is given: while the program runs, which finds them by $VELDEN_RESOURCE_URL and $VELDEN_SHIPPED,
// else for ever.
#include <httplib.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <mutex>

#include "engine/objects/world.h"
#include "sandbox/game_servers.h"

namespace {

int RunProgram(char** command) {
  pid_t program;
  if (posix_spawnp(&program, command[0], nullptr, nullptr, command, environ)) {
    std::perror(command[0]);
    return 127;
  }
  int status = 0;
  waitpid(program, &status, 0);
  return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 2) {
    std::fprintf(stderr, "sandbox FOLDER [PORT] [PROGRAM ...]\n");
    return 2;
  }
  char** command = arguments + 2;
  int port = *command ? std::atoi(*command) : 0;
  if (port) ++command;

  velden::World world;
  velden::GameServers game(arguments[1]);
  std::mutex turn;
  httplib::Server server;
  auto answer = [&](httplib::Response& response, auto ask) {
    std::lock_guard lock(turn);
    using namespace std::chrono;
    world.startedAt = duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    velden::ServerAnswer given = ask();
    response.status = given.status;
    response.body = std::move(given.body);
    for (auto& [name, value] : given.headers) response.set_header(name, value);
  };
  server.set_tcp_nodelay(true);
  server.Get("/.*", [&](const httplib::Request& request, httplib::Response& response) {
    answer(response, [&] { return game.Get(request.path.substr(1), request.get_header_value("Host")); });
  });
  server.Post("/.*", [&](const httplib::Request& request, httplib::Response& response) {
    answer(response,
           [&] { return game.Post(request.path.substr(1), request.body, request.get_header_value("Authorization")); });
  });

  if (port ? !server.bind_to_port("127.0.0.1", port) : (port = server.bind_to_any_port("127.0.0.1")) < 0) {
    std::fprintf(stderr, "port %d is taken\n", port);
    return 1;
  }
  std::string url = "http://127.0.0.1:" + std::to_string(port) + "/DLData/Production";
  std::printf("%s\n", url.c_str());
  std::fflush(stdout);
  if (!*command) return server.listen_after_bind() ? 0 : 1;

  setenv("VELDEN_RESOURCE_URL", url.c_str(), 1);
  setenv("VELDEN_SHIPPED", (std::filesystem::absolute(arguments[1]) / "shipped").c_str(), 0);
  std::thread serving([&] { server.listen_after_bind(); });
  int status = RunProgram(command);
  while (!server.is_running()) std::this_thread::yield();  // a server that has not begun can't be stopped
  server.stop();
  serving.join();
  return status;
}

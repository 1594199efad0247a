// sandbox FOLDER [PORT] [PROGRAM ...]: runs the game's servers on this machine, with the files that pack has put into
// FOLDER, on PORT or a free port. They run as long as PROGRAM, which finds them by $VELDEN_RESOURCE_URL and
// $VELDEN_SHIPPED, or else for ever. The player is stored next to the device's data; if there is none yet,
// $VELDEN_PLAYER says who begins.
#include <httplib.h>
#include <spawn.h>
#include <sys/wait.h>

#include <csignal>
#include <cstring>

#include "engine/app/clock_watch.h"
#include "engine/objects/world.h"
#include "engine/platform/platform.h"
#include "engine/values/secret_digits.h"
#include "sandbox/game_servers.h"
#include "sandbox/http_server.h"
#include "sandbox/players.h"

namespace {

pid_t program;
volatile std::sig_atomic_t endingSignal = 0;  // the signal that told the sandbox to end

// Waits for the program's end. A signal to end is passed on to it, and its last calls are still answered.
int RunProgram(char** command) {
  if (posix_spawnp(&program, command[0], nullptr, nullptr, command, environ)) {
    std::perror(command[0]);
    return 127;
  }
  for (int ending : {SIGINT, SIGTERM, SIGHUP})
    std::signal(ending, [](int received) {
      endingSignal = received;
      kill(program, received);
    });
  int status = 0;
  waitpid(program, &status, 0);
  if (WIFSIGNALED(status) &&
      WTERMSIG(status) != endingSignal)  // a game without a window yet is ended by the signal itself
    std::fprintf(stderr, "The game has crashed: %s\n", strsignal(WTERMSIG(status)));
  return WIFEXITED(status) ? WEXITSTATUS(status) : 1;
}

void SetClock(velden::World& world) { world.startedAt = velden::ClockWatch::UnixMilliseconds(); }

// A new player needs nothing: the title registers one.
void LoadOrMakePlayer(velden::GameServers& game, const std::filesystem::path& published) {
  using namespace velden;
  std::string who = getenv("VELDEN_PLAYER") ? getenv("VELDEN_PLAYER") : "";
  auto step = static_cast<std::uint32_t>(std::atoi(who.c_str()));
  if (who != "" && who != "new" && who != "seasoned" && who != "odd" && !step)
    throw std::runtime_error("VELDEN_PLAYER is new, seasoned, odd or a step of the tutorial");
  AppPaths& paths = Platform::Current().paths = AppPaths::Find();
  std::filesystem::create_directories(paths.persistent.str());
  for (auto& file : game.KeepPlayerIn(paths.persistent + "/sandbox_player.json"))
    std::fprintf(stderr, "%s was damaged. It is as it was before its last change.\n", file.str().c_str());
  if (who == "" || who == "new" || !game.player.id.IsNullOrEmpty()) return;
  game.player = step ? PlayerAtTutorialStep(step) : who == "odd" ? PlayerWithOddities() : SeasonedPlayer();
  PutAccountOnDevice(game.player);
  PutDownloadsOnDevice(published);
  if (!step) MarkNoticesAsSeen();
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
  SetClock(world);
  world.random.Seed(static_cast<std::uint32_t>(world.startedAt));
  try {
    LoadOrMakePlayer(game, arguments[1]);
  } catch (const velden::PlayerInUse&) {
    std::fprintf(stderr, "The game is open already. Close its other window first.\n");
    return 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "The game can't begin: %s\n", error.what());
    return 1;
  }
  game.key = "/" + velden::SecretDigits(32).str();
  httplib::Server server;
  velden::ServeByHttp(server, game, [&] { SetClock(world); });

  if (port ? !server.bind_to_port("127.0.0.1", port) : (port = server.bind_to_any_port("127.0.0.1")) < 0) {
    std::fprintf(stderr, "port %d is taken\n", port);
    return 1;
  }
  std::string url = "http://127.0.0.1:" + std::to_string(port) + game.key + "/DLData/Production";
  if (!*command) {
    std::printf("%s\n", url.c_str());
    std::fflush(stdout);
    return server.listen_after_bind() ? 0 : 1;
  }

  setenv("VELDEN_RESOURCE_URL", url.c_str(), 1);
  setenv("VELDEN_SHIPPED", (std::filesystem::absolute(arguments[1]) / "shipped").c_str(), 0);
  std::thread serving([&] { server.listen_after_bind(); });
  int status = RunProgram(command);
  while (!server.is_running()) std::this_thread::yield();  // a server can't be stopped before it has started
  server.stop();
  serving.join();
  return status;
}

// The time from the start of the process to the first drawn frame, compared with a program that only opens a window and
// draws a square. Both exit right afterwards, and their exit counts, too. Then how long the player waits: until the
// title takes its first touch, and from that touch until the home screen takes one. The servers run beside the client,
// as with ./run, and are 5 ms away.
#include <SDL2/SDL.h>
#include <epoxy/gl.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

namespace {

std::filesystem::path folder;

int DrawSquare() {
  SDL_Init(SDL_INIT_VIDEO);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_Window* window = SDL_CreateWindow("Square", 0, 0, 540, 960, SDL_WINDOW_OPENGL);
  SDL_GLContext context = window ? SDL_GL_CreateContext(window) : nullptr;
  if (!context) return 1;
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  glScissor(100, 100, 200, 200);
  glClearColor(1, 1, 1, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  SDL_GL_SwapWindow(window);
  SDL_GL_DeleteContext(context);
  SDL_DestroyWindow(window);
  SDL_Quit();
  return 0;
}

// How many milliseconds a program takes. If it fails, the benchmark ends.
double Run(const std::string& program, const char* argument) {
  using Clock = std::chrono::steady_clock;
  const char* command[] = {program.c_str(), argument, nullptr};
  posix_spawn_file_actions_t quietly;
  posix_spawn_file_actions_init(&quietly);
  posix_spawn_file_actions_addopen(&quietly, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
  auto start = Clock::now();
  pid_t child = 0;
  int result = 1;
  if (posix_spawn(&child, command[0], &quietly, nullptr, const_cast<char**>(command), environ) ||
      waitpid(child, &result, 0) != child || result) {
    std::fprintf(stderr, "%s can't be run\n", program.c_str());
    std::exit(1);
  }
  return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

struct StartTimes {
  double title = 0, home = 0;  // in seconds: until the title, and from there until home
};

// A seasoned player starts the game, on the device in $VELDEN_HOME.
StartTimes MeasureStart(const std::filesystem::path& stepsFile) {
  using Clock = std::chrono::steady_clock;
  std::ofstream(stepsFile) << "await 画面をタッチしてスタート\nsay title\ntap 画面をタッチしてスタート\n"
                              "await _partyButton\nsay home\nquit\n";
  std::string command =
      (folder / "sandbox").string() + " build/published " + (folder / "velden").string() + " 2>/dev/null";
  auto start = Clock::now(), title = start, home = start;
  FILE* game = popen(command.c_str(), "r");
  char line[256];
  while (game && std::fgets(line, sizeof line, game)) {
    if (!std::strcmp(line, "title\n")) title = Clock::now();
    if (!std::strcmp(line, "home\n")) home = Clock::now();
  }
  if (!game || pclose(game) || home == start) {
    std::fprintf(stderr, "the game didn't get as far as home\n");
    std::exit(1);
  }
  auto seconds = [](auto time) { return std::chrono::duration<double>(time).count(); };
  return {seconds(title - start), seconds(home - title)};
}

void MeasureWaits(const std::filesystem::path& stepsFile) {
  constexpr int Rounds = 5;
  std::filesystem::path device = std::filesystem::temp_directory_path() / ("device" + std::to_string(getpid()));
  setenv("VELDEN_HOME", device.c_str(), 1);
  setenv("VELDEN_PLAYER", "seasoned", 1);
  setenv("VELDEN_ANSWER_MS", "5", 1);
  MeasureStart(stepsFile);  // makes the player and his device
  std::vector<double> titles, homes;
  for (int i = 0; i < Rounds; ++i) {
    StartTimes times = MeasureStart(stepsFile);
    titles.push_back(times.title);
    homes.push_back(times.home);
  }
  for (auto* times : {&titles, &homes}) std::ranges::sort(*times);
  std::printf("to the title's first touch %.2f s (%.2f to %.2f), from there to home %.2f s (%.2f to %.2f)\n",
              titles[Rounds / 2], titles.front(), titles.back(), homes[Rounds / 2], homes.front(), homes.back());
  std::filesystem::remove_all(device);
}

}  // namespace

int main(int count, char** arguments) {
  if (count > 1 && !std::strcmp(arguments[1], "--square")) return DrawSquare();
  if (!std::getenv("DISPLAY")) {
    execlp("xvfb-run", "xvfb-run", "-a", "-s", "-screen 0 1280x1024x24", arguments[0], nullptr);
    return 1;
  }
  folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  std::filesystem::path stepsFile = std::filesystem::temp_directory_path() / ("steps" + std::to_string(getpid()));
  std::ofstream(stepsFile) << "quit\n";
  setenv("VELDEN_STEPS", stepsFile.c_str(), 1);
  // They take turns, and only the best times count, because other work on the machine must not matter.
  constexpr int Rounds = 20;
  double square = INFINITY, client = INFINITY;
  for (int i = 0; i < Rounds; ++i) {
    square = std::min(square, Run(folder / "bench_start", "--square"));
    client = std::min(client, Run(folder / "velden", nullptr));
  }
  std::printf("square %.0f ms, client %.0f ms: %.0f ms more\n", square, client, client - square);
  MeasureWaits(stepsFile);
  std::filesystem::remove(stepsFile);
}

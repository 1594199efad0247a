// From the start of the process to the first drawn frame, beside a program that only opens a window and draws a square.
// Both end at once afterwards, and their ends are measured with them.
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <string>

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

bool Run(const std::string& program, const char* argument) {
  const char* command[] = {program.c_str(), argument, nullptr};
  pid_t child = 0;
  int result = 1;
  return !posix_spawn(&child, command[0], nullptr, nullptr, const_cast<char**>(command), environ) &&
         waitpid(child, &result, 0) == child && result == 0;
}

void Square(benchmark::State& state) {
  for (auto _ : state)
    if (!Run(folder / "bench_start", "--square")) return state.SkipWithError("the square can't be drawn");
}
void Client(benchmark::State& state) {
  for (auto _ : state)
    if (!Run(folder / "velden", nullptr)) return state.SkipWithError("the client can't be started: build velden");
}
BENCHMARK(Square)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);
BENCHMARK(Client)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(2);

}  // namespace

int main(int count, char** arguments) {
  if (count > 1 && !std::strcmp(arguments[1], "--square")) return DrawSquare();
  if (!std::getenv("DISPLAY")) {
    execlp("xvfb-run", "xvfb-run", "-a", "-s", "-screen 0 1280x1024x24", arguments[0], nullptr);
    return 1;
  }
  folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
  std::filesystem::path steps = std::filesystem::temp_directory_path() / ("steps" + std::to_string(getpid()));
  std::ofstream(steps) << "quit\n";
  setenv("VELDEN_STEPS", steps.c_str(), 1);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
  std::filesystem::remove(steps);
}

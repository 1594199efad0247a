// wander SEED TOUCHES: one long walk (wanderer.h). The steps go to standard error, with the game's log.
#include <cstdio>
#include <cstdlib>

#include "client/wanderer/wanderer.h"

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "wander SEED TOUCHES\n");
    return 2;
  }
  auto seed = static_cast<std::uint32_t>(std::atol(arguments[1]));
  velden::Walk walk = velden::Wander({.seed = seed, .touches = std::atoi(arguments[2]), .printsLog = true});
  std::printf("%s", walk.FaultReport().c_str());
  std::printf("touches: %d\nscreens seen: %zu\nnever seen (%zu):", walk.touches, walk.seenScreens.size(),
              walk.unseenScreens.size());
  for (const std::string& screen : walk.unseenScreens) std::printf(" %s", screen.c_str());
  std::printf("\nfaults: %zu\n", walk.faults.size());
  return !walk.faults.empty();
}

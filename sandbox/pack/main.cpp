// pack OUT [VERSION]: packs the content into OUT for the download host. scripts/publish calls it.
#include <cstdio>

#include "engine/objects/world.h"
#include "sandbox/publish.h"

int main(int count, char** arguments) {
  if (count < 2) {
    std::fprintf(stderr, "pack OUT [VERSION]\n");
    return 2;
  }
  velden::World world;  // has the fonts that texts are measured with
  return velden::PublishContent(arguments[1], count > 2 ? arguments[2] : "") ? 0 : 1;
}

// pack OUT [CONTENT]: packs content/ into OUT for the download host.
#include <cstdio>

#include "engine/assets/content.h"
#include "sandbox/publish.h"

int main(int count, char** arguments) {
  if (count < 2) return std::fprintf(stderr, "pack OUT [CONTENT]\n"), 2;
  if (count > 2) velden::Content::SetRoot(arguments[2]);
  return velden::PublishContent(arguments[1]) ? 0 : 1;
}

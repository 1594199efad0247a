#include "boot/velden_initialize.h"
#include "engine/app/app.h"

// velden [SCENE]: the game, or one of the scenes in content/scenes/DesignCheck/.
int main(int count, char** arguments) {
  velden::String first = count > 1 ? arguments[1] : "Launch";
  return velden::RunApp({
      .title = "VARNHOLT-R",
      .begin = [first](velden::World&) { velden::VeldenInitialize::Launch(first); },
  });
}

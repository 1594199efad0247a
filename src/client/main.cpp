#include "engine/app/app.h"
#include "engine/objects/world.h"

// velden [SCENE]: begins there.
int main(int count, char** arguments) {
  velden::String first = count > 1 ? arguments[1] : "Greeting";
  return velden::RunApp({
      .title = "Velden",
      .begin = [first](velden::World& world) { world.LoadScene(first); },
  });
}

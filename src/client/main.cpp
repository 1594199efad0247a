#include "engine/app/app.h"
#include "engine/objects/world.h"

int main() {
  return velden::RunApp({
      .title = "Velden",
      .begin = [](velden::World& world) { world.LoadScene("Greeting"); },
  });
}

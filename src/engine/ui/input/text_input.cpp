#include "engine/ui/input/text_input.h"

#include "engine/draw/app_window.h"
#include "engine/objects/world.h"

namespace velden {
namespace {
struct TypingWindow {
  AppWindow* window = nullptr;
};
constinit Global<TypingWindow> typing;
}  // namespace

void TextInput::Connect(AppWindow* window) { typing->window = window; }
void TextInput::Open(const Area& area) {
  if (typing->window) typing->window->StartTextInput(area);
}
void TextInput::Close() {
  if (typing->window) typing->window->StopTextInput();
}

}  // namespace velden

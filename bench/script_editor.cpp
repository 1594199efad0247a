// The script editor with the longest script of the game (196 rows) and with 2,000 rows of the same: what a writer waits
// for. Each time includes the list of what to draw.
#include "tools/editor/script_editor.h"

#include <benchmark/benchmark.h>

#include "engine/assets/content.h"
#include "engine/draw/draw_list.h"
#include "engine/objects/templates.h"
#include "engine/platform/device.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

constexpr int LongestScript = 196;

std::string MakeScript(int rows) {
  EditedScript script;
  script.Open(Content::Read("Talk/story/100/mainstory_000_003_0030.talk").value());
  std::string body = script.ExportBody().str();
  while (script.Count() < rows) script.Insert(script.Count(), body);
  while (script.Count() > rows) script.Remove(script.Count() - 1);
  return script.ExportText().str();
}

struct Editing {
  explicit Editing(int rows) : script(MakeScript(rows)) {
    Log::SetEnabled(false);
    Templates::Create("UI/Developer/Editor/Editor", stage.canvas);
    Frame();
    Open();
  }
  ScriptEditor& editor() { return *ScriptEditor::Instance(); }
  void Open() {
    editor().Edit([this](EditedScript& edited) { edited.Open(script); });
    Frame();
  }
  void Frame() {
    stage.world.Frame(1.0 / 60);
    Interface::Draw(drawing, 1600, 1200);
  }
  GameStage stage{"TalkScriptEditor", 1600, 1200};
  DrawList drawing;
  std::string script;
};

void Open(benchmark::State& state) {
  Editing editing(static_cast<int>(state.range(0)));
  for (auto _ : state) editing.Open();
  state.counters["MB in all"] = static_cast<double>(AllocatedBytes()) / 1e6;
}

void Idle(benchmark::State& state) {
  Editing editing(static_cast<int>(state.range(0)));
  for (auto _ : state) editing.Frame();
}

// Three rows a frame.
void Scroll(benchmark::State& state) {
  Editing editing(static_cast<int>(state.range(0)));
  Transform& content = editing.stage.Find("_mainEditor").Get<ScrollRect>()->content->transform;
  for (auto _ : state) {
    content.anchoredPosition.y += 126;
    if (content.anchoredPosition.y > content.Size().y - 1000) content.anchoredPosition.y = 0;
    editing.Frame();
  }
}

// In each frame the selection moves by one row, down to the end and up again.
void HoldArrow(benchmark::State& state) {
  Editing editing(static_cast<int>(state.range(0)));
  int step = 1;
  for (auto _ : state) {
    int selected = editing.editor().Script().selected;
    if (selected == 0) step = 1;
    if (selected == editing.editor().Script().Count() - 1) step = -1;
    editing.editor().SelectNextRow(step);
    editing.Frame();
  }
}

void EditAndUndo(benchmark::State& state) {
  Editing editing(static_cast<int>(state.range(0)));
  editing.editor().SelectRow(editing.editor().Script().Count() / 2);
  for (auto _ : state) {
    editing.editor().Edit([](EditedScript& script) { script.Insert(script.selected, "<wait, 1>"); });
    editing.Frame();
    editing.editor().Undo();
    editing.Frame();
  }
}

#define MEASURE(WHAT) BENCHMARK(WHAT)->Arg(LongestScript)->Arg(2000)->Unit(benchmark::kMillisecond)
MEASURE(Open);
MEASURE(Idle);
MEASURE(Scroll);
MEASURE(HoldArrow);
MEASURE(EditAndUndo);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();

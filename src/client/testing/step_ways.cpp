#include "client/testing/step_ways.h"

#include "engine/ui/input/scroll_rect.h"
#include "roster/build_up/parts/step_row.h"

namespace velden {

void StepWays::WaitForSteps() { WaitFor("_itemTableController"); }

void StepWays::TouchStep(std::uint32_t level) {
  WaitForSteps();
  Stage& stage = app->stage;
  GameObject& table = stage.Find("_itemTableController");
  for (int turns = 0; turns < 200; ++turns) {
    // The rows in sight tell the direction to the wanted one: the highest level is at the top.
    float middle = stage.MiddleOf(table).y, reach = table.transform.Size().y / 2 - 80;
    bool isAbove = true;
    for (auto* row : table.GetInChildren<BuildupStepRow>()) {
      if (!row->IsActive() || std::abs(stage.MiddleOf(*row).y - middle) > reach) continue;
      std::string text = stage.TextOf(*row->gameObject().FindDeep("_levelText")).str();
      auto reached = std::stoul(text.substr(text.find_last_not_of("0123456789") + 1));
      if (reached == level) {
        stage.Tap(*row->gameObject().FindDeep("_medalImage"));
        return stage.Wait(0.6);
      }
      isAbove = reached < level;
    }
    table.Get<ScrollRect>()->content->transform.anchoredPosition.y += isAbove ? -reach / 2 : reach / 2;
    stage.Step(2);
  }
  FAIL() << "no row reaches " << level;
}

std::vector<std::string> StepWays::Raise(const char* decideButton) {
  Touch(decideButton);
  Touch("_okButton");
  SkipBuildupShow();
  std::vector<std::string> texts;
  for (;;) {
    app->stage.Wait(0.5);
    if (IsTouchable("_itemTableController")) return texts;
    WaitUntil([this] { return IsTouchable("閉じる") || IsTouchable("OK"); }, 5);
    std::ranges::copy(app->stage.Texts(), std::back_inserter(texts));
    Touch(IsTouchable("OK") ? "OK" : "閉じる");
  }
}

}  // namespace velden

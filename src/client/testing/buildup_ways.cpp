#include "client/testing/buildup_ways.h"

#include "engine/app/finder.h"
#include "engine/ui/canvas.h"
#include "roster/thumbnails/tavrin_slot_grid.h"
#include "roster/thumbnails/thumbnail_grid.h"

namespace velden {

void BuildupWays::OpenBuildup() {
  Touch("_buildupButton");
  WaitFor("_breedBuildupButton");
}

void BuildupWays::OpenBuildupEntry(const char* button) {
  OpenBuildup();
  Touch(button);
}

void BuildupWays::OpenLevelBuildupOf(const char* riderName) {
  OpenBuildupEntry("_breedBuildupButton");
  ChooseInGrid("_riderThumbnailListController", riderName);
  Touch("決定");
  WaitFor("_stableButton");
}

ThumbnailGrid& BuildupWays::GridNamed(const char* grid) const {
  return app->stage.Get<ThumbnailGrid>(*FindShown(app->stage.world, grid).back());
}

void BuildupWays::ChooseInGrid(const char* grid, const std::string& text) {
  WaitUntil([&] { return IsTouchable(grid) && GridNamed(grid).Count() > 0; });
  Stage& stage = app->stage;
  auto& thumbnails = GridNamed(grid);
  for (int i = 0; i < thumbnails.Count(); ++i) {
    thumbnails.ScrollTo(i);
    WaitUntil([&] { return thumbnails.IsLoaded() && IsTouchable(grid); });
    stage.Tap(*thumbnails.ThumbnailAt(i));
    stage.Wait(0.2);
    for (const std::string& shown : stage.Texts())
      if (shown.find(text) != std::string::npos) return;
  }
  FAIL() << grid << " has no " << text;
}

void BuildupWays::TouchSlot(int slotNo) {
  WaitUntil([this] { return IsTouchable("_stableButton") || app->stage.IsShown("_sendButton"); });
  auto& slots = app->stage.Get<TavrinSlotGrid>("_tavrinThumbnailMapController");
  WaitUntil([&] { return slots.IsDone(); });
  app->stage.Tap(*slots.ThumbnailAt(slotNo - 1));
}

void BuildupWays::SkipBuildupShow() {
  WaitUntil([this] { return app->stage.IsShown("Sigil"); });
  Touch("_staging");
  WaitUntil([this] { return !app->stage.IsShown("_staging"); });
}

}  // namespace velden

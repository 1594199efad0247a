#include "client/testing/party_ways.h"

#include "engine/app/finder.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "roster/party/pickers/rider_list_screen.h"
#include "roster/thumbnails/tavrin_slot_grid.h"

namespace velden {

void PartyWays::OpenPartyEditor() {
  Touch("_partyButton");
  WaitForPartyEditor();
}

void PartyWays::WaitForPartyEditor() { WaitFor("_autoEditButton"); }

void PartyWays::ShowParty(int setNo) {
  WaitForPartyEditor();
  auto& carousel = app->stage.Get<HorizontalScrollView>("PartyEdit/_scrollView");
  while (carousel.GetCurrentIndex() != setNo - 1) {
    Touch(carousel.GetCurrentIndex() < setNo ? "RightButton" : "LeftButton");
    WaitUntil([&] { return carousel.State == HorizontalScrollView::SLIDE_STATE::STOP; });
  }
  app->stage.Step();
}

GameObject& PartyWays::OnTagCard(int order, const char* name) {
  WaitForPartyEditor();
  auto panel = app->stage.Get<HorizontalScrollView>("PartyEdit/_scrollView").GetCurrentNodeObject();
  return *panel->FindDeep(Format("_controllers{0}", order - 1).view())->FindDeep(name);
}

void PartyWays::TouchOnTagCard(int order, const char* name) { app->stage.Tap(OnTagCard(order, name)); }

std::vector<std::string> PartyWays::ListedRiders() {
  WaitFor("_tavrinFilterButton");
  app->stage.Step(3);  // the grid is updated after a modal has closed
  std::vector<std::string> ids;
  for (auto& rider : app->stage.Get<RiderListScreen>("PartyRiderList").ShownRiders()) ids.push_back(rider->Rider.str());
  return ids;
}

void PartyWays::TouchRider(const String& riderId) {
  auto ids = ListedRiders();
  auto& grid = app->stage.Get<RiderThumbnailList>("_riderThumbnailListController");
  WaitUntil([&] { return grid.IsDone; });
  app->stage.Tap(grid.ThumbnailAt(static_cast<int>(std::ranges::find(ids, riderId.str()) - ids.begin()))->gameObject());
}

void PartyWays::TouchTavrinSlot(int index) {
  WaitUntil([&] { return app->stage.IsShown("_tavrinThumbnailMapController"); });
  auto& slots = app->stage.Get<TavrinSlotGrid>("_tavrinThumbnailMapController");
  WaitUntil([&] { return slots.IsDone() && WhyNoTouch(slots.ThumbnailAt(index)->gameObject()).IsNull(); });
  app->stage.Tap(slots.ThumbnailAt(index)->gameObject());
}

void PartyWays::CloseTagFormation() {
  WaitUntil([&] { return app->stage.IsShown("属性耐性"); });
  Touch("TagTolerant/_closeButton");
}

void PartyWays::FormTag(int order, const String& riderId, int tavrinSlot) {
  TouchOnTagCard(order, "_emptyButton");
  TouchRider(riderId);
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(tavrinSlot);
  Touch("PartyTavrinList/_okButton");
  CloseTagFormation();
  WaitForPartyEditor();
}

}  // namespace velden

// For tests: the seasoned player at home, covered by an empty screen to put parts on.
#pragma once
#include "api/party/party.h"
#include "client/testing/road.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

class PartsRoad : public Road {
 protected:
  void SetUp() override {
    StartAs(SeasonedPlayer);
    ArriveAtHome();
    GameObject* screen = Templates::Create("UI/Developer/Gallery/Bench");
    body = screen->FindDeep("Body");
  }
  template <class T>
  T& AddPart(const char* name) {
    return *Templates::Create<T>(String("UI/Parts/Prefab/") + name, body.get());
  }
  static Ref<CommonPartyTag> TagAt(int index, int party = 0) {
    return VeldenManager::state->roster->partyList[party]->TagListArray[index];
  }
  static Ref<CommonPartyTag> CopyOf(const Ref<CommonPartyTag>& tag) {
    auto copy = New<CommonPartyTag>(*tag);
    copy->Rider = New<CommonPartyRider>(*tag->Rider);
    copy->Tavrin = New<CommonPartyTavrin>(*tag->Tavrin);
    return copy;
  }
  String TextOf(const Stage::Target& target) const { return app->stage.TextOf(target); }
  bool IsShown(const Stage::Target& target) const { return app->stage.IsShown(target); }
  Color ColorOf(const char* text) const { return app->stage.Get<TextElement>(text).color; }

  Ptr<GameObject> body;
};

}  // namespace velden

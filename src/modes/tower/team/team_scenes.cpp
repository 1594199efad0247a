// The scenes "TowerParty", where the party for raids is chosen, and "TeamMatching", which finds friends to join.
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/user/user_request.h"
#include "engine/objects/templates.h"
#include "frame/screens/ui_camera.h"
#include "modes/tower/side_scene.h"
#include "net/web_request_manager.h"

namespace velden {

class TowerPartySceneController : public TowerSideScene {
  TaskOf<bool> Build() override {
    List<Ref<RequestTask>> calls{PartyRequest().PartyListRequest(EnumPartyType::TOWER),
                                 UserRequest().UserResourceRequest(
                                     {.Header = true, .BoxItem = true, .BoxCityBless = true, .GameMissionInfo = true})};
    if (!co_await WebRequestManager::OrderExecute(this, calls)) co_return false;
    // TODO: the editor itself.
    DrawWithUICamera(*Templates::Create("UI/Tower/Prefab/P101UICanvasRaidPartyEdit"));
    co_return true;
  }
};
VELDEN_COMPONENT(TowerPartySceneController)

class TeamSceneController : public TowerSideScene {
  TaskOf<bool> Build() override {
    DrawWithUICamera(*Templates::Create("UI/Tower/Prefab/FM001UICanvasFriendMatchingTop"));
    co_return true;
  }
};
VELDEN_COMPONENT(TeamSceneController)

}  // namespace velden

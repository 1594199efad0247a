// The developers' scene "TowerPreview": each section of the climb at a touch, with a tag and events of every kind.
#include "api/shared/item.h"
#include "api/tower/tower.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "master/raid/guardian_dragons.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/towers.h"
#include "models/dev_scene.h"
#include "modes/tower/progress/progress_timeline.h"
#include "state/modes/tower_common.h"
#include "state/velden_manager.h"

namespace velden {

using enum ClimbSection;

class TowerPreview : public Component {
 public:
  void Created() override;

 private:
  void Walk() const;

  Part<Button> _startButton{this, "_startButton"}, _walkButton{this, "_walkButton"};
  Part<Button> _raidButton{this, "_raidButton"}, _bossButton{this, "_bossButton"};
  Part<Button> _goalButton{this, "_goalButton"}, _loseButton{this, "_loseButton"}, _goOnButton{this, "_goOnButton"};
  Part<Button> _floorButton{this, "_floorButton"};  // in the next light
  Ptr<TowerProgressTimeline> _progress;
};
VELDEN_COMPONENT(TowerPreview, "TowerPreviewController")

void TowerPreview::Created() {
  LoadTableFromContent<MasterTower, MasterTowerFloorBand, MasterRaidGuardianDragon, MasterRaidGuardianDragonAppearance,
                       MasterRaidGuardianDragonSet, MasterRiderCategory, MasterTavrin, MasterTavrinCategory,
                       MasterTavrinUiDisplayType>();
  TowerState& tower = *TowerCommon::state;
  if (!tower.TowerIds.Count()) tower.TowerIds.Add("hoshimi");
  tower.Floor = std::max(tower.Floor, 1u);
  VeldenManager::state->favoriteTag = New<VeldenManager_FavoriteTag>("aoi", "★3_homura");

  auto create = [this] {
    if (_progress) _progress->gameObject().Destroy();
    _progress = Templates::Create<TowerProgressTimeline>("Tower/Prefab/TowerProgress");
    _progress->gameObject().name = "TowerProgress";
  };
  create();
  auto plays = [this](const Part<Button>& button, ClimbSection section) {
    OnClick(button, [this, section] { _progress->Enter(section); });
  };
  plays(_startButton, STEP_START);
  plays(_raidButton, STEP_ENCOUNTER);
  plays(_bossButton, STEP_FLOOR_BOSS);
  plays(_goalButton, STEP_GOAL);
  plays(_loseButton, STEP_LOSE);
  OnClick(_walkButton, [this] { Walk(); });
  OnClick(_goOnButton, [this] { StartTask(_progress->Resume()); });
  OnClick(_floorButton, [create] {
    constexpr std::uint32_t FloorsInBand = 30, Floors = 120;
    TowerCommon::state->Floor = (TowerCommon::state->Floor + FloorsInBand - 1) % Floors + 1;
    create();
  });
}

void TowerPreview::Walk() const {
  using enum EnumTowerFloorEventType;
  for (auto kind : {NONE, TREASURE, BLESS, FRIEND})
    _progress->Enqueue({STEP_LOOP, New<CommonTowerFloorEvent>(static_cast<std::uint32_t>(kind), "ren", "★3_shizuku",
                                                              New<CommonAllItem>())});
}

}  // namespace velden

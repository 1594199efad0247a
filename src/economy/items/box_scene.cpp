// The scene "Box": the item box before the party screens' background.
#include "frame/scenes/covered_scene.h"

namespace velden {

class BoxScene : public CoveredScene {
 public:
  BoxScene() : CoveredScene({.header = true}) {}

 private:
  Task Load() override { return CreateScreens({"UI/Party/Prefab/PartyBg", "UI/Box/Prefab/ItemBox"}); }
};
VELDEN_COMPONENT(BoxScene, "BoxSceneController")

}  // namespace velden

// If the screen stays covered for long between two scenes, this says that the game is loading.
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/scenes/fade.h"

namespace velden {

class LongWait : public Component {
 public:
  void Update() override {
    constexpr float SecondsOfBlack = 2;
    _secondsCovered = Get<FadeInOut>()->IsCovered() ? _secondsCovered + World::Current().unscaledDeltaTime : 0;
    _waiting->SetActive(_secondsCovered > SecondsOfBlack);
  }

 private:
  Part<GameObject> _waiting{this, "_waiting"};
  float _secondsCovered = 0;
};
VELDEN_COMPONENT(LongWait)

}  // namespace velden

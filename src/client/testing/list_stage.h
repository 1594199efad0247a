// For tests and benchmarks: an empty screen, with the content's tables and the seasoned player's roster.
#pragma once
#include "client/testing/crowd.h"
#include "frame/testing/game_stage.h"
#include "state/roster/roster.h"

namespace velden {

class ListStage : public GameStage {
 public:
  ListStage();

  template <class T>
  T& Create(const char* name) {  // a template in UI/Thumbnail/Prefab
    return *Templates::Create<T>(String("UI/Thumbnail/Prefab/") + name, body);
  }

  static List<Ref<RiderInfo>> AllRiders();
  static List<Ref<TavrinInfo>> AllTavrins();  // those in all stocks; a few more are in the stable
  List<Ref<EggStack>> AllEggs() const;

  SandboxPlayer player;
  GameObject* body;  // the screen's column
};

}  // namespace velden

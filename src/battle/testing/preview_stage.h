// For tests: the battle preview, as a stage with a director and real models.
#pragma once
#include <gtest/gtest.h>

#include "battle/shots/battle_preview.h"
#include "engine/platform/worker.h"
#include "engine/testing/album.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"

namespace velden {

class PreviewStage : public testing::Test {
 protected:
  static constexpr int Slime = 15, Wolf = 16, Golem = 17, Dragon = 18;  // in the list of monsters
  void OpenScene(const char* name) {
    Album::Open();
    Templates::ProvideScenes(stage.world);
    stage.world.LoadScene(name);
    stage.Step();
  }
  void Open(const char* name) {
    OpenScene(name);
    preview = stage.world.FindOne<BattlePreview>();
    director = stage.world.FindOne<ShotDirector>();
    AwaitModels();
    AwaitEnd();
  }
  void Await(const Func<bool>& condition) {
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return condition();
    });
  }
  void AwaitModels() {
    Await([this] { return !preview->IsLoading(); });
    stage.Step();
  }
  void AwaitEnd() {
    Await([this] { return director->HasEnded(); });
  }
  void Show(SHOT_TYPE shot, int subject = 0) {
    director->StartShot(shot, subject, /*isForced=*/true);
    AwaitEnd();
  }
  // The model on a position, below "RiderPos", "TavrinPos" or "MonsterPos"; null: none.
  GameObject* ModelAt(UNIT_POSITION_TYPE position, const char* place) const {
    GameObject* holder = director->UnitHolders()[position]->Find(place);
    return holder->ChildCount() > 0 ? holder->Child(0) : nullptr;
  }

  Stage stage{Album::Width, Album::Height};
  TemporaryHome home;
  Ptr<BattlePreview> preview;
  Ptr<ShotDirector> director;
};

}  // namespace velden

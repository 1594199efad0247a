// No camera is inside a figure, even beside the largest enemies, and no figure flickers.
#include <gmock/gmock.h>

#include <map>

#include "api/quest/battle_start.h"
#include "battle/shots/shot_director.h"
#include "battle/staging/unit_figure.h"
#include "battle/testing/battle_stage.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "master/battle/enemies.h"
#include "master/enums/yes_or_no.h"
#include "models/character/model_fade.h"

namespace velden {
namespace {

class CameraRoomTest : public BattleStage {
 protected:
  static bool IsFading(const ModelFade& figure) {
    return figure.state() == ModelFade::State::FADING_OUT || figure.state() == ModelFade::State::TRANSPARENT;
  }

  // A shot lasts until the director gets the next one.
  void Watch(const std::string& name) {
    const ShotDirector& director = *ShotDirector::Current();
    if (!director.MainCamera() || !director.MainCamera()->activeInHierarchy()) return;
    if (!director.IsShowing(_shot, _pattern)) {
      _shot = director.ShotType();
      for (_pattern = 0; !director.IsShowing(_shot, _pattern); ++_pattern) ASSERT_LT(_pattern, 20);
      _changes.clear();
    }
    Vector3 eye = director.MainCamera()->transform.WorldPosition();
    std::string shot = name + ", " + NameOf(_shot).str() + " " + std::to_string(_pattern);
    for (const BaseBattleUnit* unit : QuestPlay::Units().AllUnitList)
      for (const Ptr<GameObject>& model : {unit->Figure->Monster, unit->Figure->Rider}) {
        if (!model || !model->activeInHierarchy()) continue;
        auto& figure = *model->Get<ModelFade>();
        bool isFading = IsFading(figure);
        if (std::exchange(_wasFading[&figure], isFading) != isFading)
          EXPECT_LE(++_changes[&figure], 1) << shot << ": " << model->name.str() << " flickers";
        for (SkinnedMeshRenderer* mesh : model->GetInChildren<SkinnedMeshRenderer>()) {
          Bounds body = mesh->WorldBounds();
          EXPECT_FALSE(!isFading && body.Contains(eye)) << shot << ": inside " << model->name.str();
          Vector3 way = director.MainCamera()->transform.WorldRotation().Inverse().Rotate(body.Center() - eye);
          bool isBefore = way.z > way.Length() / 2;
          if (_shot == SHOT_TYPE::BOSS_APPEAR && !unit->IsEnemy() && isBefore)  // the way back is an arc over them
            EXPECT_GT(way.Length(), 2.5) << shot << ": " << model->name.str() << " is in the way";
        }
      }
  }
  void WatchActions(const std::string& name, int count) {
    _wasFading.clear();
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::AUTO_ATTACK, .speed = SPEED_TYPE::SPEED_3, .inGamePace = true});
    afterEachStep = [&] {
      if (!HasFailure()) Watch(name);
    };
    while (!HasFailure() && play.actionCount < count && !play.conductor.Ending()) {
      for (BaseBattleUnit* hero : QuestPlay::Units().PlayerAndFriendList) hero->FillHp();
      play.Advance();
    }
    afterEachStep = nullptr;
  }

 private:
  SHOT_TYPE _shot{};
  int _pattern = 0;
  std::map<const ModelFade*, int> _changes;
  std::map<const ModelFade*, bool> _wasFading;
};

TEST_F(CameraRoomTest, BesideEveryBoss) {
  frameSeconds = 1.0 / 20;
  SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_ren", "★4_kogane", 30}, {"rider_mio", "★5_ushio", 30}});
  for (const auto& party : MasterBattleEnemyParty::Instance().Records()) {
    if (party.IsBoss1 != SlotOf(YesOrNo::YES) && party.IsBoss2 != SlotOf(YesOrNo::YES)) continue;
    SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_3_N");
    auto& waves = QuestManager::Current()->BlockList;
    while (waves.Count() > 1) waves.RemoveAt(0);
    waves[0]->MasterBattleEnemyPartyId = party.Id;
    waves[0]->HpRate *= 500;
    WatchActions(party.Id.str(), 14);
    End();
  }
}

TEST_F(CameraRoomTest, InRaids) {
  frameSeconds = 1.0 / 20;
  for (const char* boss : {"ember_guardian", "frost_guardian"}) {
    SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_ren", "★3_shizuku", 30}, {"rider_mio", "★5_hikari", 30}});
    SetRaid(boss, /*level=*/10, /*hp=*/50'000'000, /*isSolo=*/false);
    LendParty({{"rider_suzu", "★4_kogane", 30}, {"rider_kuro", "★5_ushio", 30}, {"rider_nagi", "★5_ushio", 30}});
    WatchActions(boss, 16);
    End();
  }
}

}  // namespace
}  // namespace velden

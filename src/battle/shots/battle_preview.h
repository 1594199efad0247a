// `./run BattlePreview`, `./run RaidPreview`: any rider and monster on the nine positions, in any of the director's
// scenes.
#pragma once
#include "battle/shots/shot_director.h"
#include "models/dev_scene.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"

namespace velden {

// Beside a ShotDirector.
class BattlePreview : public DevScene {
 public:
  void SetUnit(int slot, int riderIndex, int monsterIndex);  // entries of the lists; 0: none
  bool IsLoading() const { return !_isSetUp || _loads > 0; }
  void PlayChosenScene();

  void FirstFrame() override;
  void Update() override;

 private:
  // A rider or a monster, with its copy for the tag view.
  struct Figure {
    int index = 0;
    int choices = 0;  // counts them, so that a load knows when it was overtaken
    Ptr<GameObject> model, commandModel;
    void Clear();
  };
  struct UnitObj {
    Figure rider, monster;
  };
  using RiderMotion = RiderMotionPlayer::RIDER_MOTION_ID;
  using MonsterMotion = MonsterMotionPlayer::MONSTER_MOTION_ID;

  Task SetUp();
  void AttachHandlers();
  void LoadRider(int slot, int index);
  void LoadMonster(int slot, int index);
  Task Receive(int slot, Figure UnitObj::* kind, Ref<ModelHandle> model, Ref<ModelHandle> commandModel);
  void Place(int slot);
  void ListPatterns(int index);
  int ChosenSubject(SCENE_TYPE scene) const;
  void SetMotions(int firstSlot, int lastSlot, MonsterMotion monster, RiderMotion rider) const;

  Setting<bool> _isRaid{this, "isRaid", false};
  // The entries that the positions begin with; 1 where it says nothing.
  Setting<Array<std::int32_t>> _riders{this, "riders", Array<std::int32_t>::Empty()};
  Setting<Array<std::int32_t>> _monsters{this, "monsters", Array<std::int32_t>::Empty()};
  std::array<UnitObj, UnitSlotCount> _units;
  std::vector<String> riderList, monsterList;
  Ptr<ShotDirector> _director;
  int _loads = 0;
  bool _isSetUp = false;
};

}  // namespace velden

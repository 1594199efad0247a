// `./run BattlePreview`, `./run RaidPreview`: any rider and monster on the nine positions, in any of the director's
// scenes.
#pragma once
#include "battle/shots/shot_director.h"
#include "models/dev_scene.h"
#include "models/timeline/monster_motion_player.h"
#include "models/timeline/rider_motion_player.h"

namespace velden {

// Lies beside a ShotDirector.
class BattlePreview : public DevScene {
 public:
  void SetUnit(int slot, int riderIndex, int monsterIndex);  // entries of the lists; 0: none
  bool IsLoading() const { return !_isSetUp || _loadCount > 0; }
  void PlayChosenShot();

  void FirstFrame() override;
  void Update() override;

 private:
  // A rider or a monster, with its copy for the tag view.
  struct Figure {
    int index = 0;
    int choiceCount = 0;  // so that a load knows when another choice has overtaken it
    Ptr<GameObject> model, tagViewModel;
    void Clear();
  };
  struct PreviewUnit {
    Figure rider, monster;
  };
  using RiderMotion = RiderMotionPlayer::RIDER_MOTION_ID;
  using MonsterMotion = MonsterMotionPlayer::MONSTER_MOTION_ID;

  Task SetUp();
  void AttachHandlers();
  void LoadRider(int slot, int index);
  void LoadMonster(int slot, int index);
  Task PlaceWhenLoaded(int slot, Figure PreviewUnit::* kind, Ref<ModelHandle> model, Ref<ModelHandle> tagViewModel);
  void Place(int slot);
  void ListPatterns(int index);
  int ChosenSubject(SHOT_TYPE shot) const;
  void SetMotions(int firstSlot, int lastSlot, MonsterMotion monster, RiderMotion rider) const;

  Setting<bool> _isRaid{this, "isRaid", false};
  // The list entry that each slot shows first, or 1 if none is given.
  Setting<Array<std::int32_t>> _riders{this, "riders", Array<std::int32_t>::Empty()};
  Setting<Array<std::int32_t>> _monsters{this, "monsters", Array<std::int32_t>::Empty()};
  std::array<PreviewUnit, UnitSlotCount> _units;
  std::vector<String> _riderNames, _monsterNames;
  Ptr<ShotDirector> _director;
  int _loadCount = 0;
  bool _isSetUp = false;
};

}  // namespace velden

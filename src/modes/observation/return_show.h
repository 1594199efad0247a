// The short show of a team that comes home with its finds. A tap ends it.
#pragma once
#include "frame/screens/staging.h"
#include "roster/views/parts/running_tag.h"

namespace velden {

class StreamPlayer;

class ObservationReturnShow : public Component {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationReturn";
  Task Play(int teamIndex);

 private:
  Task Setup(int teamIndex);  // until all pictures are loaded, or have taken too long
  bool IsReady() const;

  PartList<RunningTag> _tags{this, "_tags"};
  Part<Animator> _spriteTimeline{this, "SpriteTimeline"};
  Part<Staging> _staging{this, "_staging"};
  Ptr<StreamPlayer> _jingles;
};

Task ShowTeamReturn(int teamIndex);  // over when it has been seen, or skipped

}  // namespace velden

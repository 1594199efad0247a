// The show of an egg that hatches: a timeline of pictures, one of sounds, and the tavrin's first cry. A tap ends it.
//
//   co_await HatchingShow::Perform(speciesId);
#pragma once
#include "engine/motion/timeline_player.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/screens/staging.h"
#include "frame/sprites/render_atlas.h"

namespace velden {

class SoundPlayer;
struct MasterTavrinCategoryRecord;

class HatchingShow : public Component {
 public:
  // Plays the show of an egg or of a whistle, by the kind's display type. Ends at once if the tables don't have that
  // type. Until it has ended, the back key does the same as a tap.
  static Task Perform(String speciesId);

 private:
  Task Play(Ref<MasterTavrinCategoryRecord> category);
  Task Load(Ref<MasterTavrinCategoryRecord> category);
  Task PlayToEnd();
  void StopTimelines() const;

  Part<TimelinePlayer> _pictureTimeline{this, "_playableDirector"};
  Part<TimelinePlayer> _soundTimeline{this, "_playableDirectorSound"};
  Part<RenderAtlas> _tavrinRenderAtlas{this, "_tavrinRenderAtlas"}, _eggRenderAtlas{this, "_eggRenderAtlas"};
  Part<TextElement> _nameText{this, "_nameText"};
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<Staging> _staging{this, "_staging"};

  Ptr<SoundPlayer> _cryPlayer;  // for the tavrin's cry
  std::int32_t _cry = 0;
};

// The egg rocks and cracks.
class EggHatchingShow : public HatchingShow {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/TavrinBornAnim";
};

// A whistle calls, and the tavrin comes running.
class WhistleHatchingShow : public HatchingShow {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/VersatileBornAnim";
};

}  // namespace velden

// The show before the day's first battle in the arena. The scene places it, out of sight.
#pragma once
#include "engine/motion/timeline_player.h"
#include "engine/ui/canvas.h"

namespace velden {

class ArenaOpeningShow : public Component {
 public:
  static constexpr auto PREFAB = "SpriteAnim/BattleArena/Prefab/BattleArena_open";
  static constexpr double StartSoundAt = 1.9;  // seconds

  Task Play();  // with the quest's start sound; its last picture stays
  void Hide();

 private:
  Part<TimelinePlayer> _spriteTimeline{this, "SpriteTimeline"}, _soundTimeline{this, "SoundTimeline"};
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
};

}  // namespace velden

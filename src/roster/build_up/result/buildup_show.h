// The show of a build-up that the servers have accepted: light gathers around the figure, and a flash reveals the
// result. A tap skips the gathering, and ends the time to read.
//
//   co_await BuildupShow::Perform(BuildupType::LEVELUP, {.riderId = id}, [this] { Redraw(); });
#pragma once
#include "api/shared/total_combat_power.h"
#include "engine/objects/templates.h"
#include "frame/screens/staging.h"
#include "frame/sprites/atlas_image.h"
#include "roster/build_up/growing_figure.h"
#include "roster/build_up/result/level_gains.h"

namespace velden {

struct BuildupTarget {
  String riderId = {}, tavrinId = {}, tavrinCategoryId = {};  // whose growth it is: one of the three is set
  std::uint32_t levelBefore = 0, levelAfter = 0;  // of what it raises; where they differ, the gains are shown
  std::optional<TotalCombatPowers> power = {};    // where it is known, its change is shown
};

class BuildupShow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedAction";
  static constexpr float TimeToRead = 2;  // the gains; a tap ends it

  // The whole of it: made, played and closed. Until then the back key does no more than a tap. `onRevealed` is
  // called as the result appears; at once where there is nothing to show.
  static Task Perform(BuildupType type, BuildupTarget target, Action<> onRevealed);

 private:
  using SpriteAnim = Template<GrowingFigure>;
  struct Parts {
    const SpriteAnim* spriteAnim = nullptr;  // null: none
    LevelUpMotion motion = LevelUpMotion::NONE;
    Animator* textAnim = nullptr;  // null: neither a text nor the combat power
    const Template<GameObject>* effect = nullptr;
  };
  Parts PartsFor(const BuildupTarget& target) const;
  Task Play(BuildupTarget target);
  Task PlaySpriteAnim(Parts parts);
  Task PlayResult(Parts parts, std::optional<TotalCombatPowers> power);
  void CreateEffect(const Parts& parts) const;

  Layout<GameObject> _bg{this, "_bg"}, _result{this, "_result"};
  Layout<GameObject> _spriteAnimParent{this, "_spriteAnimParent"}, _effectParent{this, "_effectParent"};
  Layout<GameObject> _totalPowerParent{this, "_totalPowerParent"};
  Layout<AtlasImage> _portrait{this, "_portrait"};
  Layout<LevelGains> _levelGains{this, "_levelGains"};
  Layout<Staging> _staging{this, "_staging"};
  SpriteAnim _levelupRiderSpriteAnim{this, "_levelupRiderSpriteAnim"};
  SpriteAnim _levelupTavrinSpriteAnim{this, "_levelupTavrinSpriteAnim"};
  SpriteAnim _levelupVersatileTavrinSpriteAnim{this, "_levelupVersatileTavrinSpriteAnim"};
  SpriteAnim _limitBreakSpriteAnim{this, "_limitBreakSpriteAnim"};
  SpriteAnim _trueLimitBreakSpriteAnim{this, "_trueLimitBreakSpriteAnim"};
  SpriteAnim _potentialLevelupSpriteAnim{this, "_potentialLevelupSpriteAnim"};
  SpriteAnim _trustupSpriteAnim{this, "_trustupSpriteAnim"};
  SpriteAnim _proficiencyLimitBreakSpriteAnim{this, "_proficiencyLimitBreakSpriteAnim"};
  Layout<Animator> _levelupTextAnim{this, "_levelupTextAnim"}, _trustupTextAnim{this, "_trustupTextAnim"};
  Layout<Animator> _potentialLevelupTextAnim{this, "_potentialLevelupTextAnim"};
  Template<GameObject> _levelupTextEffect{this, "_levelupTextEffect"}, _trustupTextEffect{this, "_trustupTextEffect"};
  Template<GameObject> _limitBreakEffect{this, "_limitBreakEffect"};
  Template<GameObject> _potentialLevelupTextEffect{this, "_potentialLevelupTextEffect"};
  Setting<float> TEXT_ANIM_WAIT_TIME{this, "TEXT_ANIM_WAIT_TIME", 0};  // seconds, as the next
  Setting<float> TEXT_ANIM_END_WAIT_TIME{this, "TEXT_ANIM_END_WAIT_TIME", 0};

  BuildupType _type = BuildupType::LEVELUP;
  Action<> _onRevealed;
};

}  // namespace velden

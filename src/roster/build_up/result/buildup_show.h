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

struct BuildupOutcome {
  String riderId = {}, tavrinId = {}, speciesId = {};  // who has grown: one of the three is set
  // The level, cap, trust or potential that was raised. Where the two differ, the gains are shown.
  std::uint32_t levelBefore = 0, levelAfter = 0;
  std::optional<TotalCombatPowers> power = {};  // without it, the show leaves out the combat power
};

class BuildupShow : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedAction";
  static constexpr float SecondsToRead = 2;  // for the gains; a tap ends it

  // Plays the show from its beginning to its end. Meanwhile the back key does the same as a tap. `onRevealed` is called
  // when the result appears, or at once if there is nothing to show.
  static Task Perform(BuildupType type, BuildupOutcome outcome, Action<> onRevealed);

 private:
  using FigureTemplate = Template<GrowingFigure>;
  struct Parts {
    const FigureTemplate* figure = nullptr;  // null if there is no show
    LevelUpMotion motion = LevelUpMotion::NONE;
    Animator* textAnim = nullptr;  // null to show neither a text nor the combat power
    const Template<GameObject>* effect = nullptr;
  };
  Parts PartsFor(const BuildupOutcome& outcome) const;
  Task Play(BuildupOutcome outcome);
  Task PlayFigure(Parts parts);
  Task PlayResult(Parts parts, std::optional<TotalCombatPowers> power);
  void CreateEffect(const Parts& parts) const;

  Part<GameObject> _background{this, "_bg"}, _result{this, "_result"};
  Part<GameObject> _spriteAnimParent{this, "_spriteAnimParent"}, _effectParent{this, "_effectParent"};
  Part<GameObject> _totalPowerParent{this, "_totalPowerParent"};
  Part<AtlasImage> _portrait{this, "_portrait"};
  Part<LevelGains> _levelGains{this, "_levelGains"};
  Part<Staging> _staging{this, "_staging"};
  FigureTemplate _levelUpRiderTemplate{this, "_levelupRiderSpriteAnim"};
  FigureTemplate _levelUpTavrinTemplate{this, "_levelupTavrinSpriteAnim"};
  FigureTemplate _levelUpVersatileTavrinTemplate{this, "_levelupVersatileTavrinSpriteAnim"};
  FigureTemplate _limitBreakTemplate{this, "_limitBreakSpriteAnim"};
  FigureTemplate _trueLimitBreakTemplate{this, "_trueLimitBreakSpriteAnim"};
  FigureTemplate _potentialLevelUpTemplate{this, "_potentialLevelupSpriteAnim"};
  FigureTemplate _trustUpTemplate{this, "_trustupSpriteAnim"};
  FigureTemplate _proficiencyLimitBreakTemplate{this, "_proficiencyLimitBreakSpriteAnim"};
  Part<Animator> _levelUpTextAnimator{this, "_levelupTextAnim"}, _trustUpTextAnimator{this, "_trustupTextAnim"};
  Part<Animator> _potentialLevelUpTextAnimator{this, "_potentialLevelupTextAnim"};
  Template<GameObject> _levelUpTextEffect{this, "_levelupTextEffect"}, _trustupTextEffect{this, "_trustupTextEffect"};
  Template<GameObject> _limitBreakEffect{this, "_limitBreakEffect"};
  Template<GameObject> _potentialLevelUpTextEffect{this, "_potentialLevelupTextEffect"};
  // Seconds from the result to its text, and how long the text stays.
  Setting<float> _secondsBeforeText{this, "TEXT_ANIM_WAIT_TIME", 0};
  Setting<float> _secondsForText{this, "TEXT_ANIM_END_WAIT_TIME", 0};

  BuildupType _type = BuildupType::LEVELUP;
  Action<> _onRevealed;
};

}  // namespace velden

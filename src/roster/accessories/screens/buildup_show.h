// The show after a level up or a change of skill: the materials melt into the accessory, then the result comes in.
#pragma once
#include "api/shared/total_combat_power.h"
#include "engine/ui/image.h"
#include "frame/screens/staging.h"

namespace velden {

class LevelGains;
struct CommonBoxAccessory;

VELDEN_ENUM(AccessoryBuildup, LEVEL_UP_SUCCESS, LEVEL_UP_FAILURE, SKILL_CHANGE)

// The pictures, and the animation that moves them.
class AccessoryBuildupPictures : public Component {
 public:
  void SetTargetAccessorySprite(const Ref<Sprite>& sprite) const { _targetImage->sprite = sprite; }
  void SetMaterialSprite(std::span<const Ref<Sprite>> sprites) const;
  Task Play(Ptr<Staging> staging, bool isMultiMaterial, AccessoryBuildup type);

 private:
  Part<Image> _targetImage{this, "_targetImage"}, _singleImage{this, "_singleImage"};
  PartList<Image> _multiImages{this, "_multiImage"};
};

class AccessoryBuildupShow : public Component {
 public:
  struct Contents {
    AccessoryBuildup type{};
    String targetPicture;
    List<String> materialPictures;
    bool skipsResult = false;
    std::optional<TotalCombatPowers> power = {};  // shows how it has changed
    Ref<CommonBoxAccessory> raised = {};          // an accessory that rose a level; shows its gains
    Action<> OnRevealed = {};                     // when the result comes in; the screen below may redraw
  };

  // The back key is off meanwhile. Without pictures nothing plays, and OnRevealed isn't called.
  static Task Perform(Contents contents);

 private:
  Task Play(Contents contents);
  Task LoadPictures(Contents contents);
  Task ShowResult(Contents contents);
  void ShowGains(const CommonBoxAccessory& accessory) const;

  Part<Staging> _staging{this, "_staging"};
  Part<GameObject> _skipHint{this, "_skipHint"}, _effect{this, "_effectObj"}, _powerPlace{this, "_powerPlace"};
  Part<AccessoryBuildupPictures> _buildUpPictures{this, "_spriteAnimController"};
  Part<LevelGains> _levelGains{this, "_levelGains"};
  Part<Animator> _levelUpTextAnimator{this, "_levelupTextAnim"}, _skillChangeTextAnimator{this, "_skillChangeTextAnim"};
  Part<Animator> _levelUpFailureTextAnimator{this, "_levelupFailureTextAnim"};
  Setting<float> _secondsBeforeText{this, "TEXT_ANIM_WAIT_TIME", 0.1f};
  Setting<float> _secondsForText{this, "TEXT_ANIM_END_WAIT_TIME", 0.5f};
};

}  // namespace velden

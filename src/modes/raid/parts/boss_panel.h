// A guardian dragon: its name and level, the panel with its face and HP, and the button that leads to it. Their
// templates are UI/Parts/Prefab/RaidBossName, RaidBossPanel and RaidButton.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"
#include "state/modes/tower_common.h"

namespace velden {

struct CommonRaidBossInfo;
struct MasterTavrinCategoryRecord;

// Formerly UiParts127Controller.
class RaidBossName : public Component {
 public:
  void Set(const MasterTavrinCategoryRecord& dragon, std::uint32_t level) const;

 private:
  Layout<TextElement> _bossName{this, "_bossName"}, _bossLevel{this, "_bossLevel"};
};

// Without a row of its kind the dragon keeps the face, the name and the level that the panel had. Formerly
// Package150Controller.
class RaidBossPanel : public Component {
 public:
  using Dragon = Ref<MasterTavrinCategoryRecord>;
  void Set(const CommonRaidBossInfo& boss, const Dragon& dragon);     // as it is now
  void Set(const OutputRaidBattleEnd& battle, const Dragon& dragon);  // with what the battle has taken off its HP
  void SetDefeated(const CommonRaidBossInfo& boss, const Dragon& dragon, std::uint32_t ownDamage);  // in all battles

 private:
  void ShowDragon(const Dragon& dragon, std::uint32_t level);
  void ShowHp(std::uint32_t hp, std::uint32_t before, std::uint32_t maxHp) const;

  Layout<AtlasImage> _image{this, "_image"};
  Layout<TextElement> _hpText{this, "_hpText"};
  Layout<RaidBossName> _raidBossName{this, "_raidBossName"};
  Layout<Slider> _hpSliderFront{this, "_hpSliderFront"};                // what is left
  Layout<Slider> _hpSliderBeforeBattle{this, "_hpSliderBeforeBattle"};  // behind it, what was there before
  Layout<Slider> _ownDamageSlider{this, "_ownDamageSlider"};            // what the player has dealt
  LatestSprite _face;
};

// Formerly UiParts133Controller.
class RaidButton : public Component {
 public:
  void Set(const Ref<CommonRaidBossInfo>& boss, bool isBossTop);  // null: none has been met yet
  void Update() override;

 private:
  Layout<AtlasImage> _atlas{this, "_atlas"};
  Layout<Slider> _slider{this, "_slider"};
  Layout<GameObject> _encounteredFaceObj{this, "_encounteredFaceObj"};
  Layout<GameObject> _encounteredParametersObj{this, "_encounteredParametersObj"};
  Layout<GameObject> _notEncounteredObj{this, "_notEncounteredObj"}, _matchingTimeObj{this, "_matchingTimeObj"};
  Layout<TextElement> _lvText{this, "_lvText"}, _matchingTimeText{this, "_matchingTimeText"};
  LatestSprite _face;
  Ref<CommonRaidBossInfo> _boss;
};

}  // namespace velden

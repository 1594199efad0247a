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

class RaidBossName : public Component {
 public:
  void Set(const MasterTavrinCategoryRecord& dragon, std::uint32_t level) const;

 private:
  Part<TextElement> _bossName{this, "_bossName"}, _bossLevel{this, "_bossLevel"};
};

// If the tables don't know the dragon, the panel keeps its old face, name and level.
class RaidBossPanel : public Component {
 public:
  using Dragon = Ref<MasterTavrinCategoryRecord>;
  void Set(const CommonRaidBossInfo& boss, const Dragon& dragon);     // as it is now
  void Set(const OutputRaidBattleEnd& battle, const Dragon& dragon);  // with what the battle has taken off its HP
  void SetDefeated(const CommonRaidBossInfo& boss, const Dragon& dragon, std::uint32_t ownDamage);  // in all battles

 private:
  void ShowDragon(const Dragon& dragon, std::uint32_t level);
  void ShowHp(std::uint32_t hp, std::uint32_t before, std::uint32_t maxHp) const;

  Part<AtlasImage> _image{this, "_image"};
  Part<TextElement> _hpText{this, "_hpText"};
  Part<RaidBossName> _raidBossName{this, "_raidBossName"};
  Part<Slider> _hpSliderFront{this, "_hpSliderFront"};            // what is left
  Part<Slider> _hpSliderBeforeBattle{this, "_hpSliderMyDamage"};  // behind it, what was there before
  Part<Slider> _ownDamageSlider{this, "_hpSliderMyDamageB601"};   // what the player has dealt
  LatestSprite _face;
};

class RaidButton : public Component {
 public:
  void Set(const Ref<CommonRaidBossInfo>& boss);  // null: none has been met yet
  void Update() override;

 private:
  Part<AtlasImage> _atlas{this, "_atlas"};
  Part<Slider> _slider{this, "_slider"};
  Part<GameObject> _encounteredFace{this, "_encounteredFaceObj"};
  Part<GameObject> _encounteredParameters{this, "_encounteredParametersObj"};
  Part<GameObject> _notEncounteredBlock{this, "_notEncounteredObj"}, _groupTimeBlock{this, "_matchingTimeObj"};
  Part<TextElement> _levelText{this, "_lvText"}, _groupTimeText{this, "_matchingTimeText"};
  LatestSprite _face;
  Ref<CommonRaidBossInfo> _boss;
};

}  // namespace velden

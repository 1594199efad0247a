// The picture of a tag: the rider's bust with the tavrin in its corner, or a tavrin alone. Its template,
// UI/Parts/Prefab/TagImage, is a square of any size; TouchableTagImage has long-press buttons on both.
#pragma once
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "frame/sprites/atlas_image.h"
#include "roster/cards/proficiency_level.h"

namespace velden {

// Formerly UiParts012Controller.
class TagImage : public Component {
 public:
  // A missing side is NoId; without both, the part is switched off. The last fill wins over those still loading.
  void Set(const String& riderId, const String& masterTavrinCategoryId, bool darkensRider = false);
  // By the units' own ids, with the rider's rarity and the events' marks. A side that the tables lack is missing.
  void SetUnits(const String& riderId, const String& tavrinId);
  // `level` is the proficiency; 0 shows none.
  void SetTavrinOnly(const String& masterTavrinCategoryId, bool showsEgg, std::uint32_t level);
  bool IsDone() const { return _picturesLoading == 0; }

  void SetRarityBg(std::uint32_t riderRarity) const;  // 3 to 6 have one
  void Show() const { _canvasGroup->alpha = 1; }
  void Hide() const { _canvasGroup->alpha = 0; }

  // The marks of an event's effect: on the rider, on the tavrin of a tag, on the tavrin alone.
  void ShowEventMark(bool isShown) const;
  // Formerly SetLimitedTimePassiveSkilTagTavrin.
  void ShowTagTavrinEventMark(bool isShown) const;
  // Formerly SetLimitedTimePassiveSkilTavrin.
  void ShowTavrinEventMark(bool isShown) const;
  void ShowEventMarks(const String& riderId, const String& tavrinId) const;  // all three, by the events in force

  void Created() override { Hide(); }

 private:
  struct Picture {
    Ptr<AtlasImage> image;
    String path;
  };
  void Load(const std::vector<Picture>& pictures);

  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<GameObject> _riderImageBlock{this, "_riderImageBlock"}, _riderBlackFadeImage{this, "_riderBlackFadeImage"};
  Layout<AtlasImage> _riderImage{this, "_riderImage"}, _riderRarityImage{this, "_riderRarityImage"};
  Layout<GameObject> _tavrinLongPressButton{this, "_tavrinLongPressButton"};
  Layout<AtlasImage> _tavrinImage{this, "_tavrinImage"};
  Layout<GameObject> _tavrinFaceBlock{this, "_tavrinFaceBlock"};
  Layout<AtlasImage> _tavrinFaceImg{this, "_tavrinFaceImg"}, _tavrinFaceEggImg{this, "_tavrinFaceEggImg"};
  Optional<ProficiencyLevel> _proficiencyLevel{this, "_proficiencyLevel"};
  Optional<GameObject> _limitedTimePassiveSkillObject{this, "_limitedTimePassiveSkillObject"};
  Optional<GameObject> _limitedTimePassiveSkillTagTavrinObject{this, "_limitedTimePassiveSkillTagTavrinObject"};
  Optional<GameObject> _limitedTimePassiveSkillTavrinObject{this, "_limitedTimePassiveSkillTavrinObject"};
  int _fillCount = 0, _picturesLoading = 0;
};

}  // namespace velden

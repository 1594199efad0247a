// The picture of a tag: the rider's bust with the tavrin in its corner, or a tavrin alone. Its template,
// UI/Parts/Prefab/TagImage, is a square of any size; TouchableTagImage has long-press buttons on both.
#pragma once
#include "basics/id.h"
#include "engine/ui/canvas.h"
#include "frame/sprites/atlas_image.h"
#include "roster/cards/proficiency_level.h"

namespace velden {

class TagImage : public Component {
 public:
  // The id of a missing side is NoId. Without both, the picture's object is switched off. Pictures of an earlier
  // call that are still loading are dropped.
  void Set(const String& riderId, const String& speciesId, bool darkensRider = false);
  // Takes the ids of the rider and of the tavrin itself, and adds the rider's rarity and the events' marks. A side
  // whose id is unknown is left out.
  void SetUnits(const String& riderId, const String& tavrinId);
  void SetTavrinOnly(const String& speciesId, bool showsEgg,
                     std::uint32_t proficiencyLevel);  // 0 hides the level
  bool IsDone() const { return _picturesLoading == 0; }

  void SetRarityBg(std::uint32_t riderRarity) const;  // only 3 to 6 have one
  void Show() const { _canvasGroup->alpha = 1; }
  void Hide() const { _canvasGroup->alpha = 0; }

  // The marks of those whom an event makes stronger: on the rider, on a tavrin beside its rider, on a tavrin alone.
  void ShowRiderEventMark(bool isShown) const;
  void ShowTagTavrinEventMark(bool isShown) const;
  void ShowTavrinEventMark(bool isShown) const;
  void ShowEventMarks(const String& riderId, const String& tavrinId) const;  // all three, by the events that run now

  void Created() override { Hide(); }

 private:
  struct Picture {
    Ptr<AtlasImage> image;
    String path;
  };
  void Load(const std::vector<Picture>& pictures);

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<GameObject> _riderImageBlock{this, "_riderImageBlock"}, _riderBlackFadeImage{this, "_riderBlackFadeImage"};
  Part<AtlasImage> _riderImage{this, "_riderImage"}, _riderRarityImage{this, "_riderRarityImage"};
  Part<GameObject> _tavrinLongPressButton{this, "_tavrinLongPressButton"};
  Part<AtlasImage> _tavrinImage{this, "_tavrinImage"};
  Part<GameObject> _tavrinFaceBlock{this, "_tavrinFaceBlock"};
  Part<AtlasImage> _tavrinFaceImage{this, "_tavrinFaceImg"}, _tavrinFaceEggImage{this, "_tavrinFaceEggImg"};
  OptionalPart<ProficiencyLevel> _proficiencyLevel{this, "_proficiencyLevel"};
  OptionalPart<GameObject> _eventMark{this, "_limitedTimePassiveSkillObject"};
  OptionalPart<GameObject> _tagTavrinEventMark{this, "_limitedTimePassiveSkillTagTavrinObject"};
  OptionalPart<GameObject> _tavrinEventMark{this, "_limitedTimePassiveSkillTavrinObject"};
  int _fillCount = 0, _picturesLoading = 0;
};

}  // namespace velden

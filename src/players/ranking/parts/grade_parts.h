// The grades of the group ranking: an icon, and a row of the table of all grades. Their templates are
// UI/Parts/Prefab/GradeIcon and GradeRow.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

// The best three have icons of their own; the others share one, with their name on it.
class GradeIcon : public Component {
 public:
  void SetGrade(std::uint32_t gradeId) const;     // 0 if there is none yet
  void SetGradeOfRank(std::uint32_t rank) const;  // the grade that holds the rank; 0 if there is none

 private:
  void Show(bool hasGrade, std::int32_t index, const String& name) const;
  Part<AtlasImage> _iconImage{this, "_iconImage"};
  Part<GameObject> _rankTextRoot{this, "_rankTextRoot"}, _noRankRoot{this, "_noRankRoot"};
  Part<TextElement> _rankText{this, "_rankText"};
};

class GradeRow : public Component {
 public:
  void Set(const String& gradeName, const String& description, bool isOwnGrade) const;

 private:
  Part<TextElement> _rankNameText{this, "_rankNameText"}, _descriptionText{this, "_descriptionText"};
  Part<GameObject> _myRankMark{this, "_myRankObject"};
};

}  // namespace velden

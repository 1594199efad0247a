#include "players/ranking/parts/grade_parts.h"

#include "engine/objects/templates.h"
#include "players/ranking/power_group_ranking.h"

namespace velden {

VELDEN_COMPONENT(GradeIcon)
VELDEN_COMPONENT(GradeRow)

void GradeIcon::SetGrade(std::uint32_t gradeId) const {
  using Grades = PowerGroupRanking;
  Show(gradeId != 0, Grades::IndexOfGrade(gradeId), Grades::GradeNameOf(gradeId));
}

void GradeIcon::SetGradeOfRank(std::uint32_t rank) const {
  using Grades = PowerGroupRanking;
  Show(rank != 0, Grades::GradeIndexOfRank(rank), Grades::GradeNameOfRank(rank));
}

void GradeIcon::Show(bool hasGrade, std::int32_t index, const String& name) const {
  constexpr const char* SpriteNameArray[] = {"ico_Rank_03", "ico_Rank_02", "ico_Rank_01", "ico_Rank_00"};
  constexpr std::int32_t SharedIcon = std::size(SpriteNameArray) - 1;
  index = std::clamp(index, 0, SharedIcon);
  _noRankRoot->SetActive(!hasGrade);
  _rankTextRoot->SetActive(hasGrade && index == SharedIcon);
  _iconImage->SetSpriteName(SpriteNameArray[hasGrade ? index : SharedIcon]);
  _rankText->text = name;
}

void GradeRow::Set(const String& gradeName, const String& description, bool isOwnGrade) const {
  _rankNameText->text = gradeName;
  _descriptionText->text = description;
  _myRankMark->SetActive(isOwnGrade);
}

}  // namespace velden

/*
 * Shows a rank as a medal or a number, with a dash for 0.
 */
#include "ui_parts/ranking/rank_medal.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(RankMedal)

void RankMedal::Set(std::uint32_t rank) {
  constexpr const char* Medals[] = {"", "_first", "_second", "_third"};
  // Rank 4 fails 4 < 4 and takes the icon without a suffix.
  bool hasMedal = rank >= 1 && rank < std::size(Medals);
  _medal.Load(_medalImage, String("UI/Ranking/Atlas/ranking_icon_rank") + Medals[hasMedal ? rank : 0]);
  _rankText->text = hasMedal ? "" : rank ? ToText(rank) : "-";
}

}  // namespace velden

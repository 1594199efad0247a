#include "players/ranking/parts/rank_medal.h"

#include "engine/objects/templates.h"
#include "engine/ui/theme.h"

namespace velden {

VELDEN_COMPONENT(RankMedal)

void RankMedal::Set(std::uint32_t rank, bool isBeyondList) {
  constexpr const char* Medals[] = {"", "_first", "_second", "_third"};
  bool hasMedal = rank >= 1 && rank < std::size(Medals), isOut = !hasMedal && isBeyondList;
  _medal.Load(_medalImage, String("UI/Ranking/Atlas/ranking_icon_rank") + Medals[hasMedal ? rank : 0]);
  _medalImage->color = isOut ? theme::Hex(0xF7EBDA) : Color{1, 1, 1, 1};
  _rankText->text = isOut ? "圏外" : hasMedal ? "" : rank ? ToText(rank) : "-";
}

}  // namespace velden

#include "players/ranking/parts/ranked_player.h"

#include "engine/ui/theme.h"

namespace velden {

void RankedPlayerRow::ShowRank(std::uint32_t rank, bool isBeyondList) {
  static constexpr struct {
    const char* background;
    Color levelColor;
  } Looks[] = {{"", theme::Hex(0xBC9A70)},
               {"_gold", theme::Hex(0xA58B24)},
               {"_silver", theme::Hex(0x66949F)},
               {"_bronze", theme::Hex(0x905C3F)}};
  const auto& look = Looks[rank < std::size(Looks) ? rank : 0];
  _rankMedal->Set(rank, isBeyondList);
  _background.Load(_backgroundImage, String("UI/Ranking/Atlas/ranking_bg_list") + look.background);
  _playerLevelBlock->color = look.levelColor;
}

}  // namespace velden

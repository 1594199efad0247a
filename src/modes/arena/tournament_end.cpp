#include "modes/arena/tournament_end.h"

#include "frame/popups/questions.h"
#include "sound/se.h"

namespace velden {

Task TellTournamentHasEnded() {
  return TellAndWait("確認",
                     "開催期間が終了しているため、\nクエストに挑戦できませんでした。\n\n闘技大会のトップに戻ります。",
                     Se::SND_SYSTEM_DECIDE, {});
}

}  // namespace velden

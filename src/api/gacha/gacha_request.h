// The calls of the gacha. Banners go into the game-wide state; what was drawn goes to the caller.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputGachaExecute;
struct OutputGachaProbDetail;
struct OutputGachaRetryExecute;
struct OutputTutorialGachaRetryResult;

struct GachaRequest {  // `optionId` is one of the banner's draw options
  static Ref<AnyCall> Banners();
  static Ref<AnyCall> TutorialBanners();
  static Call<OutputGachaProbDetail> Rates(const String& gachaId);

  // Its answer brings the riders, the items and the banner. Until the tutorial is over its twin is sent, whose answer
  // has none of them: they come with Refresh::AfterDraw.
  static Call<OutputGachaExecute> Draw(const String& gachaId, const String& optionId);

  // A banner of the type RETRY can be drawn again until the player decides. Refresh::AfterDraw then brings what he
  // keeps.
  static Call<OutputGachaRetryExecute> Redraw(const String& gachaId, const String& optionId);
  static Ref<AnyCall> KeepResult(const String& gachaId, const String& optionId);  // its twin until the tutorial is over
  static Call<OutputTutorialGachaRetryResult> UndecidedResult();                  // after a restart, or a lost answer
};

}  // namespace velden

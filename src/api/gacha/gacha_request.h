// The calls of the gacha. Banners go into the game-wide state; results and rates into GachaCommon, where there is one.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct RequestTask;

struct GachaRequest {
  // The banner and its draw option, for the next draw, redraw or decision.
  String _executeGachaId;
  String _executeGachaParamId;

  static Ref<RequestTask> Banners();
  static Ref<RequestTask> TutorialBanners();
  Ref<RequestTask> GachaProbDetailRequest(const String& gachaId) const;

  Ref<RequestTask> GachaExecuteRequest() const;          // its answer brings the riders, the items and the banner
  Ref<RequestTask> TutorialGachaExecuteRequest() const;  // these come with Refresh::AfterDraw

  // A banner of the type RETRY is drawn again until the player decides; Refresh::AfterDraw then brings what he keeps.
  Ref<RequestTask> GachaRetryExecuteRequest() const;
  Ref<RequestTask> GachaRetryDecideRequest() const;
  Ref<RequestTask> TutorialGachaRetryDecideRequest() const;
  Ref<RequestTask> TutorialGachaRetryResultRequest() const;  // the undecided result, after a restart
};

}  // namespace velden

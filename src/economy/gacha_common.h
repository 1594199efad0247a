// What the gacha scenes hand on to each other.
// TODO: the selected banner and draw option, their prices, and the ways between the gacha scenes.
#pragma once
#include "api/gacha/gacha_request.h"
#include "engine/objects/component.h"
#include "engine/values/containers.h"

namespace velden {

struct CommonBoxConvertParams;
struct CommonGachaConvertParams;
struct CommonGachaProb;

struct EffectGachaLog {  // the presentation that was watched
  String GachaId, GachaPrmId;
  std::uint32_t EffectPaternId = 0, SkipType = 0;
};

class GachaCommon : public Component {
 public:
  velden::GachaRequest GachaRequest;
  List<Ref<CommonGachaProb>> GachaProbList = List<Ref<CommonGachaProb>>::Empty();
  List<Ref<CommonGachaConvertParams>> GachaResultList = List<Ref<CommonGachaConvertParams>>::Empty();
  List<Ref<CommonBoxConvertParams>> GachaBonusResultList = List<Ref<CommonBoxConvertParams>>::Empty();
  String RetryGachaId = "";  // the banner of the result that waits for the player's decision
  EffectGachaLog EffectGachaLogData;

  void SetupGachaProbList(const Array<Ref<CommonGachaProb>>& list);
  void SetupGachaResultList(const Array<Ref<CommonGachaConvertParams>>& list);  // notes a rider of five stars
  void SetupGachaBonusResultList(const Array<Ref<CommonBoxConvertParams>>& list);

  void StopGachaAudio() {}             // TODO: where the gacha top's controller is there, GachaController::StopAudio.
  void RequestGachaTopDispUpdate() {}  // TODO: where the gacha top's controller is still there, refresh its display.
};

}  // namespace velden

#include "client/testing/gacha_ways.h"

#include "economy/gacha/gacha_common.h"

namespace velden {

void GachaWays::StartAtBanner(const char* gachaId, const std::function<void(SandboxPlayer&)>& change) {
  StartAtHome(change);
  OpenGacha();
  TurnToBanner(gachaId);
}

void GachaWays::OpenGacha() {
  Touch("_gachaButton");
  WaitForGachaTop();
}

void GachaWays::WaitForGachaTop() {
  WaitForScene("Gacha");
  WaitFor("_emissionRateInfoButton");
}

void GachaWays::TurnToBanner(const char* gachaId) {
  for (int turns = 0; GachaCommon::FindOrCreate()->CurrentBannerId != gachaId; ++turns) {
    ASSERT_LT(turns, 10) << gachaId << " is not offered";
    Touch("RightButton");
    app->stage.Step();
    WaitForGachaTop();
  }
}

void GachaWays::TouchDrawButton(int index) { Touch(Format("_drawButton{0}/_gachaExButton", index).str().c_str()); }

void GachaWays::Draw(int index) {
  TouchDrawButton(index);
  Touch("ガチャを引く");
  PassPresentation();
}

void GachaWays::PassPresentation() {
  WaitForScene("GachaPerformance");
  Touch("_skipAllButton");
  WaitForScene("GachaResult");
}

void GachaWays::CloseResultPopups() {
  WaitUntil([this] {
    if (IsTouchable("閉じる")) Touch("閉じる");
    return IsTouchable("_returnButton");
  });
}

}  // namespace velden

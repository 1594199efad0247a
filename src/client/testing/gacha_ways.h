// For roads: the ways through the gacha's screens, by touches.
#pragma once
#include "client/testing/shop_ways.h"

namespace velden {

class GachaWays : public ShopWays {
 protected:
  // As the seasoned player, changed before he arrives.
  void StartAtBanner(const char* gachaId, const std::function<void(SandboxPlayer&)>& change = {});
  void OpenGacha();                        // from home
  void WaitForGachaTop();                  // until its carousels rest
  void TurnToBanner(const char* gachaId);  // by the right arrow
  void TouchDrawButton(int index);         // of the top screen, from the left
  void Draw(int index);                    // with the confirmation and the presentation, until the result's scene
  void PassPresentation();                 // by its skip button
  void CloseResultPopups();                // closes the popups that follow the cards
};

}  // namespace velden

// For roads: the ways through the gacha's screens, by touches.
#pragma once
#include "client/testing/shop_ways.h"

namespace velden {

class GachaWays : public ShopWays {
 protected:
  // Starts as the seasoned player, after `change` has changed him.
  void StartAtBanner(const char* gachaId, const std::function<void(SandboxPlayer&)>& change = {});
  void OpenGacha();                        // from home
  void WaitForGachaTop();                  // until its carousels are at rest
  void TurnToBanner(const char* gachaId);  // by touching the right arrow
  void TouchDrawButton(int index);         // on the top screen; 0 is the leftmost
  void Draw(int index);                    // confirms, and passes the presentation, up to the result's scene
  void PassPresentation();                 // by its skip button
  void CloseResultPopups();                // closes the popups that follow the cards
};

}  // namespace velden

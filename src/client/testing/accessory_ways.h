// For roads through the accessory screens, by touches.
#pragma once
#include "client/testing/buildup_ways.h"

namespace velden {

class AccessoryWays : public BuildupWays {
 protected:
  struct GivenAccessory {   // has the commonest skill of its kind
    const char *id, *kind;  // the id begins with "acc_"
    std::uint32_t level = 1;
  };
  // Starts at home, as the seasoned player with these accessories instead of his own.
  void StartWith(const std::vector<GivenAccessory>& givenAccessories,
                 const std::function<void(SandboxPlayer&)>& change = {});
  void OpenAccessoryMenu(const char* button = nullptr);  // and touches this button in it, if given

  GameObject& ThumbnailOf(const String& accessoryId);  // on the topmost screen, once that takes touches
  void Choose(const String& accessoryId) { app->stage.Tap(ThumbnailOf(accessoryId)); }
  void OpenDetail(GameObject& thumbnail);
  void SkipStaging();  // skips the pictures of a level up or a change of skill, and waits for the rest
  void CloseError();

  // These look only at the topmost screen: those below it are just faded out.
  GameObject& OnTop(const char* name);
  String TextOnTop(const char* name) { return app->stage.TextOf(OnTop(name)); }
  bool IsTextShown(const char* text) const;

  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  Ref<sandbox::Accessory> AccessoryOnServer(const String& accessoryId);
};

}  // namespace velden

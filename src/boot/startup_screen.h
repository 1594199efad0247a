// The first scene: while the logo shows, the client learns where its servers are.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"

namespace velden {

class StartupScreen : public Component {
 public:
  void OnLogoSkip();

  void Created() override;
  void FirstFrame() override;

 private:
  Task ShowLogo();  // then goes on, once the servers are known
  Task PrepareApp();
  Task PreloadComingPictures();
  Task FetchEndpoint();
  bool ApplyEndpoint(const String& json);  // false: that was no endpoint file
  void LoadDataHashes();

  // The storage permission that some phones ask for.
  static void ChoosePermissionFile();
  static bool MustWaitForPermission();
  static std::int32_t PermissionState();
  Task ShowPermissionDialog(std::int32_t permission);

  Setting<float> waitTime{this, "waitTime", 2.5f};  // seconds for which the logo still shows
  Setting<String> _attributionToken{this, "_attributionToken", ""};
  Template<GameObject> _popupRuntimePermission{this, "_popupRuntimePermission", "UI/Common/Prefab/PopupOk"};
  Setting<Array<String>> _comingPictures{this,
                                         "_comingPictures"};  // pictures of the next scenes, loaded during the logo
  Part<Button> _logoButton{this, "_logoButton"};
  String _endpointSuffix = "";
};

}  // namespace velden

// The base of scenes that show talks without the game. They read the unpublished content, and remove the story's player
// at the end.
#pragma once
#include "models/assembly/model_handle.h"
#include "talk/script/talk_script_utility.h"

namespace velden {

void LoadTalkTables();  // everything that stories need, from the content

class TalkCheckScene : public Component {
 public:
  void Created() override;
  void Destroyed() override;

 private:
  bool _readContentBefore = false;  // the setting before this scene
};

// A rider or a monster by the name that scripts give them: "aoi", "homura(タヴリン)", "homura(敵)".
struct TalkFigure {
  Ref<ModelHandle> modelHandle;  // null: there is none of this name
  String cameraId;               // its id in the view settings
  TalkScriptUtility::FigureKind type{};

  static TalkFigure Create(const String& name);
  static void StartIdling(GameObject& model);  // starts its idle motion; call it once the model is in its place
};

}  // namespace velden

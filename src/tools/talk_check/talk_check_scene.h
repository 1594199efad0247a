// What the scenes that show talks without the game have in common: they read the content as it lies, and take the
// story's player away again.
#pragma once
#include "models/assembly/model_handle.h"
#include "talk/script/talk_script_utility.h"

namespace velden {

void LoadTalkTables();  // all that stories need, from the content

class TalkCheckScene : public Component {
 public:
  void Created() override;
  void Destroyed() override;

 private:
  bool _readContentBefore = false;  // as it was before
};

// A rider or a monster by the name that scripts give them: "aoi", "homura(タヴリン)", "homura(敵)".
struct TalkFigure {
  Ref<ModelHandle> modelHandle;  // null: there is none of this name
  String cameraId;               // in the view settings
  TalkScriptUtility::FigureKind type{};

  static TalkFigure Create(const String& name);
  static void StartIdling(GameObject& model);  // into its idle motion, once it stands in its place
};

}  // namespace velden

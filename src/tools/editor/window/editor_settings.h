// The panel of the writer's settings. Colors show at once; the rest takes effect when it is confirmed.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "frame/screens/screen_controller.h"
#include "tools/editor/editor_preference.h"

namespace velden {

class EditorSettings : public Component {
 public:
  void OpenPanel();
  void Confirm();
  void Cancel();

  void Created() override;
  void Update() override;

 private:
  struct ColorRow {
    String EditorColors::* color;
    const char* label;
    Ptr<InputField> input;
    Ptr<Image> swatch;
  };
  void ShowColors();
  void KeepRatio(InputField& typed, InputField& other, float ratio);

  Part<InputField> _screenSizeX{this, "_screenSizeX"}, _screenSizeY{this, "_screenSizeY"},
      _previewSizeX{this, "_previewSizeX"}, _previewSizeY{this, "_previewSizeY"};
  Part<Toggle> _useShortCut{this, "_useShortCut"};
  Part<GameObject> _colors{this, "_colors"};
  Part<Button> _okButton{this, "_okButton"}, _cancelButton{this, "_cancelButton"};
  std::vector<ColorRow> _colorRows;
  EditorColors _chosenColors;
};

}  // namespace velden

// The rows of the open script, down the middle of the editor.
#pragma once
#include <unordered_map>

#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_view.h"
#include "tools/editor/window/tag_sound_player.h"

namespace velden {

class EditedScript;

class TagRowCell : public TableViewCellBase<int> {
 public:
  void UpdateItemData(const int& row) override;
  void Initialize() override;

 private:
  Layout<TextElement> _number{this, "Number"}, _caption{this, "Caption"};
  Layout<Image> _choice{this, "Choice"};  // a stripe at the row's edge: it is selected, or marked
  Layout<TagSoundButton> _sound{this, "Sound"};
  Layout<Button> _up{this, "Up"}, _down{this, "Down"};
  int _row = 0;
};

class TagRowList : public VerticalViewController<int> {
 public:
  void Show(const EditedScript& script);  // as it is now; hidden rows are left out
  void ScrollTo(int row);                 // into view
  void ScrollToTop(int row);

  void Update() override;

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  int PlaceOf(int row) const;
  struct Measured {
    String text;  // of the row, which has changed meanwhile where it is another
    float height = 0;
  };
  const EditedScript* _script = nullptr;
  float _width = 0;                                       // that the rows were measured for
  std::unordered_map<std::uint32_t, Measured> _measured;  // by the rows' ids
  std::vector<float> _heights;                            // of those that are shown
};

}  // namespace velden

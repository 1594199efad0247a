// The rows of the open script, down the middle of the editor.
#pragma once
#include <unordered_map>

#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/lists/vertical_list.h"
#include "tools/editor/window/tag_sound_player.h"

namespace velden {

class EditedScript;

class TagRowCell : public ListCellOf<int> {
 public:
  void ShowItem(const int& row) override;
  void Initialize() override;
  std::uint32_t RowId() const { return _row; }
  void ShowTyping(const String& text);

 private:
  Part<TextElement> _number{this, "Number"}, _caption{this, "Caption"};
  Part<Image> _selectionStripe{this, "Choice"};  // a stripe at the row's edge: it is selected, or marked
  Part<TagSoundButton> _sound{this, "Sound"};
  Part<Button> _up{this, "Up"}, _down{this, "Down"};
  std::uint32_t _row = 0;
};

// A row's number, which is the handle for dragging the row.
class TagRowHandle : public Component, public DragHandler {
 public:
  void OnBeginDrag(PointerEvent& eventData) override;
  void OnDrag(PointerEvent& eventData) override;
  void OnEndDrag(PointerEvent& eventData) override;
};

class TagRowList : public VerticalListOf<int> {
 public:
  void Show(const EditedScript& script);                   // in its current state, without hidden rows
  void ShowTyping(std::uint32_t row, const String& text);  // shows what is being typed into an empty row, on one line
  void ScrollTo(int row);                                  // until it is visible
  void ScrollToTop(int row);
  String CaptionAt(int row) const;      // indented if the row is in a label
  int RowAt(Vector2 screenPoint);       // the nearest visible row; -1: none
  void MarkGap(int row, bool isBelow);  // where a dragged or new row would go; -1: nowhere

  void Hold(std::uint32_t row, Vector2 screenPoint) { _held = {row, screenPoint}; }  // by its id: it may go meanwhile
  void MoveHeld(Vector2 screenPoint);
  void DropHeld();

  void Update() override;
  void Enabled() override;
  void Disabled() override;

 private:
  float CellHeightAtIndex(std::int32_t index) override;
  void RestoreScroll();
  void ScrollAtEdge(float seconds);
  float HeightAbove(int place);  // the height of all visible rows above it
  int PlaceOf(int row) const;
  float HeightOf(const ScriptRow& row) const;
  void ReadCaptionStyle();
  const EditedScript* _script = nullptr;
  TextStyle _captionStyle;
  float _width = 0;                                  // for which the rows were measured
  std::unordered_map<std::string, float> _measured;  // heights, by the rows' texts
  std::vector<float> _heights;                       // for the visible rows
  std::vector<bool> _isInLabel;                      // by row
  Ptr<Image> _gap;
  struct Held {
    std::uint32_t row;
    Vector2 at;
  };
  std::optional<Held> _held;
  struct ScrollPlace {
    Vector2 size;
    float scrolled;
    double until;  // by then the window has its old size again
  };
  std::optional<ScrollPlace> _beforeHiding;  // where the list was when it was hidden
};

}  // namespace velden

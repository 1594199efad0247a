// A text field of one line or several.
#pragma once
#include "engine/ui/input/selectable.h"
#include "engine/ui/input/text_editor.h"
#include "engine/ui/text_element.h"

namespace velden {

VELDEN_ENUM(InputContentType, STANDARD, INTEGER, DECIMAL, ALPHANUMERIC, PASSWORD, PIN)
VELDEN_ENUM(InputLineType, SINGLE_LINE, MULTI_LINE_SUBMIT, MULTI_LINE_NEWLINE)  // what Enter does; with Shift
                                                                                // or Control it ends the edit

// Marks the selected letters, line by line, or shows the caret.
class LetterMarks : public Graphic {
 public:
  std::vector<Rect> lines;  // from the lower left corner of its rectangle
  void Draw(const Brush& brush) override;
};

// Lies on a field or above it, and may intercept what is pasted there.
struct PasteHandler {
  virtual ~PasteHandler() = default;
  virtual bool TakesPaste(const String& text) = 0;  // false: the text goes into the field
};

class InputField : public Selectable, public DragHandler {
 public:
  OwnPart<TextElement> textComponent{this, "textComponent", &MakeText};
  OwnPart<Graphic> placeholder{this, "placeholder", &MakePlaceholder};  // shown while there is no text
  OwnPart<LetterMarks> selection{this, "selection", &MakeSelection};
  Setting<std::int32_t> characterLimit{this, "characterLimit", 0};  // UTF-16 units; 0: none
  Setting<InputContentType> contentType{this, "contentType", InputContentType::STANDARD};
  Setting<InputLineType> lineType{this, "lineType", InputLineType::SINGLE_LINE};

  Event<const String&> onValueChanged;       // also when code changes it
  Event<const String&> onEndEdit;            // only when the player ends an edit
  Func<char32_t, char32_t> onValidateInput;  // gets each typed character; returns it, another one, or 0 to refuse it

  const String& Text() const { return _text; }
  void SetText(String text) { Set(std::move(text), /*notifies=*/true); }
  void SetTextWithoutNotify(String text) { Set(std::move(text), /*notifies=*/false); }

  void ActivateInputField();
  void DeactivateInputField();
  void SelectAll();
  bool CanUndo() const { return _editor.CanUndo(); }
  bool IsFocused() const { return _isFocused; }

  void OnSelect() override;
  void OnDeselect() override;
  bool OnType(const FrameInput& typed) override;
  void OnPointerDown(PointerEvent& eventData) override;
  bool TakesDrags() const override { return _isFocused; }  // without the focus, drags go to the scroll view
  void OnDrag(PointerEvent& eventData) override;

  void Created() override;
  void Disabled() override;
  void Paused(bool isPaused) override;
  void LateUpdate() override;

 private:
  const plain::Look& PlainLook() const override;
  static TextElement* MakeText(GameObject& control);
  static Graphic* MakePlaceholder(GameObject& control);
  static LetterMarks* MakeSelection(GameObject& control);
  void Set(String text, bool notifies);
  void Insert(std::string_view typed);
  void Press(KeyCommand key, const Keyboard& keyboard);
  void Paste();
  void ReportChange();
  void Show();
  void ShowSelection(std::string text, int from, int to, int unfinished);
  void ScrollTo(float place);
  std::string Shown(std::string_view part) const;  // as the player sees it
  int PositionAt(Vector2 screenPoint) const;
  int PositionLinesAway(int lines) const;  // from the caret
  bool IsNumber() const;

  Setting<String> _text{this, "text", ""};
  TextEditor _editor;
  std::string _composition;
  float _blink = 0;
  Vector2 _shownSize;  // the text's size when the caret was last placed
  bool _isFocused = false, _isNewlyFocused = false;
};

}  // namespace velden

#pragma once
#include "engine/draw/text_layout.h"
#include "engine/ui/graphic.h"

namespace velden {

// {"isBold": true, "horizontal": "CENTER", "outlineWidth": 2, "outlineColor": "#404040"}: the members by name.
bool ReadSetting(const Json& from, TextStyle& to);

class TextElement : public Graphic {
 public:
  Setting<String> text{this, "text", ""};
  Setting<float> fontSize{this, "fontSize", 40};
  Setting<TextStyle> style{this, "style"};  // except for size and color

  float LargestSize() const { return style->bestFitMax > 0 ? style->bestFitMax : fontSize; }  // canvas units

  float PreferredWidth() const override;   // on one line
  float PreferredHeight() const override;  // at its present width
  bool IsSizedByContent() const override { return true; }
  void Draw(const Brush& brush) override;

 private:
  TextStyle StyleOf(Rgba color) const;

  // The last layout and measures are cached until the text or its style changes.
  struct Source {
    String text;
    TextStyle style;
    bool IsOf(const String& now, const TextStyle& nowStyle) const { return text == now && style == nowStyle; }
  };
  struct Measured {
    Source source;
    float width = -1, value = 0;
  };
  Source _shownSource;
  Area _area;
  TextLayout _layout;
  mutable Measured _measuredWidth, _measuredHeight;
};

}  // namespace velden

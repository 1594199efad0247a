#pragma once
#include "engine/draw/text_layout.h"
#include "engine/ui/graphic.h"

namespace velden {

// {"isBold": true, "horizontal": "CENTRE", "outlineWidth": 2, "outlineColour": "#404040"}: the members by name.
bool ReadSetting(const Json& from, TextStyle& to);

class TextElement : public Graphic {
 public:
  Setting<String> text{this, "text", ""};
  Setting<float> fontSize{this, "fontSize", 28};
  Setting<TextStyle> style{this, "style"};  // all but size and colour

  float PreferredWidth() const override;   // on one line
  float PreferredHeight() const override;  // at its present width
  void Draw(const Brush& brush) override;

 private:
  TextStyle Style() const;

  // What was set or measured last holds as long as nothing it was made from has changed.
  struct Source {
    String text;
    TextStyle style;
    Area area;
    float pixelsPerUnit = 0;
    bool operator==(const Source&) const = default;
  };
  struct Measure {
    Source source;
    float value = 0;
  };
  float Measured(Measure& last, float width) const;
  Source _source;
  TextLayout _layout;
  mutable Measure _width, _height;
};

}  // namespace velden

// Components that set the size and place of their element or its children.
#pragma once
#include <vector>

#include "engine/objects/fields.h"

namespace velden {

// An element's minimum, preferred and flexible size along one axis.
struct Extent {
  float min = 0, preferred = 0;
  float flexible = 0;  // its share of what is left over
};

// Overrides the sizes that the element would want. Values below 0 override nothing.
class LayoutElement : public Component {
 public:
  LayoutElement();
  Setting<bool> ignoreLayout{this, "ignoreLayout", false};
  Setting<float> minWidth{this, "minWidth", -1}, minHeight{this, "minHeight", -1};
  Setting<float> preferredWidth{this, "preferredWidth", -1}, preferredHeight{this, "preferredHeight", -1};
  Setting<float> flexibleWidth{this, "flexibleWidth", -1}, flexibleHeight{this, "flexibleHeight", -1};
};

// Reads a template's "width", "height" and "floating", which are short forms for the settings of a LayoutElement.
// Outside rows and columns, a number also sets the element's size, unless `isAnchored` and its anchors stretch it.
bool ReadLayout(std::string_view key, const Json& value, GameObject& object, bool isAnchored);

// The layout does all widths first, then all heights. For each, Measure finds what the elements want, from the leaves
// up, and Arrange gives them their sizes, from the root down.
class LayoutController : public Component {
 public:
  // Lays out this object and everything below it at once. Only needed by code that fills a list and reads sizes right
  // away: the layout is always up to date for drawing and touches.
  static void Rebuild(Transform& transform);

  enum Axis : int { WIDTH, HEIGHT };
  virtual void Measure(Axis) {}
  virtual void Arrange(Axis) {}
};

struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;
  bool operator==(const Padding&) const = default;
};
bool ReadSetting(const Json& from, Padding& to);  // [left, right, top, bottom], [sides, top and bottom] or one for all

VELDEN_ENUM(ChildAlignment, UPPER_LEFT, UPPER_CENTER, UPPER_RIGHT, MIDDLE_LEFT, MIDDLE_CENTER, MIDDLE_RIGHT, LOWER_LEFT,
            LOWER_CENTER, LOWER_RIGHT)

// Arranges its active children. If code moves one later, it stays there until the group computes another place for it.
class LayoutGroup : public LayoutController {
 public:
  LayoutGroup();
  Setting<Padding> padding{this, "padding"};
  Setting<ChildAlignment> childAlignment{this, "childAlignment", ChildAlignment::UPPER_LEFT};
  const Extent& Wanted(Axis axis) const { return _wanted[axis]; }  // the size that its content wants

 protected:
  struct Cell {
    GameObject* child = nullptr;
    Extent wanted;             // on the axis being laid out
    bool isStretched = false;  // it takes the whole width of a column
    Ref<Life> placed;          // the life of the child that `position` and `size` were computed for
    Vector2 position, size;
  };
  void FindCells();
  // `position` counts from the group's upper left corner, to the right or down. Without a `size` the child keeps its
  // own.
  static void Put(Cell& cell, Axis axis, float position, const float* size = nullptr);
  float InnerSize(Axis axis) const;  // the group's size without the padding
  float PaddingBefore(Axis axis) const { return axis == WIDTH ? padding->left : padding->top; }
  float PaddingOn(Axis axis) const;
  float AlignmentOn(Axis axis) const;  // 0: left or top, 1: right or bottom

  std::vector<Cell> _cells;
  Extent _wanted[2];
};

// Places its children one after another. On an axis that it doesn't control, they keep their own sizes.
class LinearLayoutGroup : public LayoutGroup {
 public:
  Setting<float> spacing{this, "spacing", 0};
  Setting<bool> controlWidth{this, "controlWidth", false}, controlHeight{this, "controlHeight", false};
  Setting<bool> expandWidth{this, "expandWidth", false}, expandHeight{this, "expandHeight", false};
  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;

 protected:
  explicit LinearLayoutGroup(Axis along) : _along(along) {}
  bool _isSimple = false;  // a RowLayout or ColumnLayout

 private:
  void ArrangeAlong(Axis axis);
  void ArrangeAcross(Axis axis);
  bool IsControlled(Axis axis) const { return axis == WIDTH ? controlWidth : controlHeight; }
  Axis _along;
};
class HorizontalLayoutGroup : public LinearLayoutGroup {
 public:
  HorizontalLayoutGroup() : LinearLayoutGroup(WIDTH) {}
};
class VerticalLayoutGroup : public LinearLayoutGroup {
 public:
  VerticalLayoutGroup() : LinearLayoutGroup(HEIGHT) {}
};

// The kit's rows and columns. A child has the "width" and "height" from its template. If that gives none, texts and
// groups are as large as their content, and in a column as wide as the column; all others keep their size.
class SimpleLayout : public LinearLayoutGroup {
 protected:
  explicit SimpleLayout(Axis along);
};
class RowLayout : public SimpleLayout {
 public:
  RowLayout() : SimpleLayout(WIDTH) {}
};
class ColumnLayout : public SimpleLayout {
 public:
  ColumnLayout() : SimpleLayout(HEIGHT) {}
};

VELDEN_ENUM(GridCorner, UPPER_LEFT, UPPER_RIGHT, LOWER_LEFT, LOWER_RIGHT)
VELDEN_ENUM(GridAxis, HORIZONTAL, VERTICAL)
VELDEN_ENUM(GridConstraint, FLEXIBLE, FIXED_COLUMN_COUNT, FIXED_ROW_COUNT)

class GridLayoutGroup : public LayoutGroup {
 public:
  Setting<Vector2> cellSize{this, "cellSize", {100, 100}};
  Setting<Vector2> spacing{this, "spacing", {0, 0}};
  Setting<GridCorner> startCorner{this, "startCorner", GridCorner::UPPER_LEFT};
  Setting<GridAxis> startAxis{this, "startAxis", GridAxis::HORIZONTAL};
  Setting<GridConstraint> constraint{this, "constraint", GridConstraint::FLEXIBLE};
  Setting<std::int32_t> constraintCount{this, "constraintCount", 2};
  void Measure(Axis axis) override;
  void Arrange(Axis axis) override;

 private:
  int CountAlong(GridAxis axis) const;  // cells in one line; for FLEXIBLE, as many as fit the present size
};

// Makes its own element as large as what is in it.
VELDEN_ENUM(FitMode, UNCONSTRAINED, MIN_SIZE, PREFERRED_SIZE)
class ContentSizeFitter : public LayoutController {
 public:
  ContentSizeFitter();
  Setting<FitMode> horizontalFit{this, "horizontalFit", FitMode::UNCONSTRAINED};
  Setting<FitMode> verticalFit{this, "verticalFit", FitMode::UNCONSTRAINED};
  void Measure(Axis axis) override;
};

VELDEN_ENUM(AspectMode, NONE, WIDTH_CONTROLS_HEIGHT, HEIGHT_CONTROLS_WIDTH, FIT_IN_PARENT, ENVELOPE_PARENT)
class AspectRatioFitter : public LayoutController {
 public:
  AspectRatioFitter();
  Setting<AspectMode> aspectMode{this, "aspectMode", AspectMode::NONE};
  Setting<float> aspectRatio{this, "aspectRatio", 1};  // width divided by height
  void Arrange(Axis axis) override;
};

}  // namespace velden

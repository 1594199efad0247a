// The drawn map of the world behind the quest screens. It shows an area, and glides from one to another.
#pragma once
#include "engine/ui/canvas.h"

namespace velden {

class WorldMap : public Component {
 public:
  // Areas are numbered from 1, as in the chapters' rows; any other number shows the whole map.
  void Focus(std::uint32_t areaNo);
  void GlideTo(std::uint32_t areaNo);
  void FlyIn(std::uint32_t areaNo);  // from the whole map; the area's picture stays hidden
  void SetDimmed(bool isDimmed);     // for a list in front of it; also hides the area's picture
  bool IsMoving() const { return _time < _duration; }

  void LateUpdate() override;

 private:
  struct View {
    Vector2 center;  // on the sheet, from its middle
    float zoom = 1;
  };
  View ViewOf(std::uint32_t areaNo) const;
  View Current() const;
  void Move(View from, std::uint32_t areaNo, float seconds);
  void ShowAreaPicture(std::uint32_t areaNo) const;

  Part<GameObject> _sheet{this, "_sheet"};
  Part<CanvasGroup> _veil{this, "_veil"};
  PartList<GameObject> _areaThumbnails{this, "_areaThumbnailList"};  // each lies on its area
  Setting<float> _areaZoom{this, "_areaZoom", 1};
  Setting<Vector2> _areaPlace{this, "_areaPlace"};  // where to show an area, from the screen's middle
  View _from;
  std::uint32_t _areaNo = 0;
  float _time = 0, _duration = 0;
  bool _isDimmed = false;
};

}  // namespace velden

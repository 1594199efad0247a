// The drawn map of the world behind the quest screens. Its view rests on an area, or glides to another.
#pragma once
#include "engine/ui/canvas.h"

namespace velden {

class WorldMap : public Component {
 public:
  // Areas count from 1, as the chapters name them; any other number shows the whole map.
  void Focus(std::uint32_t areaNo);
  void GlideTo(std::uint32_t areaNo);
  void FlyIn(std::uint32_t areaNo);  // from the whole map; the area's picture stays hidden
  void SetDimmed(bool isDimmed);     // behind a list; the area's picture goes too
  bool IsMoving() const { return _time < _duration; }

  void LateUpdate() override;

 private:
  struct View {
    Vector2 center;  // of the sheet, from its middle
    float zoom = 1;
  };
  View ViewOf(std::uint32_t areaNo) const;
  View Current() const;
  void Move(View from, std::uint32_t areaNo, float seconds);
  void ShowAreaPicture(std::uint32_t areaNo) const;

  Part<GameObject> _sheet{this, "_sheet"};
  Part<CanvasGroup> _veil{this, "_veil"};
  PartList<GameObject> _areaThumbnails{this, "_areaThumbnailList"};  // each stands on its area
  Setting<float> _areaZoom{this, "_areaZoom", 1};
  Setting<Vector2> _areaPlace{this, "_areaPlace"};  // where on the screen an area is shown, from its middle
  View _from;
  std::uint32_t _areaNo = 0;
  float _time = 0, _duration = 0;
  bool _isDimmed = false;
};

}  // namespace velden

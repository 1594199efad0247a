// A city on the map of blessings, and the sparkles of the blessing in the map's middle.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"

namespace velden {

// Invisible until its emblem has loaded.
class CityButton : public Component {
 public:
  bool IsDone = false;
  void Set(const String& masterCityId, std::uint32_t rank);
  void SetUnlocked(bool isUnlocked);
  void SetSelected(bool isSelected) const { _selectedBackground->gameObject().SetActive(isSelected); }
  void SetLockAction(const Action<>& action) const;  // an empty action removes the lock
  void SetColor(Color color);
  Color GetBgColor() const { return _color; }
  Ref<Sprite> GetEmblemSprite() const { return _emblemBackground->sprite; }
  void Created() override;

 private:
  Task LoadEmblem(String masterCityId);
  void Show();

  Part<Image> _normalBackground{this, "_bgNormal"}, _emblemBackground{this, "_bgEmblem"},
      _selectedBackground{this, "_bgNowSelect"};
  Part<TextElement> _cityNameText{this, "_txtCityName"}, _blessingRankText{this, "_txtNum"};
  Part<Button> _lockButton{this, "_lockButton"};
  Ref<Sprite> _plainEmblem, _emblem;
  Color _color;
  std::uint32_t _rank = 0;
  bool _isUnlocked = false;
};

class BlessingSparkles : public Component {
 public:
  void Play(bool withBurst);  // the lasting effect, and perhaps the burst of a change
  void Stop();
  void DropEnded();

 private:
  Template<GameObject> _changeBurst{this, "_effectChangeObject"};
  Template<GameObject> _lastingEffect{this, "_effectSelectableObject"};
  std::vector<Ptr<GameObject>> _effects;
};

}  // namespace velden

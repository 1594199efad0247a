// The cities in a ring around the blessing of the one that is chosen.
#pragma once
#include "engine/motion/animator.h"
#include "roster/cities/city_button.h"

namespace velden {

struct CityBlessInfo;

class CityMap : public Component {
 public:
  static constexpr int CitySlotMax = 6;
  Action<std::int32_t> OnCityButtonClick, OnCityButtonLongPress;
  std::int32_t SelectedIndex = -1;  // -1 if none is selected
  bool IsDone = false;
  bool IsOverlapped = false;  // by the list of riders

  void Set(const std::vector<Ref<CityBlessInfo>>& cities, const String& currentMasterCityId);
  void SetChosen(std::int32_t index, bool isChosen);
  Ref<Sprite> GetCityEmblem(std::int32_t index) const { return _buttons[index]->GetEmblemSprite(); }
  void ResumeSparkles() const;
  void StopSparkles() const { _sparkles->Stop(); }
  void Update() override;

 private:
  CityButton& AddButton(int index, int slots);
  void BindPresses(CityButton& button, std::int32_t index);
  Task LoadBlessings();

  Part<GameObject> _cityButtons{this, "_objCitys"}, _cityLines{this, "_objCityLineGroup"};
  Part<Image> _blessImage{this, "_imgBless"}, _circleBless{this, "_circleBless"};
  Part<Animator> _animBless{this, "_animBless"};
  Part<BlessingSparkles> _sparkles{this, "_particleActionController"};
  Template<GameObject> _lineTemplate{this, "_linePrefab"};
  std::vector<Ptr<CityButton>> _buttons;
  Array<Ref<Sprite>> _blessingPictures;  // the one for no city, then one for each place
  std::int32_t _cityToColor = -1;        // the city whose color waits for the blessing's animation
};

}  // namespace velden

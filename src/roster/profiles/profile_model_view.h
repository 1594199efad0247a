// The model in a character's profile: a camera films it into the screen, where it is turned, moved, zoomed and tapped.
#pragma once
#include "engine/ui/image.h"
#include "engine/ui/input/toggle.h"
#include "engine/ui/text_element.h"
#include "frame/input/touch_operation.h"
#include "roster/profiles/profile_bundles.h"
#include "roster/views/parts/counters.h"

namespace velden {

class ModelHandle;
class ProfileModelCamera;
struct MasterTavrinCategoryRecord;

// A model is built when it is first shown, behind the loading indicator. One that fails leaves the view empty.
class ProfileModelView : public Component {
 public:
  enum class ViewMode { MOVE, TURN };
  static constexpr float SecondsToSettle = 1.25f;  // seconds in which hair and cloth come to rest
  static constexpr float MinFieldOfView = 10, DefaultFieldOfView = 20, MaxFieldOfView = 30;
  static constexpr std::uint32_t SliderSteps = 100;

  ProfileBundles bundles;
  Action<GameObject&> OnVoiceRiderShown;
  Action<> OnRiderTapped;

  void Setup(bool isRider);
  void ShowRider(const Ref<MasterRiderRecord>& rider);       // armed
  void ShowVoiceRider(const Ref<MasterRiderRecord>& rider);  // as at home
  void ShowTavrin(const Ref<MasterTavrinCategoryRecord>& category);
  void Hide();
  void DestroyModels();
  void ResetView();

  void LateUpdate() override;
  void Destroyed() override;

 private:
  void CreateTexture();
  void SetUpSlider();
  void ZoomIn(float degrees) const;
  void ResetCameraView() const;
  void BindViewTabs();
  void SelectTurnTab();
  void SwitchViewMode(ViewMode type);
  void OnModelTapped();

  Task BuildRider(Ref<MasterRiderRecord> rider);
  Task BuildVoiceRider(Ref<MasterRiderRecord> rider);
  Task BuildTavrin(Ref<MasterTavrinCategoryRecord> category);
  TaskOf<Ptr<GameObject>> PlaceWhenBuilt(Ref<ModelHandle> handle, Ptr<GameObject> anchor, float height, String name);
  template <class Controller>
  Task LoadMotions(Ptr<GameObject> model, bool isOnPlayersSide);
  Task RevealLater(Ptr<GameObject> model);
  void Reveal(GameObject& model);

  Part<Camera> _camera{this, "_camera"};
  Part<GameObject> _modelView{this, "_modelView"}, _dais{this, "_dais"};
  Part<RawImage> _charaTexture{this, "_charaTexture"};
  Part<GameObject> _riderAnchor{this, "_riderPosObj"}, _tavrinAnchor{this, "_monsterPosObj"};
  Part<TouchOperation> _modelTouch{this, "_touch3dCharaOpe"};
  Part<CountSlider> _scaleSlider{this, "_scaleSlider"};
  Part<Toggle> _moveTab{this, "_moveTab"}, _rotationTab{this, "_rotationTab"};
  Part<TextElement> _flickText{this, "_flickText"};

  Ptr<GameObject> _rider, _riderVoice, _tavrin;
  Ptr<ProfileModelCamera> _modelCamera;
  std::shared_ptr<RenderTarget> _texture;
  Vector3 _defaultCameraPos;
  ViewMode _viewMode = ViewMode::TURN;
  StartedTask _building;
};

}  // namespace velden

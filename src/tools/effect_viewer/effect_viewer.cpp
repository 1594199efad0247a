#include "tools/effect_viewer/effect_viewer.h"

#include "engine/ui/input/dropdown.h"
#include "frame/helpers/utility.h"
#include "master/riders/riders.h"
#include "models/devscenes/dev_scene.h"
#include "models/render/space_placeholder.h"
#include "storage/assets/asset_bundle_manager.h"
#include "tools/editor/talk_effect_utility.h"

namespace velden {

VELDEN_COMPONENT(TalkEffectCamera)
VELDEN_COMPONENT(TalkEffectViewer)

Task TalkEffectCamera::Setup(String resourceID, Ptr<GameObject> rootTransform, Ptr<RawImage> image) {
  if (_state == STATE::INIT) {
    _state = STATE::LOADING;
    Utility::ResourceLoad<TalkScriptProfiler>("UI/Talk/ScriptableObject/TalkScriptProfiler",
                                              Guard(this, [this](Ref<TalkScriptProfiler> loaded) {
                                                _talkScriptProfiler = loaded;
                                                _state = loaded ? STATE::LOADED : STATE::INIT;
                                              }));
  }
  co_await Until([this] { return _state != STATE::LOADING; });
  if (!_talkScriptProfiler || !rootTransform) co_return;
  auto& camera = *Get<TalkScriptCameraController>();
  camera.Profiler = _talkScriptProfiler;
  camera.CameraType = TalkScriptVariables::CAMERA_TYPE::DOUBLE;
  camera.StopCamera();
  camera.SetupCamera(resourceID, *rootTransform);
  camera.StartCamera();
  image->texture = camera.GetRenderTexture();
  _state = STATE::READY;
}

void TalkEffectViewer::Setup(const String& resourceID, GameObject& rootObject) {
  _camera->StartTask(_camera->Setup(resourceID, &rootObject, _imageObject.get()));
}

void TalkEffectViewer::Update() {
  constexpr float Anchors[] = {0.2125f, 0.7875f, 0.5f};  // by TalkPosition
  float x = Anchors[static_cast<int>(Position)];
  _imageObject->transform().anchorMin = {x, 0};
  _imageObject->transform().anchorMax = {x, 1};
}

class EffectViewerScene : public Component {
  void Created() override {
    _readContent = std::exchange(AssetBundleManager::readsContent, true);
    LoadTableFromContent(MasterRider::Instance());
    LoadTableFromContent(MasterRiderResource::Instance());
    std::vector<String> figures;
    for (auto& rider : MasterRiderResource::Instance().Records())
      if (Utility::CheckExistIDValue(rider.Id)) figures.push_back(rider.Id);
    _effects = TalkEffectUtility::AllEffectNames();
    _figure->SetOptions(Array<String>(std::move(figures)));
    _effect->SetOptions(Array<String>(std::vector<String>(_effects)));
    _place->SetOptions({"左", "右", "中"});
    _place->SetValueWithoutNotify(static_cast<int>(TalkPosition::CENTER));
    _figure->onValueChanged.Add([this](int) { ShowFigure(); });
    _effect->onValueChanged.Add([this](int) { ShowEffect(); });
    _place->onValueChanged.Add([this](int place) { _viewer->Position = static_cast<TalkPosition>(place); });
    ShowFigure();
  }
  void Destroyed() override { AssetBundleManager::readsContent = _readContent; }

  void ShowFigure() {
    auto row = MasterRiderResource::Instance().Get(_figure->Options()[_figure->Value()]);
    int choice = ++_choices;
    RiderModelCreate::CreateModel({row, RiderModelCreate::RIDER_MODEL_TYPE::TALK})
        ->SetCompletedAction(Guard(this, [this, choice, id = "pl_" + row->ResourceId](Ptr<GameObject> model) {
          if (choice == _choices) std::swap(model, _model);
          if (model) model->Destroy();  // the one before, or one that a later choice has overtaken
          if (choice != _choices || !_model) return;
          _viewer->Setup(id, *_model);
          ShowEffect();
        }));
  }
  void ShowEffect() {
    constexpr Vector3 Face{0, 1.5f, 0};
    if (_playing) std::exchange(_playing, nullptr)->Destroy();
    if (_effects.empty()) return;
    _playing = CreateInSpace(Templates::Find(_effects.at(_effect->Value())));
    _playing->transform.SetPosition(Face);
  }

  Layout<Dropdown> _figure{this, "_figure"}, _effect{this, "_effect"}, _place{this, "_place"};
  Layout<TalkEffectViewer> _viewer{this, "Viewer"};
  std::vector<String> _effects;
  Ptr<GameObject> _model, _playing;
  int _choices = 0;  // counts those of a figure
  bool _readContent = false;
};
VELDEN_COMPONENT(EffectViewerScene)

}  // namespace velden

#include "tools/talk_check/effect_viewer.h"

#include "basics/id.h"
#include "engine/ui/input/dropdown.h"
#include "frame/kit/tab_bar.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_loading.h"
#include "talk/effects/effect_loader.h"
#include "talk/effects/talk_effects.h"
#include "tools/editor/talk_effect_utility.h"
#include "tools/talk_check/talk_check_scene.h"

namespace velden {

VELDEN_COMPONENT(TalkEffectCamera)
VELDEN_COMPONENT(TalkEffectViewer)

Task TalkEffectCamera::Setup(String resourceID, Ptr<GameObject> model, Ptr<RawImage> image) {
  if (_state == STATE::INIT) {
    _state = STATE::LOADING;
    ResourceLoading::LoadLater<TalkViewSettings>("UI/Talk/ScriptableObject/TalkScriptProfiler",
                                                 Guard(this, [this](Ref<TalkViewSettings> loaded) {
                                                   _viewSettings = loaded;
                                                   _state = loaded ? STATE::LOADED : STATE::INIT;
                                                 }));
  }
  while (_state == STATE::LOADING) co_await NextFrame();
  if (!_viewSettings || !model) co_return;
  auto& camera = *Get<TalkCamera>();
  camera.Settings = _viewSettings;
  camera.CameraType = TalkScriptVariables::CAMERA_TYPE::DOUBLE;
  camera.StopCamera();
  camera.AimAtModel(resourceID, *model);
  camera.StartCamera();
  image->texture = camera.FilmIntoTexture();
  _state = STATE::READY;
}

void TalkEffectViewer::Setup(const String& resourceID, GameObject& model) {
  _camera->StartTask(_camera->Setup(resourceID, &model, _picture.get()));
}

void TalkEffectViewer::Update() {
  constexpr float Anchors[] = {0.2125f, 0.7875f, 0.5f};  // by TalkPosition
  float x = Anchors[static_cast<int>(Position)];
  _picture->transform().anchorMin = {x, 0};
  _picture->transform().anchorMax = {x, 1};
}

namespace {

// Where the figure's presets place an effect.
TalkEffectParameter PresetParameterOf(const String& effect, const GameObject& model) {
  for (int number = 0;; ++number) {
    TalkEffectPreset preset = ResolveTalkEffectPreset(model.name, ToText(number));
    if (preset.TalkEffectParameters.empty()) return {.PrefabName = effect};
    for (const TalkEffectParameter& parameter : preset.TalkEffectParameters)
      if (parameter.PrefabName == effect) return parameter;
  }
}

}  // namespace

// Lies beside the viewer. Shows any figure with any effect of the talks, which is repeated. Weather covers the whole
// picture.
class EffectViewerScene : public TalkCheckScene {
  void Created() override {
    TalkCheckScene::Created();
    std::vector<String> figures;
    for (auto& rider : MasterRiderResource::Instance().Records())
      if (IsId(rider.Id)) figures.push_back(rider.Id);
    for (auto& tavrin : MasterTavrinCategory::Instance().Records())
      if (tavrin.ResourceId != "0") figures.push_back(tavrin.Id + "(タヴリン)");
    std::vector<String> effects = TalkEffectUtility::AllEffectNames();
    TalkEffectLoader::Load(effects);
    _weathers =
        ResourceLoading::LoadNow<TalkScriptEffectIdTableAsset>("UI/Talk/ScriptableObject/TalkScriptBgEffectIdTable");
    _figure->SetOptions(Array<String>(std::move(figures)));
    _effect->SetOptions(Array<String>(std::move(effects)));
    _figure->onValueChanged.Add(Guard(this, [this](int) { ShowFigure(); }));
    _effect->onValueChanged.Add(Guard(this, [this](int) { StopEffect(); }));
    _place->onSelected.Add(Guard(this, [this](int place) {
      Get<TalkEffectViewer>()->Position =
          std::array{TalkPosition::LEFT, TalkPosition::CENTER, TalkPosition::RIGHT}.at(place);
    }));
    _place->Select(1);
    ShowFigure();
  }

  void ShowFigure() {
    TalkFigure figure = TalkFigure::Create(_figure->Options()[_figure->Value()]);
    _modelHandle = figure.modelHandle;
    _modelHandle->WhenCompleted(Guard(this, [this, figure](Ptr<GameObject> model) {
      if (_modelHandle == figure.modelHandle) {
        StopEffect();
        std::swap(model, _model);
      }
      if (model) model->Destroy();  // the last one, or one that a later choice has replaced
      if (_modelHandle != figure.modelHandle || !_model) return;
      TalkFigure::StartIdling(*_model);
      Get<TalkEffectViewer>()->Setup(figure.cameraId, *_model);
    }));
  }

  void StopEffect() {
    if (_playing) std::exchange(_playing, nullptr)->DestroyEffect();
  }

  void Update() override {
    if (_playing) return _playing->PlayEffect();  // again, when it has ended
    if (!_model || TalkEffectLoader::IsLoading()) return;
    const String& path = _effect->Options()[_effect->Value()];
    String name = path.Substring(path.LastIndexOf("/") + 1);
    if (std::ranges::count(_weathers->SceneEffectList, name, &TalkScriptNamedPath::path) == 0)
      _playing = _model->GetOrAdd<FigureEffects>()->PlayEffect("", PresetParameterOf(name, *_model));
    else if (auto file = TalkEffectLoader::FindTemplate(path))
      _playing = ScreenEffect::Instantiate(*file, *_weather, name);
  }

  Part<Dropdown> _figure{this, "_figure"}, _effect{this, "_effect"};
  Part<TabBar> _place{this, "_place"};
  Part<GameObject> _weather{this, "_weather"};
  Ref<TalkScriptEffectIdTableAsset> _weathers;
  Ref<ModelHandle> _modelHandle;
  Ptr<GameObject> _model;
  Ptr<TalkParticles> _playing;
};
VELDEN_COMPONENT(EffectViewerScene)

}  // namespace velden

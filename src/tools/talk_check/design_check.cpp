// ./run DesignCheck: a scene of the story set by hand, without a script, as its player would show it: up to three
// figures with their poses and faces, a background, the light, the cameras and a message.
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/player_text.h"
#include "engine/ui/theme.h"
#include "frame/kit/tab_bar.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "models/character/bones.h"
#include "models/character/motion_managers.h"
#include "models/character/rider_face.h"
#include "storage/assets/resource_loading.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"
#include "tools/editor/tag_panel.h"
#include "tools/explorer/file_explorer.h"
#include "tools/talk_check/talk_check_scene.h"

namespace velden {
namespace {

using LightType = TalkScriptUtility::LIGHT_TYPE;
using CameraType = TalkScriptVariables::CAMERA_TYPE;
using UnitType = TalkScriptUtility::FigureKind;

// An entry's index is its value; for faces, eyes and mouths the first is -1.
const Array<String> Poses{"通常", "喜び", "怒り", "悲しみ", "驚き", "照れ", "呆れる", "ダメージ", "笑う", "MAX"};
const Array<String> Faces{
    "モーションに合わせる", "通常", "喜び", "怒り", "悲しみ", "驚き", "照れ", "呆れる", "ダメージ", "笑う", "MAX"};
const Array<String> EyeDirections{"まっすぐ", "null", "null", "左", "右", "null", "上", "下", "MAX"};

// The ones that scripts can choose.
Array<String> ChoicesOfFaceTag(std::size_t argument) {
  std::vector<String> names;
  for (const ParamChoice& choice : ChoicesOf(PanelOfKeyword("charaFace").params[argument], {}))
    names.push_back(choice.text);
  return Array<String>(std::move(names));
}

// Some entries have no motion or face of their own.
template <class Member>
Member KnownOr(int value, Member otherwise) {
  return NameOf(Member(value)).IsNull() ? otherwise : Member(value);
}

}  // namespace

class ScriptDesignCheckScene : public TalkCheckScene {
 public:
  void Created() override;

 private:
  struct Figure {
    Ptr<GameObject> model;
    int loads = 0;  // loads so far; shows whether another model was requested while one was loading
    bool isLowPriority = false;
  };

  Task SetUp();
  void ConnectControls();
  void ToggleSettings();
  void LoadModel(TalkPosition position);
  void StandModel(TalkPosition position, GameObject& model, const TalkFigure& figure);
  void DeleteModel(TalkPosition position);
  void ChangePriority(TalkPosition position, bool isLow);
  void ApplyPose(const Ptr<GameObject>& model) const;
  void ChangeCameraType(CameraType type);
  Task ChooseBackground();
  void ShowBackground();
  void ShowMessage(bool isShown) const;

  TalkPosition ChosenPosition() const {
    return std::array{TalkPosition::LEFT, TalkPosition::CENTER, TalkPosition::RIGHT}.at(_place->Selected());
  }
  Figure& FigureAt(TalkPosition position) { return _figures.at(static_cast<std::size_t>(position)); }

  Part<Animator> _settingWindowAnimator{this, "settingWindowAnim"};
  Part<Button> _detailButton{this, "_detailButton"};
  Part<TabBar> _place{this, "_place"};
  Part<InputField> _modelInput{this, "modelInput"};
  Part<Button> _loadButton{this, "_loadButton"}, _deleteButton{this, "_deleteButton"}, _poseButton{this, "_poseButton"};
  Part<Toggle> _priority{this, "_priority"};
  Part<Dropdown> _poseSelected{this, "poseSelected"}, _faceSelection{this, "faceSelection"},
      eyeSelection{this, "eyeSelection"}, eyeDirectionSelection{this, "eyeDirectionSelection"},
      mouthSelection{this, "mouthSelection"};
  Part<Button> _referenceButton{this, "_referenceButton"}, _changeButton{this, "_changeButton"};
  Part<TextElement> _bgPathText{this, "bgPathText"};
  Part<InputField> _bgSizeX{this, "bgSizeX"}, _bgSizeY{this, "bgSizeY"}, _bgOffsetX{this, "bgOffsetX"},
      bgOffsetY{this, "bgOffsetY"};
  Part<TabBar> _camera{this, "_camera"}, _light{this, "_light"};
  Part<Toggle> _message{this, "_message"};
  Part<ResourceFileExplorer> _fileExplorer{this, "fileExplorer"};

  Ptr<TalkScriptManager> _scriptPlayer;
  Ptr<TalkScriptView> _view;
  std::array<Figure, 3> _figures;
  Ref<Sprite> _background;
  Ptr<GameObject> _backgroundPlace;  // around the background, which always fills it
  bool _areSettingsOpen = false;
};
VELDEN_COMPONENT(ScriptDesignCheckScene, "TalkScriptDesignCheckController")

void ScriptDesignCheckScene::Created() {
  TalkCheckScene::Created();
  for (auto& [list, choices] :
       std::initializer_list<std::pair<Dropdown*, Array<String>>>{{_poseSelected.get(), Poses},
                                                                  {_faceSelection.get(), Faces},
                                                                  {eyeSelection.get(), ChoicesOfFaceTag(2)},
                                                                  {eyeDirectionSelection.get(), EyeDirections},
                                                                  {mouthSelection.get(), ChoicesOfFaceTag(4)}})
    list->SetOptions(choices);
  StartTask(SetUp());
}

Task ScriptDesignCheckScene::SetUp() {
  constexpr float TextSize = 44;
  LoadingHold loading;
  _scriptPlayer = TalkScriptManager::Instance();
  while (!_scriptPlayer->View) co_await NextFrame();
  _view = _scriptPlayer->View;
  _view->ResetForScript();
  _view->Show();
  _view->fullScreenAnimator->Play("Wait");
  _view->talkControlAnimator->Play("Wait");
  for (TalkPosition position : {TalkPosition::LEFT, TalkPosition::RIGHT, TalkPosition::CENTER})
    _view->StandAt(position)->panelAnim->Play("Stay");
  _backgroundPlace = _view->backgroundAnimator->gameObject().NewChild("BackgroundPlace");
  _backgroundPlace->transform.Stretch();
  _view->backgroundImage->gameObject().SetParent(_backgroundPlace.get());
  _view->SetTextLayout(TextSize, ChildAlignment::UPPER_LEFT);
  _view->SetText("可愛く映してください\r\nよろしくおねがいします！\r\n");
  _view->SetTalkerName("アオイ", TalkScriptVariables::DefaultTalkerNameColor);
  _view->talkerNameFrame->color = theme::Navy;
  ShowMessage(true);
  ConnectControls();
  _camera->Select(static_cast<int>(CameraType::DOUBLE));
}

void ScriptDesignCheckScene::ConnectControls() {
  OnClick(_detailButton, [this] { ToggleSettings(); });
  OnClick(_loadButton, [this] { LoadModel(ChosenPosition()); });
  OnClick(_deleteButton, [this] { DeleteModel(ChosenPosition()); });
  OnClick(_poseButton, [this] { ApplyPose(FigureAt(ChosenPosition()).model); });
  OnClick(_referenceButton, &ScriptDesignCheckScene::ChooseBackground);
  OnClick(_changeButton, [this] { ShowBackground(); });
  _place->onSelected.Add(
      Guard(this, [this](int) { _priority->SetIsOnWithoutNotify(FigureAt(ChosenPosition()).isLowPriority); }));
  _priority->onValueChanged.Add(Guard(this, [this](bool isLow) { ChangePriority(ChosenPosition(), isLow); }));
  _camera->onSelected.Add(Guard(this, [this](int type) { ChangeCameraType(CameraType(type)); }));
  _light->onSelected.Add(
      Guard(this, [this](int type) { _view->SetLightSetting(LightType(type), *_scriptPlayer->ViewSettings); }));
  _message->onValueChanged.Add(Guard(this, [this](bool isShown) { ShowMessage(isShown); }));
}

void ScriptDesignCheckScene::ToggleSettings() {
  _areSettingsOpen = !_areSettingsOpen;
  _settingWindowAnimator->SetTrigger(_areSettingsOpen ? "IN" : "OUT");
}

void TellOfUnknown(const String& name) {
  Tell("確認", Format("「{0}」というキャラクターや画像はありません。", PlainText(name)));
}

// A name that isn't a figure's is the path of a picture, which is shown flat.
void ScriptDesignCheckScene::LoadModel(TalkPosition position) {
  String name = _modelInput->Text().Trim();
  TalkFigure figure = TalkFigure::Create(name);
  if (!figure.modelHandle && (name.Contains("敵") || name.Contains("タヴリン"))) return TellOfUnknown(name);
  int load = ++FigureAt(position).loads;
  if (figure.modelHandle)
    return figure.modelHandle->WhenCompleted(Guard(this, [=, this](Ptr<GameObject> model) {
      if (!model) return;
      if (load == FigureAt(position).loads)
        StandModel(position, *model, figure);
      else
        model->Destroy();
    }));
  auto show = [=, this](Ref<Sprite> sprite) {
    if (load != FigureAt(position).loads) return;
    if (!sprite) return TellOfUnknown(name);
    DeleteModel(position);
    _view->ShowSilhouette(position, sprite);
  };
  ResourceLoading::FetchSprite(name, Guard(this, show), 1, /*warnsIfMissing=*/false);
}

void ScriptDesignCheckScene::StandModel(TalkPosition position, GameObject& model, const TalkFigure& figure) {
  DeleteModel(position);
  FigureAt(position).model = &model;
  const TalkStand& stand = *_view->StandAt(position);
  PutAtOriginOf(stand.anchor, model);
  stand.camera->AimAtModel(figure.cameraId, model);
  stand.camera->StartCamera();
  _view->ShowFilmed(position, figure.type);
  TalkFigure::StartIdling(model);
}

void ScriptDesignCheckScene::DeleteModel(TalkPosition position) {
  Figure& figure = FigureAt(position);
  ++figure.loads;
  if (figure.model) std::exchange(figure.model, nullptr)->Destroy();
  const TalkStand& stand = *_view->StandAt(position);
  stand.camera->StopCamera();
  stand.panel->Hide();
}

void ScriptDesignCheckScene::ChangePriority(TalkPosition position, bool isLow) {
  constexpr std::int32_t LowOrder = 30, Order = 40;
  FigureAt(position).isLowPriority = isLow;
  _view->StandAt(position)->canvas->sortingOrder = (isLow ? LowOrder : Order) + static_cast<std::int32_t>(position);
  _view->PanelImageAt(position)->color = isLow ? _scriptPlayer->ViewSettings->dimmedCharaColor : Color{};
}

void ScriptDesignCheckScene::ApplyPose(const Ptr<GameObject>& model) const {
  auto* motion = model ? model->Get<RiderTalkMotionManager>() : nullptr;
  if (!motion) return;
  motion->PlayMotion(KnownOr(_poseSelected->Value(), RiderTalkMotionManager::MOTION_INDEX::TALK_WAIT));
  for (RiderFace* face : model->GetInChildren<RiderFace>()) {
    face->SetFace(KnownOr(_faceSelection->Value() - 1, RiderFace::FACE::NONE));
    face->SetEyeDirection(KnownOr(eyeDirectionSelection->Value(), RiderGaze::STRAIGHT));
    face->SetEyes(KnownOr(eyeSelection->Value() - 1, EyeShape::NONE));
    face->SetMouth(KnownOr(mouthSelection->Value() - 1, MouthShape::NONE));
  }
}

void ScriptDesignCheckScene::ChangeCameraType(CameraType type) {
  _scriptPlayer->Variables.cameraType = type;
  _view->ApplyCameraType();
}

Task ScriptDesignCheckScene::ChooseBackground() {
  String id = co_await AskExplorer(Ptr<ResourceFileExplorer>(_fileExplorer.get()), TalkResource::BG);
  if (id.IsNullOrEmpty()) co_return;
  String path = ResourceFileExplorer::PathOf(TalkResource::BG, id);
  Log::Debug("open BG:" + path);
  _bgPathText->text = path;
  auto sprite = co_await ResourceLoading::LoadSprite(path);
  if (!sprite) co_return;
  _background = sprite;
  ShowBackground();
}

void ScriptDesignCheckScene::ShowBackground() {
  auto number = [](const Part<InputField>& field) { return TalkScriptUtility::FirstFloat(field->Text().view()); };
  Image& image = *_view->backgroundImage;
  image.sprite = _background;
  if (_background) {
    image.color = Color{};
    image.Get<AspectRatioFitter>()->aspectRatio = _background->width / _background->height;
  }
  _backgroundPlace->transform.scale = {number(_bgSizeX), number(_bgSizeY), 1};
  _backgroundPlace->transform.anchoredPosition = {number(_bgOffsetX), number(bgOffsetY)};
}

void ScriptDesignCheckScene::ShowMessage(bool isShown) const {
  if (isShown)
    _view->OpenTextWindow(0, 1);
  else
    _view->CloseTextWindow(0);
}

}  // namespace velden

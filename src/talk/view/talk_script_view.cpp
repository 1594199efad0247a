#include "talk/view/talk_script_view.h"

#include "models/character/monster_blinking.h"
#include "models/character/rider_face.h"
#include "sound/players/sound_player.h"
#include "sound/players/stream_player.h"
#include "talk/player/talk_script_manager.h"

namespace velden {

VELDEN_COMPONENT(TalkScriptView)

namespace {
constexpr std::int32_t FirstPanelOrder = 40;

template <class Request>
void StopAllRows(Request* request) {
  if (!request || !request->Table()) return;
  for (auto& row : request->Table()->rows) request->Stop(row->soundNumber);
}

// By TalkPosition.
std::array<float, 3> PanelOffsets(const TalkViewSettings& settings, TalkScriptVariables::CAMERA_TYPE type) {
  switch (type) {
    case TalkScriptVariables::CAMERA_TYPE::SINGLE:
      return {settings.LeftCharacterPanelOffset_1, settings.RightCharacterPanelOffset_1,
              settings.CenterCharacterPanelOffset_1};
    case TalkScriptVariables::CAMERA_TYPE::DOUBLE:
      return {settings.LeftCharacterPanelOffset_2, settings.RightCharacterPanelOffset_2,
              settings.CenterCharacterPanelOffset_2};
    case TalkScriptVariables::CAMERA_TYPE::TRIPLE:
      return {settings.LeftCharacterPanelOffset_3, settings.RightCharacterPanelOffset_3,
              settings.CenterCharacterPanelOffset_3};
  }
  return {-1, -1, -1};
}

void AnchorPanel(Transform& panel, float x) {
  panel.anchorMin = {x, 0};
  panel.anchorMax = {x, 1};
}
}  // namespace

void TalkScriptView::ResetForScripts(TalkScriptManager& player) {
  _scriptPlayer = &player;
  _stands = {{characterPosLeft.get(), characterPanelAnimLeft.get(), characterCanvasLeft.get(),
              characterCameraLeft.get(), nullptr},
             {characterPosRight.get(), characterPanelAnimRight.get(), characterCanvasRight.get(),
              characterCameraRight.get(), nullptr},
             {characterPosCenter.get(), characterPanelAnimCenter.get(), characterCanvasCenter.get(),
              characterCameraCenter.get(), nullptr}};
  for (std::int32_t order = FirstPanelOrder; TalkStand & stand : _stands) {
    stand.canvas->sortingOrder = order++;
    stand.panel = stand.panelAnim->gameObject().GetOrAdd<TalkRenderingPanel>();
    stand.panel->Setup(player, stand.camera->FilmIntoTexture());
  }
  SetText("");
  SetTalkerName("", TalkScriptVariables::DefaultTalkerNameColor);
  SetLightSetting(TalkScriptUtility::LIGHT_TYPE::DAY, *player.ViewSettings);
  for (Button* area : {touchButton.get(), pageBackground->Get<Button>()}) {
    if (!area) continue;
    area->onClick.Clear();
    OnClick(area, &TalkScriptView::OnClickedTouch);
  }
}

void TalkScriptView::ResetForScript() {
  WasTouched = IsChoiceSelected = false;
  selectBlock->SetActive(false);
  figuresAnimator->Play("Stay");
  for (TalkStand& stand : _stands) {
    stand.camera->Settings = _scriptPlayer->ViewSettings;
    AnchorPanel(stand.panelAnim->transform(), 0.5f);
  }
  ApplyCameraType();
  backgroundImage->sprite = crystalImage->sprite = nullptr;
  backgroundImage->color = Color{0, 0, 0, 1};
  backgroundImage->isGray = false;
  backgroundFadeImage->color = Color{0, 0, 0, 0};
  crystalImage->gameObject().SetActive(false);
}

void TalkScriptView::Show() {
  isShown = true;
  SetLight(true);
  for (GameObject* part : {sceneUi.get(), figureBackgroundCanvas.get(), &talkCamera->gameObject()})
    part->SetActive(true);
  pageCanvas->gameObject().SetActive(false);
  talkLog->Play("Wait");
  logPanel->SetActive(false);
  talkControlAnimator->Play("In");
  for (TalkStand& stand : _stands) stand.panelAnim->Play("Wait", 0, 1);
  arrowShakeAnimator->gameObject().SetActive(IsShake());
  arrowAnimator->gameObject().SetActive(!IsShake());
  for (TextElement* text : {talkText.get(), talkTextNoFrame.get()}) text->style->isItalic = IsShake();
}

void TalkScriptView::Hide() {
  isShown = false;
  SetLight(false);
  for (TalkStand& stand : _stands) stand.camera->StopCamera();
  for (GameObject* part :
       {sceneUi.get(), figureBackgroundCanvas.get(), &talkCamera->gameObject(), &pageCanvas->gameObject()})
    part->SetActive(false);
}

bool TalkScriptView::IsShake() const { return _scriptPlayer->Collaboration() == TalkCollaboration::SHAKE; }

const TalkStand* TalkScriptView::StandAt(TalkPosition position) const {
  auto index = static_cast<std::size_t>(position);
  return index < _stands.size() ? &_stands[index] : nullptr;
}

void TalkScriptView::ShowFilmed(TalkPosition position, TalkScriptUtility::FigureKind kind) {
  if (auto* stand = StandAt(position)) stand->panel->ShowFilmed(kind);
}

void TalkScriptView::ShowSilhouette(TalkPosition position, const Ref<Sprite>& sprite) {
  if (auto* stand = StandAt(position)) stand->panel->ShowSilhouette(sprite);
}

RawImage* TalkScriptView::PanelImageAt(TalkPosition position) const {
  auto* stand = StandAt(position);
  return stand ? stand->panel->rawImage.get() : nullptr;
}

TalkScriptUtility::FigureKind TalkScriptView::FigureKindAt(TalkPosition position) const {
  auto* stand = StandAt(position);
  return stand ? stand->panel->Kind() : TalkScriptUtility::FigureKind::NONE;
}

// If the type is unknown, the panels stay where they are.
void TalkScriptView::ApplyCameraType() {
  auto type = _scriptPlayer->Variables.cameraType;
  std::array<float, 3> offsets = PanelOffsets(*_scriptPlayer->ViewSettings, type);
  for (std::size_t i = 0; i < _stands.size(); ++i) {
    _stands[i].camera->CameraType = type;
    Transform& panel = _stands[i].panelAnim->transform();
    if (!NameOf(type).IsNull()) AnchorPanel(panel, offsets[i]);
    panel.sizeDelta = {ScreenHeight, 0};
  }
  FitSilhouettes();
}

void TalkScriptView::FitSilhouettes() {
  for (TalkStand& stand : _stands) stand.panel->FitSilhouette();
}

void TalkScriptView::SetLight(bool isOn) {
  sceneLight->SetEnabled(isOn);
  sceneLight->gameObject().SetActive(isOn);
}

void TalkScriptView::SetLightSetting(TalkScriptUtility::LIGHT_TYPE lightType, const TalkViewSettings& settings) {
  auto shine = [this](Color color, float intensity, Vector3 degrees) {
    sceneLight->color = color;
    sceneLight->intensity = intensity;
    sceneLight->transform().rotation = Quaternion::FromEuler(degrees);
  };
  switch (lightType) {
    case TalkScriptUtility::LIGHT_TYPE::DAY:
      return shine(settings.lightColorDay, settings.lightIntensityDay, settings.lightRotationDay);
    case TalkScriptUtility::LIGHT_TYPE::EVENING:
      return shine(settings.lightColorEvening, settings.lightIntensityEvening, settings.lightRotationEvening);
    case TalkScriptUtility::LIGHT_TYPE::NIGHT:
      return shine(settings.lightColorNight, settings.lightIntensityNight, settings.lightRotationNight);
  }
}

void TalkScriptView::PlayItemAnim(const String& animName, ITEM_TYPE itemType) {
  itemImage->SetEnabled(itemType == ITEM_TYPE::BASIC && itemImage->sprite);
  if (itemType == ITEM_TYPE::EMBLEM)
    talkEmblem->ShowEmblem();
  else
    talkEmblem->HideEmblem();
  if (!animName.IsNullOrEmpty()) itemAnimator->Play(animName);
}

void TalkScriptView::PauseFaces() {
  for (TalkStand& stand : _stands) {
    for (RiderFace* face : stand.anchor->GetInChildren<RiderFace>()) {
      face->TellAnimatorOfLips(false);
      face->FreezeFace();
    }
    if (auto eyes = stand.anchor->GetInChildren<MonsterBlinking>(); !eyes.empty()) eyes.front()->PauseBlink();
  }
}

void TalkScriptView::ResumeFaces() {
  for (TalkStand& stand : _stands) {
    for (RiderFace* face : stand.anchor->GetInChildren<RiderFace>()) {
      if (face->IsLipSyncing()) face->TellAnimatorOfLips(true);
      face->UnfreezeFace();
    }
    if (auto eyes = stand.anchor->GetInChildren<MonsterBlinking>(); !eyes.empty()) eyes.front()->ResumeBlink();
  }
}

void TalkScriptView::CoverInBlack() {
  fullScreenImage->color = Color{0, 0, 0, 1};
  fullScreenAnimator->Play("Stay");
}

void TalkScriptView::DestroySoundObjects(SoundStop stop) {
  for (auto& child : soundObjects->children()) {
    if (child->IsDoomed()) continue;
    StopAllRows(child->Get<SoundPlayer>());
    if (!stop.keepsStreams) StopAllRows(child->Get<StreamPlayer>());
    child->Destroy();
  }
}

void TalkScriptView::ClearButtonActions() {
  for (Button* button : {autoButton.get(), logButton.get(), skipButton.get(), logEndButton.get()})
    button->onClick.Clear();
}

void TalkScriptView::ShowAuto(bool isOn) {
  autoButton->Get<Animator>()->Play(isOn ? "AutoStart" : "Wait");
  SetArrowAnimParam("Auto", isOn);
  autoArrow->SetActive(isOn);
  autoButtonText->text = isOn ? "オートOFF" : "オート";
}

void TalkScriptView::ShowForcedAuto(bool isOn) {
  autoButton->gameObject().SetActive(!isOn);
  if (!isOn) ShowAuto(_scriptPlayer->Variables.isAuto);
  if (auto* label = ComponentOfPart<TextElement>(autoArrow->Find("Text")))
    label->text = isOn ? "強制オート" : "オート中";
}

void TalkScriptView::OpenLog() {
  logPanel->SetActive(true);
  talkLog->Play("In");
  talkLog->Advance(0);
  LayoutController::Rebuild(talkLog->transform());
  logScroll->StopMovement();
  logScroll->SetVerticalNormalizedPosition(0);
}

void TalkScriptView::CloseLog() {
  talkLog->Play("Out");
  logPanel->SetActive(false);
}

}  // namespace velden

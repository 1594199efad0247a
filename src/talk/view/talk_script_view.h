// The parts of the talk scene. The player and the tags use them directly. UI/Talk/Prefab/TalkStage has what is shown
// behind the text window, and TalkScriptObject adds the window, the controls, the pages, the cover and the backlog.
#pragma once
#include "engine/motion/animator.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/space/lighting.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/layout.h"
#include "talk/player/talk_script_variables.h"
#include "talk/player/talk_view_settings.h"
#include "talk/tags/talk_camera.h"
#include "talk/tags/talk_emblem.h"
#include "talk/view/talk_log_entry.h"
#include "talk/view/talk_rendering_panel.h"

namespace velden {

class TalkScriptManager;

// What belongs to one of the three positions: a model stands under `anchor`, and `panel` shows what `camera` films.
struct TalkStand {
  GameObject* anchor;
  Animator* panelAnim;
  Canvas* canvas;
  TalkCamera* camera;
  TalkRenderingPanel* panel;
};

class TalkScriptView : public Component {
 public:
  enum class ITEM_TYPE { BASIC, EMBLEM };
  static constexpr float ScreenHeight = 1920;  // also the width of the character panels
  static constexpr std::int32_t InfoWindowType = 3;

  void ResetForScripts(TalkScriptManager& player);  // call it before a series of scripts
  void ResetForScript();
  void Show();
  void Hide();

  // The stage.
  const TalkStand* StandAt(TalkPosition position) const;  // null: there is no such position
  void ShowFilmed(TalkPosition position, TalkScriptUtility::FigureKind kind);
  void ShowSilhouette(TalkPosition position, const Ref<Sprite>& sprite);
  RawImage* PanelImageAt(TalkPosition position) const;
  TalkScriptUtility::FigureKind FigureKindAt(TalkPosition position) const;
  void ApplyCameraType();  // applies the script's type to the cameras, the panels and the silhouettes
  void FitSilhouettes();
  void SetLight(bool isOn);
  void SetLightSetting(TalkScriptUtility::LIGHT_TYPE lightType, const TalkViewSettings& settings);
  void PlayItemAnim(const String& animName, ITEM_TYPE itemType);  // an empty name plays nothing
  void PauseFaces();
  void ResumeFaces();
  void CoverInBlack();
  bool IsFading() const { return !fullScreenAnimator->IsIn("Wait") && !fullScreenAnimator->IsIn("Stay"); }
  struct SoundStop {
    bool keepsStreams;
  };
  void DestroySoundObjects(SoundStop stop);

  // The text window.
  void OpenTextWindow(std::int32_t windowType, std::int32_t nameStyle);
  void CloseTextWindow(std::int32_t windowType);
  void CloseAnyTextWindow();
  void ForgetClosing();
  bool IsTextWindowClosed() const { return talkWindowAnimator->IsIn("Wait"); }
  bool IsTextWindowClosing() const { return _isWindowClosing; }
  const String& Text() const { return _text; }
  void SetText(const String& text);  // line breaks at its end are not shown: they would move a centered text
  void SetTextLayout(float fontSize, ChildAlignment anchor);
  void SetTalkerName(const String& name, Color color);
  void LogAndClearText();  // the window's text becomes an entry of the backlog, unless it is blank
  void SetArrowAnimParam(const String& name, bool value);

  // The controls.
  void ClearButtonActions();
  void ShowAuto(bool isOn);
  void ShowForcedAuto(bool isOn);
  void OpenLog();
  void CloseLog();
  void OnClickedTouch() { WasTouched = true; }
  void OnClickedChoiceButton() { IsChoiceSelected = true; }
  void ForgetTouch() { WasTouched = false; }

  bool isShown = false;
  bool WasTouched = false;  // a touch has come in this frame
  bool IsChoiceSelected = false;

  Part<Camera> talkCamera{this, "talkCamera"};
  Part<Camera> backgroundCamera{this, "talkBGCamera"};
  Part<Light> sceneLight{this, "lightObj"};
  Part<GameObject> sceneUi{this, "talkSceneUIObject"};
  Part<GameObject> figureBackgroundCanvas{this, "charaBGCanvas"};
  Part<GameObject> soundObjects{this, "soundPos"};

  Part<Image> backgroundImage{this, "backGroundImage"};
  Part<Image> backgroundFadeImage{this, "backGroundFadeImage"};
  Part<Image> crystalImage{this, "crystalImage"};
  Part<Image> vignetteImage1{this, "vignetteImage1"};
  Part<Image> vignetteImage2{this, "vignetteImage2"};
  Part<Image> vignetteBackground{this, "vignetteBgImage"};
  Part<Image> flashImage{this, "flushImage"};
  Part<Animator> backgroundAnimator{this, "backGroundAnim"};
  Part<Animator> vignetteAnimator{this, "vignetteAnimator"};
  Part<Animator> flashAnimator{this, "flushAnim"};

  Part<Canvas> talkEffectCanvas{this, "talkEffectCanvas"};
  Part<Animator> itemAnimator{this, "itemAnim"};
  Part<GameObject> itemBackground{this, "ItemImageBG"};
  Part<GameObject> itemEffectBlock{this, "ItemEffectBlock"};
  Part<Image> itemImage{this, "itemImage"};
  Part<Image> fullScreenImage2D{this, "fullScreenImage2D"};
  OptionalPart<GameObject> effectCanvas{this, "BgEffectCanvasObject"};
  Part<TalkEmblem> talkEmblem{this, "TalkEmblemController"};

  Part<GameObject> characterStandBy{this, "characterStandBy"};
  Part<GameObject> characterPosLeft{this, "characterPosLeft"};
  Part<GameObject> characterPosCenter{this, "characterPosCenter"};
  Part<GameObject> characterPosRight{this, "characterPosRight"};
  Part<Animator> figuresAnimator{this, "figuresAnim"};  // lifts all panels above the answers
  Part<Animator> characterPanelAnimLeft{this, "characterPanelAnimLeft"};
  Part<Animator> characterPanelAnimCenter{this, "characterPanelAnimCenter"};
  Part<Animator> characterPanelAnimRight{this, "characterPanelAnimRight"};
  Part<Canvas> characterCanvasLeft{this, "characterCanvasLeft"};
  Part<Canvas> characterCanvasCenter{this, "characterCanvasCenter"};
  Part<Canvas> characterCanvasRight{this, "characterCanvasRight"};
  Part<TalkCamera> characterCameraLeft{this, "characterCameraLeft"};
  Part<TalkCamera> characterCameraCenter{this, "characterCameraCenter"};
  Part<TalkCamera> characterCameraRight{this, "characterCameraRight"};

  Part<Animator> talkWindowAnimator{this, "talkWindowAnim"};
  Part<Animator> arrowAnimator{this, "arrowAnim"};
  Part<Animator> arrowShakeAnimator{this, "arrowShakeAnim"};
  Part<Animator> titleAnimator{this, "titleAnim"};
  Part<TextElement> talkerNamePlate{this, "talkerNamePlate"};
  Part<TextElement> talkText{this, "talkText"};
  Part<TextElement> talkTextNoFrame{this, "talkTextNoFrame"};
  Part<TextElement> titleText{this, "titleText"};
  Part<TextElement> titleEffectText{this, "titleTextEf"};
  Part<Image> talkerNameFrame{this, "talkerNamePlateFrm"};
  Part<GameObject> autoArrow{this, "autoArrow"};
  Part<GameObject> selectBlock{this, "selectBlock"};
  PartList<Button> answerButtons{this, "selection"};

  Part<Animator> talkControlAnimator{this, "talkControlAnim"};
  Part<Animator> talkLog{this, "talkLog"};
  Part<Button> autoButton{this, "autoButton"};
  Part<Button> logButton{this, "logButton"};
  Part<Button> skipButton{this, "skipButton"};
  Part<Button> touchButton{this, "touchButton"};
  Part<Button> logEndButton{this, "logEndButton"};
  Part<TextElement> autoButtonText{this, "autoButtonTxt"};
  Part<ScrollRect> logScroll{this, "dialogScroll"};
  Part<GameObject> logInsertBlock{this, "logInsertBlock"};
  Part<GameObject> logPanel{this, "fadePanelCanvas"};
  Template<TalkLogEntry> logTemplate{this, "logPrefab", "UI/Talk/Prefab/TalkLogEntry"};

  Part<Image> fullScreenImage{this, "fullScreenImage"};
  Part<Animator> fullScreenAnimator{this, "fullScreenAnim"};

  Part<Canvas> pageCanvas{this, "prepCanvas"};
  Part<Image> pageBackground{this, "prepBg"};
  Part<Button> pageButton{this, "prepButton"};
  Part<Animator> pageButtonAnimator{this, "prepButtonAnim"};
  OptionalPart<Animator> pageArrowAnimator{this, "prepArrowAnim"};
  PartList<TextElement> pageTexts{this, "prepText", 3};  // each with its animator

 private:
  bool IsShake() const;

  TalkScriptManager* _scriptPlayer = nullptr;  // owns the view
  std::vector<TalkStand> _stands;              // by TalkPosition
  String _text = "";
  ChildAlignment _textAnchor = ChildAlignment::UPPER_LEFT;
  bool _isWindowClosing = false;
};

}  // namespace velden

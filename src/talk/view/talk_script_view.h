// The parts of the talk scene, which the player and the tags reach directly. UI/Talk/Prefab/TalkStage has what is shown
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
#include "talk/tags/talk_camera_controller.h"
#include "talk/tags/talk_emblem_controller.h"
#include "talk/view/talk_log_entry.h"
#include "talk/view/talk_rendering_panel.h"

namespace velden {

class TalkScriptManager;

// What belongs to one of the three positions: a model stands under `anchor`, and `panel` shows what `camera` films.
struct TalkStand {
  GameObject* anchor;
  Animator* panelAnim;
  Canvas* canvas;
  TalkScriptCameraController* camera;
  TalkScriptRenderingPanelController* panel;
};

class TalkScriptView : public Component {
 public:
  enum class ITEM_TYPE { BASIC, EMBLEM };
  static constexpr float ScreenHeight = 1920;  // also the width of the character panels
  static constexpr std::int32_t InfoWindowType = 3;

  void ResetForSeries(TalkScriptManager& player);  // for a series of runs
  void ResetForRun();
  void On();
  void Off();

  // The stage.
  const TalkStand* StandAt(TalkPosition position) const;  // null: there is no such position
  void ShowFilmed(TalkPosition position, TalkScriptUtility::UNIT_TYPE unitType);
  void ShowSilhouette(TalkPosition position, const Ref<Sprite>& sprite);
  RawImage* GetRawImage(TalkPosition position) const;
  TalkScriptUtility::UNIT_TYPE FigureKindAt(TalkPosition position) const;
  void ApplyCameraType();  // the variables': to the cameras, the panels' places and the silhouettes
  void FitSilhouettes();
  void SetLight(bool isOn);
  void SetLightSetting(TalkScriptUtility::LIGHT_TYPE lightType, const TalkViewSettings& settings);
  void PlayItemAnim(const String& animName, ITEM_TYPE itemType);  // an empty name plays nothing
  void PauseFaces();
  void ResumeFaces();
  void CoverInBlack();
  bool IsFading() const { return !fullScreenAnim->IsIn("Wait") && !fullScreenAnim->IsIn("Stay"); }
  struct SoundStop {
    bool keepsStreams;
  };
  void DestroySoundObjects(SoundStop stop);

  // The text window.
  void OpenTextWindow(std::int32_t windowType, std::int32_t nameStyle);
  void CloseTextWindow(std::int32_t windowType);
  void CloseAnyTextWindow();
  void ForgetClosing();
  bool IsTextWindowClosed() const { return talkWindowAnim->IsIn("Wait"); }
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

  bool isViewOn = false;
  bool WasTouched = false;  // a touch has come in this frame
  bool IsChoiceSelected = false;

  Layout<Camera> talkCamera{this, "talkCamera"};
  Layout<Camera> talkBGCamera{this, "talkBGCamera"};
  Layout<Light> lightObj{this, "lightObj"};
  Layout<GameObject> talkSceneUIObject{this, "talkSceneUIObject"};
  Layout<GameObject> charaBGCanvas{this, "charaBGCanvas"};
  Layout<GameObject> soundObjects{this, "soundObjects"};

  Layout<Image> backGroundImage{this, "backGroundImage"};
  Layout<Image> backGroundFadeImage{this, "backGroundFadeImage"};
  Layout<Image> crystalImage{this, "crystalImage"};
  Layout<Image> vignetteImage1{this, "vignetteImage1"};
  Layout<Image> vignetteImage2{this, "vignetteImage2"};
  Layout<Image> vignetteBgImage{this, "vignetteBgImage"};
  Layout<Image> flashImage{this, "flashImage"};
  Layout<Animator> backGroundAnim{this, "backGroundAnim"};
  Layout<Animator> vignetteAnimator{this, "vignetteAnimator"};
  Layout<Animator> flashAnim{this, "flashAnim"};

  Layout<Canvas> talkEffectCanvas{this, "talkEffectCanvas"};
  Layout<Animator> itemAnim{this, "itemAnim"};
  Layout<GameObject> ItemImageBG{this, "ItemImageBG"};
  Layout<GameObject> ItemEffectBlock{this, "ItemEffectBlock"};
  Layout<Image> itemImage{this, "itemImage"};
  Layout<Image> fullScreenImage2D{this, "fullScreenImage2D"};
  Optional<GameObject> BgEffectCanvasObject{this, "BgEffectCanvasObject"};
  Layout<TalkEmblemController> talkEmblemController{this, "TalkEmblemController"};

  Layout<GameObject> characterStandBy{this, "characterStandBy"};
  Layout<GameObject> characterPosLeft{this, "characterPosLeft"};
  Layout<GameObject> characterPosCenter{this, "characterPosCenter"};
  Layout<GameObject> characterPosRight{this, "characterPosRight"};
  Layout<Animator> figuresAnim{this, "figuresAnim"};  // lifts all panels over the answers
  Layout<Animator> characterPanelAnimLeft{this, "characterPanelAnimLeft"};
  Layout<Animator> characterPanelAnimCenter{this, "characterPanelAnimCenter"};
  Layout<Animator> characterPanelAnimRight{this, "characterPanelAnimRight"};
  Layout<Canvas> characterCanvasLeft{this, "characterCanvasLeft"};
  Layout<Canvas> characterCanvasCenter{this, "characterCanvasCenter"};
  Layout<Canvas> characterCanvasRight{this, "characterCanvasRight"};
  Layout<TalkScriptCameraController> characterCameraLeft{this, "characterCameraLeft"};
  Layout<TalkScriptCameraController> characterCameraCenter{this, "characterCameraCenter"};
  Layout<TalkScriptCameraController> characterCameraRight{this, "characterCameraRight"};

  Layout<Animator> talkWindowAnim{this, "talkWindowAnim"};
  Layout<Animator> arrowAnim{this, "arrowAnim"};
  Layout<Animator> arrowShakeAnim{this, "arrowShakeAnim"};
  Layout<Animator> titleAnim{this, "titleAnim"};
  Layout<TextElement> talkerNamePlate{this, "talkerNamePlate"};
  Layout<TextElement> talkText{this, "talkText"};
  Layout<TextElement> talkTextNoFrame{this, "talkTextNoFrame"};
  Layout<TextElement> titleText{this, "titleText"};
  Layout<TextElement> titleTextEf{this, "titleTextEf"};
  Layout<Image> talkerNameFrame{this, "talkerNameFrame"};
  Layout<GameObject> autoArrow{this, "autoArrow"};
  Layout<GameObject> selectBlock{this, "selectBlock"};
  Layouts<Button> selection{this, "selection"};

  Layout<Animator> talkControlAnim{this, "talkControlAnim"};
  Layout<Animator> talkLog{this, "talkLog"};
  Layout<Button> autoButton{this, "autoButton"};
  Layout<Button> logButton{this, "logButton"};
  Layout<Button> skipButton{this, "skipButton"};
  Layout<Button> touchButton{this, "touchButton"};
  Layout<Button> logEndButton{this, "logEndButton"};
  Layout<TextElement> autoButtonTxt{this, "autoButtonTxt"};
  Layout<ScrollRect> logScroll{this, "logScroll"};
  Layout<GameObject> logInsertBlock{this, "logInsertBlock"};
  Layout<GameObject> logPanel{this, "logPanel"};
  Template<TalkScriptLogController> logPrefab{this, "logPrefab", "UI/Talk/Prefab/TalkLogEntry"};

  Layout<Image> fullScreenImage{this, "fullScreenImage"};
  Layout<Animator> fullScreenAnim{this, "fullScreenAnim"};

  Layout<Canvas> pageCanvas{this, "pageCanvas"};
  Layout<Image> pageBackground{this, "pageBackground"};
  Layout<Button> pageButton{this, "pageButton"};
  Layout<Animator> pageButtonAnim{this, "pageButtonAnim"};
  Optional<Animator> pageArrowAnim{this, "pageArrowAnim"};
  Layouts<TextElement> pageText{this, "pageText", 3};  // each with its animator

 private:
  bool IsShake() const;

  TalkScriptManager* _player = nullptr;  // owns the view
  std::vector<TalkStand> _stands;        // by TalkPosition
  String _text = "";
  ChildAlignment _textAnchor = ChildAlignment::UPPER_LEFT;
  bool _isWindowClosing = false;
};

}  // namespace velden

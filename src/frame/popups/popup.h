// Questions, notices and errors in a small window:
//
//   Popup::GeneratePopupYesNo("確認", "たまごを手放しますか？", [this] { ... Popup::DestroyPopup(); },
//                             [] { Popup::DestroyPopup(); }, {.yesText = "手放す"});
//
// A popup stays until a callback closes it.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/containers.h"

namespace velden {

class Camera;
struct TemplateFile;

struct PopupOptions {
  String okText = "OK", yesText = "はい", noText = "いいえ", cancelText = "キャンセル";
  bool isBgHide = false;          // nothing dims the screen behind it
  bool isErrorPop = false;        // above everything else
  float buttonDelayDispTime = 0;  // seconds without buttons
  std::int32_t openSe = 6;        // SND_SYSTEM_INFOMENU
  std::int32_t additionalSe = -1;
  bool isAutoClose = false;  // an OK popup presses its own button after `autoCloseDelayTime`
  float autoCloseDelayTime = 0;
  Ptr<Camera> renderCamera = {};  // null: the interface's own
};

struct PopupState {
  List<Ptr<GameObject>> popupList = List<Ptr<GameObject>>::Empty();  // the last one is the top one
};

struct Popup {
  static constexpr std::int32_t NOT_PLAY = -1;

  static void GeneratePopupOk(String popTitle, String popMessage, Action<> okFunc, PopupOptions options = {});
  static void GeneratePopupYesNo(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc,
                                 PopupOptions options = {});
  static void GeneratePopupYesNoCancel(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc,
                                       Action<> cancelFunc, PopupOptions options = {});
  // With the picture at `bannerPath`, which may be empty. Without a `noFunc` there is one button.
  static void GeneratePopupContentRelease(String popTitle, String popMessage, String bannerPath, Action<> yesFunc,
                                          Action<> noFunc = {}, PopupOptions options = {});
  // Before any download: the caller brings the template.
  static void GeneratePopupRuntimePermission(const TemplateFile& popupObject, String popTitle, String popMessage,
                                             Action<> okFunc, PopupOptions options = {});

  // The top one. `destroyAction` is called when it has closed, but never with `isNoAnim`.
  static void DestroyPopup(Action<> destroyAction = {}, bool isNoAnim = false);
  static bool IsOpenPopup();
  static bool IsOpenErrorPopup();
  static bool IsTop(const GameObject& popup);

  static constinit Global<PopupState> state;
};

}  // namespace velden

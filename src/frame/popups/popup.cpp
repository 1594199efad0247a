#include "frame/popups/popup.h"

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/helpers/define.h"
#include "frame/popups/popup_controller.h"
#include "frame/resources/resource_loading.h"
#include "frame/screens/ui_camera.h"
#include "storage/assets/res_life_span_setting.h"

namespace velden {

constinit Global<PopupState> Popup::state;

namespace {

constexpr std::int32_t NormalPopupOrder = 350, ErrorPopupOrder = 1000;

std::int32_t OrderOf(const Ptr<GameObject>& popup) { return popup->Get<Canvas>()->sortingOrder; }

// Popups go with their scene: their places in the list are cleared when the list is used next.
List<Ptr<GameObject>> LivingPopups() {
  List<Ptr<GameObject>> list = Popup::state->popupList;
  list.RemoveAll([](const Ptr<GameObject>& popup) { return !popup || popup->IsDoomed(); });
  return list;
}

// Errors lie above all others, in the list as on the screen.
void PutOnTop(GameObject& popup, const PopupOptions& options) {
  List<Ptr<GameObject>> list = LivingPopups();
  int place = list.Count();
  while (!options.isErrorPop && place > 0 && OrderOf(list[place - 1]) > ErrorPopupOrder) --place;
  std::int32_t order = (options.isErrorPop ? ErrorPopupOrder : NormalPopupOrder) + list.Count() + 1;
  if (place > 0) order = std::max(order, OrderOf(list[place - 1]) + 1);
  list.Insert(place, &popup);

  auto* canvas = popup.GetOrAdd<Canvas>();
  canvas->sortingOrder = order;
  canvas->worldCamera = options.renderCamera ? options.renderCamera : FindUICamera();
}

template <class Set>
void OpenPopup(const TemplateFile& file, const PopupOptions& options, Set set) {
  auto* controller = Templates::Create<PopupController>(file);
  Ptr<GameObject> popup = &controller->gameObject();
  popup->SetActive(true);
  PutOnTop(*popup, options);
  set(*controller, [popup] { Popup::state->popupList.Remove(popup); });
}

}  // namespace

void Popup::GeneratePopupOk(String popTitle, String popMessage, Action<> okFunc, PopupOptions options) {
  OpenPopup({"UI/Common/Prefab/PopupOk", {}}, options, [&](PopupController& popup, Action<> remove) {
    popup.SetOk(popTitle, popMessage, okFunc, options, remove);
  });
}

void Popup::GeneratePopupYesNo(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc,
                               PopupOptions options) {
  OpenPopup({"UI/Common/Prefab/PopupYesNo", {}}, options, [&](PopupController& popup, Action<> remove) {
    popup.SetYesNo(popTitle, popMessage, yesFunc, noFunc, options, remove);
  });
}

void Popup::GeneratePopupYesNoCancel(String popTitle, String popMessage, Action<> yesFunc, Action<> noFunc,
                                     Action<> cancelFunc, PopupOptions options) {
  OpenPopup({"UI/Common/Prefab/PopupYesNoCancel", {}}, options, [&](PopupController& popup, Action<> remove) {
    popup.SetYesNoCancel(popTitle, popMessage, yesFunc, noFunc, cancelFunc, options, remove);
  });
}

void Popup::GeneratePopupContentRelease(String popTitle, String popMessage, String bannerPath, Action<> yesFunc,
                                        Action<> noFunc, PopupOptions options) {
  options.isErrorPop = options.isAutoClose = false;
  options.buttonDelayDispTime = 0;
  constexpr auto Path = "UI/Common/Prefab/PopupYesNoContent";
  auto loaded = ResourceLoading::ResourceLoad<TemplateFile>(Path, ResLifeSpanSetting::GENERALLY);
  OpenPopup(loaded ? *loaded : TemplateFile{Path, {}}, options, [&](PopupController& popup, Action<> remove) {
    popup.SetContentRelease(popTitle, popMessage, bannerPath, yesFunc, noFunc, options, remove);
  });
}

void Popup::GeneratePopupRuntimePermission(const TemplateFile& popupObject, String popTitle, String popMessage,
                                           Action<> okFunc, PopupOptions options) {
  options.isAutoClose = false;
  OpenPopup(popupObject, options, [&](PopupController& popup, Action<> remove) {
    popup.SetOk(popTitle, popMessage, okFunc, options, remove);
  });
}

void Popup::DestroyPopup(Action<> destroyAction, bool isNoAnim) {
  List<Ptr<GameObject>> list = LivingPopups();
  if (!list.Count()) return;
  Ptr<GameObject> top = list[list.Count() - 1];
  if (!isNoAnim) return top->Get<PopupController>()->ClosePopup(std::move(destroyAction));
  list.Remove(top);
  top->Destroy();
}

bool Popup::IsTop(const GameObject& popup) {
  List<Ptr<GameObject>> list = LivingPopups();
  return list.Count() && list[list.Count() - 1] == &popup;
}

bool Popup::IsOpenPopup() { return LivingPopups().Count() > 0; }
bool Popup::IsOpenErrorPopup() {
  return LivingPopups().Any([](const Ptr<GameObject>& popup) { return OrderOf(popup) > 999; });
}

}  // namespace velden

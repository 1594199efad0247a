#include "frame/popups/popup.h"

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/popups/popup_window.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr auto NormalLayer = OpenLayer::POPUPS, ErrorLayer = OpenLayer::ERRORS;

std::int32_t OrderAbove(OpenLayer layer) {
  auto below = OpenList::In(layer);
  auto count = OpenList::In(NormalLayer).size() + OpenList::In(ErrorLayer).size();
  std::int32_t order = static_cast<std::int32_t>(layer) + static_cast<std::int32_t>(count) + 1;
  return below.empty() ? order : std::max(order, below.back()->Get<Canvas>()->sortingOrder + 1);
}

Ptr<PopupWindow> Open(const TemplateFile& file, PopupContent content) {
  auto* window = Templates::Create<PopupWindow>(file);
  window->gameObject().SetActive(true);
  OpenLayer layer = content.options.isError ? ErrorLayer : NormalLayer;
  auto* canvas = window->gameObject().GetOrAdd<Canvas>();
  std::int32_t order = OrderAbove(layer);
  canvas->worldCamera = content.options.renderCamera ? content.options.renderCamera : FindUICamera();
  OpenList::EntryOf(window->gameObject(), layer).back = [window] { window->TakeBackKey(); };
  canvas->sortingOrder = order;
  window->Set(std::move(content));
  return window;
}

}  // namespace

Popup Popup::Ok(String title, String message, PopupOptions options) {
  return OkFrom({"UI/Common/Prefab/PopupOk", {}}, title, message, options);
}

Popup Popup::OkFrom(const TemplateFile& file, String title, String message, PopupOptions options) {
  return Popup(Open(file, {title, message, {options.okText}, options}));
}

Popup Popup::YesNo(String title, String message, PopupOptions options) {
  options.closesItself = false;
  return Popup(Open({"UI/Common/Prefab/PopupYesNo", {}}, {title, message, {options.yesText, options.noText}, options}));
}

Popup Popup::YesNoCancel(String title, String message, PopupOptions options) {
  options.closesItself = false;
  return Popup(Open({"UI/Common/Prefab/PopupYesNoCancel", {}},
                    {title, message, {options.yesText, options.noText, options.cancelText}, options}));
}

Popup Popup::WithPicture(String title, String message, String bannerPath, bool asksYesNo, PopupOptions options) {
  options.isError = options.closesItself = false;
  options.buttonDelay = 0;
  constexpr auto Path = "UI/Common/Prefab/PopupYesNoContent";
  auto loaded = ResourceLoading::LoadNow<TemplateFile>(Path, LifeSpan::UNTIL_FOLDER_CHANGES);
  PopupContent content{title, message, {options.yesText}, options, bannerPath};
  if (asksYesNo) content.buttons.push_back(options.noText);
  return Popup(Open(loaded ? *loaded : TemplateFile{Path, {}}, std::move(content)));
}

bool Popup::IsOpen() const { return _window && !_window->IsClosing(); }

void Popup::Close() {
  if (auto window = std::exchange(_window, nullptr)) window->Close();
}

void Popup::CloseWhenAnswered() {
  if (auto window = std::exchange(_window, nullptr)) window->closesWhenAnswered = true;
}

bool Popup::Answering::IsOver() { return !_window || _window->IsClosing() || _window->answer != PopupAnswer::NONE; }

PopupAnswer Popup::Answering::await_resume() {
  return _window ? std::exchange(_window->answer, PopupAnswer::NONE) : PopupAnswer::NONE;
}

Until Popup::CloseAndWait() {
  Ptr<PopupWindow> window = _window;
  Close();
  return Until([window] { return !window || window->IsClosed(); });
}

bool Popup::IsAnyOpen() { return bool(Top()); }
bool Popup::IsErrorOpen() { return !OpenList::In(ErrorLayer).empty(); }

Ptr<GameObject> Popup::Top() {
  for (OpenLayer layer : {ErrorLayer, NormalLayer})
    if (auto popups = OpenList::In(layer); !popups.empty()) return popups.back();
  return nullptr;
}

}  // namespace velden

#include "frame/screens/sub_screen.h"

#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr std::int32_t SubScreenOrder = 101;  // at least: it lies above what is open

void CloseScreen(GameObject& screen) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  screen.Destroy();
}

void GiveCanvas(GameObject& screen, const SubScreenOptions& options) {
  auto* canvas = screen.Get<Canvas>();
  if (!canvas && options.parent) return;
  if (!canvas) {
    canvas = screen.Add<Canvas>();
    canvas->sortingOrder = SubScreenOrder;
  }
  UseUICamera(screen);
}

}  // namespace

SubScreenBase::SubScreenBase(const String& path, const SubScreenOptions& options) {
  if (options.opener) _opener.emplace(*options.opener->GetOrAdd<CanvasGroup>());

  auto file = ResourceLoading::LoadNow<TemplateFile>(path);
  _object = file ? Templates::Create(*file, options.parent.get()) : Templates::Create(path, options.parent.get());
  GiveCanvas(*_object, options);
  OpenEntry& entry = OpenList::Raise(*_object);
  if (options.hidesHeader) entry.header = false;
  if (options.hidesFooter) entry.footer = false;

  // An opener may outlive the scene: all is given back before the next scene sets up its own.
  _onSceneLeft = [this](const Scene&, const Scene&) {
    _isSceneLeft = true;
    End();
  };
  World::Current().onSceneLeft.Add(_onSceneLeft);
}

SubScreenBase::~SubScreenBase() {
  World::Current().onSceneLeft.Remove(_onSceneLeft);
  End();
}

SubScreenBase::Closing SubScreenBase::Closed() {
  if (_object)
    if (auto& way = OpenList::EntryOf(*_object).back; !way) way = [screen = _object] { CloseScreen(*screen); };
  return Closing(*this);
}

bool SubScreenBase::Closing::IsOver() {
  // Ends it in the frame in which it goes: a frame later, touches could reach what lies below before the task goes on.
  if (!_screen._object || _screen._object->IsDoomed()) _screen.End();
  return _screen._isOver;
}

void SubScreenBase::End() {
  if (std::exchange(_isOver, true)) return;
  if (_object) _object->Destroy();
  _opener.reset();
}

}  // namespace velden

#include "client/wanderer/sight.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/objects/log.h"
#include "engine/objects/template_watch.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/elements.h"
#include "engine/ui/image.h"
#include "engine/ui/input/selectable.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/text_element.h"

namespace velden {
namespace {

bool TakesTaps(const GameObject& object) {
  return object.Get<PointerDownHandler>() || object.Get<PointerClickHandler>();
}
bool TakesDrags(const GameObject& object) {
  auto* handler = object.Get<DragHandler>();
  return handler && handler->TakesDrags();
}

// The nearest object, from `hit` upwards, for which `takes` is true.
const GameObject* ListenerOf(const GameObject* hit, bool (*takes)(const GameObject&)) {
  while (hit && !takes(*hit)) hit = hit->parent();
  return hit;
}

std::optional<Vector2> PixelThatReaches(const ScreenElements& onScreen, const Element& element) {
  auto takes = TakesTaps(*element.object) ? TakesTaps : TakesDrags;
  Vector2 half = Interface::ScreenSize() * 0.5f;
  Area area = element.OwnArea();
  for (float x : {0.5f, 0.1f, 0.9f})
    for (float y : {0.5f, 0.05f, 0.95f}) {
      Vector2 local{area.x + x * area.width, area.y + y * area.height};
      Vector2 pixel = Interface::ToScreen(element.object->transform, local), fromMiddle = pixel - half;
      if (std::abs(fromMiddle.x) >= half.x || std::abs(fromMiddle.y) >= half.y) continue;
      const Element* hit = onScreen.HitTest(fromMiddle);
      if (hit && ListenerOf(hit->object, takes) == element.object) return pixel;
    }
  return {};
}

Touchable::Role RoleOf(const GameObject& object, std::string_view name) {
  using enum Touchable::Role;
  if (name.starts_with("CanvasGlobalMenu/") || name.starts_with("CanvasHeader/") || object.name == "_buttonClose")
    return WAY_OUT;
  auto* image = object.Get<Image>();
  bool isMainButton = image && image->sprite == Shipped::GetSprite("UI/Common/Atlas/button");
  return isMainButton || name.ends_with("画面をタッチしてスタート") ? WAY_ON : PLAIN;
}

// Without digits, so that a button stays the same while its numbers change.
std::string NameOf(const GameObject& object) {
  std::string caption;
  for (const TextElement* text : object.GetInChildren<TextElement>())
    if (caption.empty() && !text->text->IsNullOrEmpty()) caption = text->text->str();
  std::erase_if(caption,
                [](char letter) { return std::isdigit(static_cast<unsigned char>(letter)) || letter == '\n'; });
  bool isCaption = !caption.empty() && caption.size() < 48;
  return object.Path().str() + (isCaption ? " " + caption : "");
}

// Players can't get to these: only the gallery, a developers' scene or a test shows them. TrustRiderThumbModal waits
// for content in which two riders share their trust.
constexpr const char* ScreensWithoutDoor[] = {"AccessorySkillChangeConfirmModal",
                                              "BlessInfoModal",
                                              "BreakPowerFriendRequestModal",
                                              "DragonEncountModal",
                                              "EncountInfoModal",
                                              "FriendEntryTeamModal",
                                              "FriendReleaseModal",
                                              "ModalMachingSelect",
                                              "ModalNextTime",
                                              "PopupYesNoCancel",
                                              "QuestFirstReward",
                                              "QuestLimitEntrust",
                                              "QuestOrderDifficultyModal",
                                              "RaidBattleDetail",
                                              "RaidDamageRankRewardModal",
                                              "RewardInfoModal",
                                              "SoulFriendRequestModal",
                                              "SupportPartyCarousel",
                                              "TowerHome",
                                              "TicketUseModal",
                                              "TrustRiderThumbModal",
                                              "TeamTop",
                                              "[TowerRaid]"};

std::string SceneLabel(const std::string& name) { return "[" + name + "]"; }

bool BeginsAsScreen(const std::string& path) {
  if (path == "UI/Kit/Modal" || path == "UI/Kit/Screen") return true;
  Json file = Json::parse(Content::Read(path + ".json").value_or(""), nullptr, /*allow_exceptions=*/false);
  return file.contains("template") && BeginsAsScreen(file["template"].get<std::string>());
}

}  // namespace

std::vector<Touchable> FindTouchables() {
  std::vector<Touchable> found;
  if (!InputDispatcher::IsEnabled()) return found;
  ScreenElements onScreen;
  onScreen.Refresh(World::Current().FindAll<Canvas>());
  for (const Element& element : onScreen.elements) {
    GameObject& object = *element.object;
    bool takesTaps = TakesTaps(object), takesDrags = TakesDrags(object);
    if (!takesTaps && !takesDrags) continue;
    auto* control = object.Get<Selectable>();
    if (control && !control->IsInteractable()) continue;
    auto pixel = PixelThatReaches(onScreen, element);
    if (!pixel) continue;
    std::string name = NameOf(object);
    found.push_back({&object, name, *pixel, takesTaps, takesDrags, RoleOf(object, name)});
  }
  return found;
}

ScreenList::ScreenList() {
  namespace fs = std::filesystem;
  for (const char* folder : {"UI", "scenes"})
    for (const fs::path& file : fs::recursive_directory_iterator(Content::Root() / folder)) {
      if (file.extension() != ".json") continue;
      std::string path = file.lexically_relative(Content::Root()).replace_extension().string();
      bool isForDevelopers = path.starts_with("UI/Developer/") || path.find("DesignCheck/") != path.npos;
      if (isForDevelopers || path.starts_with("UI/Kit/")) continue;
      if (path.starts_with("scenes/")) _unseen.insert(SceneLabel(file.stem().string()));
      if (path.starts_with("UI/") && BeginsAsScreen(path)) _unseen.insert(file.stem().string());
    }
  for (const char* screen : ScreensWithoutDoor) _unseen.erase(screen);
}

void ScreenList::Watch() {
  _createdScreens.clear();
  OnTemplateUsed().Add([this](const String& path, GameObject& object) {
    std::string name(path.view().substr(path.view().find_last_of("/ ") + 1));  // out of a bundle: "prefab: NAME"
    if (_unseen.contains(name)) _createdScreens.emplace_back(name, &object);
  });
  World::Current().onActiveSceneChanged.Add(
      [this](const Scene&, const Scene& now) { NoteSeen(SceneLabel(now.name.str())); });
}

void ScreenList::NoteShown() {
  for (auto& [screen, object] : _createdScreens)
    if (object && object->activeInHierarchy()) NoteSeen(screen);
  std::erase_if(_createdScreens, [this](const auto& made) { return !made.second || _seen.contains(made.first); });
}

void ScreenList::NoteSeen(const std::string& screen) {
  if (!_unseen.erase(screen)) return;
  _seen.insert(screen);
  Log::Debug("wanderer: meets " + screen);
}

}  // namespace velden

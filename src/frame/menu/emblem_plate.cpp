#include "frame/menu/emblem_plate.h"

#include "basics/id.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/ui_utility.h"
#include "master/items/emblems.h"
#include "net/home_transitions.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(EmblemPlate)

String EmblemPlate::EmblemImagePath(const MasterItemEmblemRecord& emblem) {
  std::uint32_t rarity = emblem.EmblemRarity;
  if (rarity == static_cast<std::uint32_t>(EnumItemEmblemRarity::UNIQUE)) return emblem.EmblemResourcePath;
  constexpr const char* Names[] = {"", "", "emblem_0004", "emblem_0001", "emblem_0002", "emblem_0003"};
  return String("UI/Emblem/100/Atlas/") + (rarity < std::size(Names) ? Names[rarity] : "");
}

void EmblemPlate::Set(const String& emblemId, bool leadsToMenu, std::uint64_t lifeSpan) {
  auto emblem = IsId(emblemId) ? MasterItemEmblem::Instance().Find(emblemId) : nullptr;
  _canvasGroup->gameObject().SetActive(bool(emblem));
  _emblemButton->SetEnabled(emblem && leadsToMenu);
  if (!emblem) {
    Log::Error("emblemId is not found");
    return;
  }
  _emblemImage->raycastTarget = leadsToMenu;
  if (std::exchange(_emblemId, emblemId) == emblemId) return;

  _emblemText->text = emblem->DisplayName;
  _canvasGroup->alpha = 0;
  auto show = [this, emblemId](const Ref<Sprite>& sprite) {
    if (emblemId != _emblemId) return;  // another one was set meanwhile
    if (sprite) _emblemImage->sprite = sprite;
    _canvasGroup->alpha = 1;
  };
  ResourceLoading::FetchSprite(EmblemImagePath(*emblem), Guard(this, show), lifeSpan);
}

void EmblemPlate::OnEmblemClicked() {
  if (World::Current().activeScene().name == SceneName::Menu) return;
  UiUtility::LogWayFromHome(WayFromHome::EMBLEM);
  LoadScene(this, SceneName::Menu,
            {.page = ScenePage::MENU_EMBLEMS, .isInHistory = true, .fadeTime = FadeInOut_FADE_TIME::ULTRA_SHORT});
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

}  // namespace velden

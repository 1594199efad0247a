#include "roster/thumbnails/character_thumbnail.h"

#include "basics/define.h"
#include "master/loading.h"
#include "roster/cards/attribute_icon.h"
#include "roster/profiles/character_profile_screen.h"
#include "sound/se.h"

namespace velden {

template <class Base>
CharacterProfileScreen* CharacterThumbnail<Base>::CreateProfile() const {
  // The shipped set lacks tables that a profile reads.
  if (*MasterLoading::source == ContentSource::SHIPPED) return nullptr;
  GameObject* view = this->CreateDetailView("UI/Party/Prefab/CharacterProfile", Se::SND_SYSTEM_WINDOW_OPEN);
  return view ? view->GetOrAdd<CharacterProfileScreen>() : nullptr;
}

template <class Base>
void CharacterThumbnail<Base>::ShowAttribute(std::uint32_t attribute) const {
  if (attribute == 0) return _attributeIcon->gameObject().SetActive(false);
  ShowAttributeIcon(*_attributeIcon, static_cast<EnumAttribute>(attribute));
}

template class CharacterThumbnail<IconThumbnail>;
template class CharacterThumbnail<AmountThumbnail>;

}  // namespace velden

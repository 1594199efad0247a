#include "roster/accessories/parts/pouch_capacity.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(PouchCapacity)

void PouchCapacity::SetAccessoryCapacity(std::int32_t amount, std::int32_t capacity, std::int32_t capacityBefore) {
  _plusButton->gameObject().SetActive(static_cast<bool>(OnPlusButtonClicked));
  _plusButton->onClick.Clear();
  if (OnPlusButtonClicked) _plusButton->onClick.Add(OnPlusButtonClicked);
  _capacityText->text = capacityBefore == -1
                            ? Format("{0}/{1}", amount, capacity)
                            : Format("{0}/{1}　→　{0}/<color=raised>{2}</color>", amount, capacityBefore, capacity);
}

}  // namespace velden

// The popups that tell news of proficiency, after a battle or at home.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

// `finishAction` runs when the popup has gone. With `isAutoClose` it closes by itself after ten seconds.
struct TavrinProficiencyCommon {
  // Tavrins of this kind can now be transferred without a ticket.
  static void CreateTransferFreePopup(const String& tavrinCategoryId, Action<> finishAction, bool isAutoClose);
  // The cap for all kinds has risen. Closing it tells the servers, in a task of `owner`.
  static void CreateLimitReleasePopup(Ptr<Component> owner, std::uint32_t limitReleaseLevel, Action<> finishAction,
                                      bool isAutoClose);

 private:
  static Task ViewLimitReleaseCoroutine(Ptr<Component> owner, std::uint32_t limitReleaseLevel, Action<> finishAction);
};

}  // namespace velden

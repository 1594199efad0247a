// The login bonuses that are still to be shown, a board for each, and the packs whose bonus has ended. Both stay in the
// missions' state until then, since the servers tell them once.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

class LoginBonusBoard;
struct LoginBonusInfo;

// Its tasks belong to the component that starts them.
struct LoginBonusManager {
  static bool HasNext();
  // Shows the next board in place of the one `previousBoard`, or leaves for "Home".
  static Task ShowNext(Ptr<LoginBonusBoard> previousBoard = {});

  static void NoteEndedPack(const Ref<LoginBonusInfo>& bonus);  // in place of those noted before
  static bool HasEndedPack();
  static Task OfferEndedPack();  // offers the first ended pack again, if it is on sale, and forgets them all
};

struct LoginBonusCommon {
  // The calendar of a pack that is not bought yet.
  static Task PreviewPack(String id);
};

}  // namespace velden

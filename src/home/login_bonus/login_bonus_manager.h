// The login bonuses that are still to be shown, a board for each, and the packs whose bonus has ended. Both stay in the
// missions' state until they are shown, because the servers report them only once.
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
  // Replaces `previousBoard` by the next board, or goes on to "Home" if there is none.
  static Task ShowNext(Ptr<LoginBonusBoard> previousBoard = {});

  static void NoteEndedPack(const Ref<LoginBonusInfo>& bonus);  // replaces any noted before
  static bool HasEndedPack();
  static Task OfferEndedPack();  // offers the first ended pack again, if it is on sale, and forgets them all
};

struct LoginBonusCommon {
  // The calendar of a pack that is not bought yet.
  static Task PreviewPack(String id);
};

}  // namespace velden

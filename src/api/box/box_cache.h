// Riders, tavrins and accessories, as an answer brings them, go into the game-wide state. A callback runs the checks
// of all its parts first (net/answer_check.h); what has passed them is applied without fail.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonBoxAccessory;
struct CommonBoxRider;
struct CommonBoxRiderTavrin;
struct CommonBoxTavrin;
struct TavrinInfo;

// It is whole, and the tables know it: who asks for one names it. Throws BrokenData. Of lists, which bring all that the
// player has, what has left the tables is left out when they are applied.
void CheckRider(const Ref<CommonBoxRider>& rider);
void CheckRiders(const Array<Ref<CommonBoxRider>>& riders);
void CheckTavrin(const Ref<CommonBoxTavrin>& tavrin);
void CheckStock(const Ref<CommonBoxRiderTavrin>& stock);
void CheckStocks(const Array<Ref<CommonBoxRiderTavrin>>& stocks);  // each of another rider category
void CheckAccessory(const Ref<CommonBoxAccessory>& accessory);
void CheckAccessories(const Array<Ref<CommonBoxAccessory>>& accessories);

// In place, so that whoever shows the rider or tavrin sees the change. One that is not owned is passed over.
void UpdateRider(const Ref<CommonBoxRider>& rider);
void UpdateTavrin(const Ref<CommonBoxTavrin>& tavrin);

// A rider of a new category begins with an empty stock.
void AddOrUpdateRider(const Ref<CommonBoxRider>& rider);
void ReplaceRiders(const Array<Ref<CommonBoxRider>>& riders);

List<Ref<TavrinInfo>> TavrinInfosOf(const CommonBoxRiderTavrin& tavrins);
void ReplaceStock(const CommonBoxRiderTavrin& stock);  // of one rider category
void ReplaceStocks(const Array<Ref<CommonBoxRiderTavrin>>& stocks);

void ReplaceAccessories(const Array<Ref<CommonBoxAccessory>>& accessories);

}  // namespace velden

// Riders, tavrins and accessories, as an answer brings them, go into the game-wide state. A callback runs the checks
// of all its parts first (net/answer_check.h); what has passed them is applied without fail.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonBoxAccessory;
struct CommonBoxRider;
struct CommonBoxTavrinsOfRider;
struct CommonBoxTavrin;
struct TavrinInfo;

// These throw BrokenData where something is nil, or where a single record has an id that the tables don't know. In the
// list of all that the player has, such a record passes: it is left out when the list is applied.
void CheckRider(const Ref<CommonBoxRider>& rider);
void CheckRiders(const Array<Ref<CommonBoxRider>>& riders);
void CheckTavrin(const Ref<CommonBoxTavrin>& tavrin);
void CheckStock(const Ref<CommonBoxTavrinsOfRider>& stock);
void CheckStocks(const Array<Ref<CommonBoxTavrinsOfRider>>& stocks);  // one for each person
void CheckAccessory(const Ref<CommonBoxAccessory>& accessory);
void CheckAccessories(const Array<Ref<CommonBoxAccessory>>& accessories);

// In place, so that whoever shows the rider or tavrin sees the change. One that is not owned is passed over.
void UpdateRider(const Ref<CommonBoxRider>& rider);
void UpdateTavrin(const Ref<CommonBoxTavrin>& tavrin);

// The first rider of a person begins with an empty stock of tavrins.
void AddOrUpdateRider(const Ref<CommonBoxRider>& rider);
void ReplaceRiders(const Array<Ref<CommonBoxRider>>& riders);

List<Ref<TavrinInfo>> TavrinInfosOf(const CommonBoxTavrinsOfRider& tavrins);
void ReplaceStock(const CommonBoxTavrinsOfRider& stock);  // of one person
void ReplaceStocks(const Array<Ref<CommonBoxTavrinsOfRider>>& stocks);

void ReplaceAccessories(const Array<Ref<CommonBoxAccessory>>& accessories);

}  // namespace velden

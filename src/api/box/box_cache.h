// Puts the riders, tavrins and accessories of an answer into the game-wide state. A callback first runs the checks of
// all its parts (net/answer_check.h). After that, applying them can't fail.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonBoxAccessory;
struct CommonBoxRider;
struct CommonBoxTavrinsOfRider;
struct CommonBoxTavrin;
struct CommonProficiencyCapRise;
struct TavrinInfo;

// These throw BrokenData if something is nil, or if a single record has an id that the tables don't know. In the list
// of all that the player has, such a record passes, and is left out when the list is applied.
void CheckRider(const Ref<CommonBoxRider>& rider);
void CheckRiders(const Array<Ref<CommonBoxRider>>& riders);
void CheckTavrin(const Ref<CommonBoxTavrin>& tavrin);
void CheckStock(const Ref<CommonBoxTavrinsOfRider>& stock);
void CheckStocks(const Array<Ref<CommonBoxTavrinsOfRider>>& stocks);  // one for each person
void CheckAccessory(const Ref<CommonBoxAccessory>& accessory);
void CheckAccessories(const Array<Ref<CommonBoxAccessory>>& accessories);

// These change the record in place, so that whoever shows it sees the change. They skip one that the player doesn't
// own.
void UpdateRider(const Ref<CommonBoxRider>& rider);
void UpdateTavrin(const Ref<CommonBoxTavrin>& tavrin);

// The first rider of a person begins with an empty stock of tavrins.
void AddOrUpdateRider(const Ref<CommonBoxRider>& rider);
void ReplaceRiders(const Array<Ref<CommonBoxRider>>& riders);

List<Ref<TavrinInfo>> TavrinInfosOf(const CommonBoxTavrinsOfRider& tavrins);
void ReplaceStock(const CommonBoxTavrinsOfRider& stock);  // of one person
void ReplaceStocks(const Array<Ref<CommonBoxTavrinsOfRider>>& stocks);

void ReplaceAccessories(const Array<Ref<CommonBoxAccessory>>& accessories);

// After a battle. Null: none. News of an earlier rise that the player hasn't seen yet, as in auto laps, stays due.
void NoteProficiencyCapRise(const Ref<CommonProficiencyCapRise>& rise);

}  // namespace velden

/*
 * Drops the stored record of the day's likes by its file name.
 */
#include "home/daily_local_save_data.h"

#include "storage/local_save_manager.h"

namespace velden {

void DailyLocalSaveData::Delete() { LocalSaveManager::Delete("dailyLocal.dat"); }

}  // namespace velden

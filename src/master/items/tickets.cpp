#include "master/items/tickets.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterItemStamina)
VELDEN_TABLE(MasterItemTowerStamina)
VELDEN_TABLE(MasterItemRaidStamina)
VELDEN_TABLE(MasterItemQuestTicket)
VELDEN_TABLE(MasterItemGachaTicket)

}  // namespace velden

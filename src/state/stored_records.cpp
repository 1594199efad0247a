// The records that are stored on the device. Those within them need no listing.
#include "api/home/home.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/shared/item.h"
#include "net/codec/resolver.h"
#include "state/quest/tally.h"
#include "state/sort_filter_manager.h"
#include "state/user_local_data.h"
#include "storage/assets/asset_bundle_local_data.h"
#include "storage/download/master_data_local_data.h"
#include "storage/local_records.h"
#include "storage/numbered_settings.h"
#include "storage/records/battle_interruption.h"
#include "storage/records/blessing_choices.h"
#include "storage/records/date_time_codec.h"
#include "storage/records/home_records.h"
#include "storage/records/mode_records.h"
#include "storage/records/quest_marks.h"
#include "storage/records/quest_records.h"
#include "storage/records/serial_campaigns.h"
#include "storage/records/shop_records.h"

namespace velden {

VELDEN_RECORDS(AssetBundleLocalData, MasterDataLocalData, BattleInterruptionData, NumberedSettings)
VELDEN_RECORDS(UserLocalData, LocalGachaReviewData, TopicSettingData, TotalCombatPowerLocalData, GameServicesLocalData,
               SortFilterLocalData)
VELDEN_RECORDS(OptionLocalData, NotificationLocalData, EmblemNewNotifyLocalData, BeginnerMissionLocalData,
               GameMissionNotifyLocalData, PartySkillNewsLocalData, SeenPartySkills, ContentFirstViewTutorialData,
               DebugConnect)
VELDEN_RECORDS(RaidLocalData, TowerLocalData, BattleArenaLocalData)
VELDEN_RECORDS(StoredCampaigns, StoredBlessingChoices, StoredNewQuests, StoredAwaitedQuests, StoredViewedNodes)
VELDEN_RECORDS(LapHelpMark, LapTally, DisasterLocalData, DisasterNotifyLocalData, OrderDifficultyLocalData)
VELDEN_RECORDS(WarnedZuvePoints, SpecialPassLocalData, ShopPurchaseAgeConfirmData, ShopReleaseData, ShopStateData)

}  // namespace velden

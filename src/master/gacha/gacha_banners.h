// Gacha banners and their draw options.
#pragma once
#include "engine/values/enums.h"
#include "master/link.h"

namespace velden {

struct MasterGacha;
struct MasterQuestEventNodeGroup;
struct MasterRider;
struct MasterTower;

// RETRY: a draw may be drawn again until the player keeps it.
VELDEN_ENUM(EnumGachaType, NONE, NORMAL, STEP, RETRY, MAX)
VELDEN_ENUM(EnumGachaLimitReset, NONE, DAY, WEEK)

struct MasterGachaRecord {
  String Id;
  std::uint32_t Type{};  // EnumGachaType
  String DisplayName;
  String TopBanner;
  String MainBanner;
  VELDEN_LINK(PickupRider1, MasterRider)
  VELDEN_LINK(PickupRider2, MasterRider)
  VELDEN_LINK(PickupRider3, MasterRider)
  VELDEN_LINK(PickupRider4, MasterRider)
  VELDEN_LINK(PickupRider5, MasterRider)
  VELDEN_LINK(HotRider1, MasterRider)
  VELDEN_LINK(HotRider2, MasterRider)
  VELDEN_LINK(HotRider3, MasterRider)
  VELDEN_LINK(HotRider4, MasterRider)
  VELDEN_LINK(HotRider5, MasterRider)
  std::uint32_t PickupItemType1{};
  String PickupItemId1;
  std::uint32_t PickupItemType2{};
  String PickupItemId2;
  std::uint32_t PickupItemType3{};
  String PickupItemId3;
  std::uint32_t PickupItemType4{};
  String PickupItemId4;
  std::uint32_t PickupItemType5{};
  String PickupItemId5;
  std::uint32_t PickupItemType6{};
  String PickupItemId6;
  std::uint32_t PickupItemType7{};
  String PickupItemId7;
  std::uint32_t PickupItemType8{};
  String PickupItemId8;
  std::uint32_t PickupItemType9{};
  String PickupItemId9;
  std::uint32_t PickupItemType10{};
  String PickupItemId10;
  std::uint32_t SortNumber{};
  std::uint32_t MaxRounds{};  // rounds through the steps; 0: no limit
  String Gacha1;              // this and the next nine: draw options, in the table of the type
  String Gacha2;
  String Gacha3;
  String Gacha4;
  String Gacha5;
  String Gacha6;
  String Gacha7;
  String Gacha8;
  String Gacha9;
  String Gacha10;
  String ProbMessage;
  std::uint32_t DisplayCondition{};  // EnumUserConditionType
  String DisplayConditionParam;
  std::uint32_t LoginDay{};
  std::uint32_t DisplayWhenLocked{};
  std::uint32_t PickupGemMultipleFlag{};
  std::uint32_t RecordSerialNo{};
  VELDEN_LINK(MasterQuestNodeGroupId, MasterQuestEventNodeGroup)
  std::uint32_t NodeAndGroupCategory{};  // whose how-to page is shown; 0: the tower's
  String NodeAndGroupId;
  VELDEN_LINK(TowerId, MasterTower)
  std::uint32_t WebviewInitialDisplayPage{};
  std::uint32_t IsPickup{};
};
struct MasterGacha : Table<MasterGacha, &MasterGachaRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "TopBanner"},
                                           {"Assets/BundlizeTarget/{0}", "MainBanner"}};
};

struct MasterGachaDetailRecord {
  VELDEN_LINK(MasterGachaId, MasterGacha)
  String ImageResourceId;
  String TextResource;
};
struct MasterGachaDetail : Table<MasterGachaDetail, &MasterGachaDetailRecord::MasterGachaId> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ImageResourceId"}};
};

// A draw option, by the type of its banner. Its price and its comment come from the server.
struct MasterGachaParamNormalRecord {
  String Id;
  String DisplayName;
  String RatesTitle;
  String CommentText;
  std::uint32_t DrawCount{};
  std::uint32_t PaymentType{};  // EnumItemType
  String PaymentId;
  std::uint32_t Price{};
  std::uint32_t HasDiscount{};
  std::uint32_t Discount{};
  std::uint32_t IsExceptOwned1{};
  std::uint32_t IsExceptOwned2{};
  std::uint32_t LimitNum{};    // 0: no limit
  std::uint32_t LimitReset{};  // EnumGachaLimitReset
  std::uint32_t RecordSerialNo{};
};
struct MasterGachaParamNormal : Table<MasterGachaParamNormal, &MasterGachaParamNormalRecord::Id> {};

struct MasterGachaParamStepRecord {
  String Id;
  String DisplayName;
  String RatesTitle;
  String CommentText;
  std::uint32_t DrawCount{};
  std::uint32_t PaymentType{};
  String PaymentId;
  std::uint32_t Price{};
  std::uint32_t HasDiscount{};
  std::uint32_t Discount{};
  std::uint32_t IsExceptOwned1{};
  std::uint32_t IsExceptOwned2{};
  std::uint32_t RecordSerialNo{};
};
struct MasterGachaParamStep : Table<MasterGachaParamStep, &MasterGachaParamStepRecord::Id> {};

struct MasterGachaParamRetryRecord {
  String Id;
  String DisplayName;
  String RatesTitle;
  String CommentText;
  std::uint32_t DrawCount{};
  std::uint32_t PaymentType{};
  String PaymentId;
  std::uint32_t Price{};
  std::uint32_t LimitNum{};
  std::uint32_t RecordSerialNo{};
};
struct MasterGachaParamRetry : Table<MasterGachaParamRetry, &MasterGachaParamRetryRecord::Id> {};

}  // namespace velden

// The icon, name and description of any item. Most have them in their own table; those of a character's items are made
// from the character's.
#include "basics/define.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "engine/objects/log.h"
#include "master/accessories/accessories.h"
#include "master/cities/cities.h"
#include "master/enums/items.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/item_kinds.h"
#include "master/items/materials.h"
#include "master/items/memory_stones.h"
#include "master/items/tickets.h"
#include "master/items/tower_items.h"
#include "master/quests/event_points.h"
#include "master/riders/rider_items.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "storage/assets/resource_common.h"

namespace velden {

namespace {
enum class Aspect { ICON, NAME, DESCRIPTION };

template <class Row>
String TextOfRow(const Row& row, Aspect aspect) {
  if (!row) return "";
  return aspect == Aspect::ICON ? row->ThumbnailId : aspect == Aspect::NAME ? row->DisplayName : row->Description;
}
template <class T>
String TextOfTable(const String& itemId, Aspect aspect) {
  return TextOfRow(T::Instance().Find(itemId), aspect);
}

// "★{0}{1}{2}の宝珠": rarity, name, and what follows the name.
struct CharacterTexts {
  const char *name, *description;
};

template <class Category>
String EpithetOf(const Category& category) {
  return IsId(category.Epithet) ? category.Epithet : String("");
}

template <class Category>
String TextOfCharactersItem(const Category& category, std::uint32_t rarity, Aspect aspect,
                            String (*icon)(const Category&), CharacterTexts texts) {
  if (!category) return "";
  if (aspect == Aspect::ICON) return icon(category);
  return Format(aspect == Aspect::NAME ? texts.name : texts.description, rarity, category->DisplayName,
                EpithetOf(*category));
}

String TextOfRidersItem(const String& itemId, Aspect aspect, String (*icon)(const ResourceCommon::Person&),
                        CharacterTexts texts) {
  auto rider = MasterRider::Instance().Find(itemId);
  return TextOfCharactersItem(LookOfRider(itemId), rider ? rider->MasterRiderRarityId : 0, aspect, icon, texts);
}

ResourceCommon::Species SpeciesOf(const Ref<MasterTavrinRecord>& tavrin) {
  return tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
}

String TextOfTavrinsItem(const String& itemId, Aspect aspect, String (*icon)(const ResourceCommon::Species&),
                         CharacterTexts texts) {
  auto tavrin = MasterTavrin::Instance().Find(itemId);
  return TextOfCharactersItem(SpeciesOf(tavrin), tavrin ? tavrin->MasterTavrinRarityId : 0, aspect, icon, texts);
}

// Some come from an egg, some when a whistle calls them.
CharacterTexts EggTexts(const String& itemId) {
  auto category = SpeciesOf(MasterTavrin::Instance().Find(itemId));
  auto display = category ? MasterTavrinUiDisplayType::Instance().Get(category->UiDisplayType) : nullptr;
  if (!display || display->EggHatchEffectType > 2) return {"", ""};
  if (display->IsCalledByWhistle()) return {"★{0}{1}{2}の呼び笛", "★{0}{1}{2}の呼び笛です。"};
  return {"★{0}{1}{2}のタマゴ", "★{0}{1}{2}のタマゴです。"};
}

String TextOfOrb(const String& itemId, Aspect aspect) {
  bool isPaid = aspect == Aspect::ICON && itemId == String("2");
  return TextOfRow(MasterItemOrb::Instance().Get(1, isPaid ? 2 : 1), aspect);
}

String TextOfAccessory(const String& itemId, Aspect aspect) {
  auto row = MasterAccessory::Instance().Find(itemId);
  return row && aspect == Aspect::NAME ? Format("★{0}{1}", row->Rarity, row->DisplayName) : TextOfRow(row, aspect);
}

String TextOfEmblem(const String& itemId, Aspect aspect) {
  auto row = MasterItemEmblem::Instance().Find(itemId);
  if (!row) return "";
  return aspect == Aspect::NAME ? row->DisplayName : row->Description;
}

// The item's id is that of the person whose trust it wins.
String TextOfTrustGift(const String& itemId, Aspect aspect) {
  auto category = MasterRiderCategory::Instance().Find(itemId);
  if (!category) return "";
  if (aspect == Aspect::ICON) return ResourceCommon::GetRiderTrustGiftIconPath(category);
  return Format(
      aspect == Aspect::NAME ? "{0}{1}への想い" : "{0}{1}の\n信頼度を向上させることができる\n想いの結晶です。",
      category->DisplayName, EpithetOf(*category));
}

// Null: items of this kind have no texts. Empty: the tables lack this one.
String Describe(EnumItemType itemType, const String& itemId, Aspect aspect) {
  using R = ResourceCommon;
  switch (itemType) {
    case EnumItemType::ORB:
      return TextOfOrb(itemId, aspect);
    case EnumItemType::RIDER:
      return TextOfRidersItem(itemId, aspect, R::GetRiderIconPath, {"★{0}{1}{2}", "★{0}{1}{2}です。"});
    case EnumItemType::TAVRIN_EGG:
      return TextOfTavrinsItem(itemId, aspect, R::GetTavrinEggIconPath,
                               aspect == Aspect::ICON ? CharacterTexts{} : EggTexts(itemId));
    case EnumItemType::RIDER_GEM:
      return TextOfRidersItem(itemId, aspect, R::GetRiderGemIconPath,
                              {"★{0}{1}{2}の宝珠", "★{0}{1}{2}の限界突破に\n使用することができるライダー宝珠です。"});
    case EnumItemType::TAVRIN_GEM:
      return TextOfTavrinsItem(itemId, aspect, R::GetTavrinGemIconPath,
                               {"★{0}{1}{2}の宝珠", "★{0}{1}{2}の限界突破に\n使用することができるタヴリン宝珠です。"});
    case EnumItemType::RIDER_COMMON_GEM:
      return TextOfTable<MasterRiderCommonGem>(itemId, aspect);
    case EnumItemType::TAVRIN_COMMON_GEM:
      return TextOfTable<MasterTavrinCommonGem>(itemId, aspect);
    case EnumItemType::ACCESSORY:
      return TextOfAccessory(itemId, aspect);
    case EnumItemType::MEMORY_STONE:
      return TextOfTable<MasterItemMemoryStone>(itemId, aspect);
    case EnumItemType::CITY_BLESS:
      return TextOfTable<MasterCityBlessItem>(itemId, aspect);
    case EnumItemType::CURRENCY:
      return TextOfTable<MasterItemCurrency>(itemId, aspect);
    case EnumItemType::MISC:
      return TextOfTable<MasterItemMisc>(itemId, aspect);
    case EnumItemType::EVENT_POINT:
      return TextOfTable<MasterEventPoint>(itemId, aspect);
    case EnumItemType::GACHA_TICKET:
      return TextOfTable<MasterItemGachaTicket>(itemId, aspect);
    case EnumItemType::QUEST_TICKET:
      return TextOfTable<MasterItemQuestTicket>(itemId, aspect);
    case EnumItemType::STAMINA:
      return TextOfTable<MasterItemStamina>(itemId, aspect);
    case EnumItemType::ZUVE_POINT:
      return TextOfTable<MasterItemZuvePoint>(IsId(itemId) ? MasterItemZuvePoint::Ordinary : itemId, aspect);
    case EnumItemType::EMBLEM:
      return aspect == Aspect::ICON ? String() : TextOfEmblem(itemId, aspect);
    case EnumItemType::ACCESSORY_LEVEL_UP_ITEM:
      return TextOfTable<MasterItemAccessoryLevelUp>(itemId, aspect);
    case EnumItemType::ACCESSORY_PASSIVE_CHANGE:
      return TextOfTable<MasterItemAccessoryPassiveChange>(itemId, aspect);
    case EnumItemType::FAKE:
      return TextOfTable<MasterItemFake>(itemId, aspect);
    case EnumItemType::BUILDUP_ADD_ITEM:
      return TextOfTable<MasterItemBuildupAdd>(itemId, aspect);
    case EnumItemType::GEM_MEDAL:
      return TextOfTable<MasterItemGemMedal>(itemId, aspect);
    case EnumItemType::ACCESSORY_POUCH_EXPANSION:
      return TextOfTable<MasterItemAccessoryPouchExpansion>(itemId, aspect);
    case EnumItemType::SUBJUGATION_REQUEST:
      return TextOfTable<MasterItemSubjugationRequest>(itemId, aspect);
    case EnumItemType::RIDER_TRUE_GEM:
      return TextOfRidersItem(itemId, aspect, R::GetRiderTrueGemIconPath,
                              {"★{0}{1}{2}の真宝珠", "★{0}{1}{2}の限界突破に\n使用することができる真宝珠です。"});
    case EnumItemType::RIDER_TRUE_COMMON_GEM:
      return TextOfTable<MasterRiderTrueLimitBreakCommonGem>(itemId, aspect);
    case EnumItemType::RIDER_SCALE:
      return TextOfRidersItem(itemId, aspect, R::GetRiderScaleIconPath,
                              {"★{0}{1}{2}の花鱗", "★{0}{1}{2}の潜在能力の開花に\n使用することができる花鱗です。"});
    case EnumItemType::RIDER_COMMON_SCALE:
      return TextOfTable<MasterRiderCommonScale>(itemId, aspect);
    case EnumItemType::TOWER_STAMINA:
      return TextOfTable<MasterItemTowerStamina>(itemId, aspect);
    case EnumItemType::RAID_STAMINA:
      return TextOfTable<MasterItemRaidStamina>(itemId, aspect);
    case EnumItemType::TOWER_BLESS:
      return TextOfTable<MasterItemTowerBless>(itemId, aspect);
    case EnumItemType::TAVRIN_TRUE_GEM:
      return TextOfTavrinsItem(itemId, aspect, R::GetTavrinTrueGemIconPath,
                               {"★{0}{1}{2}の真宝珠", "★{0}{1}{2}の限界突破に\n使用することができる真宝珠です。"});
    case EnumItemType::TAVRIN_TRUE_COMMON_GEM:
      return TextOfTable<MasterTavrinTrueLimitBreakCommonGem>(itemId, aspect);
    case EnumItemType::TOWER_REGULAR_TAG_UP:
      return TextOfTable<MasterItemTowerRegularTagUp>(itemId, aspect);
    case EnumItemType::TRUST_GIFT:
      return TextOfTrustGift(itemId, aspect);
    case EnumItemType::COMMON_TRUST_GIFT:
      return TextOfTable<MasterRiderTrustCommonGift>(itemId, aspect);
    case EnumItemType::RIDER_SECRET_GEM:
      return TextOfRidersItem(itemId, aspect, R::GetRiderSecretGemIconPath,
                              {"★{0}{1}{2}の秘宝珠", "★{0}{1}{2}の限界突破に\n使用することができる秘宝珠です。"});
    case EnumItemType::RIDER_SECRET_COMMON_GEM:
      return TextOfTable<MasterRiderSecretCommonGem>(itemId, aspect);
    case EnumItemType::RIDER_PHANTOM_GEM:
      return TextOfRidersItem(itemId, aspect, R::GetRiderPhantomGemIconPath,
                              {"★{0}{1}{2}の幻宝珠", "★{0}{1}{2}の限界突破に\n使用することができる幻宝珠です。"});
    case EnumItemType::RIDER_PHANTOM_COMMON_GEM:
      return TextOfTable<MasterRiderPhantomCommonGem>(itemId, aspect);
    default:
      return nullptr;
  }
}

String DescribeOrWarn(EnumItemType itemType, const String& itemId, Aspect aspect) {
  String text = Describe(itemType, itemId, aspect);
  if (!text.IsNull()) return text;
  Log::Warning(Format("Items of type {0} have no texts: {1}", NameOf(itemType), itemId));
  return "";
}

template <class T>
std::uint64_t ExpiryOf(const String& itemId) {
  auto row = T::Instance().Find(itemId);
  return row && row->End < Utility::ToUnixTime(Common::Define::NoEnd()) ? row->End : 0;
}
}  // namespace

String ResourceCommon::GetItemIconPath(EnumItemType itemType, const String& itemId) {
  return DescribeOrWarn(itemType, itemId, Aspect::ICON);
}
String ResourceCommon::GetItemName(EnumItemType itemType, const String& itemId) {
  String name = DescribeOrWarn(itemType, itemId, Aspect::NAME);
  return name.IsNullOrEmpty() && IsId(itemId) ? "終了したアイテム" : name;
}
String ResourceCommon::AmountText(EnumItemType itemType, const String& itemId, std::uint64_t amount) {
  auto count = [&](const auto& row) { return Format("{0}{1}", amount, row ? row->CounterSuffix : String("個")); };
  switch (itemType) {
    case EnumItemType::CURRENCY:
      return count(MasterItemCurrency::Instance().Find(itemId));
    case EnumItemType::MISC:
      return count(MasterItemMisc::Instance().Find(itemId));
    case EnumItemType::EVENT_POINT:
      return count(MasterEventPoint::Instance().Find(itemId));
    case EnumItemType::GACHA_TICKET:
      return count(MasterItemGachaTicket::Instance().Find(itemId));
    default:
      return Format("{0}個", amount);
  }
}
bool ResourceCommon::IsKnownItem(EnumItemType itemType, const String& itemId) {
  String name = Describe(itemType, itemId, Aspect::NAME);
  return name.IsNull() || !name.IsNullOrEmpty();  // null: of a kind that has no names
}
String ResourceCommon::GetItemDescription(EnumItemType itemType, const String& itemId) {
  return DescribeOrWarn(itemType, itemId, Aspect::DESCRIPTION);
}

std::uint64_t ResourceCommon::GetItemEnd(EnumItemType itemType, const String& itemId) {
  switch (itemType) {
    case EnumItemType::GACHA_TICKET:
      return ExpiryOf<MasterItemGachaTicket>(itemId);
    case EnumItemType::QUEST_TICKET:
      return ExpiryOf<MasterItemQuestTicket>(itemId);
    case EnumItemType::STAMINA:
      return ExpiryOf<MasterItemStamina>(itemId);
    case EnumItemType::TOWER_STAMINA:
      return ExpiryOf<MasterItemTowerStamina>(itemId);
    case EnumItemType::RAID_STAMINA:
      return ExpiryOf<MasterItemRaidStamina>(itemId);
    default:
      return 0;
  }
}

}  // namespace velden

#include "frame/screens/ui_utility.h"

#include "basics/define.h"
#include "basics/game_day.h"
#include "basics/scene_names.h"
#include "master/enums/characters.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/sort_types.h"
#include "state/velden_manager.h"

namespace velden {

using Common::Define;

String UiUtility::StaminaText(std::int64_t stamina, std::int64_t maxStamina) {
  if (stamina < 0) return Format("不足 {0}", -stamina);
  String text = stamina < 1000 ? ToText(stamina) : "999+";
  return maxStamina >= 0 && stamina > maxStamina ? Format("<color=raised>{0}</color>", text) : text;
}

String UiUtility::OrbText(std::uint32_t orbs) { return ToText(std::min(orbs, Define::MaxShownOrbs)); }

namespace {

template <class E>
struct FilterKey {
  const char* key;
  E value;
};
constexpr FilterKey<EnumRoleType> RoleKeys[] = {{"タイプ・攻撃", EnumRoleType::ATTACK},
                                                {"タイプ・防御", EnumRoleType::DEFENCE},
                                                {"タイプ・回復", EnumRoleType::HEAL},
                                                {"タイプ・支援", EnumRoleType::SUPPORT}};
constexpr FilterKey<EnumAttribute> AttributeKeys[] = {
    {"攻撃属性・無", EnumAttribute::NORMAL}, {"攻撃属性・火", EnumAttribute::FIRE},
    {"攻撃属性・水", EnumAttribute::WATER},  {"攻撃属性・雷", EnumAttribute::THUNDER},
    {"攻撃属性・氷", EnumAttribute::ICE},    {"攻撃属性・龍", EnumAttribute::DRAGON}};

template <class Keys>
List<Ref<UiUtility::FilterSwitch>> FiltersOf(const Keys& keys) {
  auto filters = List<Ref<UiUtility::FilterSwitch>>::Empty();
  for (auto& key : keys) filters.Add(New<UiUtility::FilterSwitch>(key.key));
  return filters;
}
template <class E, std::size_t N>
E ValueOfFilter(const FilterKey<E> (&keys)[N], const String& key) {
  for (auto& known : keys)
    if (key.view() == known.key) return known.value;
  return E::NONE;
}

}  // namespace

List<Ref<UiUtility::FilterSwitch>> UiUtility::RoleFilters() { return FiltersOf(RoleKeys); }
List<Ref<UiUtility::FilterSwitch>> UiUtility::AttributeFilters() { return FiltersOf(AttributeKeys); }
EnumRoleType UiUtility::RoleOfFilter(const String& roleKey) { return ValueOfFilter(RoleKeys, roleKey); }
EnumAttribute UiUtility::AttributeOfFilter(const String& attrKey) { return ValueOfFilter(AttributeKeys, attrKey); }

void UiUtility::PlayQuestStartSe() {
  if (auto guest = Audio::CollaboSoundPlayer())
    guest->Request(SoundNumbers::SndGeneralClb001::SND_GENERAL_CLB001_LB_BATTLE_ST);
  else
    PlaySe(Se::SND_SYSTEM_LB_BATTLE_ST);
}

namespace {
bool IsAtHome() {
  const String& scene = World::Current().activeScene().name;
  if (scene != String(SceneName::Home)) Log::Debug(Format("scene = {0}", scene));
  return scene == String(SceneName::Home);
}
}  // namespace

void UiUtility::LogWayFromHome(WayFromHome homeTransition) {
  if (IsAtHome()) WebRequestManager::SendLogs({LogRequest::KpiTransition(homeTransition, WayFromMenu{})});
}
void UiUtility::LogBannerClick(const String& homeBannerId) {
  if (IsAtHome()) WebRequestManager::SendLogs({LogRequest::KpiHomeBannerClick(homeBannerId)});
}

}  // namespace velden

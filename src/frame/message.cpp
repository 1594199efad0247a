#include "frame/message.h"

#include <array>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/objects/world.h"
#include "frame/utility.h"
#include "master/enums/skills.h"
#include "storage/assets/res_life_span_setting.h"

namespace velden {

namespace {
constexpr auto SheetCount = static_cast<std::size_t>(Message_SHEET::MAX);
struct MessageSheets {
  std::array<Dictionary<String, String>, SheetCount> _msg_dictionaly_tbl;
};
constinit Global<MessageSheets> messageSheets;
}  // namespace

String Message::Get(SHEET sheet, const String& key) {
  auto index = static_cast<std::size_t>(sheet);
  const char* reason = "there is no such sheet";
  if (index < SheetCount) {
    auto& texts = messageSheets->_msg_dictionaly_tbl[index];
    reason = "the sheet has not been loaded";
    if (!texts.IsNull()) {
      if (const String* text = texts.Find(key)) return *text;
      reason = "there is no such key";
    }
  }
  Log::Error(Format("{0}:{1}のメッセージが存在しません。\n{2}", NameOf(sheet), key, reason));
  return "";
}

String Message::Get(SHEET sheet, const String& key, const std::vector<FormatArgument>& arguments) {
  return Format(Get(sheet, key).view(), std::span(arguments));
}

Task Message::LoadMessageAssets(Ptr<Component> owner) {
  std::vector<Started> loads;
  for (std::size_t i = 0; i < SheetCount; ++i) {
    auto sheet = static_cast<SHEET>(i);
    loads.push_back(owner->StartTask(Utility::ResourceLoadCoroutine<MessageAsset>(
        MessageAsset::GetMessageAssetPath(sheet),
        [sheet](const Ref<MessageAsset>& asset) { SetMessageAsset(sheet, asset); }, ResLifeSpanSetting::RESIDENT)));
  }
  for (Started& load : loads) co_await load;
}

void Message::SetMessageAsset(SHEET sheet, const Ref<MessageAsset>& asset) {
  auto index = static_cast<std::size_t>(sheet);
  if (index >= SheetCount) return;
  if (!asset) Log::Error(NameOf(sheet) + "のMessageAssetが存在しません。\n");
  messageSheets->_msg_dictionaly_tbl[index] = asset ? asset->GetDictionaly() : Dictionary<String, String>::Empty();
}

String MessageAsset::GetMessageAssetPath(Message::SHEET sheet) {
  return Format("{0}/{1}/{2}{3}", ASSET_BASE_PATH, GetLanguageSuffix("ja"), NameOf(sheet), ASSET_NAME_SUFFIX);
}
String MessageAsset::GetLanguageSuffix(const String&) { return "jpn"; }

Dictionary<String, String> MessageAsset::GetDictionaly() const {
  auto messages = Dictionary<String, String>::Empty();
  for (const MessageAssetData& message : _messageDataList) messages.Add(message.Key, message.Value);
  return messages;
}
void MessageAsset::Setup(const Dictionary<String, String>& messages) {
  _messageDataList.Clear();
  for (auto& [key, value] : messages) _messageDataList.Add({key, value});
}

void ReadAsset(const AssetSource& from, Ref<MessageAsset>& to) {
  if (from.kind != "message") return;
  to = New<MessageAsset>();
  for (auto& [key, text] : ParseJson(from.bytes)->items())
    to->_messageDataList.Add({key, text.get_ref<const std::string&>()});
}

}  // namespace velden

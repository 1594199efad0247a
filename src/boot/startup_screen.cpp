#include "boot/startup_screen.h"

#include "engine/assets/shipped.h"
#include "engine/platform/platform.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "launch/launcher.h"
#include "net/codec/json.h"
#include "net/connection.h"
#include "net/error_popup.h"
#include "net/server_addresses.h"
#include "net/web_request_manager.h"
#include "state/adjust_sdk_manager.h"
#include "state/roster_state.h"
#include "state/sort_filter_manager.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/asset_bundle_local_data.h"
#include "storage/download/master_data_local_data.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_COMPONENT(StartupScreen, "StartupController")

void StartupScreen::Created() { OnClick(_logoButton, &StartupScreen::OnLogoSkip); }

void StartupScreen::FirstFrame() {
  ChoosePermissionFile();
  StartTask(ShowLogo());
  StartTask(PrepareApp());
  if (!_comingPictures.value.IsNull()) StartTask(PreloadComingPictures());
  Platform::Current().attribution.Start(_attributionToken, "production");
  Templates::Create<AdjustSDKManager>(AdjustSDKManager::PREFAB);
  FadeInOut::Instance()->UncoverAtOnce();
}

// ---- the logo

void StartupScreen::OnLogoSkip() {
  constexpr float SkippableTimeLeft = 2;  // the logo has then been seen for half a second
  if (waitTime < SkippableTimeLeft) waitTime = 0;
}

Task StartupScreen::ShowLogo() {
  for (; waitTime > 0; waitTime = waitTime - World::Current().deltaTime) co_await NextFrame();
  while (Connection::state->apiHost.IsNullOrEmpty()) co_await NextFrame();
  LoadScene(this, SceneName::MaintenanceCheck);
}

// ---- meanwhile

Task StartupScreen::PrepareApp() {
  for (std::int32_t shown = 0; MustWaitForPermission(); co_await NextFrame()) {
    std::int32_t permission = PermissionState();
    if (permission && permission != shown) StartTask(ShowPermissionDialog(permission));
    shown = permission;
  }
  co_await FetchEndpoint();
  VeldenManager::state->roster->selectedPartyNo = UserLocalData::Load()->PartySetNo;
  SortFilterManager::Instance()->Load();
  co_await StartTask(Launcher::ApplySavedSound());
}

// Workers decode them while the logo shows.
Task StartupScreen::PreloadComingPictures() {
  co_await NextFrame();
  for (const String& picture : Array<String>(_comingPictures)) Shipped::GetSprite(picture);
}

// Version 1.2.3 has its file at 12/Endpoint_3_android.json. Some networks answer with their own page instead.
Task StartupScreen::FetchEndpoint() {
  Array<String> version = Platform::Current().appVersion.Split(".");
  _endpointSuffix = Format("_{0}_android", version[2]);
  String url = Format("{0}/{1}{2}/Endpoint{3}.json", ResourceUrl(), version[0], version[1], _endpointSuffix);
  for (;;) {
    auto file = co_await WebRequestManager::FetchFile(url);
    if (file && ApplyEndpoint(file.bytes)) co_return;
    auto popup = ErrorPopup::Show(NetworkError::NoConnection(file.status));
    co_await popup->Closed();
  }
}

bool StartupScreen::ApplyEndpoint(const String& json) {
  Ref<ServerAddresses> endpoint;
  try {
    endpoint = DecodeJson<ServerAddresses>(json.view());
  } catch (const std::exception& error) {
    Log::Warning(Format("Endpoint{0}.json: {1}", _endpointSuffix, error.what()));
  }
  if (!endpoint || endpoint->api.IsNullOrEmpty()) return false;
  Connection& connection = *Connection::state;
  connection.apiHost = endpoint->api + "/";
  connection.downloadHost = endpoint->dl;
  connection.webHost = endpoint->web + "/";
  LoadDataHashes();
  return true;
}

namespace {
// The hash of the last complete download; empty: there was none.
template <class T>
String StoredHash(const char* file, const char* reportKey) {
  std::string bytes = LocalSaveManager::Load(file);
  if (bytes.empty()) return "";
  String hash = "";
  try {
    if (auto record = Decode<T>(bytes); record && !record->Hash.IsNull()) hash = record->Hash;
  } catch (const std::exception& error) {
    Log::Debug(Format("{0}: {1}", file, error.what()));
  }
  Platform::Current().crashReports.SetKey(reportKey, hash);
  return hash;
}
}  // namespace

void StartupScreen::LoadDataHashes() {
  Connection& connection = *Connection::state;
  connection.assetBundleHash = StoredHash<AssetBundleLocalData>(AssetBundleLocalData::FileName, "AssetBundleHash");
  connection.masterDataHash = StoredHash<MasterDataLocalData>(MasterDataLocalData::FileName, "MasterDataHash");
}

// ---- the storage permission

void StartupScreen::ChoosePermissionFile() {
  Platform::Current().storagePermission.KeepAnswerIn(LocalSaveManager::SavePath() + "/obbpermission.dat");
}
bool StartupScreen::MustWaitForPermission() { return Platform::Current().storagePermission.MustWait(); }
std::int32_t StartupScreen::PermissionState() { return Platform::Current().storagePermission.state; }

Task StartupScreen::ShowPermissionDialog(std::int32_t permission) {
  constexpr std::int32_t MustBeAsked = 1, Granted = 2, NeverAskAgain = 4;
  const TemplateFile& file = _popupRuntimePermission.file;
  PopupOptions silent{.yesSe = Popup::SILENT};
  if (permission == MustBeAsked) {
    auto request = Popup::Ok("端末権限設定のお願い",
                             "VARNHOLT-Rのアプリケーションデータを\nストレージから読み込むために\n"
                             "アクセスの許可をお願い致します。\n",
                             silent);
    if (co_await AnswerTo(std::move(request)) == PopupAnswer::YES) Platform::Current().storagePermission.Request();
    co_return;
  }
  Popup end;
  if (permission == Granted) {
    end = Popup::OkFrom(file, "端末権限設定完了",
                        "必要な権限が許可されました。\nアプリケーションを再起動してください。\n", silent);
  } else {
    const char* advice = permission == NeverAskAgain ? "端末設定でストレージ権限を有効にしてください。\n\n" : "\n";
    end = Popup::OkFrom(file, "端末権限エラー",
                        Format("VARNHOLT-Rのアプリケーションデータを\nストレージから読み込む権限が\n"
                               "許可されていないため、起動できません。\n{0}アプリケーションを終了します。\n",
                               advice),
                        silent);
  }
  if (co_await AnswerTo(std::move(end)) == PopupAnswer::YES) Platform::Current().Quit();
}

}  // namespace velden

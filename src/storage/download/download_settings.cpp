#include "storage/download/download_settings.h"

#include "engine/platform/platform.h"
#include "master/loading.h"
#include "net/connection.h"
#include "storage/assets/asset_bundle_local_data.h"
#include "storage/download/download_error.h"
#include "storage/download/master_data_local_data.h"

namespace velden {

// ---- asset bundles

String DownloadSettingAsset::SaveRootPath() const {
  return Format("{0}/{1}/", Platform::Current().paths.persistent, Connection::PrefixedName("DL_Asset"));
}
String DownloadSettingAsset::DownloadRootURL() const {
  return Format("{0}/Asset/{1}/", Connection::state->downloadHost, target);
}

List<String> DownloadSettingAsset::LegacyFiles() const {
  return {"ui/commonfont/atlas/spriteatlas",
          "ui/gacha/atlas/spriteatlas",
          "ui/menu/atlas/spriteatlas",
          "ui/observationbanner/100/atlas/spriteatlas",
          "ui/observationteam/atlas/spriteatlas",
          "ui/tips/atlas/spriteatlas",
          "ui/tower"};
}

DownloadStage DownloadSettingAsset::MainPlace() const { return DownloadStage::ASSETS; }
DownloadStage DownloadSettingAsset::RequestFinishedPlace() const { return DownloadStage::ASSET_FILE; }
DownloadStage DownloadSettingAsset::ListFinishedPlace() const { return DownloadStage::ASSET_LIST; }

void DownloadSettingAsset::SetVersion(const String& version) const { Connection::state->assetBundleVersion = version; }
void DownloadSettingAsset::SaveHash(const String& hash, const String&, const String&) const {
  AssetBundleLocalData::Save(hash);
}

// ---- master data

String DownloadSettingMaster::SaveRootPath() const { return TableFolders::DownloadedTablesPath(); }
String DownloadSettingMaster::DownloadRootURL() const { return Connection::state->downloadHost + "/Master/"; }

DownloadStage DownloadSettingMaster::MainPlace() const { return DownloadStage::TABLES; }
DownloadStage DownloadSettingMaster::RequestFinishedPlace() const { return DownloadStage::TABLE_FILE; }
DownloadStage DownloadSettingMaster::ListFinishedPlace() const { return DownloadStage::TABLE_LIST; }

void DownloadSettingMaster::SetVersion(const String& version) const { Connection::state->masterDataVersion = version; }
void DownloadSettingMaster::SaveHash(const String& hash, const String& appVersion, const String&) const {
  MasterDataLocalData::Save(hash, appVersion);
}

}  // namespace velden

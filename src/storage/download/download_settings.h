// What tells one kind of download from another.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class DownloadStage : std::int32_t;

class DownloadSetting {
 public:
  virtual ~DownloadSetting() = default;
  virtual String SaveRootPath() const = 0;     // the folder on the device, with its final "/"
  virtual String DownloadRootURL() const = 0;  // with its final "/", too
  virtual List<String> LegacyFiles() const { return List<String>::Empty(); }  // in the folder, from older versions
  virtual bool IsProvenAsWhole() const { return true; }  // the set is verified as a whole, and its hash stored
  virtual DownloadStage MainPlace() const = 0;           // where an error came from: for the log
  virtual DownloadStage RequestFinishedPlace() const = 0;
  virtual DownloadStage ListFinishedPlace() const = 0;
  virtual void SetVersion(const String& version) const = 0;
  virtual void SaveHash(const String& hash, const String& appVersion, const String& dataVersion) const = 0;
};

class DownloadSettingAsset : public DownloadSetting {
 public:
  static constexpr auto target = "Android";  // whose bundles these are
  String SaveRootPath() const override;
  String DownloadRootURL() const override;
  List<String> LegacyFiles() const override;
  DownloadStage MainPlace() const override;
  DownloadStage RequestFinishedPlace() const override;
  DownloadStage ListFinishedPlace() const override;
  void SetVersion(const String& version) const override;
  void SaveHash(const String& hash, const String& appVersion, const String& dataVersion) const override;
};

class DownloadSettingMaster : public DownloadSetting {
 public:
  String SaveRootPath() const override;
  String DownloadRootURL() const override;
  DownloadStage MainPlace() const override;
  DownloadStage RequestFinishedPlace() const override;
  DownloadStage ListFinishedPlace() const override;
  void SetVersion(const String& version) const override;
  void SaveHash(const String& hash, const String& appVersion, const String& dataVersion) const override;
};

// Downloads only the opening movie's bundle, and so stores no hash of the whole set.
class DownloadSettingMovieOnly : public DownloadSettingAsset {
 public:
  List<String> LegacyFiles() const override { return List<String>::Empty(); }
  bool IsProvenAsWhole() const override { return false; }
  void SetVersion(const String&) const override {}
  void SaveHash(const String&, const String&, const String&) const override {}
};

}  // namespace velden

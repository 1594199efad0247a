#include "engine/platform/device.h"

#include <sys/statvfs.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <thread>

namespace velden {

namespace {

constexpr std::string_view FolderOfApp = "varnholt-r";

std::string Variable(const char* name, const std::string& otherwise) {
  const char* value = std::getenv(name);
  return value && *value ? value : otherwise;
}

std::string FirstLine(const char* path) {
  std::ifstream file(path);
  std::string line;
  std::getline(file, line);
  return line;
}

std::string NameOfSystem() {
  std::ifstream file("/etc/os-release");
  constexpr std::string_view Key = "PRETTY_NAME=\"";
  for (std::string line; std::getline(file, line);)
    if (line.starts_with(Key)) return line.substr(Key.size(), line.find('"', Key.size()) - Key.size());
  return "Linux";
}

}  // namespace

AppPaths AppPaths::Find() {
  namespace fs = std::filesystem;
  std::error_code error;
  fs::path home = Variable("HOME", fs::temp_directory_path(error)), data, cache;
  if (std::string own = Variable("VELDEN_HOME", ""); !own.empty()) {
    data = fs::path(own) / "data";
    cache = fs::path(own) / "cache";
  } else {
    data = fs::path(Variable("XDG_DATA_HOME", home / ".local/share")) / FolderOfApp;
    cache = fs::path(Variable("XDG_CACHE_HOME", home / ".cache")) / FolderOfApp;
  }
  fs::path program = fs::read_symlink("/proc/self/exe", error);
  return {data.string(), cache.string(), Variable("VELDEN_SHIPPED", program.parent_path() / "shipped")};
}

Device Device::Find() {
  std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
  std::string locale = Variable("LC_ALL", Variable("LANG", "ja"));
  auto pages = static_cast<std::uint64_t>(sysconf(_SC_PHYS_PAGES));
  return {
      .model = model.empty() ? "PC" : model,
      .system = NameOfSystem(),
      // The machine's own id is private: only a hash of it leaves this function.
      .id = Format("{0:x16}", String::HashOfText(FirstLine("/etc/machine-id") + std::string(FolderOfApp))),
      .language = locale.starts_with("C") ? "ja" : locale.substr(0, locale.find_first_of("_.")),
      .memoryMegabytes = static_cast<std::int32_t>(pages * static_cast<std::uint64_t>(sysconf(_SC_PAGESIZE)) >> 20),
      .processorCount = std::max(1, static_cast<std::int32_t>(std::thread::hardware_concurrency())),
  };
}

std::int64_t AllocatedBytes() {
  std::int64_t pages = 0, resident = 0, ofFiles = 0;  // from the system, so that this works with any allocator
  std::ifstream("/proc/self/statm") >> pages >> resident >> ofFiles;
  return (resident - ofFiles) * sysconf(_SC_PAGESIZE);
}

DiskSpace DiskSpace::At(const String& path) {
  struct statvfs found{};
  if (statvfs(path.str().c_str(), &found)) return {};
  return {found.f_bavail, found.f_frsize};
}

}  // namespace velden

// What the quest screens keep on the device.
#pragma once
#include "engine/values/containers.h"
#include "net/codec/codec.h"

namespace velden {

// The difficulty that the player has chosen for the next day's orders: the servers only tell today's.
struct OrderDifficultyLocalData {
  static constexpr auto SAVE_DATA_NAME = "order_difficulty.dat";
  std::uint32_t Difficulty{};
  std::uint64_t ChosenAt{};  // on the servers' clock
};

struct DisasterLocalData_ThresholdProgress {
  String nodeId;
  std::uint32_t questCategory{};
  std::uint32_t reachedThreshold{};
};

struct DisasterLocalData {
  static constexpr auto SAVE_DATA_NAME = "dragon_heaven_disaster_data.dat";
  using ThresholdProgress = DisasterLocalData_ThresholdProgress;
  List<Ref<DisasterLocalData_ThresholdProgress>> ThresholdProgressList;  // never null after Load

  void Load();
  void Save() const;
  // Null without a node or a category.
  static Ref<ThresholdProgress> Create(const String& nodeId, std::uint32_t questCategory,
                                       std::uint32_t reachedThreshold);
  Ref<ThresholdProgress> Find(const String& nodeId, std::uint32_t questCategory) const;  // null: none
  int FindIndex(const String& nodeId, std::uint32_t questCategory) const;                // -1: none
  void Update(const Ref<ThresholdProgress>& newData);                                    // or adds it
  void Add(const Ref<ThresholdProgress>& thresholdProgress);
  void Delete(int index);
  void LogEntries() const;
};

struct DisasterNotifyLocalData_Data {
  String EventId;
  String NodeId;
  String QuestId;
  bool IsUnlock{};
};

struct DisasterNotifyLocalData {
  static constexpr auto SAVE_DATA_NAME = "dhdNotify.dat";
  using Data = DisasterNotifyLocalData_Data;
  Reserved _key0;
  Reserved _key1;
  Reserved _key2;
  Reserved _key3;
  List<Ref<DisasterNotifyLocalData_Data>> QuestDataList;
};

}  // namespace velden

#pragma once

#include <vector>

#include "cloth/chain/collider_resource.h"

namespace Quarn {

// Builds the colliders of a model from conversion events (an array "mpArray" of "ColInfo"), and keeps them as a list
// that an editor can change.
class rChainColXml : public rChainCol {
 public:
  static constexpr uint32_t XML_DATA_VERSION = 525848;

  class ColInfo;

  rChainColXml();
  ~rChainColXml() override;

  void beginConvert() override;
  void endConvert() override { _convertStack.clear(); }
  void beginClassrefConvert(std::string_view type) override;
  void endClassrefConvert() override { pop(); }
  void beginArrayConvert(std::string_view type, std::string_view name, uint32_t num) override;
  void endArrayConvert() override { pop(); }
  void parameterConvert(std::string_view type, std::string_view name, const ConvertValue& value) override;
  std::shared_ptr<cResource> convert() override;

  // Takes the list over into the resource.
  virtual void build();
  void clear() override;
  void addColInfo();
  uint32_t getListNum() const;
  ColInfo& getListInfo(uint32_t idx);
  bool isSelected(uint32_t idx) const;
  void selectClear();
  // Copies what the source has marked to all others, or to those of its group.
  void copyColInfoParam(const ColInfo& src_col, bool to_group);

 private:
  // What receives the parameters: an entry of the list, or this itself.
  static constexpr int Itself = -1;
  void push(int object);
  void pop();

  uint32_t mDataVersion = XML_DATA_VERSION;
  std::vector<ColInfo> mColInfoList;
  std::vector<int> _convertStack;
  int _currentObject = Itself;
};

// One shape as an editor sees it. Changing it renews the resource, unless it came from a stream.
class rChainColXml::ColInfo {
 public:
  enum COPY : uint32_t { COPY_ATTR = 1, COPY_SHAPE = 2, COPY_RADIUS = 8, COPY_EXTENT = 16, COPY_POSITION = 32 };

  uint32_t getAttr() const { return mAttr; }
  void setAttr(uint32_t attr) { set(mAttr, attr); }
  uint32_t getRefJointNo() const { return mRefJointNo; }
  void setRefJointNo(uint32_t no) { set(mRefJointNo, no); }
  uint32_t getPairJointNo() const { return mPairJointNo; }
  void setPairJointNo(uint32_t no) { set(mPairJointNo, no); }
  uint32_t getID() const { return mID; }
  void setID(uint32_t id) { set(mID, id); }
  uint32_t getGroupId() const { return mGroupId; }
  void setGroupId(uint32_t id) { set(mGroupId, id); }
  const QnVector3& getPosition() const { return mPosition; }
  void setPosition(const QnVector3& position) { set(mPosition, position); }
  const QnVector3& getExtent() const { return mExtent; }
  void setExtent(const QnVector3& extent) { set(mExtent, extent); }
  const QnVector3& getAngle() const { return mAngle; }  // in degrees
  void setAngle(const QnVector3& angle) { set(mAngle, angle); }
  float getRadius() const { return mRadius; }
  void setRadius(float radius) { set(mRadius, radius); }
  uint32_t getShape() const { return mShape; }
  void setShape(uint32_t shape) { set(mShape, shape); }

  void rebuildColInfoReq();
  void copyColInfo2AllReq() { copyColInfoReq(false); }
  void copyColInfo2GroupReq() { copyColInfoReq(true); }

  uint32_t mAttr = 0;
  uint32_t mRefJointNo = 0;
  uint32_t mPairJointNo = 0xFFFFFFFF;
  QnVector3 mPosition;
  QnVector3 mExtent;
  QnVector3 mAngle;
  float mRadius = 20;
  uint32_t mShape = 0;
  uint32_t mID = 0;
  uint32_t mGroupId = 0;
  uint32_t mCopyParam = 0;  // what a copy takes from here: COPY bits
  rChainColXml* mpParent = nullptr;
  bool mAutoUpdate = true;
  bool mSelected = false;

 private:
  template <class T>
  void set(T& field, const T& value) {
    field = value;
    rebuildColInfoReq();
  }
  void copyColInfoReq(bool to_group);
};

}  // namespace Quarn

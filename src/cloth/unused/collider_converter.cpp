#include "cloth/unused/collider_converter.h"

#include <utility>

#include "cloth/chain/convert_members.h"

namespace Quarn {
namespace {

using Info = rChainColXml::ColInfo;

constexpr ConvertMember<Info> InfoMembers[] = {
    {"mAttr", &Info::mAttr},
    {"mRefJointNo", &Info::mRefJointNo},
    {"mPosition", &Info::mPosition},
    {"mPairJointNo", &Info::mPairJointNo},
    {"mExtent", &Info::mExtent},
    {"mAngle", &Info::mAngle},
    {"mRadius", &Info::mRadius},
    {"mShape", &Info::mShape},
    {"mID", &Info::mID},
    {"mGroupId", &Info::mGroupId},
    {"mCopyParam", &Info::mCopyParam},
    {"mAutoUpdate", &Info::mAutoUpdate},
    {"mSelected", &Info::mSelected},
};

}  // namespace

rChainColXml::rChainColXml() = default;
rChainColXml::~rChainColXml() = default;

void rChainColXml::beginConvert() {
  _convertStack.clear();
  _currentObject = Itself;
}

void rChainColXml::beginArrayConvert(std::string_view /*type*/, std::string_view name, uint32_t /*num*/) {
  push(Itself);
  if (name == "mpArray") mColInfoList.clear();
}

void rChainColXml::beginClassrefConvert(std::string_view type) {
  push(Itself);
  if (type != "ColInfo") return;
  _currentObject = static_cast<int>(mColInfoList.size());
  mColInfoList.emplace_back();
}

void rChainColXml::parameterConvert(std::string_view type, std::string_view name, const ConvertValue& value) {
  if (_currentObject == Itself) {
    constexpr ConvertMember<rChainColXml> members[] = {{"mDataVersion", &rChainColXml::mDataVersion}};
    setParam<rChainColXml>(*this, members, type, name, value);
  } else if (static_cast<size_t>(_currentObject) < mColInfoList.size()) {
    setParam<Info>(mColInfoList[_currentObject], InfoMembers, type, name, value);
  }
}

std::shared_ptr<cResource> rChainColXml::convert() {
  build();
  return std::make_shared<rChainCol>(mHeader, mpColInfo);
}

void rChainColXml::push(int object) { _convertStack.push_back(std::exchange(_currentObject, object)); }

void rChainColXml::pop() {
  if (_convertStack.empty()) return;
  _currentObject = _convertStack.back();
  _convertStack.pop_back();
}

void rChainColXml::build() {
  mHeader.colinfo_num = getListNum();
  mpColInfo.clear();
  for (const ColInfo& info : mColInfoList) {
    mpColInfo.push_back({.attr = info.mAttr,
                         .ref_joint_no = static_cast<uint16_t>(info.mRefJointNo),
                         .pair_joint_no = static_cast<uint16_t>(info.mPairJointNo),
                         .shape = static_cast<uint8_t>(info.mShape),
                         .position = info.mPosition,
                         .id = info.mID,
                         .extent = info.mExtent,
                         .radius = info.mRadius,
                         .angle = info.mAngle * 0.017453292f});
  }
}

void rChainColXml::clear() { mColInfoList.clear(); }

void rChainColXml::addColInfo() {
  mColInfoList.emplace_back().mpParent = this;
  build();
  selectClear();
}

uint32_t rChainColXml::getListNum() const { return static_cast<uint32_t>(mColInfoList.size()); }
rChainColXml::ColInfo& rChainColXml::getListInfo(uint32_t idx) { return mColInfoList.at(idx); }
bool rChainColXml::isSelected(uint32_t idx) const { return idx < mColInfoList.size() && mColInfoList[idx].mSelected; }

void rChainColXml::selectClear() {
  for (ColInfo& info : mColInfoList) info.mSelected = false;
}

void rChainColXml::copyColInfoParam(const ColInfo& src_col, bool to_group) {
  const ColInfo source = src_col;  // it is in the list itself
  for (ColInfo& info : mColInfoList) {
    if (to_group && info.mGroupId != source.mGroupId) continue;
    info.mCopyParam = 0;
    if (source.mCopyParam & ColInfo::COPY_ATTR) info.mAttr = source.mAttr;
    if (source.mCopyParam & ColInfo::COPY_SHAPE) info.mShape = source.mShape;
    if (source.mCopyParam & ColInfo::COPY_RADIUS) info.mRadius = source.mRadius;
    if (source.mCopyParam & ColInfo::COPY_EXTENT) info.mExtent = source.mExtent;
    if (source.mCopyParam & ColInfo::COPY_POSITION) info.mPosition = source.mPosition;
  }
}

void rChainColXml::ColInfo::rebuildColInfoReq() {
  if (mAutoUpdate && mpParent) mpParent->build();
}

void rChainColXml::ColInfo::copyColInfoReq(bool to_group) {
  if (mpParent) mpParent->copyColInfoParam(*this, to_group);
  rebuildColInfoReq();
}

}  // namespace Quarn

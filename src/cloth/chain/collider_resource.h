#pragma once

#include <array>
#include <vector>

#include "cloth/chain/resource.h"
#include "cloth/math/storage.h"

namespace Quarn {

struct nChain {
  enum JOINT_NODE : uint32_t { JOINT_NODE_MAX = 4 };
  enum MAX_COLLIDER : uint32_t { MAX_COLLIDER_NUM = 8 };
  // Formerly with ID_CAHIN_INFO.
  enum ID : uint32_t {
    ID_CHAIN_PARAM = 0,
    ID_CHAIN_INFO = 1,
    ID_JOINT_NO_TAG = 2,
    ID_COL_INFO = 3,
    ID_COL_WORK = 4,
    ID_JOINT_WORK = 5,
    ID_CLONE_BUFF = 0,
    ID_WB_BUFF = 1,
  };

  // A shape that a joint carries, for the chains to collide with.
  struct ColInfo {
    enum COLLISION_ATTRIBUTE : uint32_t { COL_ATTR_NONE, COL_ATTR_ATTACHED };
    enum COLLISION_SHAPE : uint8_t { SHAPE_SPHERE, SHAPE_CAPSULE, SHAPE_AABB, SHAPE_OBB };
    enum NO : uint16_t { NO_REF_PAIRJOINT = 4095 };

    uint32_t attr = COL_ATTR_NONE;
    uint16_t ref_joint_no = 255;
    uint16_t pair_joint_no = 255;  // the joint of a capsule's second end
    uint8_t shape = SHAPE_SPHERE;
    QnFloat3 position;
    uint32_t id = 0;
    QnFloat3 extent;  // a capsule's second end, a box's half sizes
    float radius = 0;
    QnFloat3 angle;  // of a box, in radians
  };

  // Nothing reads these yet.
  struct JointInfo {
    enum JOINT_ATTRIBUTE : uint32_t { JOINT_ATTR_CONSTRAINT = 1, JOINT_ATTR_ATTACHED = 2, JOINT_ATTR_NOROTATE = 4 };
    enum JOINT_COL_SHAPE : uint8_t { JOINT_COL_SPHERE = 1, JOINT_COL_CAPSULE = 2 };

    uint32_t attr = 0;
    uint16_t ref_joint_no = 0;
    uint8_t node_num = 0;
    QnFloat3 min_angle;
    float spring_coef = 0;
    QnFloat3 max_angle;
    float dumping_coef = 0;
    float mass = 0;
    uint8_t restrict_flag = 0;
    uint8_t col_shape = 0;
    float col_radius = 0;
    // Formerly air_regist.
    float air_resist = 0;
    std::array<uint8_t, JOINT_NODE_MAX> node_joint_no{};
    float friction = 0;
    float soft_coef = 0;
    // Formerly bend_regist.
    float bend_resist = 0;
  };
};

// The shapes on one model's joints.
class rChainCol : public cResource {
 public:
  struct Header {
    uint32_t colinfo_num = 0;
  };

  rChainCol() = default;
  rChainCol(Header header, std::vector<nChain::ColInfo> data) : mHeader(header), mpColInfo(std::move(data)) {}

  // Drops the shapes; the header keeps their number.
  virtual void clear() { mpColInfo.clear(); }
  uint32_t getColInfoNum() const { return mHeader.colinfo_num; }
  const nChain::ColInfo& getColInfo(uint32_t i) const { return mpColInfo[i]; }

  Header mHeader;
  std::vector<nChain::ColInfo> mpColInfo;
};

}  // namespace Quarn

#pragma once

#include <vector>

#include "cloth/chain/resource.h"

namespace Quarn {

// The chains of one model: groups (one strand of hair, one panel of a skirt) and their nodes, one per joint. What the
// fields do is told where the solver keeps them under the same names.
class rCnsTinyChain : public rConstraint {
 public:
  // The words hold their bytes from the low one up.
  struct ChainData {
    uint32_t ChainGroupNum = 0;
    uint32_t ChainNodeAllNum = 0;
    uint32_t Attr = 0;
    float StepTime = 0.016666f;
    float GravityScaling = 1;
    float GlobalDamping = 0;
    float GlobalTransForceCoef = 1;
    float SpringScaling = 1;
    float WindScaling = 1;
    union {
      uint32_t calcNum0 = 0x01010101;
      struct {
        uint8_t SolveStrNum, SolveAngNum, SolveMdlColNum, SolveSelColNum;
      };
    };
    union {
      uint32_t calcNum1 = 0x00000101;
      struct {
        uint8_t SolveScrColNum, SolveChnColNum, Reserved0, Reserved1;
      };
    };
  };

  struct ChainGroup {
    uint32_t NodeNum = 0;
    uint32_t Attr = 0;
    uint32_t ColAttribute = 0;
    uint32_t ColGroup = 0;
    uint32_t ColType = 0;
    QnVector3 Gravity;
    float Damping = 0;
    float TransForceCoef = 0;
    float SpringCoef = 0;
    float WindCoef = 0;
    float LimitForce = 0;
    float FrictionCoef = 0;
    float ReflectCoef = 0;
  };

  struct ChainNode {
    float R = 0;
    QnMatrixEx AngleAxis = QnMatrixEx::Identity;
    float AngleLimit = 0;
    float Mass = 0;
    float ElasticCoef = 0;
    union {
      uint32_t param0 = 0;
      struct {
        uint8_t JointNo, Attr, Attach, RotMode;
      };
    };
    union {
      uint32_t param1 = 0;
      struct {
        uint8_t AngleMode, RefJntNo, ShapeObject, ShapeScroll;
      };
    };
  };

  rCnsTinyChain() = default;
  rCnsTinyChain(const ChainData& data, std::vector<ChainGroup> group, std::vector<ChainNode> node);

  ChainData mData;
  std::vector<ChainGroup> mpChainGroup;
  std::vector<ChainNode> mpChainNode;  // group by group
};

}  // namespace Quarn

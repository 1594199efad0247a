#include "master/system/talk_script_record.h"

#include "net/codec/resolver.h"

namespace velden {

VELDEN_RECORDS(MasterTalkScriptRecord)

}  // namespace velden

/*
 * Reads a tester's text as a whole number, or refuses with the reason, which leaves the entry by
 * an exception.
 */
#include "game/ui/DebugCfg.h"

#include "game/core/Format.h"
#include "game/core/TextParse.h"

namespace larkmoor {

int DebugCall::Int(int which) const {
  if (CommonUtils::Trimmed(Text(which)).empty()) Refuse(Format("value {0} is missing", which));
  const auto number = CommonUtils::ParseExactly<int>(Text(which));
  if (!number) Refuse(Format("value {0} is no whole number: {1}", which, Text(which)));
  return *number;
}

// The default only stands in for blank text; "5x" is still refused.
int DebugCall::Int(int which, int ifEmpty) const {
  return CommonUtils::Trimmed(Text(which)).empty() ? ifEmpty : Int(which);
}

}  // namespace larkmoor

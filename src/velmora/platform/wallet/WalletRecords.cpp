/*
 * Puts an error's type and reason into one line, as "type: reason".
 */
#include "velmora/platform/wallet/WalletRecords.h"

#include "velmora/base/text/Format.h"

namespace velmora {

std::string WalletError::ToText() const { return Format("{0}: {1}", error, reason); }

} // namespace velmora

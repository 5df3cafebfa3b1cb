/*
 * Writes a pair as amount(type) on both sides, such as 501(gold) -> 5(gem).
 */
#include "platform/wallet/ConversionPair.h"

#include "base/Format.h"

namespace Velmora {

std::string ConversionPair::ToText() const {
	return Format("{0}({1}) -> {2}({3})", source.amount, source.type, target.amount, target.type);
}

} // namespace Velmora

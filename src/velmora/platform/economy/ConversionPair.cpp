#include "velmora/platform/economy/ConversionPair.h"

#include "velmora/base/collections/OrderedSlots.h"
#include "velmora/base/text/Format.h"

namespace velmora {

namespace {

std::uint32_t HashOf(const CurrencyAmount& currency) { return HashOfKey(currency.amount) ^ HashOfKey(currency.type); }

} // namespace

std::string CurrencyAmount::ToText() const { return Format("Currency {{ Type: {0}, Amount: {1} }}", type, amount); }

std::uint32_t KeyHash(const ConversionPair& pair) { return HashOf(pair.source) * 33 ^ HashOf(pair.target); }

std::string ConversionPair::ToText() const {
	return Format("{0}({1}) -> {2}({3})", source.amount, source.type, target.amount, target.type);
}

} // namespace velmora

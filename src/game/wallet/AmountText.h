#pragma once

#include <cstdint>
#include <string>

// An amount as prices, wallets and rewards show it: 9999, 12.3K, 1.23M. It is cut, never rounded, so nobody sees more
// than there is.
std::string ToCurrencyString(std::int64_t value);
// Always in thousands, or always in millions.
std::string ToKCurrencyString(std::int64_t value);
std::string ToMCurrencyString(std::int64_t value);

#pragma once

#include "velmora/platform/core/Error.h"

namespace velmora::StoreErrors {

inline const Error NotInitialized{"NotInitialized", "Store is not initialized yet"};
inline const Error InsufficientCurrencies{
	"InsufficientCurrencies", "Player has insufficient currencies to complete the purchase"};
inline const Error CurrencyConversionFailed{"CurrencyConversionFailed", "Currency conversion has failed"};
inline const Error CurrencyConversionDeclined{"CurrencyConversionDeclined", "Currency conversion was declined"};
inline const Error UnrecognizedSource{"UnrecognizedSource", "Purchase source is not supported"};
inline const Error ProductNotFound{"ProductNotFound", "Product was not found"};
inline const Error ProductSupplyLimitReached{
	"ProductSupplyLimitReached", "Product reached its supply limit and can not be purchased again"};

} // namespace velmora::StoreErrors

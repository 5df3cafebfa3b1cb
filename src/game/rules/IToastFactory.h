#pragma once

#include "velmora/base/Enum.h"

#include <string>
#include <vector>

namespace critters {

// Where a toast is shown: over the battle or over the popups.
ENUM(ToastLayer, Gameplay, Popup);

// Shows toasts: short messages that disappear by themselves.
class IToastFactory {
public:
	virtual ~IToastFactory() = default;

	// The tokens replace the placeholders in the localized text.
	virtual void ShowToast(
		const std::string& toastKey, ToastLayer layer, const std::vector<std::string>& tokens = {}) = 0;
};

} // namespace critters

#pragma once

#include "base/Enum.h"

#include <string>
#include <vector>

// Over the battle, or over the popups.
ENUM(ToastLayer, Gameplay, Popup);

// Shows short messages that rise and go by themselves.
class IToastFactory {
public:
	virtual ~IToastFactory() = default;

	// The tokens fill the placeholders of the key's text.
	virtual void ShowToast(
		const std::string& toastKey, ToastLayer layer, const std::vector<std::string>& tokens = {}) = 0;
};

#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <string>

// Player data shared with the older SDK through the preferences. Not related to the profile that other players see.
namespace velmora::VQZ {

// A text stored in the preferences under one key.
class PlayerInfo {
public:
	explicit PlayerInfo(std::string key) : key(std::move(key)) {}

	std::string info() const;
	// Ignores an empty text.
	void SetInfo(const std::string& info);
	bool infoAsBool() const { return info() == "True"; }
	void SetInfoAsBool(bool value) { SetInfo(value ? "True" : "False"); }
	IEventBinder<>& changed() { return changed_; }

private:
	const std::string key;
	BindableEvent<> changed_;
};

namespace PlayerProfile {
// The player's id in games that used the older SDK. New accounts take it over.
PlayerInfo& PlayerId();
} // namespace PlayerProfile

} // namespace velmora::VQZ

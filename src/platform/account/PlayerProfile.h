#pragma once

#include "base/events/BindableEvent.h"

#include <string>

// What the maker's older library knows about the player. It has nothing to do with the profile that other players see.
namespace Velmora::VQZ {

// A text that the preferences keep.
class PlayerInfo {
public:
	explicit PlayerInfo(std::string key) : key(std::move(key)) {}

	std::string info() const;
	// An empty text changes nothing.
	void SetInfo(const std::string& info);
	bool infoAsBool() const { return info() == "True"; }
	void SetInfoAsBool(bool value) { SetInfo(value ? "True" : "False"); }
	IEventBinder<>& changed() { return changed_; }

private:
	const std::string key;
	BindableEvent<> changed_;
};

namespace PlayerProfile {
// The id under which the older library's games knew the player. A new account takes it over.
PlayerInfo& PlayerId();
} // namespace PlayerProfile

} // namespace Velmora::VQZ

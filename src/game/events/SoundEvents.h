#pragma once

#include "game/events/EventChannel.h"
#include "velmora/base/Enum.h"

namespace velmora {
class SoundClip;
}

namespace critters {

ENUM(GameplaySound, Undefined, LevelUp, Hit, Bell, Caught, Escaped, Chest, BossDown);
ENUM(UiSound, Undefined, Click, Switch, Cancel, Confirm, UpgradeHit, UpgradeFail, UpgradeSuccess);

// Requests to the audio controller to play a sound.
class PlayGameplaySoundEvent : public EventChannel<PlayGameplaySoundEvent, GameplaySound> {};
class PlaySkillSoundEvent : public EventChannel<PlaySkillSoundEvent, std::shared_ptr<const SoundClip>> {};
class PlayUISoundEvent : public EventChannel<PlayUISoundEvent, UiSound> {};

// Raised when the player enables or disables sound or music.
class AudioSettingsChangedEvent : public EventChannel<AudioSettingsChangedEvent> {
public:
	// Invokes the handler first. If that throws, the handler is not bound.
	template<class Owner>
	static Token BindAndInvoke(Owner* owner, void (Owner::*handler)()) {
		(owner->*handler)();
		return Bind(owner, handler);
	}
};

} // namespace critters

#pragma once

#include "base/Enum.h"
#include "game/events/EventChannel.h"

class SoundClip;

ENUM(GameplaySound, Undefined, LevelUp, Hit, Bell, Caught, Escaped, Chest, BossDown);
ENUM(UiSound, Undefined, Click, Switch, Cancel, Confirm, UpgradeHit, UpgradeFail, UpgradeSuccess);

// Ask the audio controller for a sound.
class PlayGameplaySoundEvent : public EventChannel<PlayGameplaySoundEvent, GameplaySound> {};
class PlaySkillSoundEvent : public EventChannel<PlaySkillSoundEvent, std::shared_ptr<const SoundClip>> {};
class PlayUISoundEvent : public EventChannel<PlayUISoundEvent, UiSound> {};

// The player has switched sound or music on or off.
class AudioSettingsChangedEvent : public EventChannel<AudioSettingsChangedEvent> {
public:
	// Calls the handler before it is bound: one that fails stays unbound.
	template<class Owner>
	static Token BindAndInvoke(Owner* owner, void (Owner::*handler)()) {
		(owner->*handler)();
		return Bind(owner, handler);
	}
};

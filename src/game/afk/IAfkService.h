#pragma once

// What the player earns while the game is closed.
class IAfkService {
public:
	// When the player left: a preference with the date's ticks as text.
	static constexpr const char* QuitTimePreference = "afk_quit_time_in_ticks";

	virtual ~IAfkService() = default;
	// Looks up what was earned since; it shows once the backend has answered.
	virtual void CheckAfkRewards() = 0;
};

#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/platform/time/DateChangedDetector.h"
#include "velmora/platform/time/TimeSource.h"

namespace velmora {

// A clock that cannot be manipulated by changing the device's clock. It adds the offset between a server's time and the
// device's time, which is stored and reused in later sessions as long as the device's clock was not changed. Without a
// trusted offset, the clock stays at the last valid time until a server responds.
//
// It synchronizes in the first frame, when it finds that the device's clock was set, and when the app returns to the
// foreground without a trusted offset. The game resumes later, and so never sees the time that the player has set.
// While the clock stands still, it asks again every minute, since a window may stay open for hours.
class TrustedClock : public Component {
public:
	DateTime GetUtcNow();
	bool validated() const { return validated_; }

	DateTime LastValidTime();
	void SetLastValidTime(DateTime time);

	// Null if no server is configured.
	const std::shared_ptr<NtpClock>& ntpClock() const { return ntpClock_; }
	const std::shared_ptr<HttpClock>& httpClock() const { return httpClock_; }

	void OnCreated() override;
	void OnStarted() override;
	void OnUpdate() override;
	void OnDestroyed() override;

protected:
	struct Names {
		// Keys of the stored values in the preferences.
		const char* serverOffset;
		const char* latestValidTime;
		const char* boot;
		// The first part of error messages; {0} is the time source.
		const char* problem;
	};
	// validationChanged is raised just before validated() changes.
	TrustedClock(const Names& names, BindableEvent<bool>& validationChanged)
		: names(names), validationChanged(validationChanged) {}

	// The last valid time from the preferences, or the device's time if there is none.
	static DateTime ReadLastValidTime(const Names& names);

private:
	void SetValidated(bool isValidated);
	void CheckTime();
	void SyncClock();
	void OnForeground();
	void TakeServerTime(DateTime serverTime);
	void SaveLastValidTime();

	const Names names;
	BindableEvent<bool>& validationChanged;
	std::shared_ptr<NtpClock> ntpClock_;
	std::shared_ptr<HttpClock> httpClock_;
	std::unique_ptr<DateChangedDetector> dateChangedDetector; // null without a server: the device is trusted
	TimeSpan serverOffset;
	std::optional<DateTime> latestValidTime;
	DateTime timeOfLastCheck;
	Stopwatch sinceSync;
	bool isWaitingForServer = false;
	bool validated_ = false;
	Disposables disposables;
};

} // namespace velmora

#pragma once

#include "engine/scene/Component.h"
#include "platform/time/DateChangedDetector.h"
#include "platform/time/TimeSource.h"

namespace Velmora {

// A clock that setting the device's clock cannot deceive. It adds to the device's time what a server's time was ahead
// of it, and keeps that distance for later runs, as long as the device's clock goes on undisturbed. While no distance
// is trusted, time stands still at the last moment known to be right, until a server answers.
//
// It asks in its first frame, and when the app resumes without a trusted distance.
class TrustedClock : public Component {
public:
	DateTime GetUtcNow();
	bool validated() const { return validated_; }

	DateTime LastValidTime();
	void SetLastValidTime(DateTime time);

	// Null when there is nobody to ask.
	const std::shared_ptr<NtpClock>& ntpClock() const { return ntpClock_; }
	const std::shared_ptr<HttpClock>& httpClock() const { return httpClock_; }

	void OnCreated() override;
	void OnStarted() override;
	void OnUpdate() override;
	void OnPause(bool isPausing) override;

protected:
	struct Names {
		// Where the preferences keep what outlives the run.
		const char* serverOffset;
		const char* latestValidTime;
		const char* boot;
		// How the message about a source that failed begins; {0} is the source.
		const char* problem;
	};
	// The event is raised just before the answer of validated() changes.
	TrustedClock(const Names& names, BindableEvent<bool>& validationChanged)
		: names(names), validationChanged(validationChanged) {}

	// What the preferences remember; the device's time when no time was ever trusted.
	static DateTime ReadLastValidTime(const Names& names);

private:
	void SetValidated(bool isValidated);
	void CheckTime();
	void SyncClock();
	void TakeServerTime(DateTime serverTime);
	void SaveLastValidTime();

	const Names names;
	BindableEvent<bool>& validationChanged;
	std::shared_ptr<NtpClock> ntpClock_;
	std::shared_ptr<HttpClock> httpClock_;
	std::unique_ptr<DateChangedDetector> dateChangedDetector; // none when there is nobody to ask: the device is trusted
	TimeSpan serverOffset;
	std::optional<DateTime> latestValidTime;
	bool isWaitingForServer = false;
	bool validated_ = false;
};

} // namespace Velmora

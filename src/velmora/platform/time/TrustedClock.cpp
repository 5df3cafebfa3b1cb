/*
 * Computes the time as the device's time plus a server offset, or stands still at the last valid
 * time while no offset can be relied on. OnCreated restores the offset of an earlier session if
 * the boot time still matches. SyncClock queries both sources, OnUpdate polls them, and
 * TakeServerTime stores the new offset. CheckTime looks for a changed device clock in the loop and
 * withdraws the validation.
 */
#include "velmora/platform/time/TrustedClock.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/Loop.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/time/TimeSettings.h"

namespace velmora {

DateTime TrustedClock::GetUtcNow() { return validated_ ? DateTime::UtcNow() + serverOffset : LastValidTime(); }

DateTime TrustedClock::ReadLastValidTime(const Names& names) {
	DateTime stored;
	const bool isKnown = TryParse(Preferences::Current().GetText(names.latestValidTime), stored);
	return isKnown ? stored.ToUtc() : DateTime::UtcNow();
}

DateTime TrustedClock::LastValidTime() {
	// Cached, so that without a stored value the clock stands still at the device's time of the
	// first call instead of running on.
	if (!latestValidTime) latestValidTime = ReadLastValidTime(names);
	return *latestValidTime;
}

void TrustedClock::SetLastValidTime(DateTime time) {
	Preferences::Current().SetText(names.latestValidTime, time.ToText(DateForm::Clock));
	latestValidTime = time;
}

void TrustedClock::SaveLastValidTime() {
	// Without validation, GetUtcNow returns the last valid time itself, so there is nothing new to
	// save.
	if (validated_) SetLastValidTime(GetUtcNow());
}

void TrustedClock::SetValidated(bool isValidated) {
	if (isValidated == validated_) return;
	validationChanged.Set(isValidated);
	validated_ = isValidated;
}

void TrustedClock::OnCreated() {
	const TimeSettings settings = TimeSettings::Current();
	// The detector stays null here, which also turns off OnStarted and OnUpdate.
	if (settings.isEmpty()) return SetValidated(true);

	ntpClock_ = Make<NtpClock>(settings.ntpServers, settings.ntpPort, Format(names.problem, "NtpClock"));
	httpClock_ = Make<HttpClock>(settings.httpAddress, Format(names.problem, "HttpClock"));
	dateChangedDetector = std::make_unique<DateChangedDetector>(names.boot);
	disposables.Add({AppLifecycle::Current().foreground().Bind(this, &TrustedClock::OnForeground),
		AppLifecycle::Current().background().Bind(this, &TrustedClock::SaveLastValidTime),
		// Whoever plays in a window can set the device's clock without leaving the game.
		Loop::Current().Insert(
			Phase::Initialization, Placement::First(), "TrustedClock", WhileAlive(this, [this] { CheckTime(); }))});
	// An offset fits only the device clock it was measured against, so the boot time is checked
	// before the offset is restored.
	if (!dateChangedDetector->IsDateSameSinceLastValidation()) return;
	if (!TryParse(Preferences::Current().GetText(names.serverOffset), serverOffset)) return;
	SetValidated(true);
	SaveLastValidTime();
	// CheckTime needs a value to fall back to if the device's clock changes before its first
	// successful check.
	timeOfLastCheck = LastValidTime();
}

void TrustedClock::OnDestroyed() { disposables.Dispose(); }

void TrustedClock::OnStarted() {
	// Also runs when a stored offset was accepted, to replace it with a fresh one.
	if (dateChangedDetector) SyncClock();
}

// Once the device's clock was set, time stands still where it was before.
void TrustedClock::CheckTime() {
	if (!validated_) return;
	if (dateChangedDetector->IsDateSameSinceLastValidation()) {
		timeOfLastCheck = GetUtcNow();
		return;
	}
	// GetUtcNow already includes the changed device clock, so the time of the last good check is
	// used: if that was 12:00 and the device is set to 15:00, the clock stops at 12:00. It is set
	// before the validation ends, because GetUtcNow returns it from then on.
	SetLastValidTime(timeOfLastCheck);
	SetValidated(false);
	SyncClock();
}

void TrustedClock::SyncClock() {
	isWaitingForServer = true;
	sinceSync.Restart();
	ntpClock_->Sync();
	httpClock_->Sync();
}

void TrustedClock::OnUpdate() {
	if (!dateChangedDetector) return;
	constexpr double secondsUntilRetry = 60;
	// A validated clock keeps its offset when a query fails, and so needs no timed retry.
	const bool isRetryDue = !validated_ && sinceSync.seconds() > secondsUntilRetry;
	// NTP wins if both sources are ready in the same frame.
	if (isWaitingForServer && ntpClock_->IsReady())
		TakeServerTime(ntpClock_->GetServerTime());
	else if (isWaitingForServer && httpClock_->IsReady())
		TakeServerTime(httpClock_->GetServerTime());
	else if (isWaitingForServer && (isRetryDue || ntpClock_->isInterrupted() || httpClock_->isInterrupted()))
		SyncClock();

	constexpr TimeSpan saveInterval(10 * TimeSpan::TicksPerMinute);
	// Limits how far the clock falls back if the app ends without entering the background.
	if (validated_ && GetUtcNow() - LastValidTime() > saveInterval) SaveLastValidTime();
}

void TrustedClock::TakeServerTime(DateTime serverTime) {
	// With the server at 12:00 and the device at 12:05 the offset is -5 minutes, so 12:15 on the
	// device later gives 12:10.
	serverOffset = serverTime - DateTime::UtcNow();
	isWaitingForServer = false;
	SetValidated(true);
	timeOfLastCheck = serverTime;
	// Records the boot time that belongs to this offset. Otherwise the next CheckTime would
	// withdraw the validation again.
	dateChangedDetector->ValidateDate();
	Preferences::Current().SetText(names.serverOffset, serverOffset.ToText());
	SaveLastValidTime();
	Preferences::Current().TrySave();
}

void TrustedClock::OnForeground() {
	if (validated_) return CheckTime();
	SyncClock();
}

} // namespace velmora

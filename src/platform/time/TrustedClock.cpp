/*
 * Keeps a device clock corrected by a server's time. OnCreated restores the stored offset if the
 * boot moment has not moved, OnStarted asks both sources, and OnUpdate takes the first answer and
 * saves the time now and then. Until validated_ is set, readers get the last saved time instead of
 * a running one.
 */
#include "platform/time/TrustedClock.h"

#include "base/text/Format.h"
#include "engine/device/Preferences.h"
#include "platform/time/TimeSettings.h"

namespace velmora {

DateTime TrustedClock::GetUtcNow() { return validated_ ? DateTime::UtcNow() + serverOffset : LastValidTime(); }

DateTime TrustedClock::ReadLastValidTime(const Names& names) {
	DateTime stored;
	const bool isKnown = TryParse(Preferences::Current().GetText(names.latestValidTime), stored);
	return isKnown ? stored.ToUtc() : DateTime::UtcNow();
}

DateTime TrustedClock::LastValidTime() {
	if (!latestValidTime) latestValidTime = ReadLastValidTime(names);
	return *latestValidTime;
}

void TrustedClock::SetLastValidTime(DateTime time) {
	Preferences::Current().SetText(names.latestValidTime, time.ToText(DateForm::Clock));
	latestValidTime = time;
}

void TrustedClock::SaveLastValidTime() {
	if (validated_) SetLastValidTime(GetUtcNow());
}

void TrustedClock::SetValidated(bool isValidated) {
	if (isValidated == validated_) return;
	// Listeners run before the flag changes, so one that reads the clock here still gets the old
	// answer.
	validationChanged.Set(isValidated);
	validated_ = isValidated;
}

void TrustedClock::OnCreated() {
	const TimeSettings settings = TimeSettings::Current();
	// With no detector made, the later callbacks return at once, and the offset stays zero.
	if (settings.isEmpty()) return SetValidated(true);

	ntpClock_ = Make<NtpClock>(settings.ntpServers, settings.ntpPort, Format(names.problem, "NtpClock"));
	httpClock_ = Make<HttpClock>(settings.httpAddress, Format(names.problem, "HttpClock"));
	dateChangedDetector = std::make_unique<DateChangedDetector>(names.boot);
	if (!dateChangedDetector->IsDateSameSinceLastValidation()) return;
	if (!TryParse(Preferences::Current().GetText(names.serverOffset), serverOffset)) return;
	SetValidated(true);
	SaveLastValidTime();
}

void TrustedClock::OnStarted() {
	if (!dateChangedDetector) return;
	CheckTime();
	SyncClock();
}

void TrustedClock::CheckTime() {
	if (validated_ && !dateChangedDetector->IsDateSameSinceLastValidation()) SetValidated(false);
}

void TrustedClock::SyncClock() {
	isWaitingForServer = true;
	ntpClock_->Sync();
	httpClock_->Sync();
}

void TrustedClock::OnUpdate() {
	if (!dateChangedDetector) return;
	// If both answers are there in one frame, NTP wins. Taking one ends the wait, so the other is
	// ignored.
	if (isWaitingForServer && ntpClock_->IsReady())
		TakeServerTime(ntpClock_->GetServerTime());
	else if (isWaitingForServer && httpClock_->IsReady())
		TakeServerTime(httpClock_->GetServerTime());

	constexpr TimeSpan saveInterval(10 * TimeSpan::TicksPerMinute);
	if (validated_ && GetUtcNow() - LastValidTime() > saveInterval) SaveLastValidTime();
}

void TrustedClock::TakeServerTime(DateTime serverTime) {
	// Server 12:05 and device 12:00 give +5 minutes; at 12:30 by the device the clock then reads
	// 12:35.
	serverOffset = serverTime - DateTime::UtcNow();
	isWaitingForServer = false;
	// Must precede SaveLastValidTime, which writes nothing while the clock is not validated.
	SetValidated(true);
	dateChangedDetector->ValidateDate();
	Preferences::Current().SetText(names.serverOffset, serverOffset.ToText());
	SaveLastValidTime();
	Preferences::Current().TrySave();
}

void TrustedClock::OnPause(bool isPausing) {
	if (!dateChangedDetector) return;
	if (!isPausing) {
		// Checked before the save below, so that a device clock set during the pause does not end
		// up in the stored time.
		CheckTime();
		if (!validated_) SyncClock();
	}
	SaveLastValidTime();
}

} // namespace velmora

#include "platform/time/TrustedClock.h"

#include "engine/Log.h"
#include "engine/Preferences.h"
#include "platform/time/TimeSettings.h"

namespace Velmora {

DateTime TrustedClock::GetUtcNow() { return validated_ ? DateTime::UtcNow() + serverOffset : LastValidTime(); }

DateTime TrustedClock::LastValidTime() {
	if (!latestValidTime) {
		DateTime stored;
		const bool isKnown = TryParse(Preferences::Current().GetText(keys.latestValidTime), stored);
		latestValidTime = isKnown ? stored.ToUtc() : DateTime::UtcNow();
	}
	return *latestValidTime;
}

void TrustedClock::SetLastValidTime(DateTime time) {
	Preferences::Current().SetText(keys.latestValidTime, time.ToText(DateForm::Clock));
	latestValidTime = time;
}

void TrustedClock::SaveLastValidTime() {
	if (validated_) SetLastValidTime(GetUtcNow());
}

void TrustedClock::SetValidated(bool isValidated) {
	if (isValidated == validated_) return;
	onValidationChanged_.Set(isValidated);
	validated_ = isValidated;
}

void TrustedClock::OnCreated() {
	const TimeSettings settings = TimeSettings::Current();
	if (settings.isEmpty()) return SetValidated(true);

	ntpClock = Make<NtpClock>(settings.ntpServers, settings.ntpPort);
	httpClock = Make<HttpClock>(settings.httpAddress);
	disposables.Add(httpClock->onFinishSync().Bind(this, [](const SafeDateTimeClockSyncData& outcome) {
		if (!outcome.success) Log::Warning("Core: error while getting remote clock: " + outcome.message);
	}));
	dateChangedDetector = std::make_unique<DateChangedDetector>(keys.boot);
	if (!dateChangedDetector->IsDateSameSinceLastValidation()) return;
	if (!TryParse(Preferences::Current().GetText(keys.serverOffset), serverOffset)) return;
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
	ntpClock->Sync();
	httpClock->Sync();
}

void TrustedClock::OnUpdate() {
	if (!dateChangedDetector) return;
	if (isWaitingForServer && ntpClock->IsReady())
		TakeServerTime(ntpClock->GetServerTime());
	else if (isWaitingForServer && httpClock->IsReady())
		TakeServerTime(httpClock->GetServerTime());

	constexpr TimeSpan saveInterval(10 * TimeSpan::TicksPerMinute);
	if (validated_ && GetUtcNow() - LastValidTime() > saveInterval) SaveLastValidTime();
}

void TrustedClock::TakeServerTime(DateTime serverTime) {
	serverOffset = serverTime - DateTime::UtcNow();
	isWaitingForServer = false;
	SetValidated(true);
	dateChangedDetector->ValidateDate();
	Preferences::Current().SetText(keys.serverOffset, serverOffset.ToText());
	SaveLastValidTime();
	Log::Guard("saving the server's time", [] { Preferences::Current().Save(); });
}

void TrustedClock::OnPause(bool isPausing) {
	if (!dateChangedDetector) return;
	if (!isPausing) {
		CheckTime();
		if (!validated_) SyncClock();
	}
	SaveLastValidTime();
}

} // namespace Velmora

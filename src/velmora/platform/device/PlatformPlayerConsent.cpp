#include "velmora/platform/device/PlatformPlayerConsent.h"

#include "velmora/engine/phone/InstallIdentity.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/PlayerPrefsProvider.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"

#include <algorithm>

namespace velmora {

namespace {

constexpr const char* ConsentKey = "QJX_PLAYER_CONSENT_VALUE";

constexpr std::string_view RegulatedCountries[] = {"AT", "BE", "BG", "BR", "CY", "CZ", "DE", "DK", "EE", "ES", "FI",
	"FR", "GB", "GR", "HR", "HU", "IE", "IT", "LT", "LU", "LV", "MT", "NL", "PL", "PT", "RO", "SE", "SI", "SK", "TR"};

// Another version of the app may have stored an unknown value.
DataCollectionConsentStatus StatusOf(std::int32_t stored) {
	const bool isKnown = !EnumInfoOf<DataCollectionConsentStatus>().FindName(stored).empty();
	return isKnown ? static_cast<DataCollectionConsentStatus>(stored) : DataCollectionConsentStatus::Unknown;
}

} // namespace

void PlayerConsentAnalytics::SendUserDataConsentEvent(DataCollectionConsentStatus status) const {
	if (status == DataCollectionConsentStatus::Granted)
		analytics->SendEvent("UserDataConsent", {{"type", "AdvertisingIDForTargetedAds"}});
}

void PlayerConsentAnalytics::SendNotApplicableConsentChangedEvent() const {
	analytics->SendEvent("NotApplicableConsentChanged");
}

PlatformPlayerConsent::PlatformPlayerConsent(const std::shared_ptr<IPlatformLogger>& logger,
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo, std::shared_ptr<IPlayerPrefsProvider> preferences)
	: logger(logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::PlayerConsent))),
	  deviceInfo(std::move(deviceInfo)),
	  preferences(std::move(preferences)),
	  onConsentStatusUpdated_([this]() -> const DataCollectionConsentStatus& { return Settled(); },
		  DataCollectionConsentStatus::Unknown, StatusEvent<DataCollectionConsentStatus>::Listeners::Stay) {
	if (!this->preferences->HasKey(ConsentKey)) Store(StatusOf(IInstallIdentity::Current().LegacyConsent()));
	status = StatusOf(this->preferences->GetInt(ConsentKey, 0));
}

void PlatformPlayerConsent::EnableAnalytics(std::shared_ptr<PlayerConsentAnalytics> analytics) {
	this->analytics = std::move(analytics);
	onConsentStatusUpdated_.Bind(
		this, [this](DataCollectionConsentStatus status) { this->analytics->SendUserDataConsentEvent(status); });
}

bool PlatformPlayerConsent::isUserInRegulatedRegion() const {
	return std::ranges::find(RegulatedCountries, deviceInfo->region().countryCode) != std::end(RegulatedCountries);
}

bool PlatformPlayerConsent::isConsentRequestRequired() {
	const DataCollectionConsentStatus present = Settled();
	return isUserInRegulatedRegion() &&
		(present == DataCollectionConsentStatus::Unknown || present == DataCollectionConsentStatus::NotApplicable);
}

const DataCollectionConsentStatus& PlatformPlayerConsent::Settled() {
	if (status == DataCollectionConsentStatus::Unknown && !isUserInRegulatedRegion())
		Store(DataCollectionConsentStatus::NotApplicable);
	return status;
}

void PlatformPlayerConsent::ConsentToDataCollection() {
	if (Settled() == DataCollectionConsentStatus::Granted)
		return logger->LogInfo("User had already granted consent to data collection.");
	Change(DataCollectionConsentStatus::Granted);
	logger->LogInfo("User granted consent to data collection.");
}

void PlatformPlayerConsent::ForbidDataCollection() {
	if (Settled() == DataCollectionConsentStatus::Denied)
		return logger->LogInfo("User had already forbidden data collection.");
	Change(DataCollectionConsentStatus::Denied);
	logger->LogInfo("User forbade data collection.");
}

void PlatformPlayerConsent::Change(DataCollectionConsentStatus newStatus) {
	if (isConsentRequestRequired()) {
		logger->LogInfo("Consent is required.");
		onConsentRequestRequired_.Trigger();
	}
	if (Settled() == DataCollectionConsentStatus::NotApplicable) {
		logger->LogInfo("Consent was changed but the player is not applicable.");
		if (analytics) analytics->SendNotApplicableConsentChangedEvent();
	}
	Store(newStatus);
	onConsentStatusUpdated_.Notify(newStatus);
}

void PlatformPlayerConsent::Store(DataCollectionConsentStatus newStatus) {
	status = newStatus;
	preferences->SetInt(ConsentKey, static_cast<std::int32_t>(newStatus));
}

std::string PlatformPlayerConsent::ToText() {
	return Format("PlatformPlayerConsent: ConsentStatus={{ {0} }}, IsUserInRegulatedRegion={1}, "
				  "IsConsentRequestRequired={2}",
		consentStatus(), isUserInRegulatedRegion(), isConsentRequestRequired());
}

} // namespace velmora

#pragma once

#include "velmora/base/events/BindToken.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/deeplinks/DeepLinkRecords.h"

namespace velmora {

// Promotes the publisher's other apps. A campaign names the promoted app; a click link for it is shown to the player,
// opens the app's store page and attributes the install to this device. Links and installs are stored between runs.
// Main thread only.
class ICrossPromoService : public IDisposable {
public:
	using ClickLink = DeepLinks::CrossPromoClickLink;
	using Installs = std::vector<DeepLinks::InstallEvent>;

	// The handler receives the complete list after every update, and immediately if installs are already known.
	virtual Token OnCrossPromoInstall(Callback<Installs> handler) = 0;
	// Empty until the service has responded in this session.
	virtual const Installs& installs() const = 0;

	// Returns a known link without a request: one that was generated, shown in a popup, or led to an install.
	virtual std::optional<ClickLink> GetClickLink(const std::string& campaignId) = 0;
	// Returns the campaign's cached link as long as it is valid, even if the other arguments differ.
	virtual Task<Result<ClickLink>> GenerateClickLink(
		std::string campaignId, std::optional<DeepLinks::Metadata> metadata, std::int64_t expiresInSeconds) = 0;

	// Reports an impression. Returns immediately.
	virtual void OnView(const std::optional<ClickLink>& clickLink) = 0;
	// Opens the link outside the app and reports the click.
	virtual void OnClick(const std::optional<ClickLink>& clickLink) = 0;
	virtual bool IsTargetAppInstalled(const std::optional<ClickLink>& clickLink) const = 0;
};

} // namespace velmora

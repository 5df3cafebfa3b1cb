#pragma once

#include "base/events/BindToken.h"
#include "engine/tasks/Task.h"
#include "platform/core/Callback.h"
#include "platform/core/Result.h"
#include "platform/deeplinks/DeepLinkRecords.h"

namespace Velmora {

// Promotes the maker's other apps. A campaign names the promoted app; its click link is what this device shows, opens
// and is later credited for. Links and the installs that came from them survive a restart. Main thread only.
class ICrossPromoService : public IDisposable {
public:
	using ClickLink = DeepLinks::CrossPromoClickLink;
	using Installs = std::vector<DeepLinks::InstallEvent>;

	// The handler gets all installs after every update, and at once when some are known already.
	virtual Token OnCrossPromoInstall(Callback<Installs> handler) = 0;
	// Empty until the service has answered in this session.
	virtual const Installs& installs() const = 0;

	// A link that is known without a request: generated, shown in a popup, or the source of an install.
	virtual std::optional<ClickLink> GetClickLink(const std::string& campaignId) = 0;
	// Gives the campaign's cached link until that expires, whatever the other arguments are.
	virtual Task<Result<ClickLink>> GenerateClickLink(
		std::string campaignId, std::optional<DeepLinks::Metadata> metadata, std::int64_t expiresInSeconds) = 0;

	// Reports an impression in the background.
	virtual void OnView(const std::optional<ClickLink>& clickLink) = 0;
	// Opens the link outside the app.
	virtual void OnClick(const std::optional<ClickLink>& clickLink) = 0;
	virtual bool IsTargetAppInstalled(const std::optional<ClickLink>& clickLink) const = 0;
};

} // namespace Velmora

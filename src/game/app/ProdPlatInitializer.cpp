/*
 * Loads and prepares the data set, then builds a small platform SDK whose sign-in callback updates
 * a flag. The SDK is disposed together with the component.
 */
#include "game/app/ProdPlatInitializer.h"

#include "game/config/DataRepositoryAsset.h"
#include "game/config/RemoteConfigManager.h"
#include "game/rules/Defines.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/connection/StaticKorvaneBinding.h"
#include "velmora/platform/core/IVelmoraPlatform.h"

namespace critters {

void ProdPlatInitializer::List(Members& m) { m("dataSource", dataSource); }

void ProdPlatInitializer::OnCreated() {
	dataRepositoryAsset_ = RemoteConfigManager::ReadDataSet(dataSource);
	dataRepositoryAsset_->Prepare();
	StaticKorvaneBinding::SetLogLevel(Defines::KorvaneLogLevel());
	// The callback copies the shared pointer to the flag, not this, so a late result can still be
	// written after the component is gone.
	platformSDK_ = VelmoraPlatformBuilder(Defines::Options())
					   .WithLeaderboards()
					   .WithAuthenticationResultHandler(
						   [authenticated = authenticated_](const auto&, const PlatformAuthenticationResult& result) {
							   *authenticated = !result.error;
						   })
					   .Build();
}

void ProdPlatInitializer::OnDestroyed() {
	if (platformSDK_) platformSDK_->Dispose();
}

} // namespace critters

#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {
class IVelmoraPlatform;
}

namespace critters {

struct DataRepositoryAsset;

// For tools that monitor the live service: loads a data set and the platform SDK without the game.
class ProdPlatInitializer : public Component {
public:
	std::string dataSource; // address of the data set

	const std::shared_ptr<DataRepositoryAsset>& dataRepositoryAsset() const { return dataRepositoryAsset_; }
	const std::shared_ptr<IVelmoraPlatform>& platformSDK() const { return platformSDK_; }
	// The result of the last sign-in.
	bool authenticated() const { return *authenticated_; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	std::shared_ptr<DataRepositoryAsset> dataRepositoryAsset_;
	std::shared_ptr<IVelmoraPlatform> platformSDK_;
	std::shared_ptr<bool> authenticated_ = std::make_shared<bool>(false);
};

} // namespace critters
